import { beforeEach, expect, test } from 'vitest'
import { getHistory } from '@/core/historyStore'
import { useFakeStorage, writeElsewhere } from '@/platform/fakeStorage'
import { panFor } from './castLiuyao'
import { conversationOf, findReading, handOverPan, keepPan } from './panRecords'

const meta = { question: '能录用吗', categoryId: 'qiuming', categoryName: 'Career Prospects', gender: '' } as const
const boardOf = (lines: number[]) => panFor(lines, { dayGanIdx: 7, dayZhiIdx: 5, monthZhi: '卯' }, { categoryId: 'qiuming' })
const moving = boardOf([7, 9, 7, 6, 8, 8])

let stored: Record<string, string>
beforeEach(() => {
  stored = useFakeStorage()
})

test('a fresh cast is taken once and stands first in the history', () => {
  handOverPan({ pan: boardOf([7, 7, 7, 7, 7, 7]), meta, ts: 1 })
  findReading()
  handOverPan({ pan: moving, meta, ts: 2 })
  const reading = findReading()!
  expect(findReading()).toBeUndefined()

  const [latest, earlier] = getHistory().list
  expect(latest).toMatchObject({
    id: reading.historyId,
    method: 'liuyao',
    divinationTypeName: '六爻',
    question: '能录用吗',
    categoryName: 'Career Prospects',
    benGua: { name: '地天泰', symbol: '䷊', dongYao: [2, 4] },
    bianGua: { name: '雷火丰' },
    palaceLabel: '坤宫三世卦',
    pan: { rows: moving.rows },
    meta,
  })
  expect(earlier).toMatchObject({ benGua: { symbol: '䷀', dongYao: [] }, bianGua: { name: '' } })
})

test('a kept board is found by its id, handed over or not, with the latest words of its chat', () => {
  const historyId = keepPan(moving, meta)
  const kept = stored.velmora_history
  handOverPan({ pan: moving, meta, ts: 1, historyId })
  for (const way of ['handed over', 'by its id alone']) {
    expect(findReading(historyId), way).toMatchObject({ historyId, meta, pan: { movingPos: [2, 4] } })
    expect(stored.velmora_history).toBe(kept)
  }
  expect(findReading('div_other')).toBeUndefined()

  const reading = findReading(historyId)!
  writeElsewhere('velmora_history', [{ ...getHistory().list[0], aiConversation: 'new' }])
  expect(conversationOf(reading)).toBe('new')
})

test('a board that was left on the way is not taken for the one that is asked for', () => {
  const historyId = keepPan(moving, meta)
  handOverPan({ pan: boardOf([7, 7, 7, 7, 7, 7]), meta, ts: 1, historyId: 'div_left' })
  expect(findReading(historyId)).toMatchObject({ historyId, pan: { movingPos: [2, 4] } })
  expect(stored).not.toHaveProperty('liuyao_pan_result')
})

test('a history that takes nothing more still lets the reading be shown', () => {
  stored.velmora_history = '{broken'
  handOverPan({ pan: moving, meta, ts: 1 })
  expect(findReading()).toMatchObject({ historyId: '', pan: { movingPos: [2, 4] } })
  expect(stored.velmora_history).toBe('{broken')
})

test.each<[string, unknown]>([
  ['nothing', undefined],
  ['a number', 5],
  ['a record without a board', {}],
  ['a board without a day', { pan: { rows: moving.rows } }],
])('%s is no reading, and is forgotten', (_, handoff) => {
  if (handoff !== undefined) stored.liuyao_pan_result = JSON.stringify(handoff)
  expect(findReading()).toBeUndefined()
  expect(stored).not.toHaveProperty('liuyao_pan_result')
  expect(getHistory().total).toBe(0)
})
