import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '../mascots/mascotRecords'
import { ACHIEVEMENT_AVATAR_FRAMES, isFrameUnlocked, USER_AVATAR_FRAMES } from './userAvatarFrames'

const open = (realm: number) => [...USER_AVATAR_FRAMES, ...ACHIEVEMENT_AVATAR_FRAMES].filter((frame) => isFrameUnlocked(frame, realm)).map(({ id }) => id)

test('frames come with realms, gifts and achievements', () => {
  useFakeStorage()
  expect([open(1), open(3), open(13).length]).toEqual([[], ['realm_gold_core', 'realm_nascent'], 12])
  mascotData.change((now) => ({ ...now, ownedAvatarFrames: ['signin_daomen'], unlockedAchievementFrames: ['ach_anniversary'] }))
  expect(open(1)).toEqual(['signin_daomen', 'ach_anniversary'])
})
