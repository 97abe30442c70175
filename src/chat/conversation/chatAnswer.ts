import type { ReplyWords } from '../client/streamReply'

/**
 * How it stands with an answer. It is `asking` until the question has gone out, then `streaming`. Where the connection breaks, the
 * service goes on writing, and the app is `fetching` the rest from its copy.
 */
type Stage = 'asking' | 'streaming' | 'fetching' | 'done' | 'failed'

export interface ChatAnswer extends ReplyWords {
  role: 'assistant'
  /** Under which the service keeps its copy. */
  id: string
  /** What was asked. */
  question: string
  stage: Stage
  /** Why there is no more of it, for the user. */
  fault: string
  /** "HH:mm" */
  timeStr: string
}

/** What can happen to an answer. */
interface Happenings {
  /** The question goes out, as it is told the AI. */
  sent: { question: string }
  /** It doesn't: the user can't pay, or has to sign in. */
  refused: { fault: string }
  wrote: ReplyWords
  ended: ReplyWords
  /** No more will come this way. `hasCopy`: the service has probably gone on writing. */
  broke: ReplyWords & { fault: string; hasCopy: boolean }
  /** The service's copy. It is whole, or still growing. */
  copied: ReplyWords & { isWhole: boolean }
  /** There is no copy, or nobody could be asked for too long. */
  lost: object
  /** Somebody looks for the copy once more. */
  sought: object
}

export type Event = { [Type in keyof Happenings]: { type: Type } & Happenings[Type] }[keyof Happenings]

type Steps = { readonly [Type in keyof Happenings]?: (happening: Happenings[Type], answer: ChatAnswer) => Partial<ChatAnswer> }

/** A copy that still grows may be older than what has arrived. */
function takeCopy({ isWhole, content, reasoning }: Happenings['copied'], answer: ChatAnswer): Partial<ChatAnswer> {
  const words = { content, reasoning: reasoning || answer.reasoning }
  if (isWhole) return { ...words, stage: 'done', fault: '' }
  return content.length > answer.content.length ? words : {}
}

/** What each stage makes of what happens. What isn't named here comes too late, or from a connection that nobody needs any more. */
const STAGES: Readonly<Record<Stage, Steps>> = {
  asking: {
    sent: ({ question }) => ({ stage: 'streaming', question }),
    refused: ({ fault }) => ({ stage: 'failed', fault }),
  },
  streaming: {
    wrote: ({ content, reasoning }) => ({ content, reasoning }),
    ended: ({ content, reasoning }) => ({ stage: 'done', content, reasoning }),
    broke: ({ content, reasoning, fault, hasCopy }) => ({ stage: hasCopy ? 'fetching' : 'failed', content, reasoning, fault }),
  },
  fetching: {
    copied: takeCopy,
    lost: () => ({ stage: 'failed' }),
  },
  failed: {
    sought: () => ({ stage: 'fetching' }),
  },
  done: {},
}

/** The answer after what has happened; the same object where that changes nothing. */
export function nextAnswer(answer: ChatAnswer, event: Event): ChatAnswer {
  const step = STAGES[answer.stage][event.type] as ((happening: object, answer: ChatAnswer) => Partial<ChatAnswer>) | undefined
  return step ? { ...answer, ...step(event, answer) } : answer
}

/** The user waits for it, and can't ask anything else meanwhile. */
export const isUnderWay = ({ stage }: ChatAnswer) => stage === 'asking' || stage === 'streaming'
