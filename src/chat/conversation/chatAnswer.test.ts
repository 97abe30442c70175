/*
 * Plays rows of events through `nextAnswer` and compares the final answer with the fields a row
 * names. Each row starts from the same answer in stage `asking`, so its events have to begin with
 * `sent` or `refused` to get anywhere. Small makers build the events, and `reduce` hands each
 * result on to the next event.
 */
import { expect, test } from 'vitest'
import { type ChatAnswer, type Event, nextAnswer } from './chatAnswer'

const asked: ChatAnswer = { role: 'assistant', id: 'vl1', question: '', stage: 'asking', content: '', reasoning: '', fault: '', timeStr: '09:05' }

const sent: Event = { type: 'sent', question: '何时？' }
const wrote = (content: string): Event => ({ type: 'wrote', content, reasoning: '想' })
const ended: Event = { type: 'ended', content: '泰，小往大来。', reasoning: '想' }
/**
 * The two characters kept by default matter to the copies: one that still grows is taken only when
 * it is longer, so `泰` (1) is passed over and `泰，小往` (4) replaces them.
 */
const broke = (hasCopy: boolean, content = '泰，'): Event => ({ type: 'broke', content, reasoning: '', fault: '网络异常', hasCopy })
const copied = (content: string, isWhole = false): Event => ({ type: 'copied', content, reasoning: '', isWhole })
const lost: Event = { type: 'lost' }
const sought: Event = { type: 'sought' }

test.each<[string, Event[], Partial<ChatAnswer>]>([
  ['waits until it may be asked', [], { stage: 'asking' }],
  ['arrives', [sent, wrote('泰'), wrote('泰，')], { stage: 'streaming', content: '泰，', reasoning: '想' }],
  ['ends', [sent, wrote('泰'), ended], { stage: 'done', content: '泰，小往大来。', fault: '' }],
  ['is refused before it is asked', [{ type: 'refused', fault: '额度不足' }, sent], { stage: 'failed', fault: '额度不足' }],
  ['stays complete when the connection breaks afterwards', [sent, ended, broke(true), lost], { stage: 'done', content: '泰，小往大来。', fault: '' }],
  ['takes no word that was drawn too late', [sent, ended, wrote('泰')], { content: '泰，小往大来。' }],
  ['is fetched back', [sent, broke(true), copied('泰，小往'), copied('泰，小往大来。', true)], { stage: 'done', content: '泰，小往大来。', fault: '' }],
  ['does not shrink to an older copy', [sent, broke(true), copied('泰')], { stage: 'fetching', content: '泰，' }],
  ['keeps its words and the fault when there is no copy', [sent, broke(true), lost], { stage: 'failed', content: '泰，', fault: '网络异常' }],
  ['is not looked for when the service has refused it', [sent, broke(false, ''), copied('泰，小往', true)], { stage: 'failed', content: '', fault: '网络异常' }],
  ['is found later after all', [sent, broke(true), lost, sought, copied('泰，小往大来。', true)], { stage: 'done', fault: '' }],
])('an answer %s', (_what, events, outcome) => {
  // Fields that a row leaves out aren't checked, so each row names just what its events are to
  // decide.
  expect(events.reduce(nextAnswer, asked)).toMatchObject(outcome)
})
