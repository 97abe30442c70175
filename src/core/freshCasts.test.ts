/*
 * Follows a cast from send to its page and into the history, over a fake storage set up before
 * each test. A cast leaves its waiting place when it is taken, when another one is sent, or when a
 * timer runs out, and by each of these ways it must end up in the history once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { freshCasts } from './freshCasts'
import { addHistoryRecord, getHistory } from './historyStore'

const casts = freshCasts('cast_on_its_way', (stored) => ({ reading: stored, record: stored }))
const cast = { id: 'div_1', createTime: 1, question: '能录用吗' }

beforeEach(() => void useFakeStorage())

test('a fresh cast is taken once, and is in the history once, whatever page opens', () => {
  casts.send(cast)
  // The wrong id gets nothing back, yet the waiting cast is used up and goes into the history.
  expect(casts.take('div_other')).toBeUndefined()
  expect(getHistory().list).toEqual([cast])
  casts.send(cast)
  expect(casts.take('div_1')).toEqual(cast)
  expect(casts.take('div_1')).toBeUndefined()
  expect(getHistory().list).toEqual([cast])
})

test('the second of two quick taps finds the cast on its way, or in the history', () => {
  const whereIs = (id: string) => [casts.isWaiting(id), getHistory().list.some((record) => record.id === id)]
  expect([whereIs('div_1'), casts.isWaiting('')]).toEqual([[false, false], false])
  casts.send(cast)
  expect([whereIs('div_1'), whereIs('div_other')]).toEqual([[true, false], [false, false]])
  casts.take('div_1')
  expect(whereIs('div_1')).toEqual([false, true])
})

test('a cast that no page takes gets into the history by itself, and none takes the place of another', () => {
  vi.useFakeTimers()
  casts.send(cast)
  // Sending first takes out what still waits, so div_1 is in the history before any timer has run.
  casts.send({ ...cast, id: 'div_2', createTime: 2 })
  expect(getHistory().list).toMatchObject([{ id: 'div_1' }])
  vi.runAllTimers()
  expect(getHistory().list).toMatchObject([{ id: 'div_2' }, { id: 'div_1' }])
  vi.useRealTimers()
})

test('a long history gets a cast when its page has been painted; until then a reload finds it, too', async () => {
  // Twenty readings are just enough for open to leave the cast in storage until after the paint.
  for (let i = 0; i < 20; i++) addHistoryRecord({ question: `${i}` })
  const frames: (() => void)[] = []
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => frames.push(draw))
  casts.send(cast)
  for (const way of ['opened', 'reloaded']) expect(casts.open('div_1'), way).toEqual(cast)
  expect(getHistory().total).toBe(20)
  for (const draw of frames) draw()
  // Both openings have asked for a take after the paint; the second finds nothing left, so the
  // total is 21 and not 22.
  await expect.poll(() => getHistory().total).toBe(21)
  expect(casts.open('div_1')).toBeUndefined()
  vi.unstubAllGlobals()
})
