import type { HistoryRecord } from '@/core/historyStore'
import { PAGES } from '@/core/pages'
import { preloadPage } from '@/core/pageStack'
import { storedReading } from '@/liuyao/board/panRecords'
import { buildAiChatGuaInfo as liuyaoInfo } from '@/liuyao/words/aiHandOver'
import { interpretReading } from '@/meihua/readings'
import { validateResult } from '@/meihua/resultValidator'
import { buildAiChatGuaInfo as meihuaInfo } from '@/meihua/words/aiHandOver'
import type { AiChatGuaInfo } from './askedReading'

/** What a reading's own page would hand over. It needs the words of that page. */
export async function readAgain(record: HistoryRecord): Promise<AiChatGuaInfo | undefined> {
  if (record.method === 'liuyao') {
    await preloadPage(PAGES.liuyaoResult)
    const reading = storedReading(record.id)
    return reading && liuyaoInfo(reading, null)
  }
  await preloadPage(PAGES.result)
  const reading = validateResult(record)
  return meihuaInfo(reading, interpretReading(reading))
}
