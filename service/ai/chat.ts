/*
 * Serves the credits, the models, the questions to the AI and the copies of its replies. A
 * question passes its checks, gets a list of steps by its scenario, and is answered with a stream
 * at once, while `writeReply` works through the steps on its own. Until it ends, the reply lives
 * in `writing`; afterwards it moves to the account. `replyOf` looks in both places, so a caller
 * who lost the stream can fetch the rest.
 */
import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { type Env, Refusal, answer, bodyOf, needed, sleep } from '../calls.ts'
import type { Models, Question, Reply } from '../protocol.ts'
import { type Account, type KeptReply, type Store, changeAccount } from '../store.ts'
import type { Tokens } from '../tokens.ts'
import { say } from '../words.ts'
import { answerTo } from './answer.ts'
import { PURSES, REFUSALS, REPLIES, arrange, isIn, scenarioIn } from './cases.ts'
import { openLine } from './line.ts'
import { PRICE, afterReply, creditsOf, isEmpty } from './purse.ts'
import { writeReply } from './writeReply.ts'

const SLOW_CREDITS = 5000
const KEPT_REPLIES = 20
/**
 * Also the mould for new replies, which overwrite its status and id.
 */
const MISSING: Reply = { status: 'missing', content: '', reasoning: '', reply_id: '' }

/** Credits, models, questions and their replies. `haste` shortens all waiting. */
export function chatCalls(store: Store, { signedIn, ticketed }: Tokens, haste: number) {
  const calls = new Hono<Env>()
  const pause = (ms: number) => sleep(ms / haste)
  /** Replies under way, with their owners. They go on when nobody listens. */
  const writing = new Map<KeptReply, string>()

  function replyOf({ id, replies }: Account, fits: (reply: KeptReply) => boolean): Reply {
    // Replies under way come after the kept ones, so `findLast` prefers the newest. One whose
    // status is 'missing' is passed over, as if it had never been written.
    const own = [...replies, ...[...writing.keys()].filter((reply) => writing.get(reply) === id)]
    const { status, content, reasoning, reply_id } = own.findLast((reply) => reply.status !== 'missing' && fits(reply)) ?? MISSING
    return { status, content, reasoning, reply_id }
  }

  // Hono runs handlers in the order they were added, so these have to stand before the routes they
  // guard.
  calls.use('/credits/*', signedIn, ticketed)
  calls.use('/ai/*', signedIn, ticketed)

  calls.get('/credits/deduct', async (c) => {
    if (c.var.account.scenario === 'slow-credits') await pause(SLOW_CREDITS)
    return answer(c, creditsOf(c.var.account.purse))
  })

  calls.get('/ai/chat', (c) => answer(c, modelsFor(c)))
  calls.get('/ai/chat/reply/latest', (c) => answer(c, replyOf(c.var.account, ({ app_id }) => app_id === needed('app_id', c.req.query('app_id')))))
  calls.get('/ai/chat/reply', (c) => answer(c, replyOf(c.var.account, ({ reply_id }) => reply_id === needed('reply_id', c.req.query('reply_id')))))

  calls.post('/ai/chat', async (c) => {
    const { id, purse, scenario: arranged } = c.var.account
    const question = await questionOf(c)
    const asked = scenarioIn(question.messages.at(-1)!.content)
    // A scenario named in the last message wins over the one arranged for the account.
    const scenario = asked ?? arranged
    if (scenario === '500-html') return c.html('<h1>500 Internal Server Error</h1>', 500)
    // Has to happen before the throw below, which ends the call.
    if (scenario === '401-invalid') changeAccount(store, id, (account) => account.signedOut++)
    if (isIn(REFUSALS, scenario)) throw REFUSALS[scenario]
    const ownKey = question.pay_method === 'byok'
    if (!ownKey && isEmpty(purse)) throw new Refusal(402, 'noCredits')
    // Comes after the look into the purse, so the question that names such a scenario is still
    // judged by the purse it came with.
    if (asked && isIn(PURSES, asked)) changeAccount(store, id, (account) => arrange(account, asked))

    const reply: KeptReply = { ...MISSING, status: 'generating', reply_id: question.reply_id ?? randomUUID(), app_id: question.app_id }
    const line = openLine(pause)
    // A scenario without steps of its own gets the normal ones. For the swift model, steps with
    // reasoning are dropped before the scenario arranges the rest.
    const steps = REPLIES[isIn(REPLIES, scenario) ? scenario : 'normal'](answerTo(question).filter(({ reasoning }) => !reasoning || question.model !== SWIFT))
    function pay() {
      // Counts all messages and the reply as far as it is written when billing comes. Without a
      // pass, 2000 letters cost 2000 * 10 / 1,000,000 = 0.02 stones.
      const letters = question.messages.reduce((sum, { content }) => sum + content.length, reply.content.length + reply.reasoning.length)
      const left = ownKey ? undefined : changeAccount(store, id, (account) => (account.purse = afterReply(account.purse, letters)))
      return left && { remaining_pass: left.passes, balance: left.stones, gift_balance: left.gift }
    }
    writing.set(reply, id)
    // Not awaited, so the response goes out while the reply is being written. The reply is in
    // `writing` already and can be found from the first moment.
    void writeReply(reply, steps, line, { pause, pay, unpaid: say(c, 'unpaid'), failure: say(c, 'replyFailed') }).finally(() => {
      writing.delete(reply)
      // Follows the removal without a pause, so no call finds the reply in neither place. Beyond
      // 20 replies the oldest are dropped.
      changeAccount(store, id, (account) => (account.replies = [...account.replies, reply].slice(-KEPT_REPLIES)))
    })
    return new Response(line.body, { headers: { 'Content-Type': 'text/event-stream; charset=utf-8', 'Cache-Control': 'no-cache' } })
  })

  return calls
}

const SWIFT = 'swift'

const modelsFor = (c: Context): Models => ({
  models: [
    { id: 'thorough', name: say(c, 'thorough'), description: say(c, 'thoroughMore'), reasoning: true },
    { id: SWIFT, name: say(c, 'swift'), description: say(c, 'swiftMore'), reasoning: false, uniform_price_per_m: PRICE / 2 },
  ],
  default_model: 'thorough',
  price_mode: 'uniform',
  uniform_price_per_m: PRICE,
})

/**
 * Guarantees at least one message, each with a text as content, which the handler relies on when
 * it reads the last one. A body that isn't JSON counts as empty and is refused with 400.
 */
async function questionOf(c: Context): Promise<Question> {
  const question = (await bodyOf(c)) as Partial<Question>
  const messages: unknown = question.messages
  const whole = Array.isArray(messages) && messages.length > 0 && messages.every((message: Partial<Question['messages'][number]> | null) => typeof message?.content === 'string')
  if (!whole) throw new Refusal(400, 'request', 'messages')
  return question as Question
}
