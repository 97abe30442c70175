/*
 * Follows a conversation from its first question to what is stored, sent and joined. `send`,
 * `end`, `breakOff` and `copy` pass events to `happen`, which never changes the conversation it is
 * given, so many tests can start from `begun`. `record` and `reopened` stand for closing and
 * opening the app. Later events need the id that was given to `send`, or they find no answer and
 * change nothing.
 */
import { expect, test } from 'vitest'
import { type AiConversation, buildRequestHistory, type ChatMessage, contextOf, createConversationRecord, restoreConversationRecord } from './aiConversationStore'
import { answerAtOnce, answerIn, ask, type Conversation, EMPTY, fromRecord, happen, isInterrupted, isStarted, knowsReading, takeUp, toRecord, unansweredIn } from './conversation'
import { joinConversations, shortenConversation } from './joinConversations'

const READING = '【本卦】地天泰'

const said = (role: ChatMessage['role'], content: string): ChatMessage => ({ role, content, reasoning: '', timeStr: '' })
const contents = (messages: readonly { content: string }[]) => messages.map(({ content }) => content)
/** Q2, A2, Q3, A3… */
const exchanges = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => [said('user', `Q${from + at}`), said('assistant', `A${from + at}`)]).flat()

const asked = (id: string, question: string) => ({ id, question, isReading: question === READING, timeStr: '09:05' })
const send = (conversation: Conversation, id: string, question: string) => happen(ask(conversation, asked(id, question)), id, { type: 'sent', question })
const end = (conversation: Conversation, id: string, content: string) => happen(conversation, id, { type: 'ended', content, reasoning: '' })
/**
 * With `hasCopy` the answer goes to `fetching`, where a copy can still complete it; a test that
 * wants it `failed` sends `lost` afterwards.
 */
const breakOff = (conversation: Conversation, id: string, content: string) => happen(conversation, id, { type: 'broke', content, reasoning: '', fault: '网络异常', hasCopy: true })
const copy = (conversation: Conversation, id: string, content: string) => happen(conversation, id, { type: 'copied', content, reasoning: '', isWhole: true })

/**
 * Building the record drops `answerId` and each message whose text is empty, so an answer without
 * a word leaves its question standing alone.
 */
const record = (conversation: Conversation) => createConversationRecord({ historyId: 'div_1', ...toRecord(conversation, '中断') })
/**
 * The trip through JSON leaves only what storage can hold. A record with an empty history is
 * restored as null, so a question must have gone out before.
 */
const reopened = (conversation: Conversation) => fromRecord(restoreConversationRecord(JSON.parse(JSON.stringify(record(conversation))))!)

const begun = end(send(EMPTY, 'a1', READING), 'a1', '**吉**。')

test('the reading is told but not shown, and Markdown is stored beside plain text', () => {
  expect(record(begun)).toMatchObject({
    conversationHistory: [{ content: READING }, { role: 'assistant', content: '吉。', timeStr: '09:05' }],
    visibleMessages: [{ role: 'assistant', content: '吉。', markdown: '**吉**。' }],
  })
  expect(reopened(begun).messages).toMatchObject([{ stage: 'done', content: '**吉**。' }])
})

test.each([
  ['', 'first thoughts'],
  ['all thoughts', 'all thoughts'],
])('the thoughts before an answer stay, unless the copy has them whole: "%s"', (reasoning, kept) => {
  const broken = happen(send(begun, 'a2', 'Q2'), 'a2', { type: 'broke', content: 'A', reasoning: 'first thoughts', fault: '网络异常', hasCopy: true })
  expect(answerIn(happen(broken, 'a2', { type: 'copied', content: 'A2', reasoning, isWhole: true }), 'a2')).toMatchObject({ stage: 'done', content: 'A2', reasoning: kept })
})

test('an answer that is fetched back late comes to its own question', () => {
  const broken = breakOff(send(begun, 'a2', 'Q2'), 'a2', 'A2, first')
  const goneOn = end(send(broken, 'a3', 'Q3'), 'a3', 'A3')
  // Behind the reading and its answer the history holds Q2, the beginning of A2, Q3 and A3. The
  // copy has the id `a2`, so `putAnswer` cuts after the first 3 turns, drops the earlier part with
  // the same id and sets the whole text before Q3.
  const whole = copy(goneOn, 'a2', 'A2, first and last')
  expect(contents(whole.history)).toEqual([READING, '吉。', 'Q2', 'A2, first and last', 'Q3', 'A3'])
  expect(contents(whole.messages)).toEqual(['**吉**。', 'Q2', 'A2, first and last', 'Q3', 'A3'])
})

