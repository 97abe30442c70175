import { getLocale, isHanziTermsLocale } from '@/core/i18n'
import { type HexagramClassics, lineNameOf } from './guaClassicsI18n'
import { GUA_FORMS } from './guaForms'
import { textOfHexagram } from './guaTexts'
import { hexagramByName } from './hexagramTable'

/** As it is stored. */
interface CounselTexts {
  /** How to go about a thing, in three ways. */
  says: readonly string[]
  /** What the old words mean: of the judgment, then of each line, the bottom one first. */
  means: readonly string[]
}

/** What a hexagram says to somebody of whom it knows nothing. */
interface Counsel {
  says: readonly string[]
  /** The old words that speak, with their name. Some are nothing but a verdict. */
  old?: { name: string; text: string }
  means: string
}

/** Lines that speak of death, blood, punishment or a child that doesn't come, by the number of their hexagram. Whoever reads them here may be in pain that nobody has heard of. */
const GRAVE: Readonly<Record<number, readonly number[]>> = {
  2: [6], 3: [6], 4: [1], 5: [4], 7: [3, 5], 9: [4], 16: [5], 21: [1, 2, 6], 23: [4], 25: [5], 28: [6], 30: [4, 6], 38: [3], 42: [6], 47: [5], 53: [3, 5], 54: [6], 55: [3], 59: [6],
}

/** The place of the line that speaks, or 0 for the judgment. Of two that move, the upper one does; of more, none. */
export function speakingLine(id: number, moving: readonly number[]): number {
  const line = moving.length > 2 ? 0 : Math.max(0, ...moving)
  return GRAVE[id]?.includes(line) ? 0 : line
}

/** The pictures in an old text, without "good fortune" and "do not set out": those were said to somebody else, who had asked something else. */
function picturesIn(text = ''): string {
  const { clause, verdict, gap } = GUA_FORMS[getLocale()]
  const parts = (text.match(clause) ?? []).map((part) => (verdict.test(part) ? '\0' : part))
  return parts.join('').replace(/^\0+|\s*\0+$/g, '').replace(/[，、；：]?\0+/g, gap).replace(/[，、；：]$/, '。').trim()
}

/** Undefined while its texts are on their way. */
export function counselOf(hexagram: string, moving: readonly number[]): Counsel | undefined {
  const figure = hexagramByName(hexagram)
  const texts = figure && textOfHexagram<CounselTexts>('gua64Counsel', figure.guaCode)
  if (!texts) return undefined
  const { id, guaCode } = figure
  const { judgment, manyMove, speaks } = GUA_FORMS[getLocale()]
  // The original, where its characters are read.
  const classics = (isHanziTermsLocale() && textOfHexagram<HexagramClassics>('gua64Original', guaCode)) || textOfHexagram<HexagramClassics>('gua64Classics', guaCode)
  const moved = speakingLine(id, moving)
  const moves = moved ? picturesIn(classics?.yao[moved - 1]?.text) : ''
  const line = moves ? moved : 0
  const text = moves || picturesIn(classics?.guaCi)
  const ofWhole = moving.length > 2 ? manyMove : judgment
  const name = line ? speaks(lineNameOf(figure, line - 1), line, moving.length > 1) : ofWhole
  return { says: texts.says, old: text ? { name, text } : undefined, means: texts.means[line] ?? '' }
}
