export default import.meta.glob('../*/texts/*.ja-JP.json', { import: 'default' })
