/*
 * Checks the steps around the cycle of five phases, starting from 木 at index 0.
 */
import { expect, test } from 'vitest'
import { PHASES, PHASE_RELATIONS, relationOf } from './phases'

test('wood feeds fire, parts the earth, is cut by metal and drinks water', () => {
  expect(PHASE_RELATIONS.木).toEqual({ sheng: '火', ke: '土', beiKe: '金', beiSheng: '水' })
  // The distances 0 to 4 pick the words in order.
  expect(PHASES.map((phase) => relationOf('木', phase))).toEqual(['比和', '生', '克', '被克', '被生'])
})
