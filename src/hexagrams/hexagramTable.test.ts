/*
 * Checks that codes and line patterns each tell all hexagrams apart, and that neither is mistaken
 * for the other.
 */
import { expect, test } from 'vitest'
import { HEXAGRAMS, hexagramByCode, hexagramLines, hexagramOf } from './hexagramTable'

test('sixty-four hexagrams have codes and lines of their own', () => {
  expect(new Set(HEXAGRAMS.map((hexagram) => hexagram.guaCode)).size).toBe(64)
  expect(new Set(HEXAGRAMS.map((hexagram) => hexagramLines(hexagram).join(''))).size).toBe(64)
})

test('a code is no reading of the lines', () => {
  const thunder = hexagramByCode('001001')!
  expect(thunder).toMatchObject({ id: 51, name: '震为雷', symbol: '䷲' })
  // The code of 震 is 001, but its lines from the bottom are 1, 0, 0.
  expect(hexagramLines(thunder)).toEqual([1, 0, 0, 1, 0, 0])
  expect(hexagramOf('离', '震').name).toBe('雷火丰')
})
