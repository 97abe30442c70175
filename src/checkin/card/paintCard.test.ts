/*
 * Paints whole cards on a fake canvas and checks their height and the places that the brush has
 * recorded for its words, in each locale, with and without a clash. The texts are registered once
 * for all tests, while the locale is shared state that each test sets before it paints. Shrinking
 * and line breaking are the brush's own; only the width of a character is made up.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { generateFortune } from '../fortune/fortuneGenerator'
import { brushOn } from './brush'
import { calculateCardHeight, paintCard } from './paintCard'

const files = import.meta.glob<Record<string, unknown>>('../texts/{dataFortune,shareCard}.*.json', { eager: true, import: 'default' })

beforeAll(async () => {
  const packsOf = (locale: string) => Object.fromEntries(['dataFortune', 'shareCard'].map((name) => [name, files[`../texts/${name}.${locale}.json`]]))
  registerParts(Object.fromEntries(LOCALE_CODES.map((locale) => [locale, packsOf(locale)])))
  await init('zh-CN')
})

/** Measures like a plain font: a character as wide as high, a letter somewhat over half. */
function sheet() {
  // The proxy has no trap for writing, so a font set by the brush lands here, where the measure
  // finds its size. Any other read gives a function whose result can pass for a gradient.
  const state = { font: '' }
  const measureText = (text: string) => {
    const size = Number(/([\d.]+)px/.exec(state.font)![1])
    return { width: [...text].reduce((sum, character) => sum + size * (character < '\u1100' ? 0.56 : 1), 0) }
  }
  const nothing = () => ({ addColorStop: () => {} })
  return new Proxy(state, {
    get: (_target, name) => (name === 'measureText' ? measureText : nothing),
  }) as unknown as CanvasRenderingContext2D
}

const dayWith = (hasPit: boolean) =>
  Array.from({ length: 40 }, (_, day) => generateFortune(new Date(2026, 9, 1 + day, 12))).find(({ avoid }) => avoid.hasPit === hasPit)!

const USER = { continuousDays: 365, checkInDays: 1234, checkInSum: 127, qiYunQuote: '' }

const QR = [[true]]

test('the height follows from the record, and there is no place for a code that isn’t there', async () => {
  // The sum is 30 at the top, the blocks and a gap of 32 after each. A clash takes 72 and 38 for
  // each line: one line makes 110 in place of 100, and 30 full-width characters at 24 a line need
  // two, which makes 148. Without a code the brand shrinks from 280 to 96.
  expect(calculateCardHeight({ avoid: { hasPit: false, text: '' } }, QR)).toBe(2804)
  expect(calculateCardHeight({ avoid: { hasPit: true, text: '' } }, QR)).toBe(2814)
  expect(calculateCardHeight({ avoid: { hasPit: true, text: '字'.repeat(30) } }, QR)).toBe(2852)
  expect(calculateCardHeight({ avoid: { hasPit: false, text: '' } })).toBeLessThan(2804)
  await setLocale('zh-CN')
  const wordsWith = (qr?: typeof QR) => {
    const brush = brushOn(sheet())
    paintCard(brush, { fortune: dayWith(true), user: USER, qr })
    return JSON.stringify(brush.written)
  }
  expect(wordsWith(QR)).toContain('扫码')
  expect(wordsWith()).not.toContain('扫码')
})

test.each(LOCALE_CODES.flatMap((locale) => [true, false].map((hasPit) => ({ locale, hasPit }))))('in $locale every word stays in its box (clash: $hasPit)', async ({ locale, hasPit }) => {
  await setLocale(locale)
  const fortune = dayWith(hasPit)
  const brush = brushOn(sheet())
  paintCard(brush, { fortune, user: USER, qr: QR })
  const height = calculateCardHeight(fortune, QR)
  const outside = brush.written.filter(({ x, y, width, height: tall }) => x < 24 || x + width > 726 || y < 0 || y + tall > height)
  expect(outside).toEqual([])

  // Two boxes beside each other, and the words of the left one.
  const faces = brush.written.filter(({ x, y }) => x < 365 && y > 454 && y < 624)
  // The left box ends at 365, and its top is 30 + 2 × (180 + 32) = 454. One unit over in width and
  // two in height are let pass.
  expect(faces.filter(({ x, width, y, height: tall }) => x + width > 366 || y + tall > 454 + 172)).toEqual([])
})
