/*
 * Writes a board as Chinese text, one titled section after another, for an AI to read. Small
 * helpers each produce the text of one section and give an empty one where the board has nothing
 * to tell; section and joined then leave it out, title and all. The tables of main and changed
 * lines run from the top line down, and the changed one appears just when a line moves.
 */
import type { CivilDateTime } from '@/calendar/timeBase'
import { isJudged } from '@/matters/firstWords'
import { clockAt } from '../board/castCalendar'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import { changedLinesOf } from '../board/changedLines'
import type { BianRelation } from '../board/changeRelation'
import type { BoardRow, LiuyaoPan } from '../board/liuyaoEngine'
import type { FuFei } from '../board/najia'
import type { HiddenYongShen } from '../board/yongShen'
import { plainMatterOf } from '../plain/plainMatters'
import { chineseLabel, HIDING } from './terms'

/** Names of matters for boards that come without one. */
const CATEGORY_LABELS: Readonly<Record<string, string>> = {
  career: '事业官运',
  wealth: '求财',
  love: '感情婚姻',
  exam: '考试学业',
  health: '健康忧患',
  guzhang: '设备故障',
}

const hidingOf = ({ rel }: FuFei) => `${rel}：${HIDING[rel]}`

const changeName = ({ kind, isVoid }: BianRelation) => chineseLabel(kind) + (isVoid ? '（化空）' : '')

/**
 * Helpers write marks as a condition followed by && and a text, so a condition that fails leaves
 * false, null or undefined in the list; joined drops these and empty strings.
 */
type Notes = (string | false | null | undefined)[]

const joined = (marks: Notes, separator: string) => marks.filter(Boolean).join(separator)
/**
 * Empty or missing text is returned as it is, without the title, so that joined can drop the
 * section. A board without a 三合局 therefore shows no such heading.
 */
const section = (title: string, text: string | null | undefined) => text && `【${title}】${text}`

/** The whole board in Chinese, for an AI to read. Always Chinese, whatever language the app speaks. */
export function buildAiContextText(pan: LiuyaoPan, meta: Partial<LiuyaoCastMeta> = {}): string {
  const { benGua, bianGua, hasMoving, rows, yongShenConfig } = pan
  const sections = [
    section('占问方式', '六爻纳甲（三枚铜钱摇卦，自下而上成卦）'),
    section('所占何事', questionOf(meta)),
    section('起卦时间', timeOfCast(pan)),
    '【本卦装卦盘】（自上而下）',
    ...rows.map((row) => `  ${formatYaoRow(row, isJudged(plainMatterOf(pan, meta)))}`),
    ...(hasMoving ? ['【变卦装卦盘】（自上而下）', ...changedRows(pan)] : []),
    section('本卦', `${benGua.name}（${benGua.palaceLabel}）`),
    section('变卦', hasMoving ? bianGua.name : '六爻安静，无变卦'),
    section('旬空', pan.xunKong.join('、')),
    section('卦型', (pan.liuChong && '六冲卦') || (pan.liuHe && '六合卦') || '非六冲非六合'),
    section('卦变', changesOfHexagram(pan)),
    section('三合局', framesOf(pan)),
    section('伏神', hiddenSpirits(pan)),
    section('用神', formatYongShen(pan)),
    section('取用说明', yongShenConfig.note),
    section('事项角色', rolesOf(pan)),
    section('参看用神', alternatives(pan)),
  ]
  return joined(sections, '\n')
}

function questionOf({ question, categoryName, categoryId = '' }: Partial<LiuyaoCastMeta>): string {
  // The first name that isn't empty wins: the trimmed question, the name given, the table, the
  // general label. A question of two blanks with the id career gives 事业官运.
  return question?.trim() || categoryName || CATEGORY_LABELS[categoryId] || '综合占问'
}

const onTheWall = ({ year, month, day, hour, minute }: CivilDateTime) => `${year}年${month}月${day}日${hour}时${minute}分`

/**
 * Day pillar and wall date may differ late in the evening: a cast at 23:20 on January 13 reads
 * 癸巳日子时, the pillar of the 14th, beside 1月13日. The clock is read in the zone of the board, and a
 * null castAt leaves the date out. The year needs both its stem and its branch.
 */
function timeOfCast({ calendar }: LiuyaoPan): string {
  const { yearGan, yearZhi, dayGan, dayZhi, hourZhi, monthZhi, castAt, tz } = calendar
  const year = yearGan && yearZhi ? `${yearGan}${yearZhi}年 ` : ''
  return `${year}${dayGan}${dayZhi}日${hourZhi ? `${hourZhi}时` : ''}${monthZhi ? ` · 月令${monthZhi}` : ''}${castAt === null ? '' : `（公历${onTheWall(clockAt(castAt, tz))}）`}`
}

// ---------- Lines ----------

const withMarks = (text: string, marks: Notes) => {
  const shown = joined(marks, '·')
  return shown ? `${text} 【${shown}】` : text
}

/**
 * At most one mark is given, the first that holds: the day's own branch, then a clash, then a
 * combination. A clash is told apart on a moving line; where moving is absent it stays plain 日冲.
 */
