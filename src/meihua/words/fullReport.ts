import { type MeihuaHexagram, type MeihuaTimeInfo } from '../meihuaEngine'
import { type TiYong } from '../meihuaFigures'
import { type ComprehensiveAdvice, type GuaQiDetail, type ShengKeDetail } from '../theoryIntegration'
import { type YingQiAnalysis } from '../timing/yingQiAnalyzer'
import { type YingQiDayEntry } from '../timing/yingQiDates'

type Maybe<T> = Partial<T> | null | undefined

/** All that a reading holds. What is missing or empty leaves its section out. */
export interface AiIntegratedData {
  basic?: { benGua?: Maybe<MeihuaHexagram>; huGua?: Maybe<MeihuaHexagram>; bianGua?: Maybe<MeihuaHexagram> } | null
  timeInfo?: Maybe<MeihuaTimeInfo>
  /** The name of the matter, not its id. */
  divinationType?: string | null
  question?: string | null
  tiYong?: Maybe<TiYong>
  shengKe?: Maybe<ShengKeDetail>
  guaQi?: Maybe<GuaQiDetail & { effect: string }>
  interpretation?: string | null
  advice?: Maybe<ComprehensiveAdvice>
  /** In the language in use, as the page shows it; the same holds for the matter's reading and the omen. */
  yingQi?: Maybe<YingQiAnalysis>
  waiying?: string | null
}

/** A line in which a missing value leaves its place blank. */
function line(parts: TemplateStringsArray, ...values: unknown[]) {
  return String.raw({ raw: parts }, ...values.map((value) => value ?? ''))
}

const numbered = (items: readonly string[]) => items.map((item, place) => `${place + 1}. ${item}`)

/** A heading with its lines and an empty line after them; nothing when there are none. */
const section = (heading: string, ...lines: string[]) => (lines.length ? [heading, ...lines, ''] : [])

function timeSection({ timeInfo, divinationType }: AiIntegratedData) {
  if (!timeInfo) return []
  const { ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour } = timeInfo
  return [line`【${ganZhiYear}年 ${ganZhiMonth}月 ${ganZhiDay}日 ${ganZhiHour}时】起【${divinationType || '占卜'}】`, '']
}

function hexagramSection({ basic }: AiIntegratedData) {
  const { shangGua, xiaGua } = basic?.huGua ?? {}
  const mutual = shangGua && xiaGua ? line`，互卦${shangGua.name}、${xiaGua.name}` : ''
  return [`【${basic?.benGua?.name || '本卦'}之${basic?.bianGua?.name || '变卦'}${mutual}】`, '']
}

function shengKeSection({ shengKe }: AiIntegratedData) {
  if (!shengKe?.description) return []
  const happenings = shengKe.yingyan?.length ? ['', '应验之事：', ...numbered(shengKe.yingyan)] : []
  return section('【体用生克详解】', shengKe.description, ...happenings)
}

function guaQiSection({ guaQi }: AiIntegratedData) {
  const { tiGuaWangShuai: ti, yongGuaWangShuai: yong } = guaQi ?? {}
  if (!ti || !yong) return []
  return section(
    '【卦气旺衰】',
    line`体卦${ti.gua}：${ti.stateName}（${ti.state}）`,
    line`用卦${yong.gua}：${yong.stateName}（${yong.state}）`,
    line`时令影响：${guaQi?.effect}`,
  )
}

function outcomeLines({ wuxing }: Partial<YingQiAnalysis>) {
  if (!wuxing) return []
  return [
    line`体用关系：${wuxing.relation}`,
    line`应期五行：${wuxing.targetWuxing}（${wuxing.isAuspicious ? '吉' : '凶'}）`,
    line`最佳时日：${wuxing.description}`,
    ...(wuxing.advice.length ? [`建议：${wuxing.advice.join('；')}`] : []),
    '',
  ]
}

function courseLines({ hubian }: Partial<YingQiAnalysis>) {
  if (!hubian) return []
  const { ben, hu, bian, trend, trendDescription, processAdvice } = hubian
  const lines = ['【过程趋势】']
  lines.push(line`本卦（初应）：${ben.relation}`)
  if (hu.shangHu && hu.xiaHu) lines.push(line`互卦（中应）：上互${hu.shangHu.relation}，下互${hu.xiaHu.relation}`)
  else lines.push(line`互卦（中应）：${hu.relation}`)
  lines.push(line`变卦（末应）：${bian.relation}`)
  if (trend) lines.push('', `整体趋势：${trend}${trendDescription ? `（${trendDescription}）` : ''}`)
  if (processAdvice.length) lines.push('', '阶段建议：', ...numbered(processAdvice))
  return [...lines, '']
}

const dayLines = (days: readonly YingQiDayEntry[] | undefined, count: number) =>
  numbered((days ?? []).slice(0, count).map((day) => line`${day.dateStr} ${day.ganZhi} ${day.lunar}`))

const CAREFUL_DAYS = '【近期需谨慎日（宜避开）】'

/** First the days that matter most, then a few of the others with the reason to know them. */
function dateLines({ wuxing, dates }: Partial<YingQiAnalysis>) {
  if (!dates) return []
  const { jiRi, xiongRi } = dates
  if (wuxing?.isAuspicious) {
    const careful = dayLines(xiongRi, 3)
    return [
      ...section('【近期吉日（宜把握）】', ...dayLines(jiRi, 5)),
      ...(careful.length ? section(CAREFUL_DAYS, '天道有杀机，盛时当思危。吉日行事亦需避开凶日之冲。', ...careful) : []),
    ]
  }
  const good = dayLines(jiRi, 3)
  return [
    ...section(CAREFUL_DAYS, ...dayLines(xiongRi, 5)),
    ...(good.length ? section('【若必须行动，可选吉日】', '天道有生机，凶中藏吉。若事在必行，可选下列时日。', ...good) : []),
  ]
}

function yingQiSection({ yingQi }: AiIntegratedData) {
  return yingQi ? ['【应期分析】', ...outcomeLines(yingQi), ...courseLines(yingQi), ...dateLines(yingQi)] : []
}

function adviceSection({ advice }: AiIntegratedData) {
  if (!advice) return []
  const { general, action, caution } = advice
  return ['【综合建议】', general ?? '', ...(action ? [`行动：${action}`] : []), ...(caution ? [`注意：${caution}`] : [])]
}

/** The whole reading as plain text, for the clipboard and the AI chat. Its headings are Chinese in every language. */
export function generateFullReport(data: AiIntegratedData): string {
  const { question, tiYong, waiying, interpretation } = data
  const lines = [
    ...timeSection(data),
    ...(question?.trim() ? section('【所占何事】', question.trim()) : []),
    ...hexagramSection(data),
    ...(tiYong ? section('【体用关系】', line`${tiYong.relationType}：${tiYong.relationDesc}`) : []),
    ...(waiying ? section('【外应】', waiying) : []),
    ...shengKeSection(data),
    ...guaQiSection(data),
    ...yingQiSection(data),
    ...(interpretation ? section('【占事解读】', interpretation) : []),
    ...adviceSection(data),
  ]
  return `${lines.join('\n')}\n`
}
