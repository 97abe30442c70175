/*
 * Checks how a reading is changed after the cast and how a fresh cast is handed over. Each test
 * starts with empty storage, puts a record into the history, and compares what readAnew() or
 * freshReadings gives back with what the history holds afterwards.
 */
import { beforeEach, expect, test } from 'vitest'
import { addHistoryRecord, getHistoryById } from '@/core/historyStore'
import { useFakeStorage } from '@/platform/fakeStorage'
import { matterQuestion } from '@/matters/divinationTypeI18n'
import { getDivinationTypeById } from './divinationTypes'
import { freshReadings, readAnew } from './readingRecords'
import { validateResult } from './resultValidator'

beforeEach(() => void useFakeStorage())

/**
 * Goes through validateResult() so that the stored record has the same shape as the reading that
 * readAnew() returns.
 */
const stored = () => validateResult(getHistoryById('div_1'))

function begin(question: string) {
  // Just enough for validateResult(): two known trigram names and six lines.
  const benGua = { name: '雷火丰', shangGua: { name: '震' }, xiaGua: { name: '离' }, yaoArray: [1, 0, 1, 1, 0, 0], dongYao: [5] }
  addHistoryRecord({ method: 'meihua', benGua, question, divinationType: 'chouka' }, { id: 'div_1', createTime: 1 })
  return stored()
}

const questionOf = (matter: 'chouka' | 'manghe') => matterQuestion(getDivinationTypeById(matter))

test.each([
  ['stays where somebody has asked it himself', '能换工作吗', '能换工作吗'],
  ['is the new topic’s where the old one had asked by itself', questionOf('chouka'), questionOf('manghe')],
])('whoever puts the topic right finds it kept, and the question %s', (_, before, question) => {
  // The default question of 'chouka' is recognised by comparing texts and swapped for that of
  // 'manghe'; a question of the user's own matches no default and stays.
  const anew = readAnew(begin(before), { topic: 'manghe' })
  expect(anew).toMatchObject({ question, divinationType: 'manghe', matter: { id: 'manghe' }, isSafe: false })
  expect(stored()).toEqual(anew)
})

test('whoever says that he is in no danger is believed from then on, also when he puts the topic right', () => {
  const reading = begin('不想活了')
  expect(reading.isSafe).toBe(false)
  // Without a topic, question and matter are left as they were.
  expect(readAnew(reading, { isSafe: true })).toEqual({ ...reading, isSafe: true })
  // Starts from the stored record and passes no isSafe, so the value has to come from the history.
  expect(readAnew(stored(), { topic: 'manghe' })).toMatchObject({ isSafe: true })
  expect(stored()).toMatchObject({ isSafe: true, question: '不想活了', divinationType: 'manghe' })
})

test('a cast is handed over with its hexagram, or not at all', () => {
  const cast = { id: 'div_1', createTime: 1, benGua: { name: '雷火丰' } }
  // Here benGua is a string, not a record, so the cast is refused as a whole: nothing to open, and
  // nothing in the history.
  freshReadings.send({ id: 'div_2', createTime: 2, benGua: '雷火丰' })
  expect(freshReadings.open('div_2')).toBeUndefined()
  freshReadings.send(cast)
  expect([freshReadings.open('div_1'), getHistoryById('div_1'), getHistoryById('div_2')]).toEqual([cast, cast, null])
})
