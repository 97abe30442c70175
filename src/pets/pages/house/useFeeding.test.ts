/*
 * Feeds a pet through `useFeeding` with fake storage and fixed random numbers, then reads the
 * toast, the buzz and the stored records. `serve` sets up the game, feeds once and hands back the
 * level rise if one is celebrated.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/core/dialogs'
import { vibrate } from '@/platform/device'
import { useFakeStorage } from '@/platform/fakeStorage'
import { hiddenAchievementTracker } from '../../achievements/achievementRecords'
import { pendingCritAnimation } from '../../feeding/feedingRecords'
import { FOODS } from '../../feeding/foods'
import { mascotData, newPet } from '../../pet/petRecords'
import { earn } from '../../wallet/wallet'
import { useFeeding } from './useFeeding'

// Only `vibrate` is replaced; the rest of the module stays real.
vi.mock('@/platform/device', async (original) => ({ ...(await original<object>()), vibrate: vi.fn() }))

beforeEach(() => {
  useFakeStorage()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => {
  vi.restoreAllMocks()
  // Forgets the calls of `vibrate`, or `buzz` could read one from the test before.
  vi.clearAllMocks()
})

/**
 * Taken by position, so these tests depend on the order of `FOODS`.
 */
const [dew, , pill] = FOODS

/** Random numbers: whether a meal is a lucky one, into which band it falls, and where there. */
function serve(food = dew!, level = 1, qiYun = 0, ...drawn: number[]) {
  mascotData.change((game) => earn({ ...game, mascots: { tuan: newPet({ level, qiYun }) } }, 20))
  // Numbers are used up in order, and 0.99 follows when none is left. With `??` a drawn 0 counts
  // as a number.
  vi.spyOn(Math, 'random').mockImplementation(() => drawn.shift() ?? 0.99)
  const { rise, isCelebrating, feed } = useFeeding()
  feed(food)
  return isCelebrating.value ? rise.value : undefined
}
const buzz = () => vi.mocked(vibrate).mock.lastCall?.[0]

test.each([
  ['normal', 0.1, 1.5, 15],
  ['big', 0.6, 2, 15],
  ['super', 0.9, 2.5, [100, 50, 100, 50, 100, 50]],
])('a %s lucky meal says so, and waits for the check-in page', (_, band, multiplier, pattern) => {
  // The drawn numbers are 0 for a lucky meal, then the band, then 0 for its lower end. From 5
  // experience the multipliers make 7, 10 and 12 after rounding down.
  expect(serve(dew, 1, 0, 0, band, 0)).toBeUndefined()
  expect(toast.value?.message).toBe('mascotHouse.toast.critToast')
  expect(pendingCritAnimation.get()).toMatchObject({ isCrit: true, multiplier, baseExp: 5, expGained: Math.floor(5 * multiplier), foodName: '灵气露珠' })
  expect(buzz()).toEqual(pattern)
})

test.each([
  ['a plain level', 3, 69, 4, 1],
  ['the one in which it hatches', 2, 39, 3, 3],
  ['a great one', 8, 399, 9, 3],
  ['one of the greatest', 10, 659, 11, 4],
])('%s is celebrated alone, also after a lucky meal', (_, oldLevel, qiYun, newLevel, buzzes) => {
  // Here too the first number drawn is 0, so the meal is lucky, yet the new level takes precedence
  // and nothing is left for the check-in page.
  expect(serve(dew, oldLevel, qiYun, 0, 0.9)).toEqual({ oldLevel, newLevel })
  expect(pendingCritAnimation.get()).toBeUndefined()
  // Pauses of 100 ms are filtered out. A plain level gives the single number 400, hence the
  // wrapping in a list, and counts as one buzz.
  expect([buzz()].flat().filter((time) => time! >= 200)).toHaveLength(buzzes)
})

test('what can’t be served says why and counts for nothing', () => {
  serve(pill, 15)
  expect(toast.value?.message).toBe('mascot.levelMax')
  mascotData.change((game) => ({ ...game, qiYun: { ...game.qiYun, balance: 2 } }))
  // The pet is still at level 15, but the balance is checked before the meal is tried, so the
  // answer is now about the price.
  useFeeding().feed(dew!)
  expect(toast.value?.message).toBe('mascotHouse.toast.qiYunNotEnough')
  expect(hiddenAchievementTracker.get().social.feed_count).toBe(0)
})
