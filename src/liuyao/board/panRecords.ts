import { HAND_OVERS } from '@/core/handOverRecords'
import { type HistoryRecord, askAnew, getHistoryById, handOverCast, isHistoryShort, keepCast, newMark } from '@/core/historyStore'
import { getStorage, isRecord, takeStorage, textOf } from '@/core/storage'
import { afterPaint } from '@/platform/screen'
import type { LiuyaoCastMeta } from './castLiuyao'
import type { LiuyaoPan } from './liuyaoEngine'
import { readPan } from './storedPan'

/** A fresh cast on its way to the result page, with the id and the time by which the history will know it. */
interface LiuyaoPanHandoff {
  pan: LiuyaoPan
  meta: LiuyaoCastMeta
  ts: number
  historyId: string
}

/** A board with its question and its place in the history. */
export interface LiuyaoReading {
  pan: LiuyaoPan
  meta: Partial<LiuyaoCastMeta>
  /** Empty when the history has no record of it. */
  historyId: string
  /** What was said about it in the AI chat. */
  aiConversation: unknown
}

export const handOverPan = (handoff: LiuyaoPanHandoff): boolean => handOverCast(HAND_OVERS.liuyao, handoff, () => findReading())

function keepPan({ pan, meta, historyId: id }: LiuyaoReading, createTime: number) {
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
    begun: '',
  }
  keepCast(record, { id, createTime })
}

// ---------- On the result page ----------

/** The reading that the address names; without an id whatever was handed over. The history gets a fresh cast here, also when its page never opened. */
export function findReading(id = ''): LiuyaoReading | undefined {
  const handoff = takeStorage(HAND_OVERS.liuyao)
  const fresh = isRecord(handoff) ? readHandoff(handoff) : undefined
  if (fresh) keepPan(fresh, Number((handoff as LiuyaoPanHandoff).ts) || Date.now())
  if (fresh && (!id || fresh.historyId === id)) return fresh
  // Whoever only looks for what was handed over needn't wait for the history.
  return id ? storedReading(id) : undefined
}

/** For the result page. Where a fresh cast isn't in the history yet when it is shown, it waits where it was. */
export function openReading(id = ''): LiuyaoReading | undefined {
  const handoff = getStorage(HAND_OVERS.liuyao)
  const fresh = isRecord(handoff) && id && handoff.historyId === id ? readHandoff(handoff) : undefined
  if (!fresh || isHistoryShort()) return findReading(id)
  void afterPaint().then(() => findReading())
  return fresh
}

/** Other versions hand over a cast that has no id yet. */
function readHandoff({ pan: stored, meta, historyId }: Record<string, unknown>): LiuyaoReading | undefined {
  const pan = readPan(stored)
  return pan && { pan, meta: textsOf(meta), historyId: textOf(historyId) || newMark().id, aiConversation: null }
}

export function storedReading(id: string): LiuyaoReading | undefined {
  const record = getHistoryById(id)
  const pan = record ? readPan(record.pan, record.createTime) : undefined
  if (!record || !pan) return undefined
  return { pan, meta: textsOf(record.meta), historyId: id, aiConversation: record.aiConversation ?? null }
}

function textsOf(meta: unknown): Partial<LiuyaoCastMeta> {
  if (!isRecord(meta)) return {}
  const texts = Object.fromEntries(Object.entries(meta).filter(([, value]) => typeof value === 'string'))
  return { ...texts, ...(meta.isSafe === true && { isSafe: true }) }
}

/** The same lines, read for another matter, or for whoever says that he is in no danger. It stays with the reading. */
export function readAnew(reading: LiuyaoReading, asked: Partial<LiuyaoCastMeta>): LiuyaoReading {
  const meta = { ...reading.meta, ...asked }
  const pan = readPan({ ...reading.pan, yongShenConfig: meta, yongShenTargets: [] }) ?? reading.pan
  if (reading.historyId) askAnew(reading.historyId, { pan, meta, categoryName: meta.categoryName ?? '' })
  return { ...reading, pan, meta }
}

/** The chat keeps its words with the stored reading, so they are read anew each time. */
export const conversationOf = ({ historyId, aiConversation }: LiuyaoReading): unknown => getHistoryById(historyId)?.aiConversation ?? aiConversation
