import { differenceInBusinessDays, getBusinessDate } from '@/core/businessDate'
import { type Beside, changeTogether, storedRecord } from '@/core/records'
import { textOf } from '@/core/storage'
import { fillTimeline, mergeSeedKeepCheckIns } from './userSeed'

const dateOf = (value: unknown) => /^\d{4}-\d{2}-\d{2}$/.exec(textOf(value))?.[0] ?? ''

const earliest = (...dates: string[]) => dates.filter(Boolean).sort()[0] ?? ''

/** "YYYY-MM-DD" of the first start. The seed counts its days from it, so the earlier of two holds, and an empty one never. */
const registerDate = storedRecord<string>('registerDate', { owner: 'account', read: dateOf, merge: (mine, theirs) => earliest(mine, theirs) })

/** Before two seeds are joined, both begin on the same day. */
function mergeSeeds(mine: string, theirs: string, beside?: Beside): string {
  const dates = beside ? [beside.mine(registerDate), beside.theirs(registerDate)] : []
  const [own = '', other = ''] = dates.map((date) => '0'.repeat(differenceInBusinessDays(earliest(...dates), date) ?? 0))
  return mergeSeedKeepCheckIns(other + theirs, own + mine)
}

/** One digit a day from the register date on: the day's sign-in number, or 0 without a check-in. */
export const userSeed = storedRecord<string>('userSeed', { owner: 'account', read: textOf, merge: (mine, theirs, _synced, beside) => mergeSeeds(mine, theirs, beside) })

/** The seed up to today, empty when it can't be read. */
export function getUserSeed(): string {
  let filled = ''
  userSeed.change((seed) => (filled = fillTimeline(seed, getRegisterDate(), getBusinessDate())))
  return filled
}

/** "YYYY-MM-DD", or null. */
export const getRegisterDate = () => registerDate.get() || null

/** Without a date the days of the seed lose their places, so an empty or broken one is refused. */
export const setRegisterDate = (date: unknown): boolean => registerDate.change(() => dateOf(date) || undefined)

/** For the start of the app: the first one leaves its date. Who then flies into the day before moves it there. */
export function ensureRegisterDate() {
  const today = getBusinessDate()
  if (!getRegisterDate()) setRegisterDate(today)
  else if (differenceInBusinessDays(today, registerDate.now()) === 1) {
    changeTogether(
      () => registerDate.change(() => today),
      () => userSeed.change((seed) => `0${seed}`),
    )
  }
}
