/*
 * Checks the order of the cards and how much a hidden one gives away. Each test starts on fake
 * storage, writes the records directly and then reads the cards, so the real table, texts and
 * sorting take part.
 */
import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { hiddenCards, visibleCards } from './achievementCards'
import { claimedAchievementRewards, hiddenAchievementTracker, unlockedAchievements } from './achievementRecords'

test('what can be claimed comes first, then what was claimed, then what is locked; of each the rarest first', () => {
  useFakeStorage()
  unlockedAchievements.change(() => ['first_feed', 'first_click', 'five_saints', 'level_8', 'checkin_365'])
  claimedAchievementRewards.change(() => ['first_click', 'checkin_365'])
  const cards = visibleCards()
  // Ready are five_saints (mythical), level_8 (epic) and first_feed (rare); claimed are
  // checkin_365 (mythical) and first_click (rare). With both mythical ones unlocked, the locked
  // cards begin with legend, and mascot_legend is the first legend in the table.
  expect(cards.slice(0, 6).map(({ id }) => id)).toEqual(['five_saints', 'level_8', 'first_feed', 'checkin_365', 'first_click', 'mascot_legend'])
  expect(cards.slice(2, 6).map(({ unlocked, isClaimed, isReady }) => [unlocked, isClaimed, isReady])).toEqual([
    [true, false, true],
    [true, true, false],
    [true, true, false],
    [false, false, false],
  ])
})

test('a hidden achievement says what it was for once it is reached', () => {
  useFakeStorage()
  hiddenAchievementTracker.change((now) => ({ ...now, unlocked_ids: ['da_ji_3'] }))
  const [first, second] = hiddenCards()
  // The unlocked one moves to the front with its real words; the next is still locked and hides
  // its deed and its reward.
  expect([first!.id, first!.desc === '???', second!.desc, second!.reward]).toEqual(['da_ji_3', false, '???', '???'])
})
