/*
 * Checks who is still shown the overview, going by the records that storage holds beforehand.
 */
import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { needsOverview } from './overviewGuide'

/**
 * Alone it settles nothing; beside an earlier guide's flag it means that the new overview is still
 * due.
 */
const v3 = { onboarding_overview_v3: 'true' }
const v4 = { onboarding_overview_v4: 'true' }

test.each([
  ['nothing', {}, true],
  ['this very guide', v4, false],
  ['the home page of an earlier version', { index_guide_completed: 'true' }, false],
  ['the user guide', { guideCompleted: 'true' }, false],
  ['the overview of before', { all_guide_completed: 'true', ...v3 }, true],
  ['a check-in', { userSeed: '"0030"' }, false],
  ['check-ins on another device', { checkInData: '{"lastDate":"2026-01-02","totalDays":3}' }, false],
  ['days without a check-in', { userSeed: '"000"', ...v3 }, true],
])('whoever has seen %s', (_what, records, isShown) => {
  const store = useFakeStorage(records)
  // Asked twice, because the first call may write flags, and these must not change the answer.
  expect([needsOverview(), needsOverview()]).toEqual([isShown, isShown])
  // The flag is stored only for those who are spared the guide.
  expect(store.onboarding_overview_v4).toBe(isShown ? undefined : 'true')
})
