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

/**
 * Old words that would frighten or forbid: of death, wounds and robbers, of a marriage, of what is lost and comes back by itself,
 * of keeping still. By the number of their hexagram; 0 is the judgment, 1 to 6 the lines. Whoever reads them here may have a man
 * outside the door, or a child that isn't home yet, and nobody has heard of it.
 */
const GRAVE: Readonly<Record<number, string>> = {
  1: '14', 2: '0346', 3: '2346', 4: '0123456', 5: '13456', 6: '1246', 7: '35', 8: '056', 9: '1234', 10: '034', 11: '2356', 12: '0235',
  13: '12345', 14: '16', 15: '56', 16: '045', 17: '12346', 18: '12345', 19: '124', 20: '2356', 21: '0123456', 22: '14', 23: '12345', 24: '0123456',
  25: '0356', 26: '156', 27: '345', 28: '256', 29: '0123456', 30: '13456', 31: '12356', 32: '346', 33: '12456', 34: '3456', 35: '156', 36: '123456',
  37: '2356', 38: '123456', 39: '1346', 40: '036', 41: '3456', 42: '2356', 43: '2346', 44: '013456', 45: '136', 46: '036', 47: '0123456', 48: '1',
  49: '12', 50: '1234', 51: '0123456', 52: '0123456', 53: '035', 54: '123456', 55: '0236', 56: '136', 57: '236', 58: '345', 59: '36', 60: '12',
  61: '34', 62: '0123456', 63: '2356', 64: '46',
}

const isGrave = (id: number, place: number) => Boolean(GRAVE[id]?.includes(`${place}`))

/** The place of the line that speaks, or 0 for the judgment. Of two that move, the upper one does; of more, none. */
export function speakingLine(id: number, moving: readonly number[]): number {
  const line = moving.length > 2 ? 0 : Math.max(0, ...moving)
  return isGrave(id, line) ? 0 : line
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
  const text = moves || (isGrave(id, 0) ? '' : picturesIn(classics?.guaCi))
  const ofWhole = moving.length > 2 ? manyMove : judgment
  const name = line ? speaks(lineNameOf(figure, line - 1), line, moving.length > 1) : ofWhole
  return { says: texts.says, old: text ? { name, text } : undefined, means: texts.means[line] ?? '' }
}
