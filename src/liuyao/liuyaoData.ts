/** All tables of the Liuyao method. Their words are stored with every reading and never change. */
export * from './hexagramImageTable'
export * from './matterTable'
export * from './najiaTable'
export * from './siteTable'
