/*
 * Checks that the camera and photo reasons cover exactly the app's languages, each with English's
 * keys in English's order.
 */
import { expect, test } from 'vitest'
import { LOCALE_CODES, localeOfSystem } from '../../src/core/locales'
import { REASONS } from './words.js'

test('iOS asks in every language of the app', () => {
  expect(Object.keys(REASONS).map(localeOfSystem).sort()).toEqual([...LOCALE_CODES].sort())
  for (const reasons of Object.values(REASONS)) expect(Object.keys(reasons)).toEqual(Object.keys(REASONS.en))
})
