import { DI_ZHI, TIAN_GAN } from '@/calendar/ganzhi'
import { AppError } from '@/core/errors'
import { createModuleLogger } from '@/core/logger'
import { isRecord, textOf } from '@/core/storage'
import { isTrigramName, trigramByName } from '@/hexagrams/baguaTable'
import type { TypeRow } from '@/matters/divinationTypeTable'
import { getDivinationTypeById } from './divinationTypes'
import type { MeihuaTimeInfo } from './meihuaEngine'
import {
  BAGUA,
  generateYaoArray,
  get64Gua,
  type MainHexagram,
  type MeihuaHexagram,
  type MeihuaTrigram,
  type MutualHexagram,
  relateTiYong,
  type TiYong,
} from './meihuaFigures'

export type Matter = Pick<TypeRow, 'id' | 'name'>

/**
 * A reading as storage or a link brings it, cleaned. Sure of its main hexagram, and of nothing else.
 * Only question and omen are in the record's own words; whatever else can be read is ours.
 */
export interface StoredReading {
  /** Empty when the history doesn't hold it. */
  id: string
  createTime?: number
  method: string
  question: string
  divinationType: string
  matter: Matter | null
  benGua: MainHexagram
  huGua: MutualHexagram | null
  bianGua: MeihuaHexagram | null
  tiYong: TiYong | null
  timeInfo: MeihuaTimeInfo | null
  waiying: string
  /** Place of the omen in the list that every language has. */
  waiyingIndex: number | null
  isGuideSample: boolean
  /** The user has said that he is in no danger. */
  isSafe: boolean
}

const logger = createModuleLogger('ResultPage')

const numberOf = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : 0)

/** The name tells a trigram; all else about it is ours. */
function trigramOf(value: unknown): MeihuaTrigram | null {
  return isRecord(value) && isTrigramName(value.name) ? BAGUA[trigramByName(value.name).id]! : null
}

/** Throws what is wrong with a hexagram, in words that are keys under `result.errors`. Name and lines follow from its trigrams. */
function validateGuaData(value: unknown, label = 'gua'): MeihuaHexagram {
  const fault = (text: string) => new AppError('VALIDATION_ERROR', `${label} ${text}`)
  if (!isRecord(value)) throw fault('数据为空')
  const { yaoArray } = value
  if (!Array.isArray(yaoArray) || yaoArray.length !== 6) throw fault('爻数组无效')
  const [shangGua, xiaGua] = [trigramOf(value.shangGua), trigramOf(value.xiaGua)]
  if (!shangGua || !xiaGua) throw fault('上下卦数据缺失')
  return { ...get64Gua(shangGua.number, xiaGua.number), yaoArray: generateYaoArray(shangGua.number, xiaGua.number) }
}

/** The page goes on without a mutual or a changed hexagram. */
function hexagramOrNull(value: unknown, label: string): MeihuaHexagram | null {
  if (!value) return null
  try {
    return validateGuaData(value, label)
  } catch (error) {
    logger.warn(`${label}数据无效`, { error: String(error) })
    return null
  }
}

function mutualOf(value: unknown): MutualHexagram | null {
  const gua = hexagramOrNull(value, '互卦')
  return gua && { ...gua, shangHuGua: gua.shangGua, xiaHuGua: gua.xiaGua }
}

function movingLinesOf(value: unknown): number[] {
  const lines = isRecord(value) && Array.isArray(value.dongYao) ? value.dongYao : []
  return lines.filter((line) => Number.isInteger(line) && line >= 1 && line <= 6)
}

function tiYongOf(value: unknown): TiYong | null {
  if (!isRecord(value)) return null
  const [tiGua, yongGua] = [trigramOf(value.tiGua), trigramOf(value.yongGua)]
  if (!tiGua || !yongGua) return null
  return relateTiYong(tiGua, yongGua)
}

const TIME_NUMBERS = ['year', 'month', 'day', 'hour', 'minute', 'second', 'lunarYear'] as const
const TIME_TEXTS = ['lunarMonth', 'lunarDay', 'shiChen', 'ganZhiYear', 'ganZhiMonth', 'ganZhiDay', 'ganZhiHour'] as const

/** What names of months, days, hours and pillars are made of. */
const CALENDAR_WORD = new RegExp(`^[${[...TIAN_GAN, ...DI_ZHI].join('')}闰正一二三四五六七八九十冬腊初廿卅早晚夜月日时()]{1,6}$`)
const calendarWordOf = (value: unknown) => CALENDAR_WORD.exec(textOf(value))?.[0] ?? ''

function timeInfoOf(value: unknown): MeihuaTimeInfo | null {
  if (!isRecord(value)) return null
  const numbers = TIME_NUMBERS.map((name) => [name, numberOf(value[name])])
  const texts = TIME_TEXTS.map((name) => [name, calendarWordOf(value[name])])
  return { ...Object.fromEntries([...numbers, ...texts]), timeBase: isRecord(value.timeBase) ? value.timeBase : undefined }
}

/** Readings keep a copy of their matter. Of that the id alone counts. */
function matterOf({ divinationTypeInfo: own, divinationType }: Record<string, unknown>): Matter | null {
  const id = textOf(divinationType) || (isRecord(own) ? textOf(own.id) : '')
  return id ? getDivinationTypeById(id) : null
}

/** Takes anything for a reading; throws when its main hexagram can't be shown. What else is broken is left out. */
export function validateResult(value: unknown): StoredReading {
  if (!isRecord(value)) throw new AppError('VALIDATION_ERROR', '排盘结果为空')
  const { waiyingData } = value
  return {
    id: textOf(value.id),
    createTime: numberOf(value.createTime) || undefined,
    method: textOf(value.method),
    question: textOf(value.question),
    divinationType: textOf(value.divinationType),
    matter: matterOf(value),
    benGua: { ...validateGuaData(value.benGua, '本卦'), dongYao: movingLinesOf(value.benGua) },
    huGua: mutualOf(value.huGua),
    bianGua: hexagramOrNull(value.bianGua, '变卦'),
    tiYong: tiYongOf(value.tiYong),
    timeInfo: timeInfoOf(value.timeInfo),
    waiying: textOf(value.waiying),
    waiyingIndex: isRecord(waiyingData) && typeof waiyingData.index === 'number' ? waiyingData.index : null,
    isGuideSample: value.isGuideSample === true,
    isSafe: value.isSafe === true,
  }
}
