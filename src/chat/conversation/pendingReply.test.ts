/*
 * Checks that the note of a reading's answer under way follows the latest answer, and that notes
 * of different readings stay apart.
 */
import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { notePending } from './pendingReply'

test('what has come of the latest answer is kept, and no earlier one changes or ends it', () => {
  useFakeStorage()
  const pending = notePending('div_1')
  // The second begin replaces the first note, so "earlier" no longer matches anything.
  for (const id of ['earlier', 'latest']) pending.begin(id, '何时？')
  const first = { content: '一', reasoning: '想' }
  pending.keepPart('latest', first)
  pending.keepPart('earlier', { content: '二', reasoning: '' })
  pending.forget('earlier')
  expect(notePending('div_1').get()).toMatchObject({ replyId: 'latest', question: '何时？', ...first })
  expect(notePending('div_2').get()).toBeUndefined()
  pending.forget('latest')
  expect(pending.get()).toBeUndefined()
})
