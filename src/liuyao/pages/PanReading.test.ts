/*
 * Renders the reading for fixed boards and checks the words that a user would see. Tests cast
 * through one helper, which renders on the server, cuts out drawings and hidden parts and turns
 * tags into bars; a phrase between two bars therefore fills its place alone. The language is
 * shared by all tests, so those that change it end in Chinese again.
 */
import { beforeAll, expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { speaksAnotherLanguage } from '@/core/foreignWords'
import { getLocale, init, setLocale, t } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { CATEGORY_I18N } from '@/matters/matterTable'
import { useFakeStorage } from '@/platform/fakeStorage'
import { panFor } from '../board/castLiuyao'
import PanReading from './PanReading.vue'

const files = import.meta.glob<Record<string, unknown>>(['../texts/*.json', '../../matters/texts/*.json', '../../hexagrams/texts/gua64{Names,Counsel2,Classics2,Original2}.*.json'], { eager: true, import: 'default' })

beforeAll(async () => {
  useFakeStorage()
  registerFiles(files)
  await init('zh-CN')
})

async function read(lines: readonly number[], { categoryId = 'qiuming', question = '' } = {}) {
  const calendar = { dayGanIdx: 7, dayZhiIdx: 5, monthZhi: '卯', hourZhi: '午', castCivil: { year: 2026, month: 3, day: 8 }, tz: 'Asia/Shanghai' } as const
  const pan = panFor(lines, calendar, { categoryId })
  const html = await renderToString(createSSRApp(PanReading, { reading: { pan, meta: { categoryId, question }, historyId: '', aiConversation: null } }))
  // Drawings and the stamp are no text.
  return html.replace(/<svg.*?<\/svg>|<(\w+)[^>]*aria-hidden[^>]*>.*?<\/\1>/gs, '').replace(/<[^>]*>/g, '|').replace(/\|+/g, '|')
}

test('a board on which lines move shows both hexagrams, and what each moving line meets', async () => {
  const text = await read([7, 9, 7, 6, 8, 8], { question: '能录用吗？' })
  for (const part of ['变卦 → 雷火丰', '|能录用吗？|', '|本卦|地天泰|坤宫三世|', '|变卦|雷火丰|坎宫五世|', '子孙|癸酉金| |空|破|', '|四爻，阴爻，发动，|', '|二爻，阳爻，发动，|', '回头生 · 变爻午回头相生动爻丑']) {
    expect(text).toContain(part)
  }
  expect(text).toContain('查看推演依据（术语）')
  expect(text).not.toContain('定式分析')
  expect(text).not.toContain('六爻安静')
})

test('a board at rest stands alone', async () => {
  // The hexagram that the board above changes into, here cast without a 6 or 9, so nothing moves.
  const text = await read([7, 8, 7, 7, 8, 8])
  expect(text).toContain('六爻安静 · 不列变卦')
  expect(text).toContain('六兽 · 六亲|爻|纳甲 · 五行')
  expect(text).not.toMatch(/发动|变卦 →/)
})

test.each([
  ['jibing', '胸口痛得喘不上气', '现在打120'],
  // The matter that stands chosen at first, and a question that can't wait.
  ['qiucai', '孩子丢了', '现在打110'],
  ['qiucai', '不想活了', '现在打12356'],
  ['hunyin', '老公又打我了', '打110'],
])('on %s "%s" the help stands alone: no hexagram, no spirit and no date', async (categoryId, question, help) => {
  // The same lines do show 地天泰 in other tests, so its absence here comes from the question.
  const text = await read([7, 9, 7, 6, 8, 8], { categoryId, question })
  expect(text).toContain(help)
  expect(text).not.toMatch(/地天泰|白虎|玄武|\d月\d+日前后|[吉凶]/)
})

test.each(['jibing', 'shengchan', 'xingren'])('%s alone alarms nobody, and still tells the signs that can’t wait', async (categoryId) => {
  const text = await read([7, 9, 7, 6, 8, 8], { categoryId, question: '' })
  expect(text).toMatch(/\|[^|]*现在[^|]*\|/)
  expect(text).toContain('地天泰')
  expect(text).not.toMatch(/白虎|玄武|\d月\d+日前后/)
})

test.each([
  ['', 'what about the gray one?', /Line 4, the upper of the two that move/],
  ['', 'qwrt', /Line 4, the upper of the two that move/],
  ['hunyin', 'My husband cheated on me. Should I leave him?', /You don’t have to decide tonight\.|Look after yourself tonight\.|You don’t owe anybody an answer today\./],
])('where nobody knows the topic, and over a betrayal, nothing on the board judges: %s "%s"', async (categoryId, question, sentence) => {
  await setLocale('en-US')
  const text = await read([7, 9, 7, 6, 8, 8], { categoryId, question })
  // Set back before the checks, so that a failed one doesn't leave the next tests in English.
  await setLocale('zh-CN')
  expect(text).toMatch(sentence)
  expect(text).not.toMatch(/White Tiger|favorable|around \w+ \d|Rule-based Analysis|fed in return/i)
})

test.each(['chouka', 'manghe'])('no verdict asks for one more draw, not even at the end: %s', async (categoryId) => {
  await setLocale('en-US')
  const text = await read([7, 9, 7, 6, 8, 8], { categoryId })
  await setLocale('zh-CN')
  expect(text).toContain('Rule-based Analysis')
  // Only a piece that begins with the verdict is caught; the word may still occur inside a
  // sentence.
  expect(text).not.toMatch(/\|(Unf|F)avorable/)
})

test('every board can be read in every language, and no word of another is left', async () => {
  const matters = Object.keys(CATEGORY_I18N)
  for (const locale of ['en-US', 'ja-JP', 'ko-KR', 'zh-CN'] as const) {
    await setLocale(locale)
    for (let cast = 0; cast < 88; cast++) {
      // Spreads the four line values without chance, so a failure can be repeated. Cast 5 gives 16
      // % 4 = 0 for the bottom line and 26 % 4 = 2 for the next, thus 6 and 8.
      const lines = Array.from({ length: 6 }, (_, line) => 6 + ((cast * (2 * line + 3) + (cast >> 2)) % 4))
      const text = await read(lines, { categoryId: matters[cast % matters.length] })
      // Catches text keys that show through and values that were never filled in.
      expect(text, `${getLocale()} ${lines}`).not.toMatch(/liuyao[A-Z]|undefined|null|NaN/)
      // One name is cut out first, so that it doesn't count as a foreign word.
      expect(text.split('|').filter((part) => speaksAnotherLanguage[locale](part.replaceAll('Velmora', '')))).toEqual([])
      if (locale === 'en-US') expect(text).not.toMatch(/[，。；]/)
      expect(text).toContain(t('liuyaoResult.plainNext'))
    }
  }
})
