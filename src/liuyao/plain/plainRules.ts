import { isJudged } from '@/matters/firstWords'
import type { BoardMatterId } from '@/matters/matterTable'
import type { Tendency } from '../board/changeRelation'

/** How the plain reading answers: it goes well, it doesn't, or it is still open. */
export type PlainVerdict = 'good' | 'bad' | 'open'

/** The matter may turn again on its way, and what is still missing or shut away may yet come. */
const TURNING = 'guaBianKe|fanYin|heToChong'
const HELD = 'yongVoid|yongTomb'

/**
 * The signs for which a matter has an answer of its own, verdict by verdict, in the order in which they are looked for. All
 * signs between blanks must show; of signs joined by "|", one is enough. The texts file each answer under its signs, and under
 * "always" the one for all other boards.
 */
export const plainRules = {
  qiucai: {
    good: ['yongFirmClean beike noProcess', 'yongFirmClean sheng|keCai', 'shiWeak'],
    bad: [HELD, 'yongBroken'],
  },
  outlay: {},
  jiaoyi: { good: [TURNING, 'shiWeak'], bad: [HELD] },
  sale: {},
  qiuming: { good: ['yongFirmClean beike', TURNING, 'shiWeak'], bad: [HELD, 'keGui|ke'] },
  exams: { good: ['yongFirmClean beike', TURNING, 'shiWeak'], bad: [HELD, 'keGui|ke'] },
  results: { good: ['yongFirmClean beike', TURNING, 'shiWeak'], bad: [HELD, 'keGui|ke'] },
  qiumou: { good: [TURNING], bad: [HELD] },
  yejian: { good: ['beike', 'shiWeak'], bad: ['yongVoid', 'ke|keGui|keXiong|keFu'] },
  interview: { good: ['beike', 'shiWeak'], bad: ['yongVoid', 'ke|keGui|keXiong|keFu'] },
  hunyin: { good: ['beike', TURNING, 'shiWeak'], bad: ['beisheng', HELD] },
  courting: { good: ['beike', TURNING, 'shiWeak'], bad: ['beisheng', HELD] },
  renshi: { good: ['forgive', 'sheng', 'shiWeak'], bad: ['forgive', HELD], open: ['forgive'] },
  xingren: {},
  jibing: {},
  treated: {},
  shengchan: {},
  hoping: {},
  zhufang: { good: ['shiWeak'], bad: [HELD] },
  elder: { good: ['shiWeak'], bad: [HELD] },
  wushe: { good: ['shiWeak'], bad: [HELD] },
  guansong: { good: [TURNING], bad: [HELD] },
  shiwu: { good: ['bihe', 'sheng|keCai'], bad: ['yongTomb'] },
  parcel: {},
  guzhang: { good: [TURNING], bad: [HELD] },
  chuxing: { good: [TURNING], bad: ['liuChong'] },
  yinshi: { good: [TURNING], bad: [HELD] },
  tianshi: { open: ['fanYin', 'yongVoid|yongBroken', 'yongFirmClean'] },
  fenmu: { good: ['keFu|ke'] },
  chouka: { bad: ['yongVoid|yongBroken'] },
  manghe: { good: ['fanYin'] },
  zhuixing: { good: ['shiWeak'], bad: [HELD] },
  year: {},
} as const satisfies Record<BoardMatterId, unknown> & Record<string, Partial<Record<PlainVerdict, readonly string[]>>>

/** Where a lost thing is, as the signs of the answer say; else its line tells, near below and far above. */
const PLACES: Readonly<Record<string, 'home' | 'town'>> = { bihe: 'home', yongTomb: 'home', 'sheng|keCai': 'town' }
export const placeOf = (answeredBy: string, pos: number) => PLACES[answeredBy] ?? (pos > 3 ? 'town' : 'home')

/** The matters that the plain reading has words of its own for. */
export type PlainMatter = keyof typeof plainRules

/** The weather is never good or bad; whoever waits needs no verdict; and none may talk anybody into giving money. */
const UNJUDGED: readonly PlainMatter[] = ['tianshi', 'xingren', 'hoping', 'outlay']

export function verdictOf(matter: PlainMatter, tendency: Tendency): PlainVerdict {
  return tendency === 'neutral' || UNJUDGED.includes(matter) ? 'open' : tendency
}

/** Nobody in need is stamped with a verdict, and neither is the weather. None asks for one more draw, or for anybody's savings. */
export const isSealed = (matter: string): boolean => isJudged(matter) && !['tianshi', 'outlay', 'chouka', 'manghe'].includes(matter)
