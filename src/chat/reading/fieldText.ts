/*
 * Turns values of unknown shape into Chinese text. formatFieldValue is the way in: it takes lists
 * entry by entry, writes plain values as strings, and gives a record to the first entry of FORMS
 * that fits. The forms hand their fields back to formatFieldValue, so the two call each other. If
 * a form yields an empty text, a field from SAYING speaks for the record, and failing that
 * formatObject lists its fields. Nothing is kept between calls.
 */
import { isRecord } from '@/core/storage'

// Puts the fields of a reading into Chinese words for the AI, for readings that come without a ready text.

type Fields = Readonly<Record<string, unknown>>

/**
 * The first value counts as depth 0; one that is reached with a count above 8 gives an empty text.
 */
const DEEPEST = 8

/**
 * These two let the forms read fields of anything: what has the wrong shape counts as empty
 * instead of throwing.
 */
const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {})
const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : [])

/** A labelled line; nothing where there is no value. */
const line = (label: string, value: unknown) => (value ? [label + formatFieldValue(value)] : [])
const numbered = (items: readonly unknown[]) => items.map((item, at) => `${at + 1}. ${formatFieldValue(item)}`)
/**
 * An empty string among the lines makes a blank line between sections; trim removes it again where
 * it would come first.
 */
const text = (...lines: readonly string[]) => lines.join('\n').trim()

export const nameOf = (value: unknown) => formatFieldValue(fieldsOf(value).name)

// ---------- Forms of fields ----------

function formatTiYong({ tiYong, tiGua, yongGua, relationType, relation, relationDesc }: Fields, depth: number): string {
  // A ready wording goes before one put together from the trigrams.
  if (tiYong) return formatFieldValue(tiYong, depth + 1)
  function trigram(label: string, value: unknown): string[] {
    const { wuxing } = fieldsOf(value)
    // A trigram without a name is left out, and one without a phase loses only its brackets: 离
    // with 火 gives "体卦：离（火）".
    return nameOf(value) ? [label + nameOf(value) + (wuxing ? `（${wuxing}）` : '')] : []
  }
  return [...trigram('体卦：', tiGua), ...trigram('用卦：', yongGua), ...line('关系：', relationType || relation), ...line('', relationDesc)].join('，')
}

/**
 * isAuspicious is looked up with "in" because false is an answer too and must be told as 凶. A
 * record in yingQi is told by the same form, below the rest.
 */
function formatYingQi(fields: Fields): string {
  const { relation, isAuspicious, yingQiWuXing, yingQiJiXiong, summary, description, bestDays, yingQi } = fields
  return text(
    ...line('体用关系：', relation),
    ...('isAuspicious' in fields ? [`应期吉凶：${isAuspicious ? '吉' : '凶'}`] : []),
    ...line('应期五行：', yingQiWuXing),
    ...line('应期吉凶：', yingQiJiXiong),
    ...line('', summary),
    ...line('', description),
    ...(listOf(bestDays).length ? [`最佳时日：${listOf(bestDays).join('、')}`] : []),
    ...(isRecord(yingQi) ? [formatYingQi(yingQi)] : []),
  )
}

function formatStrength(title: string, value: unknown): string[] {
  // An empty list, so that the caller can spread it and count whether any strength is known.
  if (!value) return []
  const { gua = '', wuxing = '', stateName, desc, effect } = fieldsOf(value)
  return [title, `  卦名：${gua}（${wuxing}）`, ...line('  状态：', stateName), ...line('  描述：', desc), ...line('  影响：', effect)]
}

function formatGuaQi({ currentSeason, tiWangShuai, tiGuaWangShuai, yongWangShuai, yongGuaWangShuai, shiLing, wangShuaiDesc, effect, description }: Fields): string {
  // Either name of a field may be in use; the first with a value counts. The heading 【体用综合】 below
  // is set only if at least one strength was found.
  const strengths = [...formatStrength('【体卦旺衰】', tiWangShuai || tiGuaWangShuai), ...formatStrength('【用卦旺衰】', yongWangShuai || yongGuaWangShuai)]
  return text(
    ...line('当前节令：', currentSeason),
    ...strengths,
    ...line('时令影响：', shiLing),
    ...line('', wangShuaiDesc),
    ...line(strengths.length ? '【体用综合】' : '', effect),
    ...line('', description),
  )
}

function formatShengKe({ relationType, description, yingyan, details, seasonEffect }: Fields): string {
  // Takes records and lists alike, a list by its indexes from 0. A plain string gives nothing
  // here.
  const entries = (title: string, value: unknown) =>
    typeof value === 'object' && value ? ['', title, ...Object.entries(value).map(([name, entry]) => `  【${name}】${formatFieldValue(entry)}`)] : []
  return text(
    ...line('关系类型：', relationType),
    ...line('', description),
    ...(listOf(yingyan).length ? ['', '应验之事：', ...numbered(listOf(yingyan)).map((item) => `  ${item}`)] : []),
    ...entries('详细解读：', details),
    ...entries('季节影响：', seasonEffect),
  )
}

