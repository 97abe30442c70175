/*
 * Checks both ways in which a frame opens: by the level of the realm, or by its id in the pet's
 * stored data.
 */
import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '../pet/petRecords'
import { ACHIEVEMENT_AVATAR_FRAMES, isFrameUnlocked, USER_AVATAR_FRAMES } from './userAvatarFrames'

const open = (realm: number) => [...USER_AVATAR_FRAMES, ...ACHIEVEMENT_AVATAR_FRAMES].filter((frame) => isFrameUnlocked(frame, realm)).map(({ id }) => id)

test('frames come with realms, gifts and achievements', () => {
  useFakeStorage()
  const byRealm = ['gold_core', 'nascent', 'spirit', 'tribulation', 'mahayana', 'celestial', 'true', 'mystic', 'golden', 'daluo', 'quasi_sage', 'sage'].map((name) => `realm_${name}`)
  const realms = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13]
  // The first realm opens nothing, as the lowest unlockLevel is 2; realm 3 gives the first two
  // names.
  expect(realms.map(open)).toEqual(realms.map((realm) => byRealm.slice(0, realm - 1)))
  // These two have no unlockLevel, so the stored lists decide, even at realm 1.
  mascotData.change((now) => ({ ...now, ownedAvatarFrames: ['signin_daomen'], unlockedAchievementFrames: ['ach_anniversary'] }))
  expect(open(1)).toEqual(['signin_daomen', 'ach_anniversary'])
})
