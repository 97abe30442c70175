import { dateText, momentText } from '@/calendar/dateTexts'
import type { Gan, Zhi } from '@/calendar/ganzhi'
import { formatUtcOffset } from '@/calendar/timeBase'
import { zoneDisplayName } from '@/calendar/timeZoneCandidates'
import { isValidTimeZone, offsetAt } from '@/calendar/timeZoneUtils'
import { getLocale, getTermsStyle, isChinese, isHanziTermsLocale, t } from '@/core/i18n'
import { inOneBreath } from '@/core/phrases'
import { localizedGuaName } from '@/hexagrams/guaClassicsI18n'
import { HEXAGRAMS, generationOf, hexagramByName } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase } from '@/hexagrams/phases'
import { YONG_SHEN_MAP, categoryNeedsGender, isBoardMatter } from '@/matters/matterTable'
import { clockAt } from '../board/castCalendar'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { BoardCalendar, BoardRow, LiuyaoPan } from '../board/liuyaoEngine'
import type { BenGua, BianGua, FuShen } from '../board/najia'
import { boardMatterName } from './matterTexts'
import { termLabel } from './terms'

// What stands on a board, in the language in use.

const term = (group: 'gan' | 'palace' | 'generation', word: string) => t(`liuyaoTerms.${group}.${word}`, null, word)

export const branchLabel = (zhi: Zhi | null) => (zhi ? termLabel(zhi) : '')
const phaseOfBranch = (zhi: Zhi) => termLabel(BRANCH_ELEMENT[zhi])

/** 甲子, Jia Zi, 갑자 */
export const pillarText = ({ gan, zhi }: { gan: Gan; zhi: Zhi }) => [term('gan', gan), termLabel(zhi)].join(getTermsStyle() === 'pinyin' ? ' ' : '')

/** 甲寅木, Jia Yin Wood */
export const najiaText = (line: { gan: Gan; zhi: Zhi; elem: Phase }) => inOneBreath(pillarText(line), termLabel(line.elem))

const inBrackets = (text: string) => (isHanziTermsLocale() ? `（${text}）` : ` (${text})`)

export const branchesText = (branches: readonly Zhi[]) => branches.map(branchLabel).join(isHanziTermsLocale() ? '、' : ', ')

// ---------- Hexagrams ----------

export const hexagramLabel = ({ name }: Pick<BenGua, 'name'>) => localizedGuaName(hexagramByName(name)) || name

/** The palace and the place in it: 坤宫三世. */
export function palaceText({ num }: Pick<BenGua | BianGua, 'num'>): string {
  const { palace, palaceKind } = HEXAGRAMS[num - 1]!
  return [term('palace', `${palace}宫`), term('generation', generationOf(palaceKind))].join(isHanziTermsLocale() ? '' : ' · ')
}

export const palaceWithPhase = (hexagram: BenGua) => palaceText(hexagram) + inBrackets(termLabel(hexagram.elem))

// ---------- Lines by ear ----------

const kindOf = ({ yang }: { yang: boolean }) => t(`liuyaoResult.heard.${yang ? 'solid' : 'broken'}`)

/** As "Line 3, solid, moving": what others see at a glance. */
export function heardLine(line: Pick<BoardRow, 'posName' | 'yang' | 'moving'>): string {
  return t(`liuyaoResult.heard.${line.moving ? 'moving' : 'resting'}`, { line: termLabel(line.posName), kind: kindOf(line) })
}
export const heardChange = (line: { yang: boolean }): string => t('liuyaoResult.heard.changed', { kind: kindOf(line) })

// ---------- Hidden spirits ----------

export const hiddenText = ({ liuqin, zhi }: FuShen) => inOneBreath(termLabel(liuqin), branchLabel(zhi), phaseOfBranch(zhi))

export function flyingText({ feiLiuqin, feiZhi }: FuShen): string {
  return inOneBreath(t('liuyaoResult.feiShort', { lq: termLabel(feiLiuqin), zhi: branchLabel(feiZhi) }), phaseOfBranch(feiZhi))
}

// ---------- The question and its hour ----------

/** Matters of early readings that rest on the same line as one of today. */
const EARLIER_IDS: Readonly<Record<string, string>> = { career: 'qiuming', wealth: 'qiucai', love: 'hunyin', health: 'jibing' }

export function matterLabel({ categoryId = '', categoryName = '' }: Partial<LiuyaoCastMeta>): string {
  return isBoardMatter(categoryId) ? boardMatterName(categoryId) : categoryName
}

/** Why this line is the focus god. In Chinese the table of matters says it, to an AI, too. */
export function yongShenNote({ yongShenConfig: { categoryId, note } }: Pick<LiuyaoPan, 'yongShenConfig'>): string {
  const id = categoryId ?? ''
  return t(`liuyaoTerms.yongNote.${Object.hasOwn(YONG_SHEN_MAP, id) ? (EARLIER_IDS[id] ?? id) : 'other'}`, null, note)
}

/** For whoever asks about love without saying as whom: that both people were looked at, and which one decided. */
export function bothLinesNote({ yongShen, yongShenAlts: [other], yongShenConfig: { categoryId, gender } }: LiuyaoPan): string {
  if (!categoryNeedsGender(categoryId) || gender) return ''
  const shown = other ? 'two' : yongShen.source === '伏神' ? 'hidden' : 'single'
  return t(`liuyaoResult.bothLines.${shown}`, { who: t(`liuyaoResult.bothLines.who.${yongShen.liuqin}`) })
}

/** When the cast was made by the clock on the wall, though late in the evening the next day's pillar holds; by that pillar when the board knows no date. */
export function castMoment({ calendar: { castAt, castCivil, tz, dayGan, dayZhi } }: Pick<LiuyaoPan, 'calendar'>): string {
  if (castAt !== null) return momentText(clockAt(castAt, tz))
  return castCivil ? dateText(castCivil) : pillarText({ gan: dayGan, zhi: dayZhi })
}

/** A zone by its place, or as the reader's own language calls its time. */
function zoneName(tz: string): string {
  const locale = getLocale()
  if (isChinese() || locale === 'en-US' || !tz.includes('/') || !isValidTimeZone(tz)) return zoneDisplayName(tz, locale)
  const parts = new Intl.DateTimeFormat(locale, { timeZone: tz, timeZoneName: 'longGeneric' }).formatToParts()
  return parts.find(({ type }) => type === 'timeZoneName')!.value
}

export function zoneNote({ tz, castTs }: BoardCalendar): string {
  if (!tz) return ''
  const offset = typeof castTs === 'number' ? offsetAt(castTs, tz) : null
  return t('liuyaoResult.tzNote', { zone: zoneName(tz) + (offset === null ? '' : inBrackets(formatUtcOffset(offset))) })
}
