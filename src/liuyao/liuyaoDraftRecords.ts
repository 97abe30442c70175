import { storedRecord } from '@/core/records'
import { isRecord, textOf } from '@/core/storage'
import type { Draft } from '@/core/useDraft'
import { type BoardMatterId, type Gender, GENDERS, isBoardMatter } from '@/matters/matterTable'
import type { LineValue } from './board/najia'

/** A question with the lines that have come for it, until its board is made. */
export interface LiuyaoDraft extends Draft {
  question: string
  matter: BoardMatterId
  /** The user has picked it; until then it is only where the page begins. */
  isMatterChosen: boolean
  gender: Gender | ''
  /** Tossed here, the bottom line first. Nobody tosses them again. */
  tossed: readonly LineValue[]
  /** When the last of them fell: the moment of the cast. */
  tossedAt: number
  /** The question that all lines here belong to, as it stood when the first of them came. */
  askedFor: string
  /** Where none was typed, they belong to this topic. */
  askedAbout: BoardMatterId
  /** Tossed with the user's own coins, as far as they are written down. */
  written: readonly (LineValue | undefined)[]
  isWritten: boolean
  /** The reading that the written lines have become, for whoever steps back from it to mend one. */
  becameId: string
}

const LINES: readonly unknown[] = [6, 7, 8, 9]
const isLine = (value: unknown): value is LineValue => LINES.includes(value)

function read(stored: unknown): LiuyaoDraft {
  const { question, matter, isMatterChosen, gender, tossed, tossedAt, askedFor, askedAbout, written, isWritten, becameId, writtenAt } = isRecord(stored) ? stored : {}
  const own: readonly unknown[] = Array.isArray(written) ? written : []
  const asked = textOf(question)
  const topic = isBoardMatter(matter) ? matter : 'qiucai'
  return {
    question: asked,
    matter: topic,
    isMatterChosen: isMatterChosen === true,
    gender: GENDERS.find((known) => known === gender) ?? '',
    tossed: Array.isArray(tossed) ? tossed.filter(isLine).slice(0, 6) : [],
    tossedAt: Number(tossedAt) || Date.now(),
    askedFor: typeof askedFor === 'string' ? askedFor : asked.trim(),
    askedAbout: isBoardMatter(askedAbout) ? askedAbout : topic,
    written: Array.from({ length: 6 }, (_, i) => (isLine(own[i]) ? own[i] : undefined)),
    isWritten: isWritten === true,
    becameId: textOf(becameId),
    writtenAt: Number(writtenAt) || undefined,
  }
}

/** Nobody else who signs in on this device reads the question. */
export const liuyaoDraft = storedRecord('liuyao_draft', { owner: 'account', ofGuests: 'any', replaceable: true, read })

/** A question that nobody has asked yet. */
export const newDraft = () => read(undefined)

export const hasLines = ({ tossed, written }: LiuyaoDraft): boolean => tossed.length > 0 || written.some(Boolean)

const HOUR = 3_600_000

/** Whoever adds words still asks the same. Where there were none, the topic alone was the question. */
const isSameQuestion = ({ question, matter, askedFor, askedAbout }: LiuyaoDraft) =>
  askedFor ? question.trim().startsWith(askedFor) : !question.trim() && matter === askedAbout

/**
 * Whether the lines belong to what is asked now. An evening may go on past midnight.
 * Six tossed lines are a cast that only waits for its board, and the board bears its own day.
 */
export function hasOwnLines(draft: LiuyaoDraft, now: number): boolean {
  const { tossed, tossedAt } = draft
  if (!isSameQuestion(draft)) return false
  return tossed.length === 6 || now - tossedAt < HOUR || new Date(now).toDateString() === new Date(tossedAt).toDateString()
}

/** Before a line is added: the first one settles what all are for, and those of another question or day go. */
export function settleQuestion(draft: LiuyaoDraft, now: number) {
  if (hasLines(draft) && hasOwnLines(draft, now)) return
  Object.assign(draft, { tossed: [], written: newDraft().written, askedFor: draft.question.trim(), askedAbout: draft.matter, tossedAt: now })
}
