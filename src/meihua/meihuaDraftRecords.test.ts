/*
 * Checks that a stored casting form is read back field by field, each unusable value falling back
 * alone while the others are kept.
 */
import { expect, test } from 'vitest'
import { meihuaDraft } from './meihuaDraftRecords'

test('a casting form is found again as it was filled in, without what can’t be', () => {
  const filled = { question: '能换工作吗', matter: 'qiuming', method: 'custom', num1: '12', num2: '35', date: '2026-03-05', time: '09:30', shangGua: 8, xiaGua: 1, dongYao: 6 }
  expect(meihuaDraft.read(filled)).toEqual(filled)
  const broken = { ...filled, matter: 'x', method: 'x', date: '5.3.2026', time: '9', shangGua: 9, xiaGua: 0, dongYao: 7 }
  expect(meihuaDraft.read(broken)).toEqual({ ...filled, matter: '', method: 'time', date: '', time: '', shangGua: 0, xiaGua: 0, dongYao: 0 })
  // A record marked as an example is dropped whole, so even its valid question is gone.
  expect(meihuaDraft.read({ ...filled, isExample: true }).question).toBe('')
})
