/*
 * Reads the style sheet of colour tokens as plain text and checks by the WCAG contrast formula
 * that words stand out from the ground beneath them by at least 4.5 to 1. Theme colours come from
 * the rule of that theme, while the colours of the meanings come from `:root`. The last test holds
 * the bar colours that the themes carry in code to the same sheet.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { themes } from '@/core/themeManager'

const css = readFileSync(new URL('./tokens.css', import.meta.url), 'utf8')

/** The colours of one rule, by the names of their variables. */
function colorsOf(selector: string): Record<string, string> {
  // The rule ends at the first closing brace, so it must hold no nested block. Six-digit colours
  // are picked up; a variable written in another form is left out of the record.
  const start = css.indexOf(`${selector} {`)
  const rule = css.slice(start, css.indexOf('}', start))
  return Object.fromEntries([...rule.matchAll(/--([\w-]+): (#\w{6});/g)].map(([, name, color]) => [name, color]))
}

function luminance(color: string) {
  // Undoes the sRGB curve before weighing: a channel of 80 is 128 / 255 = 0.502, which becomes
  // about 0.216.
  const [r, g, b] = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16) / 255).map((c) => (c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4))
  return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!
}

function contrast(words: string, ground: string) {
  // Sorted, so that the order of the arguments doesn't matter: black and white give 1.05 / 0.05 =
  // 21 either way.
  const [dark, light] = [luminance(words), luminance(ground)].sort((a, b) => a - b)
  return (light! + 0.05) / (dark! + 0.05)
}

const shared = colorsOf(':root')
const MEANINGS = ['phase-mu', 'phase-huo', 'phase-tu', 'phase-jin', 'phase-shui', 'success', 'warning', 'danger']
const wordsOf = (meaning: string) => shared[`${meaning}-text`] ?? shared[meaning]!

test.each(Object.keys(themes))('words can be read on every surface in %s', (key) => {
  const theme = colorsOf(`.theme-${key}`)
  const surfaces = ['page', 'card', 'sunken', 'tint'].map((name) => theme[`theme-bg-${name}`]!)
  const words = ['text-primary', 'text-secondary', 'text-muted', 'primary-text'].map((name) => theme[`theme-${name}`]!)
  const pairs = surfaces.flatMap((ground) => [...words, ...MEANINGS.map(wordsOf)].map((word) => [word, ground] as const))
  pairs.push([theme['theme-on-primary']!, theme['theme-primary']!])
  // Negated rather than written as `< 4.5`, so that a NaN from a malformed colour counts as a
  // fault too.
  expect(pairs.filter(([word, ground]) => !(contrast(word, ground) >= 4.5))).toEqual([])
})

test.each(MEANINGS)('words can be read on the ground of %s', (meaning) => {
  expect(contrast(wordsOf(meaning), shared[`${meaning}-wash`]!)).toBeGreaterThanOrEqual(4.5)
})

test('the colour behind the bars of the system is that of the page', () => {
  for (const [key, { navBg, navText }] of Object.entries(themes)) {
    expect(colorsOf(`.theme-${key}`)).toMatchObject({ 'theme-bg-page': navBg, 'theme-text-primary': navText })
  }
})
