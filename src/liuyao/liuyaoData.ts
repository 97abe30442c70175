/** All tables of the Liuyao method. Their words are stored with every reading and never change. */
export * from './judgement/hexagramImageTable'
export * from '@/matters/matterTable'
export * from './board/najiaTable'
export * from './judgement/siteTable'
