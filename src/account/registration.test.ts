/*
 * Runs the checks of the registration form and the helpers that tidy typed or pasted text. Form
 * cases start from an empty form and fill in just what the checked rule reads.
 */
import { expect, test } from 'vitest'
import { codeIn, FAULTS, isEmail, narrow } from './registration'

const EMPTY = { username: '', email: '', emailCode: '', password: '', confirmPassword: '', inviteCode: '' }

// Order matters: '梅' is also too short and '12' is also all digits, but the first pattern that
// matches names the fault.
test.each([
  ['mei_01.x-y', undefined],
  ['x'.repeat(32), undefined],
  ['梅', 'usernameChinese'],
  ['12', 'usernameTooShort'],
  ['12345', 'usernameAllDigits'],
  ['mei hua', 'usernameInvalidChar'],
  ['méi', 'usernameInvalidChar'],
  ['x'.repeat(33), 'usernameInvalid'],
])('a user name is told what is wrong with it: %s', (username, fault) => {
  expect(FAULTS.username({ ...EMPTY, username })).toBe(fault)
})

// Two empty passwords are equal and still a mismatch, because the repeated one must not be empty.
test.each([
  ['email', { email: 'mei@example' }, 'emailFormat'],
  ['email', { email: 'mei@example.com' }, undefined],
  ['emailCode', { emailCode: '40812' }, 'emailCodeFormat'],
  ['emailCode', { emailCode: '408126' }, undefined],
  ['password', { password: 'plum-bl' }, 'passwordTooShort'],
  ['password', { password: 'plum-blo' }, undefined],
  ['confirmPassword', { password: 'plum-blossom', confirmPassword: 'plum-blosom' }, 'passwordMismatch'],
  ['confirmPassword', { password: '', confirmPassword: '' }, 'passwordMismatch'],
  ['confirmPassword', { password: 'plum-blossom', confirmPassword: 'plum-blossom' }, undefined],
] as const)('who registers hears of his %s in %o: %s', (field, form, fault) => {
  expect(FAULTS[field]({ ...EMPTY, ...form })).toBe(fault)
})

test.each([
  ['mei@example.com', true],
  ['m@a.b.c', true],
  ['mei@example', false],
  ['mei@.com', false],
  ['mei@example.', false],
  ['mei@a@b.c', false],
  ['mei hua@b.c', false],
])('an e-mail address: %s', (address, valid) => expect(isEmail(address)).toBe(valid))

test('a code is found in what was copied with it, however wide its digits are', () => {
  // The digits together are 40812610; the cut to six drops the 10 of the minutes.
  expect(codeIn('Your code: 408 126. It works for 10 minutes')).toBe('408126')
  expect(codeIn('４０８１２６')).toBe('408126')
})

test('an address may come from a Japanese keyboard', () => {
  // NFKC narrows the letters, the ＠ and the wide space, but leaves '。', which is replaced
  // separately.
  expect(narrow(' ｋｉｙｏｋｏ＠example。ｊｐ　')).toBe('kiyoko@example.jp')
})
