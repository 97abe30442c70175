/**
 * Collects the Chinese texts as loaders; nothing is fetched until one is called.
 */
export default import.meta.glob('../*/texts/*.zh-CN.json', { import: 'default' })
