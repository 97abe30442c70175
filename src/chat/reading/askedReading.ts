import { takeAskedReading } from '@/components/readingActions'
import { getHistoryById, type HistoryRecord } from '@/core/historyStore'
import { createModuleLogger } from '@/core/logger'
import { isRecord, textOf } from '@/core/storage'
import { hexagramByName, hexagramLines } from '@/hexagrams/hexagramTable'

/** A reading that the AI is asked about, as a result page hands it over. Any field may be missing. */
export type AiChatGuaInfo = Readonly<Record<string, unknown>>

/** What the page's address can bring: the reading's id in the history, or the reading itself as JSON. */
interface ReadingOptions {
  id?: string
  guaInfo?: string
}

const logger = createModuleLogger('AIChatPage')

export const historyIdOf = ({ historyId }: AiChatGuaInfo) => textOf(historyId)

const movingLinesOf = (lines: unknown) => (Array.isArray(lines) ? lines.filter((line) => Number.isInteger(line) && line >= 1 && line <= 6) : [])

function infoOf({ id, method, ...record }: HistoryRecord): AiChatGuaInfo {
  return { ...record, system: method === 'liuyao' ? method : undefined, dongYao: isRecord(record.benGua) ? record.benGua.dongYao : [], historyId: id }
}

/** Whoever made the link: of his words only the question reaches the AI, marked as such. All else is ours, and nothing here changes. */
function fromLink(json: string): AiChatGuaInfo | undefined {
  const given = parse(json)
  const figureOf = (name: string) => {
    const value = given[name]
    const figure = isRecord(value) ? hexagramByName(String(value.name)) : undefined
    return figure && { name: figure.name, shangGua: { name: figure.upper }, xiaGua: { name: figure.lower }, yaoArray: hexagramLines(figure) }
  }
  const [benGua, huGua, bianGua] = ['benGua', 'huGua', 'bianGua'].map(figureOf)
  return benGua && { benGua, huGua, bianGua, question: textOf(given.question), dongYao: movingLinesOf(given.dongYao), system: given.system === 'liuyao' ? 'liuyao' : undefined }
}

function parse(json: string): AiChatGuaInfo {
  try {
    const value: unknown = JSON.parse(json)
    return isRecord(value) ? value : {}
  } catch (error) {
    logger.warn('解析URL中的卦象信息失败', { error: String(error) })
    return {}
  }
}

/** What was handed over, if the address means it; else what the history or the link knows. */
export function findAskedReading({ id, guaInfo }: ReadingOptions): AiChatGuaInfo | undefined {
  const handedOver = takeAskedReading()
  if (isRecord(handedOver) && (!id || handedOver.historyId === id)) return handedOver
  const stored = id ? getHistoryById(id) : null
  if (stored) return infoOf(stored)
  return guaInfo ? fromLink(guaInfo) : undefined
}