test.each([
  ['nothing of it was stored', begun, false],
  ['a part of it was stored', happen(send(begun, 'a2', 'Q2'), 'a2', { type: 'wrote', content: 'A2, fi', reasoning: '' }), true],
  ['its failure was stored', happen(breakOff(send(begun, 'a2', 'Q2'), 'a2', 'A2, fi'), 'a2', { type: 'lost' }), true],
])('an answer under way is taken up again when the app was closed and %s', (_what, before, isStored) => {
  const since = isStored ? answerAtOnce(before, asked('a3', 'Who are you?'), 'A reader.') : before
  // No words come along here, so `A2, fi` can only be from the stored answer. In the first row Q2
  // isn't stored, and `takeUp` asks it anew, then breaks it off at once to reach `fetching`.
  const again = takeUp(reopened(since), { ...asked('a2', 'Q2'), content: '', reasoning: '', fault: '中断' }, isStored)
  expect(answerIn(again, 'a2')).toMatchObject({ stage: 'fetching', content: isStored ? 'A2, fi' : '' })
  const whole = copy(again, 'a2', 'A2, first and last')
  expect(contents(whole.messages)).toEqual(['**吉**。', 'Q2', 'A2, first and last', ...(isStored ? ['Who are you?', 'A reader.'] : [])])
  expect(contents(whole.history)).toEqual([READING, '吉。', 'Q2', 'A2, first and last'])
})

test('the first answer is found though the app was closed before its first word', () => {
  const again = takeUp(EMPTY, { ...asked('a1', READING), content: '', reasoning: '想', fault: '中断' }, false)
  expect(isStarted(again)).toBe(true)
  expect(contents(copy(again, 'a1', '吉。').history)).toEqual([READING, '吉。'])
})

test('what had come of the first answer is gone on with, and the reading isn’t sent twice', () => {
  const stored = reopened(breakOff(send(EMPTY, 'a1', READING), 'a1', '吉'))
  // The reading has no visible question, so `findAgain` takes the first visible message as its
  // answer and finds the reading itself in the history.
  const again = takeUp(stored, { ...asked('a1', READING), content: '', reasoning: '', fault: '中断' }, true)
  expect(answerIn(again, 'a1')).toMatchObject({ stage: 'fetching', content: '吉' })
  expect(contents(copy(again, 'a1', '吉。').history)).toEqual([READING, '吉。'])
})

test('an answer that has broken off can be gone on with, also tomorrow', () => {
  const broken = happen(breakOff(send(begun, 'a2', 'Q2'), 'a2', 'A2, fi'), 'a2', { type: 'lost' })
  expect(record(broken).visibleMessages.at(-1)!.content).toBe('A2, fi\n\n---\n⚠️ 网络异常')
  expect([isInterrupted(broken), isInterrupted(reopened(broken)), isInterrupted(begun)]).toEqual([true, true, false])
  expect(reopened(broken).messages.at(-1)).toMatchObject({ content: 'A2, fi', fault: '网络异常' })
})

test('a question is known as long as not a word has come in answer', () => {
  const lost = breakOff(send(begun, 'a2', 'Q2'), 'a2', '')
  // While the answer streams, its question doesn't count as unanswered. After the break both
  // `fetching` and `failed` give Q2. Reopened, the empty answer is gone and Q2 is the last
  // message, a case of its own in `unansweredIn`.
  expect([unansweredIn(send(begun, 'a2', 'Q2')), unansweredIn(lost), unansweredIn(happen(lost, 'a2', { type: 'lost' })), unansweredIn(reopened(lost))]).toEqual([undefined, 'Q2', 'Q2', 'Q2'])
  expect([unansweredIn(copy(lost, 'a2', 'A2')), unansweredIn(breakOff(send(begun, 'a2', 'Q2'), 'a2', 'A'))]).toEqual([undefined, undefined])
})

test('where nothing came of the reading it can be sent again, and its failure is gone', () => {
  const refused = happen(ask(EMPTY, asked('a1', READING)), 'a1', { type: 'refused', fault: '额度不足' })
  expect(isStarted(refused)).toBe(false)
  expect(ask(refused, asked('a2', READING)).messages).toMatchObject([{ id: 'a2' }])
})

// ---------- What the AI is told ----------

test.each([
  ['few messages go whole', exchanges(1, 5), 20, ['Q1', 'A1', 'Q2'], 'A5'],
  ['of many the first two and the newest', exchanges(1, 15), 20, ['Q1', 'A1', 'Q7'], 'A15'],
  ['a question without an answer stops nothing', [...exchanges(1, 2), said('user', '?'), ...exchanges(3, 12)], 20, ['Q1', 'A1', 'Q4'], 'A12'],
  ['one that is too long leaves room for its answer alone', [said('user', 'x'.repeat(30_000)), said('assistant', 'A1'), ...exchanges(2, 5)], 2, [], 'A1'],
])('%s', (_what, messages, count, first, last) => {
  const sent = contents(buildRequestHistory(messages))
  // The row with 10 messages comes back whole. The long first message exceeds the weight limit by
  // itself, yet the first two messages stay and only the pairs after them are refused.
  expect(sent).toHaveLength(count === 20 && messages.length < 20 ? messages.length : count)
  expect(sent.slice(0, first.length)).toEqual(first)
  expect(sent.at(-1)).toBe(last)
})

