import { type FreshCast, freshCasts } from '@/core/freshCasts'
import { HAND_OVERS } from '@/core/handOverRecords'
import { askAnew, getHistoryById, newMark } from '@/core/historyStore'
import { isRecord, textOf } from '@/core/storage'
import type { LiuyaoCastMeta } from './castLiuyao'
import type { LiuyaoPan } from './liuyaoEngine'
import { readPan } from './storedPan'

/** A board with its question and its place in the history. */
export interface LiuyaoReading {
  pan: LiuyaoPan
  meta: Partial<LiuyaoCastMeta>
  /** Empty when the history has no record of it. */
  historyId: string
  /** What was said about it in the AI chat. */
  aiConversation: unknown
}

/** Other versions hand over a cast that has neither id nor time yet. */
export const freshPans = freshCasts(HAND_OVERS.liuyao, ({ pan: stored, meta: asked, historyId, ts }): FreshCast<LiuyaoReading> | undefined => {
  const pan = readPan(stored)
  if (!pan) return undefined
  const meta = textsOf(asked)
  const { id, createTime } = newMark()
  const mark = { id: textOf(historyId) || id, createTime: Number(ts) || createTime }
  return { reading: { pan, meta, historyId: mark.id, aiConversation: null }, record: { ...mark, ...describePan(pan, meta) } }
})

/** What the history keeps of a board. */
function describePan(pan: LiuyaoPan, meta: Partial<LiuyaoCastMeta>) {
  const { name, num, palaceLabel } = pan.benGua
  return {
    method: 'liuyao' as const,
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
}

/** A fresh cast, by the id under which its page finds it. */
export function handOverPan(pan: LiuyaoPan, meta: LiuyaoCastMeta): string {
  const { id, createTime } = newMark()
  freshPans.send({ pan, meta, ts: createTime, historyId: id })
  return id
}

/** The reading that the address names; without an id whatever was handed over. */
export const openReading = (id = ''): LiuyaoReading | undefined => freshPans.open(id) ?? storedReading(id)

export function storedReading(id: string): LiuyaoReading | undefined {
  const record = id ? getHistoryById(id) : null
  const pan = record ? readPan(record.pan, record.createTime) : undefined
  if (!record || !pan) return undefined
  return { pan, meta: textsOf(record.meta), historyId: id, aiConversation: record.aiConversation ?? null }
}

function textsOf(meta: unknown): Partial<LiuyaoCastMeta> {
  if (!isRecord(meta)) return {}
  const texts = Object.fromEntries(Object.entries(meta).filter(([, value]) => typeof value === 'string'))
  return { ...texts, ...(meta.isSafe === true && { isSafe: true }) }
}

/** The same lines, read for another topic or person, or for whoever says that he is in no danger. It stays with the reading. */
export function readAnew(reading: LiuyaoReading, asked: Partial<LiuyaoCastMeta>): LiuyaoReading {
  const meta = { ...reading.meta, ...asked }
  const pan = readPan({ ...reading.pan, yongShenConfig: meta, yongShenTargets: [] }) ?? reading.pan
  if (reading.historyId) askAnew(reading.historyId, { pan, meta, categoryName: meta.categoryName ?? '' })
  return { ...reading, pan, meta }
}

/** The chat keeps its words with the stored reading, so they are read anew each time. */
export const conversationOf = ({ historyId, aiConversation }: LiuyaoReading): unknown => getHistoryById(historyId)?.aiConversation ?? aiConversation
