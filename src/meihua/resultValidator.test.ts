/*
 * Checks the filter on dongYao: of 0, 1, 2.5, '3', 6 and 7, the whole numbers 1 and 6 stay.
 */
import { expect, test } from 'vitest'
import { validateResult } from './resultValidator'

test('a stored reading keeps the moving lines that a hexagram can have', () => {
  const benGua = { name: '雷火丰', shangGua: { name: '震' }, xiaGua: { name: '离' }, yaoArray: [1, 0, 1, 1, 0, 0], dongYao: [0, 1, 2.5, '3', 6, 7] }
  expect(validateResult({ benGua }).benGua.dongYao).toEqual([1, 6])
})
