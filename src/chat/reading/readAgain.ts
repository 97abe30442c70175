import { begunOf, type HistoryRecord } from '@/core/historyStore'
import { PAGES } from '@/core/pages'
import { loadTextsOf } from '@/core/pageStack'
import { storedReading } from '@/liuyao/board/panRecords'
import { buildCopyText } from '@/liuyao/words/panForAi'
import { interpretReading } from '@/meihua/readings'
import { validateResult } from '@/meihua/resultValidator'
import { generateFullReport } from '@/meihua/words/fullReport'

/** The text that a reading's own page would hand over, in the words of that page. Empty when its board is gone. */
export async function readAgain(record: HistoryRecord): Promise<string> {
  if (record.method === 'liuyao') {
    await loadTextsOf(PAGES.liuyaoResult)
    const reading = storedReading(record.id)
    return reading ? buildCopyText(reading.pan, reading.meta) : ''
  }
  await loadTextsOf(PAGES.result)
  const reading = validateResult(record)
  return generateFullReport(reading, interpretReading(reading, begunOf(reading.id)))
}
