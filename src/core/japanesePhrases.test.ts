import { expect, test } from 'vitest'
import { japanesePhrases } from './japanesePhrases'

test.each([
  '二時間の|うち|はっきり|立ったので、',
  '読み解きは、|ひと休みの|あとで。',
  '梅花心易、|心の|ままに',
])('Japanese breaks between phrases: %s', (text) => {
  expect(japanesePhrases(text.replaceAll('|', '')).join('|')).toBe(text)
})
