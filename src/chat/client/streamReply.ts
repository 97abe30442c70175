import { useThrottleFn } from '@vueuse/core'
import { showToast } from '@/core/dialogs'
import { type ChatErrorFlags, type ChatQuestion, chatStream, ofMoney } from './chatStream'
import { applyBilling } from './credits'

/** What the AI has written so far, in Markdown, and what it thought. */
export interface ReplyWords {
  content: string
  reasoning: string
}

interface StreamEnd extends ReplyWords {
  error?: ChatErrorFlags & { message: string }
}

/** In ms. After its end a stream may still tell what it has cost. */
const LATE_BILLING = 10_000

/** Asks the AI and shows the words as they come, every so many ms at most. Only the first end of the stream counts. */
export function streamReply(question: ChatQuestion, show: (words: ReplyWords) => void, pace: () => number): Promise<StreamEnd> {
  const words: ReplyWords = { content: '', reasoning: '' }
  const showSoon = useThrottleFn(() => show({ ...words }), pace, true)

  function hear(kind: keyof ReplyWords, text: string) {
    words[kind] += text
    void showSoon()
  }

  return new Promise((resolve) => {
    const stream = chatStream(question, {
      onDelta: (text) => hear('content', text),
      onReasoning: (text) => hear('reasoning', text),
      onBilling: (event) => (typeof event.error === 'string' && event.error ? showToast(ofMoney(event.error, 'creditsQueryFailedShort')) : applyBilling(event)),
      onError: (message, flags) => resolve({ ...words, error: { message, ...flags } }),
      onDone() {
        resolve(words)
        setTimeout(stream.abort, LATE_BILLING)
      },
    })
  })
}
