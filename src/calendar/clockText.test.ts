/*
 * Checks the same five times in a 24-hour and a 12-hour language, among them midnight as 12 AM,
 * noon as 12 PM and an hour without minutes.
 */
import { expect, test } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import { clockText } from './clockText'

test.each([
  ['zh-CN', ['00:05', '09:30', '12:00', '23:59:07', '08']],
  ['en-US', ['12:05 AM', '9:30 AM', '12:00 PM', '11:59:07 PM', '8 AM']],
] as const)('the clock in %s', async (locale, texts) => {
  useFakeStorage()
  await init('zh-CN')
  await setLocale(locale)
  expect([clockText(0, 5), clockText(9, 30), clockText(12, 0), clockText(23, 59, 7), clockText(8)]).toEqual(texts)
})
