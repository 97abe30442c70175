import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { type BoardMatterId, type Gender, GENDERS, isBoardMatter } from '@/matters/matterTable'
import type { LineValue } from './board/najia'

/** A question with the lines that have come for it, until its board is made. */
export interface LiuyaoDraft {
  question: string
  matter: BoardMatterId
  gender: Gender | ''
  /** Tossed here, the bottom line first. Nobody tosses them again. */
  tossed: readonly LineValue[]
  /** When the last of them fell: the moment of the cast. */
  tossedAt: number
  /** Tossed with the user's own coins, as far as they are written down. */
  written: readonly (LineValue | undefined)[]
  isWritten: boolean
}

const LINES: readonly unknown[] = [6, 7, 8, 9]
const isLine = (value: unknown): value is LineValue => LINES.includes(value)

function read(stored: unknown): LiuyaoDraft {
  const { question, matter, gender, tossed, tossedAt, written, isWritten } = isRecord(stored) ? stored : {}
  const own: readonly unknown[] = Array.isArray(written) ? written : []
  return {
    question: typeof question === 'string' ? question : '',
    matter: isBoardMatter(matter) ? matter : 'qiucai',
    gender: GENDERS.find((known) => known === gender) ?? '',
    tossed: Array.isArray(tossed) ? tossed.filter(isLine).slice(0, 6) : [],
    tossedAt: Number(tossedAt) || Date.now(),
    written: Array.from({ length: 6 }, (_, i) => (isLine(own[i]) ? own[i] : undefined)),
    isWritten: isWritten === true,
  }
}

/** Nobody else who signs in on this device reads the question. */
export const liuyaoDraft = storedRecord('liuyao_draft', { owner: 'account', ofGuests: 'any', replaceable: true, read })