function formatAdvice({ adviceItems, suggestions, content, text }: Fields): string {
  // The first that is a list wins, even an empty one. That gives an empty text, and
  // formatFieldValue then looks further.
  const items = [adviceItems, suggestions].find(Array.isArray) as unknown[] | undefined
  return items ? numbered(items).join('\n') : formatFieldValue(content || text)
}

function formatGuaCi(fields: Fields): string {
  const { guaCi, tuanZhuan, xiangZhuan, meaning } = fields
  const classic = text(...line('【卦辞】', guaCi), ...line('【彖传】', tuanZhuan), ...line('【象传】', xiangZhuan), ...line('【卦义】', meaning))
  // Records that fit only by a field such as guaCiText have no classic lines, so their text or
  // content is tried, then all their fields.
  return classic || formatFieldValue(fields.text || fields.content) || formatObject(fields)
}

/** Any record, by the names of its fields. */
function formatObject(fields: Fields, prefix = '', depth = 0): string {
  if (depth > DEEPEST) return ''
  const lines = Object.entries(fields).flatMap(([name, value]) => {
    // Only these three count as empty: 0 and false are shown, whereas line() drops them.
    if (value === undefined || value === null || value === '') return []
    if (isRecord(value)) {
      // Records within are indented by two more spaces and listed by name, without a look at
      // FORMS.
      const inner = formatObject(value, `${prefix}  `, depth + 1)
      return inner ? [`${prefix}${name}：\n${inner}`] : []
    }
    // Entries of a list share one line here, while formatFieldValue sets a list on its own line by
    // line.
    const shown = Array.isArray(value) ? value.map((entry) => formatFieldValue(entry, depth + 1)).filter(Boolean).join('，') : formatFieldValue(value)
    return shown ? [`${prefix}${name}：${shown}`] : []
  })
  return lines.join('\n')
}

/** Which form a record has is known by its fields; the first that fits counts. */
const FORMS: readonly (readonly [fits: (fields: Fields) => boolean, format: (fields: Fields, depth: number) => string])[] = [
  [({ tiGua, yongGua }) => Boolean(tiGua && yongGua), formatTiYong],
  [(fields) => ['relation', 'isAuspicious', 'bestDays', 'yingQi', 'yingQiWuXing', 'yingQiJiXiong'].some((name) => name in fields), formatYingQi],
  [hasAny('wangShuai', 'tiWangShuai', 'yongWangShuai', 'tiGuaWangShuai', 'yongGuaWangShuai', 'currentSeason'), formatGuaQi],
  [hasAny('relationType', 'yingyan', 'seasonEffect'), formatShengKe],
  [hasAny('adviceItems', 'suggestions'), formatAdvice],
  [hasAny('guaCi', 'tuanZhuan', 'xiangZhuan', 'guaCiText', 'guaCiContent', 'zhouYiGuaCi', 'originalText'), formatGuaCi],
]

/** Fields that say it all by themselves. */
const SAYING = ['description', 'text', 'content', 'summary', 'relationDesc', 'interpretation', 'analysis', 'detail', 'result']

/**
 * Has to be a function declaration: FORMS calls it above while the module loads, when a const
 * would not yet be set.
 */
function hasAny(...names: readonly string[]) {
  return (fields: Fields) => names.some((name) => fields[name])
}

export function formatFieldValue(value: unknown, depth = 0): string {
  if (depth > DEEPEST || value === undefined || value === null) return ''
  if (Array.isArray(value)) return value.map((entry) => formatFieldValue(entry, depth + 1)).filter(Boolean).join('\n')
  if (!isRecord(value)) return String(value)
  // Several forms may fit. With tiGua, yongGua and relationType the first entry, formatTiYong,
  // wins over formatShengKe.
  const shown = FORMS.find(([fits]) => fits(value))?.[1](value, depth)
  if (shown) return shown
  // The first such field speaks alone: { summary: '可以', other: 1 } gives just "可以".
  const saying = SAYING.find((name) => value[name])
  return saying ? formatFieldValue(value[saying], depth + 1) : formatObject(value)
}

/** "初九、二六、三九…", the bottom line first. */
export function formatYaoArray(lines: unknown): string {
  const values = listOf(lines)
  // Without six lines the places can't be named, so the values are strung together: [1, 0, 1, 1,
  // 0] gives "10110".
  if (values.length !== 6) return values.join('')
  // Only the number 1 is 九; any other value, also the string "1", is 六.
  return [...'初二三四五上'].map((place, at) => place + (values[at] === 1 ? '九' : '六')).join('、')
}
