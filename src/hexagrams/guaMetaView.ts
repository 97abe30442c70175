import { getRawLocal, isChinese, isHanziTermsLocale } from '@/core/i18n'
import { guaNameOf } from './guaClassicsI18n'
import type { HexagramMeta } from './hexagramMeta'
import { HEXAGRAMS } from './hexagramTable'

type Terms = Record<string, string>

const META_FIELDS = ['guaXu', 'shangXiaGua', 'xianTianGuaShu', 'wuXing', 'guaGong', 'guaQiWangShuai'] as const
/** What stands between words in Japanese, and where words are spaced. */
const JAPANESE = { gap: '', marks: { '，': '、' } as Terms }
const SPACED = { gap: ' ', marks: { '（': '(', '）': ')', '，': ', ' } as Terms }

/** Without its reading or its characters, which follow in brackets. */
const bareNames = (): Terms => Object.fromEntries(HEXAGRAMS.map((figure) => [figure.name, guaNameOf(figure).name.replace(/ ?\(.*/, '')]))

/** Puts every Chinese term into the language in use, the longest first. "{n}" in a term stands for a number. */
function termTranslator(): (text: string) => string {
  const terms: Terms = Object.assign(bareNames(), ...Object.values(getRawLocal<Record<string, Terms>>('ganzhiData', {})))
  const longestFirst = Object.keys(terms).sort((a, b) => b.length - a.length)
  if (!longestFirst.length) return (text) => text
  const { gap, marks } = isHanziTermsLocale() ? JAPANESE : SPACED
  const pattern = new RegExp(`(${longestFirst.join('|').replaceAll('{n}', '\\d+')})`)

  const translate = (term: string) => {
    const text = terms[term.replace(/\d+/, '{n}')] || term
    return text.replace('{n}', /\d+/.exec(term)?.[0] ?? '')
  }
  return (text) =>
    text
      .split(pattern)
      // Every second piece is a term. Two that touch in Chinese are two words elsewhere.
      .map((piece, i, { length }) => (i % 2 ? translate(piece) : piece || (i && i < length - 1 ? gap : '')))
      .join('')
      .replace(/[（），]/g, (mark) => marks[mark] ?? mark)
}

/** The descriptive fields of a hexagram's detail for the language in use. */
export function buildGuaMetaView(detail?: Partial<HexagramMeta> | null): Partial<HexagramMeta> {
  const translate = isChinese() ? (text: string) => text : termTranslator()
  const present = META_FIELDS.filter((field) => detail?.[field])
  return Object.fromEntries(present.map((field) => [field, translate(detail![field]!)]))
}
