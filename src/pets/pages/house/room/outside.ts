import { cycleIndex } from '@/calendar/ganzhi'
import { solarMonthCountAt } from '@/calendar/solarTerms'

const SEASONS = ['spring', 'summer', 'autumn', 'winter'] as const
export type Season = (typeof SEASONS)[number]

/** Three solar months each, from the start of spring on. */
export const seasonAt = (time: number): Season => SEASONS[Math.floor(cycleIndex(solarMonthCountAt(time), 12) / 3)] ?? 'spring'

/** The hour at which each begins. */
const LIGHTS = [
  [19, 'night'],
  [17, 'dusk'],
  [8, 'day'],
  [5, 'dawn'],
  [0, 'night'],
] as const
export type Light = (typeof LIGHTS)[number][1]

/** By the device's clock, as the pets speak of it. */
export const lightAt = (time: number): Light => LIGHTS.find(([from]) => new Date(time).getHours() >= from)![1]
