/*
 * Follows a cast from its handover to the history and back to the page. freshPans carries a new
 * board across, openReading takes it up and keeps it in the history, and from there it can be
 * found again by its id. The tests share a fake storage that is renewed before each one; some
 * write to it directly to play another tab, another version or damaged data.
 */
import { beforeEach, expect, test } from 'vitest'
import { getHistory } from '@/core/historyStore'
import { useFakeStorage, writeElsewhere } from '@/platform/fakeStorage'
import { panFor } from './castLiuyao'
import { conversationOf, freshPans, openReading, readAnew, storedReading } from './panRecords'

const meta = { question: '能录用吗', categoryId: 'qiuming', categoryName: 'Career Prospects', gender: '' } as const
const boardOf = (lines: number[]) => panFor(lines, { dayGanIdx: 7, dayZhiIdx: 5, monthZhi: '卯' }, { categoryId: 'qiuming' })
const moving = boardOf([7, 9, 7, 6, 8, 8])

/**
 * The raw texts behind the fake storage, by key. Writing here goes past the history store, which
 * is how a test plants data that the store has not put there itself.
 */
let stored: Record<string, string>
beforeEach(() => {
  stored = useFakeStorage()
})

const handOver = (pan: typeof moving, historyId: string) => freshPans.send({ pan, meta, ts: 1, historyId })

test('a fresh cast is taken once and stands first in the history', () => {
  handOver(boardOf([7, 7, 7, 7, 7, 7]), 'div_before')
  openReading()
  handOver(moving, 'div_1')
  expect(openReading()).toMatchObject({ historyId: 'div_1', pan: { movingPos: [2, 4] } })
  expect(openReading()).toBeUndefined()

  expect(getHistory().total).toBe(2)
  const [latest, earlier] = getHistory().list
  expect(latest).toMatchObject({
    id: 'div_1',
    createTime: 1,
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
  // Without a moving line there is no change to tell, so the history gives the changed hexagram an
  // empty name.
  expect(earlier).toMatchObject({ benGua: { symbol: '䷀', dongYao: [] }, bianGua: { name: '' } })
})

test('a kept board is found by its id, handed over or not, with the latest words of its chat', () => {
  const id = 'div_1'
  handOver(moving, id)
  // The first round takes the handover, the second has nothing but the history, and the third
  // meets a new handover of an id already kept. The total of 1 shows that it adds no second entry.
  for (const way of ['fresh', 'by its id alone', 'handed over once more']) {
    expect(openReading(id), way).toMatchObject({ historyId: id, meta, pan: { movingPos: [2, 4] } })
    expect(getHistory().total, way).toBe(1)
    if (way === 'by its id alone') handOver(moving, id)
  }
  expect(openReading('div_other')).toBeUndefined()

  const reading = openReading(id)!
  // The reading in hand was opened before this write, so the new words can only come from the
  // history.
  writeElsewhere('velmora_history', [{ ...getHistory().list[0], aiConversation: 'new' }])
  expect(conversationOf(reading)).toBe('new')
})

test('whoever says that he is in no danger is believed from then on, also when he puts the topic right', () => {
  handOver(moving, 'div_1')
  const safeOf = () => storedReading('div_1')!.meta.isSafe
  expect([openReading('div_1')!.meta.isSafe, safeOf()]).toEqual([undefined, undefined])
  readAnew(storedReading('div_1')!, { isSafe: true })
  readAnew(storedReading('div_1')!, { categoryId: 'qiucai' })
  expect([safeOf(), storedReading('div_1')!.pan.yongShenConfig.categoryId]).toEqual([true, 'qiucai'])
})

test('a cast whose page never opened is not taken for the one that is asked for, and still gets into the history', () => {
  handOver(moving, 'div_1')
  openReading('div_1')
  handOver(boardOf([7, 7, 7, 7, 7, 7]), 'div_left')
  // The waiting cast has another id, so the kept board is returned; the waiting one is still
  // stored, and stands first.
  expect(openReading('div_1')).toMatchObject({ historyId: 'div_1', pan: { movingPos: [2, 4] } })
  expect(getHistory().list).toMatchObject([{ id: 'div_left' }, { id: 'div_1' }])
})

test('another version hands over a cast that has neither id nor time yet', () => {
  writeElsewhere('liuyao_pan_result', { pan: moving, meta })
  const { historyId } = openReading()!
  expect(getHistory().list).toMatchObject([{ id: historyId, question: '能录用吗' }])
})

test('a cast that another tab has just kept is not kept again', () => {
  // Reads the history while it is empty, so that opening the cast has to notice the entry written
  // after this.
  expect(getHistory().total).toBe(0)
  stored.velmora_history = JSON.stringify([{ id: 'div_1', createTime: 1 }])
  handOver(moving, 'div_1')
  expect(openReading('div_1')).toBeDefined()
  expect(getHistory().total).toBe(1)
})

test('a history that takes nothing more still lets the reading be shown', () => {
  stored.velmora_history = '{broken'
  handOver(moving, 'div_1')
  expect(openReading('div_1')).toMatchObject({ pan: { movingPos: [2, 4] } })
  // The text that cannot be parsed stays as it was and is not written over by the new entry.
  expect(stored.velmora_history).toBe('{broken')
})

test.each<[string, unknown]>([
  ['nothing', undefined],
  ['a number', 5],
  ['a record without a board', { ts: 1, historyId: 'div_1' }],
  ['a board without a day', { pan: { rows: moving.rows }, ts: 1, historyId: 'div_1' }],
])('%s is no reading, and is forgotten', (_, handoff) => {
  // With undefined nothing is written at all, which stands for a page opened without a handover.
  if (handoff !== undefined) stored.liuyao_pan_result = JSON.stringify(handoff)
  expect(openReading()).toBeUndefined()
  expect(stored).not.toHaveProperty('liuyao_pan_result')
  expect(getHistory().total).toBe(0)
})
