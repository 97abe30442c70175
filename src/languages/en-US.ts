/**
 * Maps each English text file's path to a function that loads it on demand.
 */
export default import.meta.glob('../*/texts/*.en-US.json', { import: 'default' })