test('as many of the newest questions go along as there is room for, and each message takes some besides its letters', () => {
  // Two letters and 16 make 18 for each message: 8 weigh 144, 6 weigh 108, 4 weigh 72. One less
  // drops a whole pair, and at 71 just the first two remain.
  expect([144, 143, 108, 107, 71].map((room) => buildRequestHistory(exchanges(1, 4), 20, room).length)).toEqual([8, 6, 6, 4, 2])
  expect([8, 7, 6].map((most) => buildRequestHistory(exchanges(1, 4), most).length)).toEqual([8, 6, 6])
})

test('the reading goes along with every question, however long the conversation', () => {
  const long = Array.from({ length: 30 }, (_, at) => `Q${at + 2}`).reduce((now, question) => end(send(now, question, question), question, `to ${question}`), begun)
  // 30 questions and the first exchange make 62 messages; the newest 42 are kept, beginning with
  // Q11.
  expect(long.history).toHaveLength(42)
  expect(knowsReading(begun)).toBe(true)
  expect(knowsReading(long)).toBe(false)
  const told = contextOf(long.history, 'Q99', READING)
  expect(told[0]!.content).toBe(READING)
  // The reading takes one of the 20 places. Of the other 19, the first two stored messages and 8
  // pairs fill 18, so 19 go.
  expect(told.length).toBeLessThanOrEqual(20)
  expect(contents(told).slice(-2)).toEqual(['Q31', 'to Q31'])
})

test('a long reading leaves less room for what was said about it', () => {
  const long = [...exchanges(1, 2), ...exchanges(3, 4).map((message) => ({ ...message, content: message.content.padEnd(5000, '。') }))]
  const told = (letters: number) => contextOf(long, 'Q5', 'x'.repeat(letters)).length
  // Long messages weigh 5016 each, short ones 18, all 8 together 20136. A reading of 3000 leaves
  // 20984, enough for all. One of 5000 leaves 18984: the first two and the Q4 pair take 10068, the
  // Q3 pair would make it 20100, and the search stops without trying Q2. One of 15000 leaves 8984,
  // so only the first two go.
  expect([3000, 5000, 15_000].map(told)).toEqual([9, 5, 3])
})

test('a question that is asked again is not sent twice', () => {
  const unanswered = send(begun, 'a2', 'Q2')
  expect(contents(contextOf(unanswered.history, 'Q2'))).toEqual([READING, '吉。'])
  expect(contents(send(unanswered, 'a3', 'Q2').history)).toEqual([READING, '吉。', 'Q2'])
})

// ---------- Copies ----------

test('two devices keep what was asked on either, and the whole of an answer that broke off on one', () => {
  const broken = breakOff(send(begun, 'a2', 'Q2'), 'a2', 'A2, **fi')
  const here = record(end(send(copy(broken, 'a2', 'A2, **first** and last'), 'a3', 'go on'), 'a3', 'here'))
  // Both devices ask `go on` after the same broken answer. The records hold no ids, so the two
  // questions can't be told apart by them, and both must stay.
  const there = record(end(send(broken, 'b3', 'go on'), 'b3', 'there'))
  const joined = joinConversations(there, here) as AiConversation
  expect(contents(joined.visibleMessages)).toEqual(['吉。', 'Q2', 'A2, first and last', 'go on', 'there', 'go on', 'here'])
  expect(contents(joined.conversationHistory)).toEqual([READING, '吉。', 'Q2', 'A2, first and last', 'go on', 'there', 'go on', 'here'])
  expect(joinConversations(joined, here)).toEqual(joined)
})

test('where there is little room the older half of the questions goes, but never the last one', () => {
  const four = ['Q2', 'Q3', 'Q4'].reduce((now, question) => end(send(now, question, question), question, `to ${question}`), begun)
  const shorter = shortenConversation(record(four))!
  expect(contents(shorter.visibleMessages)).toEqual(['Q3', 'to Q3', 'Q4', 'to Q4'])
  expect(contents(shorter.conversationHistory)).toEqual(['Q3', 'to Q3', 'Q4', 'to Q4'])
  expect(knowsReading(fromRecord(shorter))).toBe(false)
  // Two questions are left in `shorter`, so one more step can still halve them, and the step after
  // that must give undefined.
  expect(shortenConversation(shortenConversation(shorter))).toBeUndefined()
})