const markOfDay = ({ linRi, riChong, riHe, moving }: Pick<BoardRow, 'linRi' | 'riChong' | 'riHe'> & { moving?: boolean }) =>
  (linRi && '值日') || (riChong && (moving ? '日冲（动）' : '日冲')) || (riHe && '日合')

/**
 * The marks keep this order whatever holds, so 动×·空亡·用神 is a moving, void focus line. 月破
 * suppresses 临月建. The beast's name is put in only when the caller asks for it.
 */
function formatYaoRow(row: BoardRow, beasts: boolean): string {
  return withMarks(`${row.posName} ${beasts ? `${row.beast} ` : ''}${row.liuqin}${row.gan}${row.zhi}${row.elem}`, [
    row.isShi && '世',
    row.isYing && '应',
    row.moving && `动${row.moveMark}`,
    row.xunKong && '空亡',
    row.yuePo && '月破',
    markOfDay(row),
    row.linYue && !row.yuePo && '临月建',
    row.isYongShen && '用神',
  ])
}

function changedRows(pan: LiuyaoPan): string[] {
  const changed = changedLinesOf(pan)
  return pan.rows.map((row, index) => {
    // changedLinesOf has an entry for each row in the same order, hence the assertion. Position
    // and move mark come from the main line, the rest from the changed one: third line 卯 turning
    // into 亥 gives 子孙己亥水 【动×（回头生）】. Resting lines are listed too, without a move mark.
    const { liuqin, gan, zhi, elem, isShi, isYing, relation } = changed[index]!
    return withMarks(`  ${row.posName} ${joined([liuqin, gan, zhi, elem], '')}`, [
      isShi && '世',
      isYing && '应',
      row.moving && `动${row.moveMark}${relation ? `（${changeName(relation)}）` : ''}`,
    ])
  })
}

// ---------- The hexagram ----------

function changesOfHexagram({ guaBian: { chongToHe, heToChong, fanYin, fuYin } }: LiuyaoPan): string {
  // Several of these may hold at once and are then parted by ；. When none does, the text is empty
  // and the section falls out.
  return joined(
    [
      chongToHe && '六冲变六合（先散后聚）',
      heToChong && '六合变六冲（先合后散）',
      fanYin.length > 0 && `卦变反吟（${fanYin.join('、')}，事多反复）`,
      fuYin.length > 0 && `卦变伏吟（${fuYin.join('、')}，事多迟滞）`,
    ],
    '；',
  )
}

const framesOf = ({ sanHe }: LiuyaoPan) =>
  sanHe.map((frame) => `${frame.name}（${frame.sources.join('、')}）${frame.virtual ? '·虚一待用' : ''}`).join('；')

const hiddenSpirits = ({ fuShen }: LiuyaoPan) =>
  fuShen
    .map(({ liuqin, zhi, posName, feiLiuqin, feiZhi, fuFei }) => `${liuqin}${zhi}伏于${posName}下（飞神：${feiLiuqin}${feiZhi}；${hidingOf(fuFei)}）`)
    .join('；')

// ---------- The focus god ----------

function formatYongShen({ yongShen }: LiuyaoPan): string {
  const { source, liuqin, posName, zhi, liangXian } = yongShen
  return joined(
    [
      `${source === '伏神' ? '伏神·' : ''}${liuqin}`,
      `${posName}${zhi}`,
      ...(yongShen.source === '伏神' ? hidingPlace(yongShen) : []),
      yongShen.chiShi && '持世',
      yongShen.faDong ? '发动' : '安静',
      yongShen.xunKong && '旬空',
      yongShen.yuePo && '月破',
      markOfDay(yongShen),
      yongShen.source === '本卦' && liangXian > 1 && `两现（${yongShen.liangXianPos!.join('、')}爻）`,
    ],
    ' · ',
  )
}

function hidingPlace({ posName, feiLiuqin, feiZhi, fuFei }: HiddenYongShen): Notes {
  return [`本卦不现，伏于${posName}下（飞神${feiLiuqin}${feiZhi}）`, hidingOf(fuFei)]
}

function rolesOf({ yongShenConfig }: LiuyaoPan): string {
  const { roles, categoryId } = yongShenConfig
  // A matter without roles has no such section. For guzhang the helpful side is called a force of
  // repair, otherwise the one that relieves.
  if (!roles) return ''
  const help = categoryId === 'guzhang' ? '修复之力' : '解神/救神'
  return `忌神（为害之爻）：${roles.忌.join('、')}；喜神（${help}）：${roles.喜.join('、')}`
}

const alternatives = ({ yongShenAlts }: LiuyaoPan) =>
  yongShenAlts
    .map((alt) => {
      // The first mark is there in either case, so the brackets never end in a bare comma:
      // 官鬼巳（二爻，安静）.
      const marks = [alt.moving ? '发动' : '安静', alt.chiShi && '持世', alt.xunKong && '旬空', alt.yuePo && '月破']
      return `${alt.liuqin}${alt.zhi}（${alt.posName}，${joined(marks, '·')}）`
    })
    .join('；')
