import { DEFAULT_PET } from '../pet/petTable'
import { FORM_UNLOCK_LEVELS } from './forms'

/** Lines by the pet that says them. */
type Voices = Readonly<Record<string, readonly string[]>>

/** What the pets say in one language. */
export interface PetLines {
  /** By the part of the day. */
  time: Readonly<Record<string, Voices>>
  /** At any time. */
  pool: Voices
  /** At some levels, by their number. */
  milestone: Readonly<Record<string, Voices>>
  /** At the levels between them, with `{level}`. */
  level: Voices
  /** On feasts, by month and day, as "12-25". */
  holiday: Readonly<Record<string, Voices>>
}

/** The hour at which each part of the day begins. */
const PERIODS = [
  [22, 'lateNight'],
  [19, 'night'],
  [17, 'evening'],
  [14, 'afternoon'],
  [12, 'noon'],
  [9, 'forenoon'],
  [5, 'morning'],
  [0, 'lateNight'],
] as const

/** Grown pets no longer speak of their size. */
const LAST_SMALL_LEVEL = 10

/** What a pet answers to a tap; empty where nobody has written it a line. Of its shell, its blossom or its cloud it speaks while these are seen. */
export function findLine(pet: string, level: number, form: number, lines: Partial<PetLines>, now: Date, draw = Math.random): string {
  const sayOne = (voices?: Voices) => {
    const own = voices?.[pet] ?? voices?.[DEFAULT_PET] ?? []
    return own[Math.floor(draw() * own.length)]
  }
  const period = PERIODS.find(([from]) => now.getHours() >= from)![1]
  const ofHour = () => sayOne(lines.time?.[period])
  const ofFeast = () => sayOne(lines.holiday?.[`${now.getMonth() + 1}-${now.getDate()}`])
  const isNewForm = !FORM_UNLOCK_LEVELS.includes(level) || FORM_UNLOCK_LEVELS[form] === level
  const ofLevel = () => (isNewForm ? sayOne(lines.milestone?.[level]) : undefined) ?? (level < LAST_SMALL_LEVEL ? sayOne(lines.level)?.replaceAll('{level}', String(level)) : undefined)

  return (draw() < 0.3 && ofHour()) || (draw() < 0.15 && ofFeast()) || (draw() < 0.2 && ofLevel()) || sayOne(lines.pool) || ''
}
