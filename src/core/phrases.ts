import { isHanziTermsLocale } from './i18n'

/** Made when it is first needed. */
let segmenter: Intl.Segmenter | undefined

/** Where one draws breath. A new line stands alone. */
export const phrasesOf = (text: string) => text.split(/(\n)|(?<=(?:[，、。；：！？…][」』”’）]*|[」』）]+)(?![，、。；：！？…」』”’）]))/).filter(Boolean)

const isMark = (piece: string) => /^[\p{Pe}\p{Pf}\p{Po}\p{S}\s\u00A0ー～]/u.test(piece)
const holdsNext = (piece: string) => /[\p{Ps}\p{Pi}\d\s一二三四五六七八九十]$/u.test(piece)

/** Whether a line may break between two words that the browser tells apart, and `isLast` is all that comes. It knows few compounds: 婚|恋 and 疾病|盘 belong together. */
const breaks = (before: string, word: string, isLast: boolean) => word.length > 1 || (before.length > 1 && !isLast)

/** A Chinese text whose words stay whole where its element says `word-break: keep-all`. */
export function byWord(text: string): string {
  segmenter ??= new Intl.Segmenter('zh', { granularity: 'word' })
  const pieces = [...segmenter.segment(text)].map(({ segment }) => segment)
  const end = pieces.findLastIndex((piece) => !isMark(piece))
  return pieces.reduce((done, piece, i) => {
    const before = pieces[i - 1] ?? ''
    const holds = !done || isMark(piece) || holdsNext(before) || !breaks(before, piece, i === end)
    return done + (holds ? '' : '\u200B') + piece
  }, '')
}

/** "1 back = Yang · 2 backs = Yin" */
export const partsOf = (text: string) => text.split(' · ')

/** Words or sentences, one after the other as the language in use writes them. Empty ones leave no gap. */
export const inOneBreath = (...texts: readonly (string | undefined)[]) => texts.filter(Boolean).join(isHanziTermsLocale() ? '' : ' ')
