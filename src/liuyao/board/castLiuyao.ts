import type { ResolvedTimeZone } from '@/calendar/timeBase'
import { type Chance, drawSeededCoinFaces } from '@/chance/draws'
import { type Gender, yongShenConfigOfCategory } from '@/matters/matterTable'
import { type LiuyaoCalendar, calendarFromNow, timeCastInputFromNow } from './castCalendar'
import { type LiuyaoPan, buildPan } from './liuyaoEngine'
import { type LineValue, coinToYao } from './najia'
import { timeCastLines } from './timeCast'

/** The question beside a board. */
export interface LiuyaoCastMeta {
  question: string
  /** Empty where the question speaks of no matter clearly. */
  categoryId: string
  /** The matter's name in the language of the casting moment. */
  categoryName: string
  gender: Gender | ''
  /** The user has said that he is in no danger. */
  isSafe?: boolean
}

/** Three coins as they have fallen, true where the back shows. */
export type Coins = readonly boolean[]

/** One toss. Every face is as likely as the other, whoever tosses and however long he holds the coins. */
export const tossCoins = (userSeed: string, chance?: Chance): Coins => drawSeededCoinFaces(userSeed, 3, chance)

export const lineOfCoins = (coins: Coins): LineValue => coinToYao(coins.filter(Boolean).length)

/** The backs that make a line. */
export const backsOfLine = (line: LineValue) => line - coinToYao(0)

interface Moment {
  zone: ResolvedTimeZone
  now?: number
}

/** Six lines from year, month, day and hour, one of them moving. */
export const castByTime = ({ zone, now }: Moment): LineValue[] => timeCastLines(timeCastInputFromNow(now, zone)).lines

/** The board of six lines for a matter, the bottom line first. Throws what the engine throws. */
export function panFor(lines: readonly number[], calendar: LiuyaoCalendar, { categoryId, gender }: Partial<Pick<LiuyaoCastMeta, 'categoryId' | 'gender'>>): LiuyaoPan {
  const config = yongShenConfigOfCategory(categoryId, gender)
  return buildPan({ lines, calendar, yongShenTargets: config.targets, yongShenConfig: config })
}

export const castPan = (lines: readonly LineValue[], asked: Pick<LiuyaoCastMeta, 'categoryId' | 'gender'>, { zone, now }: Moment): LiuyaoPan =>
  panFor(lines, calendarFromNow(now, zone).calendarInfo, asked)
