/*
 * Checks the order of the avatar frames on offer and what each says about itself, against a fake
 * store filled anew for each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '@/pets/pet/petRecords'
import { frameChoices } from './frameChoices'

beforeEach(() => void useFakeStorage())

const signs = (realm: number) => frameChoices(realm).map(({ id, sign }) => id + sign)

test('frames that can be worn come first, those of realms by their level', () => {
  // A frame without a level sorts as level 0, so closed ones of that kind stand before closed
  // realm frames.
  expect(signs(1).slice(0, 6)).toEqual(['', 'signin_daomen🔒', 'ach_anniversary🏆', 'ach_ultimate_set🏆', 'realm_gold_core🔒', 'realm_nascent🔒'])
  mascotData.change((now) => ({ ...now, ownedAvatarFrames: ['signin_daomen'], unlockedAchievementFrames: ['ach_ultimate_set'] }))
  // Being open outweighs the level: the open realm frames now pass `ach_anniversary`, which is
  // still closed.
  expect(signs(3).slice(0, 7)).toEqual(['', 'signin_daomen', 'ach_ultimate_set', 'realm_gold_core', 'realm_nascent', 'ach_anniversary🏆', 'realm_spirit🔒'])
})

test('a frame says what opens it, and whether a deed has brought it', () => {
  mascotData.change((now) => ({ ...now, unlockedAchievementFrames: ['ach_ultimate_set'] }))
  const choices = frameChoices(2)
  const find = (name: string) => choices.find(({ id }) => id === name)!
  // Closed choices leave `isEarned` out, hence undefined and not false.
  expect([find('ach_ultimate_set').isEarned, find('realm_gold_core').isEarned, find('ach_anniversary').isEarned]).toEqual([true, false, undefined])
  expect(choices.map(({ isOpen, refusal }) => isOpen === !refusal)).not.toContain(false)
})
