import { beforeEach, expect, test } from 'vitest'
import { getHistory, toggleFavorite } from '@/core/historyStore'
import { useFakeStorage, writeElsewhere } from '@/platform/fakeStorage'
import { buildPan, yongShenConfigOfCategory } from '../liuyaoLib'
import { conversationOf, handOverPan, takeReading } from './panRecords'

const meta = { question: '能录用吗', categoryId: 'qiuming', categoryName: 'Career Prospects', gender: '' } as const
const boardOf = (lines: number[]) => buildPan(lines, { dayGanIdx: 7, dayZhiIdx: 5, monthZhi: '卯' }, yongShenConfigOfCategory('qiuming'))
const moving = boardOf([7, 9, 7, 6, 8, 8])

let stored: Record<string, string>
beforeEach(() => {
  stored = useFakeStorage()
})

test('a fresh cast is taken once and stands first in the history', () => {
  handOverPan({ pan: boardOf([7, 7, 7, 7, 7, 7]), meta, ts: 1 })
  takeReading()
  handOverPan({ pan: moving, meta, ts: 2 })
  const reading = takeReading()!
  expect(takeReading()).toBeUndefined()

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

test('a reading of the history is shown again without a second record, with the latest words of its chat', () => {
  handOverPan({ pan: moving, meta, ts: 1 })
  const { historyId } = takeReading()!
  toggleFavorite(historyId)
  const before = stored.velmora_history
  handOverPan({ pan: moving, meta, replay: true, historyId, aiConversation: 'old' })
  const reading = takeReading()!
  expect([reading.historyId, stored.velmora_history]).toEqual([historyId, before])
  expect(conversationOf(reading)).toBe('old')
  writeElsewhere('velmora_history', [{ ...getHistory().list[0], aiConversation: 'new' }])
  expect(conversationOf(reading)).toBe('new')
})

test('a history that takes nothing more still lets the reading be shown', () => {
  stored.velmora_history = '{broken'
  handOverPan({ pan: moving, meta, ts: 1 })
  expect(takeReading()).toMatchObject({ historyId: '', pan: { movingPos: [2, 4] } })
  expect(stored.velmora_history).toBe('{broken')
})

test.each([undefined, 5, {}, { pan: null }, { pan: { ...moving, rows: undefined } }, { pan: { rows: moving.rows } }])('%j is no reading, and is forgotten', (handoff) => {
  if (handoff !== undefined) stored.liuyao_pan_result = JSON.stringify(handoff)
  expect(takeReading()).toBeUndefined()
  expect(stored).not.toHaveProperty('liuyao_pan_result')
  expect(getHistory().total).toBe(0)
})
