/** Lets a line break, and isn't seen. */
const BREAK = '\u200B'

/** Has all texts in a language break between its phrases alone. No `word-break` does that in every browser, and none as well. */
export function breakBetweenPhrases(language: string, phrasesOf: (text: string) => string[]) {
  if (!globalThis.document) return
  const root = document.documentElement
  const mended = new WeakMap<Text, string>()

  function mend(text: Text) {
    // Digits of a clock have no phrases, and what is only heard has no lines. A page made ahead will be seen.
    if (!/[\u3040-\u9FFF]{2}/.test(text.data) || text.parentElement?.closest('head, textarea, svg, .unseen:not(.view)')) return
    if (mended.get(text) === text.data) return
    // A text may bring breaks of its own.
    const broken = text.data.split(BREAK).flatMap(phrasesOf).join(BREAK)
    mended.set(text, broken)
    if (broken !== text.data) text.data = broken
  }
  function mendIn(node: Node) {
    if (node instanceof Text) return mend(node)
    const texts = document.createTreeWalker(node, NodeFilter.SHOW_TEXT)
    while (texts.nextNode()) mend(texts.currentNode as Text)
  }

  // It hears of a text before that is painted.
  const observer = new MutationObserver((changes) => {
    if (!root.lang.startsWith(language)) return
    for (const { addedNodes, target, type } of changes) (type === 'childList' ? addedNodes : [target]).forEach(mendIn)
    observer.takeRecords()
  })
  observer.observe(root, { attributeFilter: ['lang'], characterData: true, childList: true, subtree: true })
}
