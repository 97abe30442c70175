import { type HistoryRecord, addHistoryRecord, getHistoryById } from '@/core/historyStore'
import { isRecord, setStorage, takeStorage } from '@/core/storage'
import type { LiuyaoCastMeta } from './castLiuyao'
import type { LiuyaoPan } from './liuyaoEngine'
import { readPan } from './storedPan'

const HAND_OVER = 'liuyao_pan_result'

/** A board on its way to the result page: a fresh cast, or a reading of the history, which is not stored again. */
export type LiuyaoPanHandoff =
  | { pan: LiuyaoPan; meta: LiuyaoCastMeta; ts: number }
  | { pan: LiuyaoPan; meta: Partial<LiuyaoCastMeta>; replay: true; historyId: string; aiConversation: unknown }

/** The result page takes one board each time it opens. */
export const handOverPan = (handoff: LiuyaoPanHandoff): boolean => setStorage(HAND_OVER, handoff)

// ---------- On the result page ----------

/** A board with its question and its place in the history. */
export interface LiuyaoReading {
  pan: LiuyaoPan
  meta: Partial<LiuyaoCastMeta>
  /** Empty when the history has no record of it. */
  historyId: string
  /** What was said about it in the AI chat before it was handed over. */
  aiConversation: unknown
}

/** Takes what was handed over, once, and writes a fresh cast into the history. Undefined when there is no board to show. */
export function takeReading(): LiuyaoReading | undefined {
  const handoff = takeStorage(HAND_OVER)
  if (!isRecord(handoff)) return undefined
  const { replay, aiConversation = null } = handoff
  const pan = readPan(handoff.pan)
  if (!pan) return undefined
  const meta = textsOf(handoff.meta)
  const knownId = typeof handoff.historyId === 'string' ? handoff.historyId : ''
  return { pan, meta, historyId: (replay === true && knownId) || keep(pan, meta) || knownId, aiConversation }
}

function textsOf(meta: unknown): Partial<LiuyaoCastMeta> {
  return isRecord(meta) ? Object.fromEntries(Object.entries(meta).filter(([, value]) => typeof value === 'string')) : {}
}

/** The id of the new record, or an empty one when the history can't take it. */
function keep(pan: LiuyaoPan, meta: Partial<LiuyaoCastMeta>): string {
  const { name, num, palaceLabel } = pan.benGua
  const record: Partial<HistoryRecord> = {
    method: 'liuyao',
    divinationTypeName: '六爻',
    question: meta.question ?? '',
    categoryName: meta.categoryName ?? '',
    benGua: { name, symbol: String.fromCodePoint(0x4dbf + num), dongYao: [...pan.movingPos] },
    bianGua: { name: pan.hasMoving ? pan.bianGua.name : '' },
    palaceLabel,
    calendar: pan.calendar,
    pan,
    meta,
  }
  return addHistoryRecord(record) ? record.id! : ''
}

/** The chat keeps its words with the stored reading, so they are read anew each time. */
export const conversationOf = ({ historyId, aiConversation }: LiuyaoReading): unknown => getHistoryById(historyId)?.aiConversation ?? aiConversation
