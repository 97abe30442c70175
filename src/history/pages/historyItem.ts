import { momentText } from '@/calendar/dateTexts'
import { civilPartsInZone, localCivilOf } from '@/calendar/timeBase'
import type { HistoryRecord } from '@/core/historyStore'
import { isChinese, t } from '@/core/i18n'
import { isRecord, textOf } from '@/core/storage'
import { localizedGuaName } from '@/hexagrams/guaClassicsI18n'
import { type HexagramFigure, hexagramByName } from '@/hexagrams/hexagramTable'
import { matterName } from '@/matters/divinationTypeI18n'
import { isJudged } from '@/matters/firstWords'
import { omenText } from '@/meihua/words/omenTexts'

/** What a list tells of a reading, in the language in use. */
interface HistoryItem {
  /** Undefined when the record names no hexagram that we know. */
  figure?: HexagramFigure
  name: string
  /** What the hexagram changes into, led by the word between the two; empty when nothing moves. */
  change: string
  matter: string
  question: string
  omen: string
  /** When it was cast, by the clock that the reading itself names. */
  moment: string
  hasChat: boolean
}

/** The omen of the many casts that have none. */
const NO_OMEN = '无外应'

const nameOf = (hexagram: unknown) => (isRecord(hexagram) ? textOf(hexagram.name) : '')
const localizedName = (name: string) => localizedGuaName(hexagramByName(name)) || name

function boardMatterOf({ categoryName, meta }: HistoryRecord) {
  const name = textOf(categoryName)
  return name && matterName({ id: isRecord(meta) ? textOf(meta.categoryId) : '', name })
}

function matterOf(record: HistoryRecord) {
  const { method, divinationType, divinationTypeName } = record
  if (method === 'liuyao') return [t('historyPage.liuyao'), boardMatterOf(record)].filter(Boolean).join(' · ')
  const name = textOf(divinationTypeName)
  return name ? matterName({ id: textOf(divinationType), name }) : t('historyPage.generic')
}

function omenOf({ waiying, waiyingData, divinationType }: HistoryRecord) {
  const text = textOf(waiying)
  if (!text || text === NO_OMEN || !isJudged(textOf(divinationType))) return ''
  return omenText(isRecord(waiyingData) ? (waiyingData.index as number) : null, text)
}

const fieldOf = (value: unknown, name: string) => (isRecord(value) ? value[name] : undefined)

function momentOf({ createTime, timestamp, calendar, timeInfo }: HistoryRecord) {
  const instant = [fieldOf(calendar, 'castAt'), createTime, timestamp].map((time) => new Date(time as number).getTime()).find((time) => time > 0)
  const tz = textOf(fieldOf(calendar, 'tz') ?? fieldOf(fieldOf(timeInfo, 'timeBase'), 'tz'))
  return instant ? momentText((tz && civilPartsInZone(instant, tz)) || localCivilOf(instant)) : ''
}

/** Readings come from other versions of the app and from other devices: any field can be missing or damaged. */
export function describeReading(record: HistoryRecord): HistoryItem {
  const name = nameOf(record.benGua)
  const changed = nameOf(record.bianGua)
  const chat = isRecord(record.aiConversation) && record.aiConversation.visibleMessages
  return {
    figure: hexagramByName(name),
    name: localizedName(name) || t('historyPage.unknown'),
    change: changed && `${isChinese() ? '之' : '→'} ${localizedName(changed)}`,
    matter: matterOf(record),
    question: textOf(record.question),
    omen: omenOf(record),
    moment: momentOf(record),
    hasChat: Array.isArray(chat) && chat.length > 0,
  }
}
