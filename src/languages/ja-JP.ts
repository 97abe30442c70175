/*
 * Sets up Japanese phrase breaks when loaded, and exports on-demand loaders for the texts.
 */
import { japanesePhrases } from '@/core/japanesePhrases'
import { breakBetweenPhrases } from '@/platform/phraseBreaks'

breakBetweenPhrases('ja', japanesePhrases)

export default import.meta.glob('../*/texts/*.ja-JP.json', { import: 'default' })
