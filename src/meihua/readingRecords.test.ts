import { beforeEach, expect, test, vi } from 'vitest'
import { addHistoryRecord, getHistory } from '@/core/historyStore'
import { useFakeStorage } from '@/platform/fakeStorage'
import { handOverReading, openReading, takeReading } from './readingRecords'

const cast = { id: 'div_1', createTime: 1, question: '能录用吗', benGua: { name: '地天泰' } }

beforeEach(() => void useFakeStorage())

test('a fresh cast is taken once, and is in the history once, whatever page opens', () => {
  handOverReading(cast)
  expect(takeReading('div_other')).toBeNull()
  expect(getHistory().list).toEqual([cast])
  handOverReading(cast)
  expect(takeReading('div_1')).toEqual(cast)
  expect(takeReading('div_1')).toBeNull()
  expect(getHistory().list).toEqual([cast])
})

test('a cast that no page takes gets into the history by itself, and none takes the place of another', () => {
  vi.useFakeTimers()
  handOverReading(cast)
  handOverReading({ ...cast, id: 'div_2', createTime: 2 })
  expect(getHistory().list).toMatchObject([{ id: 'div_1' }])
  vi.runAllTimers()
  expect(getHistory().list).toMatchObject([{ id: 'div_2' }, { id: 'div_1' }])
  vi.useRealTimers()
})

test('a long history gets a cast when its page has been painted; until then a reload finds it, too', async () => {
  for (let i = 0; i < 20; i++) addHistoryRecord({ question: `${i}` })
  const frames: (() => void)[] = []
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => frames.push(draw))
  handOverReading(cast)
  for (const way of ['opened', 'reloaded']) expect(openReading('div_1'), way).toEqual(cast)
  expect(getHistory().total).toBe(20)
  for (const draw of frames) draw()
  await expect.poll(() => getHistory().total).toBe(21)
  expect(openReading('div_1')).toBeNull()
  vi.unstubAllGlobals()
})
