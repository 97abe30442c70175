import type { AiChatGuaInfo } from './askedReading'
import { formatFieldValue, formatYaoArray, nameOf } from './fieldText'

/** Asks for an answer, behind a text of the result page. */
const REQUEST = '请根据以上完整起卦信息进行详细解读，并给出针对性的建议。'
const SHORT_REQUEST = '请根据以上卦象信息进行详细解读，并给出针对性的建议。'

/** Names of matters for readings that only have their id. */
const MATTERS: Readonly<Record<string, string>> = {
  tianshi: '天时占', caiyun: '财运占', renshi: '人事占', guanlu: '官禄占', jiashishi: '家宅事占', xueshi: '考试占', yingye: '营业占',
  chuxing: '出行占', liuchuan: '流年占', zhanshan: '征战占', tongshu: '逃亡占', jiaren: '家宅人丁占', shijian: '失物占', qiuzi: '求子占',
  bingzhan: '病占', yinyangfengshui: '阴阳风水占', hunyin: '婚姻占', xingshi: '形胜占', general: '综合占',
}

type Hexagram = Partial<Record<'name' | 'shangGua' | 'xiaGua' | 'yaoArray' | 'dongYao', unknown>>

const section = (title: string, value: unknown) => (value ? `【${title}】\n${formatFieldValue(value)}\n\n` : '')
const places = (title: string, lines: unknown) => (Array.isArray(lines) && lines.length ? `【${title}】第 ${lines.join('、')} 爻\n\n` : '')

function days(title: string, list: unknown): string {
  return Array.isArray(list) && list.length ? `【${title}】\n${list.map((day, at) => `${at + 1}. ${formatFieldValue(day)}\n`).join('')}\n` : ''
}

function hexagram(title: string, value: unknown, hasLines = true): string {
  if (!value) return ''
  const { shangGua, xiaGua, yaoArray } = value as Hexagram
  const lines = hasLines && yaoArray ? `爻位：${formatYaoArray(yaoArray)}\n` : ''
  return `【${title}】${nameOf(value)}\n卦象：上${nameOf(shangGua)}下${nameOf(xiaGua)}\n${lines}\n`
}

function timeAndMatter({ timeInfo, divinationType, divinationTypeName }: AiChatGuaInfo): string {
  const { ganZhiYear = '', ganZhiMonth = '', ganZhiDay = '', ganZhiHour = '' } = (timeInfo ?? {}) as Record<string, unknown>
  const time = timeInfo ? `【${ganZhiYear} ${ganZhiMonth} ${ganZhiDay} ${ganZhiHour}】` : ''
  const id = formatFieldValue(divinationType)
  return `${time}起【${formatFieldValue(divinationTypeName) || (Object.hasOwn(MATTERS, id) ? MATTERS[id] : id) || '占问'}】\n\n`
}

function names({ benGua, huGua, bianGua }: AiChatGuaInfo): string {
  const name = nameOf(benGua)
  return name && `【${name}之${nameOf(bianGua) || name}，互卦${nameOf(huGua)}】\n\n`
}

/** The reading from its fields. */
function composeText(info: AiChatGuaInfo): string {
  return [
    timeAndMatter(info),
    info.question ? `【所占何事】${formatFieldValue(info.question)}\n\n` : '',
    names(info),
    section('体用关系', info.tiYong),
    section('外应', info.waiYing),
    section('体用生克详解', info.shengKeDetail),
    section('应验之事', info.yingYan),
    section('卦气旺衰', info.guaQiDetail),
    section('应期分析', info.yingQiDetail),
    section('过程趋势', info.quShiDetail),
    days('近期吉日（宜把握）', info.jiRi),
    days('近期需谨慎日（宜避开）', info.xiongRi),
    section('占事解读', info.typeInterpretation),
    section('综合建议', info.comprehensiveAdvice),
    section('卦辞', info.guaCiDetail),
    places('动爻', info.dongYao),
    places('本卦动爻', (info.benGua as Hexagram | undefined)?.dongYao),
    hexagram('本卦', info.benGua),
    hexagram('互卦', info.huGua, false),
    hexagram('变卦', info.bianGua),
    SHORT_REQUEST,
  ].join('')
}

/** The reading as the AI gets it: the text of its result page, or one that is put together here. */
export function buildGuaText(info: AiChatGuaInfo): string {
  const ready = (formatFieldValue(info.aiContextText) || formatFieldValue(info.fullReport)).trim()
  if (!ready) return composeText(info)
  return info.system === 'liuyao' || ready.includes(REQUEST.split('，')[0]!) ? ready : `${ready}\n\n${REQUEST}`
}

/** As the user copies it, without what only an AI is asked. */
export const withoutRequest = (text: string) => text.trimEnd().replace(new RegExp(`\\n*${REQUEST}$`), '').trim()
