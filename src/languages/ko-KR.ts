/**
 * Gives lazy loaders for Korean texts, found exactly one folder deep.
 */
export default import.meta.glob('../*/texts/*.ko-KR.json', { import: 'default' })
