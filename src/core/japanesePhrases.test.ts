/*
 * Bars in each sample mark the expected breaks; they are removed before splitting, and joining
 * must restore them.
 */
import { expect, test } from 'vitest'
import { japanesePhrases } from './japanesePhrases'

test.each([
  '二時間の|うち|はっきり|立ったので、',
  '読み解きは、|ひと休みの|あとで。',
  '梅花心易、|心の|ままに',
  '受け取れる|ごほうびが|10件あります。',
  'プライバシー|ポリシー',
  '今の|時刻：|9:39|（UTC+00:00）',
  'お気に入りに|入れる',
  '気にしてくれて|いるだけです。',
])('Japanese breaks between phrases: %s', (text) => {
  expect(japanesePhrases(text.replaceAll('|', '')).join('|')).toBe(text)
})
