/*
 * Plays a list of steps in order: a text names a happening, an object is a piece of the reply.
 * Pieces go into the shared `reply` and then down the line, so the copy grows even when nobody
 * hears.
 */
import type { Billing, Delta } from '../protocol.ts'
import type { KeptReply } from '../store.ts'
import type { Happening, Step } from './cases.ts'
import type { Line } from './line.ts'

const BETWEEN_PIECES = 40

interface Means {
  pause: (ms: number) => Promise<unknown>
  /** Takes the price of the reply, if it has one. */
  pay: () => Billing | undefined
  unpaid: string
  failure: string
}

/** Writes a reply step by step, into the service's copy and to whoever listens. */
export async function writeReply(reply: KeptReply, steps: readonly Step[], line: Line, { pause, pay, unpaid, failure }: Means) {
  const end = (status: KeptReply['status']) => void (reply.status = status)
  const happenings: Record<Happening, () => unknown> = {
    billing() {
      const left = pay()
      // Nothing was paid with an own key, and then no event is sent.
      return left && line.send(left, 'billing')
    },
    'billing-error': () => line.send({ error: unpaid } satisfies Billing, 'billing'),
    // The status changes before the sending, so whoever reads [DONE] finds the copy done. Later
    // steps still run, such as a late billing.
    done: () => (end('done'), line.send('[DONE]')),
    failed: () => (end('failed'), line.send({ error: failure }, 'error')),
    'copy-failed': () => end('failed'),
    'copy-missing': () => end('missing'),
    close: line.close,
    cut: line.cut,
    hush: line.hush,
    split: line.split,
  }

  for (const step of steps) {
    if (typeof step === 'string') {
      await happenings[step]()
      continue
    }
    const { reasoning = '', content = '', wait = BETWEEN_PIECES } = step
    await pause(wait)
    // Added before the sending, so the copy doesn't lag behind the caller.
    reply.reasoning += reasoning
    reply.content += content
    await line.send({ choices: [{ delta: { ...(reasoning && { reasoning_content: reasoning }), ...(content && { content }) } }] } satisfies Delta)
  }
}
