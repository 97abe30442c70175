import type { CivilDateTime, TimeBase } from '@/calendar/timeBase'
import type { MainHexagram, MeihuaHexagram, MutualHexagram, TiYong } from './meihuaFigures'

export * from './meihuaFigures'

/** The lunar fields that a time base carries once its lunar date is known; all of them numbers or pillars. */
export type LunarTimeBase = TimeBase

/** When a cast was made. `lunarMonth` and `lunarDay` are names here, numbers in `timeBase`. */
export interface MeihuaTimeInfo extends CivilDateTime {
  timeBase: LunarTimeBase
  lunarYear: number
  lunarMonth: string
  lunarDay: string
  shiChen: string
  ganZhiYear: string
  ganZhiMonth: string
  ganZhiDay: string
  ganZhiHour: string
}

export type CastParams = Readonly<Record<string, number | readonly number[]>>

/** A cast, as plain data. */
export interface DivinationResult {
  id: string
  method: string
  params: CastParams
  timeInfo: MeihuaTimeInfo
  benGua: MainHexagram
  huGua: MutualHexagram
  bianGua: MeihuaHexagram
  tiYong: TiYong
  timestamp: number
}
