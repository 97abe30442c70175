/*
 * Checks the level bands of the display names, and that the text packs cover the pets in the
 * table.
 */
import { expect, test } from 'vitest'
import { LOCALE_CODES, SOURCE_LOCALE } from '@/core/locales'
import { getMascotDisplayName } from './petNames'
import { MASCOT_LIST } from './petTable'

test('a pet is called by greater names as it grows', () => {
  // Both ends of each band are tried: level 7 lies above 2, 4 and 6, which makes it the fourth
  // band.
  const levels = { t1: [1, 2], t2: [3, 4], t3: [5, 6], t4: [7, 9], t5: [10, 14], t6: [15] }
  for (const [band, members] of Object.entries(levels)) {
    for (const level of members) expect(getMascotDisplayName('li', level)).toBe(`mascot.displayName.${band}`)
  }
})

type Names = Readonly<Record<string, string>>
const packs = import.meta.glob<{ name: Names; skin: Names }>('../texts/{mascot,shop}.*.json', { eager: true, import: 'default' })

test.each(LOCALE_CODES)('in %s every pet has a name, and one for its true form', (locale) => {
  const ids = MASCOT_LIST.map(({ id }) => id)
  // In Chinese the first name stands in the table.
  if (locale !== SOURCE_LOCALE) expect(Object.keys(packs[`../texts/mascot.${locale}.json`]!.name)).toEqual(ids)
  // The lists are compared in order, so the keys must also follow `MASCOT_LIST`.
  expect(Object.keys(packs[`../texts/shop.${locale}.json`]!.skin)).toEqual(ids)
})
