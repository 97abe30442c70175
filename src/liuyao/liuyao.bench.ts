/*
 * Times the making of a Liuyao reading in three stages: the board alone, the board with analysis
 * and plain reading, and the prompt text for the AI.
 */
import { bench, describe } from 'vitest'
import { panFor } from './board/castLiuyao'
import { analyzePan } from './judgement/liuyaoAnalyzer'
import { buildPlain } from './plain/liuyaoPlain'
import type { MatterTexts, PlainTexts } from './plain/plainTexts'
import texts from './texts/liuyaoPlain.zh-CN.json'
import money from './texts/plainMoney.zh-CN.json'
import { buildAiContextText } from './words/liuyaoPrompt'

// A board with analysis and plain reading may take 1 ms at most.
describe('a Liuyao reading', () => {
  const calendar = { dayGanIdx: 4, dayZhiIdx: 2, monthZhi: '寅', yearGanIdx: 2, yearZhiIdx: 6, year: 2026, castCivil: { year: 2026, month: 3, day: 5 } } as const
  const asked = { categoryId: 'hunyin' }
  const lines = [9, 6, 9, 6, 6, 8]

  bench('board', () => {
    panFor(lines, calendar, asked)
  })

  bench('board, analysis, plain reading', () => {
    // Made anew in each run, because this figure covers the whole way from six lines to the plain
    // reading.
    const pan = panFor(lines, calendar, asked)
    buildPlain('qiucai', pan, analyzePan(pan), {}, texts as unknown as PlainTexts, money.qiucai as unknown as MatterTexts)
  })

  // Made once outside the timed function, so only the text is measured.
  const pan = panFor(lines, calendar, asked)
  bench('text for the AI', () => {
    buildAiContextText(pan)
  })
})
