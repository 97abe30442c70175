import { bench, describe } from 'vitest'
import { analyze, buildPan, plain, plainEn, prompt, yongShenConfigOfCategory } from './liuyaoLib'

// A board with analysis and plain reading may take 1 ms at most.
describe('a Liuyao reading', () => {
  const calendar = { dayGanIdx: 4, dayZhiIdx: 2, monthZhi: '寅', yearGanIdx: 2, yearZhiIdx: 6, year: 2026, castCivil: { year: 2026, month: 3, day: 5 } } as const
  const config = yongShenConfigOfCategory('hunyin')
  const lines = [9, 6, 9, 6, 6, 8]

  bench('board', () => {
    buildPan(lines, calendar, config)
  })

  bench('board, analysis, plain reading in both languages', () => {
    const pan = buildPan(lines, calendar, config)
    plainEn.localizePlain(plain.buildPlain(pan, analyze.analyzePan(pan)))
  })

  const pan = buildPan(lines, calendar, config)
  bench('text for the AI', () => {
    prompt.buildAiContextText(pan)
  })
})
