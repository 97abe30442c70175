import { bench, describe } from 'vitest'
import { performDivination } from './meihuaEngine'
import { generateComprehensiveAdvice, getGuaQiAnalysis, getShengKeDetail } from './theoryIntegration'
import { analyzeYingQi } from './timing/yingQiAnalyzer'
import { generateFullReport } from './words/fullReport'

const cast = performDivination('number', { num1: 12, num2: 35 })
const { benGua, huGua, bianGua, tiYong, timeInfo } = cast

describe('a Meihua reading, at most 5 ms', () => {
  bench('everything from the stored cast to the report', () => {
    const { absoluteUTC: utc, localCivil: civil } = timeInfo.timeBase
    generateFullReport({
      basic: { benGua, huGua, bianGua },
      timeInfo,
      tiYong,
      shengKe: getShengKeDetail(tiYong),
      guaQi: getGuaQiAnalysis(tiYong, timeInfo),
      advice: generateComprehensiveAdvice(tiYong),
      yingQi: analyzeYingQi({ benGua, huGua, bianGua, dongYao: benGua.dongYao }, 'qiucai', 'stand', { utc, civil }),
    })
  })
})
