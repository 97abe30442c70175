import { type HistoryRecord, addHistoryRecord, getHistoryById } from '@/core/historyStore'
import { isRecord, setStorage, takeStorage } from '@/core/storage'
import type { LiuyaoCastMeta } from './castLiuyao'
import type { LiuyaoPan } from './liuyaoEngine'
import { readPan } from './storedPan'

const HAND_OVER = 'liuyao_pan_result'

/** A fresh cast on its way to the result page, with its place in the history. Other parts may hand over one that has none yet. */
interface LiuyaoPanHandoff {
  pan: LiuyaoPan
  meta: LiuyaoCastMeta
  ts: number
  historyId?: string
}

/** A board with its question and its place in the history. */
export interface LiuyaoReading {
  pan: LiuyaoPan
  meta: Partial<LiuyaoCastMeta>
  /** Empty when the history has no record of it. */
  historyId: string
  /** What was said about it in the AI chat before it was handed over. */
  aiConversation: unknown
}

export const handOverPan = (handoff: LiuyaoPanHandoff): boolean => setStorage(HAND_OVER, handoff)

/** Puts a fresh cast into the history. Its id there, or an empty one when the history can't take it. */
export function keepPan(pan: LiuyaoPan, meta: Partial<LiuyaoCastMeta>): string {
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

// ---------- On the result page ----------

/** The reading that the address names; without an id whatever was handed over. That is taken once, and put into the history if it isn't there. */
export function findReading(id = ''): LiuyaoReading | undefined {
  const handoff = takeStorage(HAND_OVER)
  const isMeant = isRecord(handoff) && (!id || handoff.historyId === id)
  return (isMeant ? readHandoff(handoff) : undefined) ?? storedReading(id)
}

function readHandoff({ pan: stored, meta: texts, historyId, aiConversation = null }: Record<string, unknown>): LiuyaoReading | undefined {
  const pan = readPan(stored)
  if (!pan) return undefined
  const meta = textsOf(texts)
  return { pan, meta, historyId: typeof historyId === 'string' && historyId ? historyId : keepPan(pan, meta), aiConversation }
}

export function storedReading(id: string): LiuyaoReading | undefined {
  const record = getHistoryById(id)
  const pan = record ? readPan(record.pan) : undefined
  if (!record || !pan) return undefined
  return { pan, meta: textsOf(record.meta), historyId: id, aiConversation: record.aiConversation ?? null }
}

function textsOf(meta: unknown): Partial<LiuyaoCastMeta> {
  return isRecord(meta) ? Object.fromEntries(Object.entries(meta).filter(([, value]) => typeof value === 'string')) : {}
}

/** The chat keeps its words with the stored reading, so they are read anew each time. */
export const conversationOf = ({ historyId, aiConversation }: LiuyaoReading): unknown => getHistoryById(historyId)?.aiConversation ?? aiConversation
