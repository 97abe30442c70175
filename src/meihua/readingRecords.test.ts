import { beforeEach, expect, test } from 'vitest'
import { getHistory } from '@/core/historyStore'
import { useFakeStorage } from '@/platform/fakeStorage'
import { handOverReading, takeReading } from './readingRecords'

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
