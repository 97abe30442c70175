/** Lets a line break, and isn't seen. */
const BREAK = '\u200B'

const OPENS = /^[\p{Ps}\p{Pi}]/u
/** No line begins with these, or ends with those. */
const STAYS = /^[\p{Pd}\p{Pe}\p{Pf}\p{Po}\p{S}\s\u00A0ー～ぁぃぅぇぉっゃゅょァィゥェォッャュョ]/u
const LEADS = /[\p{Ps}\p{Pi}\d\s一二三四五六七八九十]$/u
/** Between letters and digits the browser knows the way. */
const FOREIGN = /^[\u0020-\u2000]+$/

/** Tells the phrases of a text apart, between which a line may break: the browser knows the words, and the language where a phrase `begins`. */
export function phraseFinder(language: string, begins: (word: string, before: string, phrase: string, after: string) => boolean) {
  /** Made when it is first needed. */
  let segmenter: Intl.Segmenter | undefined

  return (text: string) => {
    segmenter ??= new Intl.Segmenter(language, { granularity: 'word' })
    const words = Array.from(segmenter.segment(text), ({ segment }) => segment)
    const phrases: string[] = []
    words.forEach((word, i) => {
      const before = words[i - 1] ?? ''
      const phrase = phrases.at(-1) ?? ''
      const holds = OPENS.test(word) ? OPENS.test(before) : STAYS.test(word) || LEADS.test(before) || FOREIGN.test(before + word) || !begins(word, before, phrase, words[i + 1] ?? '')
      if (before && holds) phrases[phrases.length - 1] = phrase + word
      else phrases.push(word)
    })
    return phrases
  }
}

/** Has all texts in a language break between its phrases alone. No `word-break` does that in every browser, and none as well. */
export function breakBetweenPhrases(language: string, phrasesOf: (text: string) => string[], ...except: string[]) {
  if (!globalThis.document) return
  const root = document.documentElement
  const skipped = ['head', 'textarea', 'svg', '.unseen:not(.view)', ...except].join()
  const mended = new WeakMap<Text, string>()

  function mend(text: Text) {
    // Digits of a clock have no phrases, and what is only heard has no lines. A page made ahead will be seen.
    if (!/[\u3040-\u9FFF]{2}/.test(text.data) || text.parentElement?.closest(skipped)) return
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
  root.classList.add('phrased')
  if (root.lang.startsWith(language)) mendIn(root)
  observer.observe(root, { attributeFilter: ['lang'], characterData: true, childList: true, subtree: true })
}
