import { getRegisterDate, userSeed } from '@/chance/userSeedRecords'
import { differenceInBusinessDays, getBusinessDate } from '@/core/businessDate'
import { type ValueOf, count, flag, group, lastDay, perDay, text, wholeRecord, withoutFuture } from '@/core/fields'
import { mergeChoice } from '@/core/merges'
import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { checkInBySeed } from './streak'

const streak = perDay(
  group({
    lastDate: lastDay,
    lastMonth: text,
    continuousDays: count,
    totalDays: count,
    monthlyGraceUsed: flag,
    /** The longest streak; only the tools for testers set it. */
    maxContinuous: count,
  }),
  'lastDate',
  'lastMonth',
  'continuousDays',
  'monthlyGraceUsed',
)

export type CheckInData = ValueOf<typeof streak>

/** Without the days to come, which a clock that was wrong may have brought. */
function seedSoFar() {
  const days = differenceInBusinessDays(getRegisterDate() ?? '', getBusinessDate()) ?? Infinity
  return userSeed.get().slice(0, Math.max(0, days) + 1)
}

export const checkInData = storedRecord('checkInData', {
  owner: 'account',
  ...wholeRecord(streak),
  /** Days that one device missed may have been the other's. */
  recount: (now) => streak.merge(now, checkInBySeed(streak.read({}), seedSoFar(), getRegisterDate() ?? '')),
})

// ---------- The last check-in, as its page shows it again ----------

const reward = group({ base: count, continuous: count, total: count, return: count, achievement: count, sum: count })
const result = group({ date: lastDay, continuousDays: count, totalDays: count, checkInData: reward })

export type CheckInReward = ValueOf<typeof reward>

export const todayCheckInResult = storedRecord('todayCheckInResult', {
  owner: 'account',
  replaceable: true,
  read: (stored) => (isRecord(stored) ? result.read(stored) : undefined),
  merge(mine, theirs) {
    const dayOf = (shown: typeof mine) => withoutFuture(shown?.date ?? '')
    const later = dayOf(mine) > dayOf(theirs) ? mine : (theirs ?? mine)
    return later && { ...later, date: dayOf(later) }
  },
})

/** The same day as in `checkInData`; other versions look here as well. */
export const lastCheckInDate = storedRecord('lastCheckInDate', { owner: 'account', replaceable: true, ...lastDay })

/** The number that the last check-in drew, 1 to 8. */
export const todayRandomNum = storedRecord('todayRandomNum', {
  owner: 'account',
  replaceable: true,
  read: (stored) => count.read(stored) || undefined,
  merge: mergeChoice,
  recount: (now) => Number(/[1-8](?=0*$)/.exec(seedSoFar())?.[0]) || now,
})
