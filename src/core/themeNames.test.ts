/*
 * Compares the themes named in each language pack but the source locale's with those of the theme
 * manager, so a missing name and a leftover one both fail.
 */
import { expect, test } from 'vitest'
import { LOCALE_CODES, SOURCE_LOCALE } from './locales'
import { themes } from './themeManager'

const packs = import.meta.glob<Record<string, { name: string; desc: string }>>('./texts/themeNames.*.json', { eager: true, import: 'default' })

test.each(LOCALE_CODES.filter((locale) => locale !== SOURCE_LOCALE))('in %s every theme has a name', (locale) => {
  expect(Object.keys(packs[`./texts/themeNames.${locale}.json`]!).sort()).toEqual(Object.keys(themes).sort())
})
