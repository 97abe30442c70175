/*
 * Times a reading through the combined entry module: the board alone, the way on to the plain
 * reading, and the AI text.
 */
import { bench, describe } from 'vitest'
import { analyze, buildPan, plain, prompt, yongShenConfigOfCategory } from './liuyaoLib'
import type { PlainTexts } from './plain/plainTexts'
import texts from './texts/liuyaoPlain.zh-CN.json'

// A board with analysis and plain reading may take 1 ms at most.
describe('a Liuyao reading', () => {
  const calendar = { dayGanIdx: 4, dayZhiIdx: 2, monthZhi: '寅', yearGanIdx: 2, yearZhiIdx: 6, year: 2026, castCivil: { year: 2026, month: 3, day: 5 } } as const
  // Looked up once, so that finding the rule isn't part of the timings.
  const config = yongShenConfigOfCategory('hunyin')
  const lines = [9, 6, 9, 6, 6, 8]

  bench('board', () => {
    buildPan(lines, calendar, config)
  })

  bench('board, analysis, plain reading', () => {
    const pan = buildPan(lines, calendar, config)
    plain.buildPlain(pan, analyze.analyzePan(pan), {}, texts as unknown as PlainTexts)
  })

  // One board serves all runs here, which leaves only the wording to be timed.
  const pan = buildPan(lines, calendar, config)
  bench('text for the AI', () => {
    prompt.buildAiContextText(pan)
  })
})
