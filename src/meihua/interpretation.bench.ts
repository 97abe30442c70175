/*
 * Times the work of showing a stored reading: validation, interpretation and the full report. The
 * cast is made once, outside the measured function, so its cost doesn't count towards the 5 ms.
 */
import { bench, describe } from 'vitest'
import { castMeihua } from './castMeihua'
import { interpretReading } from './readings'
import { validateResult } from './resultValidator'
import { generateFullReport } from './words/fullReport'

const inputs = { method: 'number', num1: '12', num2: '35', date: '', time: '', shangGua: 0, xiaGua: 0, dongYao: 0 } as const
const cast = castMeihua(inputs, { question: '', matter: 'qiucai', defaultQuestion: '' }, { timeZone: { mode: 'auto', tz: '' }, userSeed: '' })

describe('a Meihua reading, at most 5 ms', () => {
  bench('everything from the stored cast to the report', () => {
    const reading = validateResult(cast)
    generateFullReport(reading, interpretReading(reading))
  })
})
