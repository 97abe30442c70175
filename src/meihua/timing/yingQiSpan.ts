/*
 * Estimates how long a matter takes by adding the numbers of the two trigrams, scaling the sum by
 * the posture of the caster and capping it at the limit of the matter. The result carries the span
 * as a number, as text and as a date counted from `today`. `unknownSpan` gives the same shape with
 * fixed values.
 */
import { entryOf } from '../entryOf'
import { type MeihuaTrigram } from '../meihuaFigures'
import { DIVINATION_TYPE_YINGQI, POSTURE_SPEED_MAPPING, URGENCY_TEXT } from './yingQiTables'

/** How long a matter takes, counted from the cast. */
export interface YingQiSpan {
  guaNumber: number
  postureFactor: number
  postureName: string
  value: number
  unit: string
  estimatedTime: Date
  timeRange: string
  description: string
  detail: string
  urgency: string
  urgencyText: string
}

/**
 * The setters carry any excess into the next larger unit. A 时辰 is a double hour, hence the factor
 * 2.
 */
const ADVANCE: Readonly<Record<string, (date: Date, value: number) => void>> = {
  时辰: (date, value) => date.setHours(date.getHours() + 2 * value),
  日: (date, value) => date.setDate(date.getDate() + value),
  月: (date, value) => date.setMonth(date.getMonth() + value),
  年: (date, value) => date.setFullYear(date.getFullYear() + value),
}

export function calculateEstimatedTime(today: Date, value: number, unit: string): Date {
  // Copied first, because the setters would change the caller's date. An unknown unit leaves the
  // copy as it is.
  const date = new Date(today)
  ADVANCE[unit]?.(date, value)
  return date
}

export function calculateBasicYingQi(body: MeihuaTrigram, use: MeihuaTrigram, type: string, posture: string, today: Date): YingQiSpan {
  const matter = entryOf(DIVINATION_TYPE_YINGQI, type) ?? DIVINATION_TYPE_YINGQI.general!
  const { name, factor } = entryOf(POSTURE_SPEED_MAPPING, posture) ?? POSTURE_SPEED_MAPPING.stand!
  // A number that is missing or 0 counts as 1.
  const guaNumber = (body.number || 1) + (use.number || 1)
  // For a `general` matter, 8 and 8 cast lying down give 48, capped at 30. The smallest sum, 2,
  // cast running gives 0.5, which rounds up to 1.
  const value = Math.min(matter.maxValue, Math.round(guaNumber * factor))
  const timeRange = `${value}${matter.unit}`
  return {
    guaNumber,
    postureFactor: factor,
    postureName: name,
    value,
    unit: matter.unit,
    estimatedTime: calculateEstimatedTime(today, value, matter.unit),
    timeRange,
    description: `${timeRange}内应验`,
    detail: matter.description,
    urgency: matter.urgency,
    urgencyText: URGENCY_TEXT[matter.urgency]!,
  }
}

export function unknownSpan(today: Date): YingQiSpan {
  return {
    guaNumber: 0,
    postureFactor: 1,
    postureName: '静',
    value: 1,
    unit: '日',
    estimatedTime: today,
    timeRange: '近日内',
    description: '近日内应验',
    detail: '一般事项',
    urgency: 'normal',
    urgencyText: '平',
  }
}
