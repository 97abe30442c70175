/*
 * Checks how an answer of the service becomes the user remembered here, and which local choices
 * outlive a fresh answer.
 */
import { expect, test } from 'vitest'
import { keepOwnChoices, type LocalUser, toLocalUser } from './localUser'

test.each<[string, unknown, Partial<LocalUser> | null]>([
  ['a number for an id', { id: 7, username: 'anna', user_no: 20000007 }, { uid: '7', id: '7', username: 'anna', userNo: '20000007', nickname: 'anna', role: 'user' }],
  ['a name and a part of her own', { id: 'a1', username: 'anna', nickname: 'Anna', role: 'admin', avatar: '/a.png' }, { uid: 'a1', userNo: '', nickname: 'Anna', role: 'admin', avatarUrl: '/a.png' }],
  ['nobody', { id: '' }, null],
  ['nothing to know her by', { username: 'anna' }, null],
  ['no user', 'anna', null],
])('the service tells of %s', (_, told, user) => {
  // Only the fields named in a case are compared, since loginTime comes from the clock at each
  // call.
  if (user) expect(toLocalUser(told)).toMatchObject(user)
  else expect(toLocalUser(told)).toBeNull()
})

test('a picture and a name chosen here stay with their user alone', () => {
  const anna = toLocalUser({ id: 1, username: 'anna' })!
  const before = { ...anna, nickname: 'Bao', customNickname: 'Bao', customAvatarUrl: 'data:' }
  expect(keepOwnChoices(anna, before)).toEqual(before)
  // The uid decides: '2' is not the remembered '1', so neither the name Bao nor the picture passes
  // over.
  expect(keepOwnChoices({ ...anna, uid: '2' }, before)).toEqual({ ...anna, uid: '2' })
  expect(keepOwnChoices(anna, null)).toBe(anna)
})
