/*
 * Checks what a stored draft keeps and when its lines still count. Raw data first goes through the
 * reader, which drops bad values. Then a draft of three tossed lines is changed case by case and
 * asked whether the lines are still its own, and at last a line is about to be added under a new
 * question and under the same one.
 */
import { expect, test } from 'vitest'
import { type LiuyaoDraft, hasLines, hasOwnLines, liuyaoDraft, newDraft, settleQuestion } from './liuyaoDraftRecords'

/**
 * Without an offset the time is read in the local zone, the same one in which the days are
 * compared.
 */
const at = (time: string) => new Date(`2026-03-05T${time}`).getTime()
const TOPIC_ALONE = { question: '', askedFor: '', matter: 'jibing', askedAbout: 'jibing' } as const
const tossed: LiuyaoDraft = { ...newDraft(), question: '面试能过吗', askedFor: '面试能过吗', tossed: [6, 9, 6], tossedAt: at('20:00') }

test('every line that has come is found again, and nothing else', () => {
  // Tossed lines close up when a bad value goes, while written ones keep their places: the null
  // stays a gap, and the seventh value is cut off.
  const found = liuyaoDraft.read({ tossed: [6, 5, 7, '8', 8, 9, 10], written: [9, null, 8, 7, 6, 0, 7], matter: 'hunyin', gender: 'female', tossedAt: at('20:00'), isWritten: true, isMatterChosen: true })
  expect([found.isWritten, found.isMatterChosen, newDraft().isWritten, newDraft().isMatterChosen]).toEqual([true, true, false, false])
  expect(found).toMatchObject({ tossed: [6, 7, 8, 9], written: [9, undefined, 8, 7, 6, undefined], matter: 'hunyin', askedAbout: 'hunyin', gender: 'female', tossedAt: at('20:00') })
  expect([found, { ...found, tossed: [] }, newDraft()].map(hasLines)).toEqual([true, true, false])
})

// At 21:30 the hour is over but the date is the same; 1_200_000 ms after 23:50 the date is new,
// but only 20 minutes have gone.
test.each<[string, Partial<LiuyaoDraft>, number, boolean]>([
  ['an hour later', {}, at('21:30'), true],
  ['with more words', { question: '面试能过吗，下周二' }, at('21:30'), true],
  ['with its topic put right', { matter: 'yejian' }, at('20:01'), true],
  ['for a topic alone', TOPIC_ALONE, at('20:01'), true],
  ['for another topic', { ...TOPIC_ALONE, matter: 'qiuming' }, at('20:01'), false],
  ['for a question that was typed after them', { ...TOPIC_ALONE, question: '这次面试能过吗' }, at('20:01'), false],
  ['for another question', { question: '要不要搬家' }, at('20:01'), false],
  ['on another day', {}, at('20:00') + 86_400_000, false],
  ['over midnight', { tossedAt: at('23:50') }, at('23:50') + 1_200_000, true],
  ['when only the board is missing', { tossed: [6, 9, 6, 7, 8, 7] }, at('20:00') + 86_400_000, true],
])('three lines count %s: %j', (_, change, now, isOwn) => {
  expect(hasOwnLines({ ...tossed, ...change }, now)).toBe(isOwn)
})

test('a line that is added leaves those of another question behind, tossed or written', () => {
  const draft = { ...tossed, written: [7, 7, 7, 7, 7, 7] as const, question: ' 要不要搬家 ', matter: 'zhufang' as const }
  settleQuestion(draft, at('21:00'))
  expect(draft).toMatchObject({ tossed: [], written: newDraft().written, askedFor: '要不要搬家', askedAbout: 'zhufang' })
  // 21:00 is exactly one hour after the toss and no longer under the limit, so it is the date that
  // keeps these lines.
  const same = { ...tossed }
  settleQuestion(same, at('21:00'))
  expect(same).toEqual(tossed)
})
