import type { HistoryRecord } from '@/core/historyStore'
import { PAGES, addressOf } from '@/core/pages'
import { isRecord } from '@/core/storage'
import type { LiuyaoPan } from '@/liuyao/board/liuyaoEngine'
import { handOverPan } from '@/liuyao/board/panRecords'
import { handOverReading } from '@/meihua/readingRecords'

function replayPan({ id, pan, meta, aiConversation }: HistoryRecord): string | undefined {
  if (!isRecord(pan) || !Array.isArray(pan.rows)) return undefined
  const handoff = { pan: pan as unknown as LiuyaoPan, meta: isRecord(meta) ? meta : {}, replay: true as const, historyId: id, aiConversation: aiConversation ?? null }
  return handOverPan(handoff) ? PAGES.liuyaoResult : undefined
}

/** Hands a reading of the history to its result page. The answer is that page's address, if there is something to show. */
export function replay(record: HistoryRecord): string | undefined {
  if (record.method === 'liuyao') return replayPan(record)
  return handOverReading(record) ? addressOf(PAGES.result, { from: 'history' }) : undefined
}
