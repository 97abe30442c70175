/*
 * Pins down the figures drawn from one hexagram, upper trigram 4 over lower 3: its lines, its
 * mutual and changed forms, and which trigram is the body. All cases share `LINES`, which the
 * changing function copies before turning.
 */
import { expect, test } from 'vitest'
import { BAGUA, generateBianGua, generateHuGua, generateYaoArray, judgeTiYong } from './meihuaFigures'

/** 雷火丰 */
const LINES = generateYaoArray(4, 3)

test('a hexagram has its lines from below, and the mutual one stands within it', () => {
  expect(LINES).toEqual([1, 0, 1, 1, 0, 0])
  const { shangGua, xiaGua, yaoArray } = generateHuGua(LINES)
  expect([shangGua.name, xiaGua.name, yaoArray]).toEqual(['兑', '巽', [0, 1, 1, 1, 1, 0]])
})

test.each([
  ['the first line', [1], [0, 0, 1, 1, 0, 0]],
  ['the last', [6], [1, 0, 1, 1, 0, 1]],
  ['several', [2, 5], [1, 1, 1, 1, 1, 0]],
  ['one that is named twice', [2, 2], [1, 0, 1, 1, 0, 0]],
  ['none that there is', [0, 7], [1, 0, 1, 1, 0, 0]],
  ['the first where nobody says which', undefined, [0, 0, 1, 1, 0, 0]],
])('%s turns', (_what, moving, lines) => {
  expect(generateBianGua(LINES, moving).yaoArray).toEqual(lines)
})

test.each([
  [[3], '震', '离', '体生用'],
  [[4], '离', '震', '用生体'],
  [[3, 4], '离', '震', '用生体'],
  [[], '离', '震', '用生体'],
])('with %j moving the body is %s and the function %s', (moving, body, use, relation) => {
  const { tiGua, yongGua, relationType } = judgeTiYong(BAGUA[4]!, BAGUA[3]!, moving)
  expect([tiGua.name, yongGua.name, relationType]).toEqual([body, use, relation])
})
