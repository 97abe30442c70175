import { getHighFrequencyTypes, getLowFrequencyTypes, isMatter, type MatterId } from './divinationTypeTable'

export const LIUQIN = ['父母', '兄弟', '子孙', '妻财', '官鬼'] as const
export type Liuqin = (typeof LIUQIN)[number]

/** What a matter can rest on: a relation, the self line or the other line. */
export const YONG_SHEN_TARGETS = [...LIUQIN, '世爻', '应爻'] as const
export type YongShenTarget = (typeof YONG_SHEN_TARGETS)[number]

export const GENDERS = ['male', 'female'] as const
export type Gender = (typeof GENDERS)[number]

/** Relations that a matter fears and relations that help it. */
export interface MatterRoles {
  忌: readonly Liuqin[]
  喜: readonly Liuqin[]
}

export interface YongShenConfig {
  targets: YongShenTarget[]
  roles: MatterRoles | null
  note: string
  gender: Gender | null
  categoryId: string | null
}

/** What a matter's reading rests on. */
interface MatterRule {
  /** The earlier one wins a tie. */
  yong: readonly YongShenTarget[]
  byGender?: Readonly<Record<Gender, readonly YongShenTarget[]>>
  /** Set for matters judged by fixed relations in place of phases. */
  roles?: MatterRoles
  note: string
}

const GHOST_AGAINST_REMEDY: MatterRoles = { 忌: ['官鬼'], 喜: ['子孙'] }
const WIFE_OR_HUSBAND = { male: ['妻财'], female: ['官鬼'] } as const

/** A matter that a board can be cast for; one of them only Liuyao offers. */
export type BoardMatterId = MatterId | 'guzhang'
/** Matters of early readings, still found in histories. */
type OldMatterId = 'career' | 'wealth' | 'love' | 'exam' | 'health'

export const isBoardMatter = (value: unknown): value is BoardMatterId => value === 'guzhang' || isMatter(value)

export const YONG_SHEN_MAP: Readonly<Record<BoardMatterId | OldMatterId, MatterRule>> = {
  qiucai: { yong: ['妻财'], note: '求财以妻财为用（子孙为财源，兄弟为劫财）' },
  hunyin: {
    yong: ['妻财', '官鬼'],
    byGender: WIFE_OR_HUSBAND,
    note: '男占以妻财为用、女占以官鬼为用；无性别时两者并列参看',
  },
  qiuming: { yong: ['官鬼'], note: '功名事业以官鬼为用（子孙克官，不利功名）' },
  qiumou: { yong: ['世爻'], note: '谋划决策自谋以世为用' },
  jibing: {
    yong: ['世爻'],
    roles: GHOST_AGAINST_REMEDY,
    note: '疾病占用神为病人（自占取世，占他人按亲疏取父母/子孙/妻财/兄弟）；官鬼为病症（宜衰静），子孙为医药（宜旺动）',
  },
  zhufang: { yong: ['父母'], note: '住房以父母为宅舍（妻财克父母，财动则宅损）' },
  jiaoyi: { yong: ['妻财'], note: '买卖合作以妻财为货物财利，应爻为对方' },
  chuxing: { yong: ['世爻'], note: '出行以世为用（父母为车船行李，子孙为平安）' },
  shiwu: { yong: ['妻财'], note: '寻物以妻财为用；动物看子孙，文书衣物看父母' },
  renshi: { yong: ['兄弟'], note: '人际以兄弟为同辈朋友' },
  xingren: { yong: ['应爻'], note: '寻人以应为所寻之人；至亲另按亲疏取六亲' },
  guansong: {
    yong: ['世爻'],
    roles: GHOST_AGAINST_REMEDY,
    note: '诉讼以世为我、应为对方；官鬼为官非（宜衰静），子孙为解神（宜旺动），父母为状纸证据',
  },
  yejian: { yong: ['应爻'], note: '拜访面试以应为所访之人；求职另参官鬼' },
  wushe: { yong: ['父母'], note: '房产商铺以父母为契约房舍' },
  shengchan: { yong: ['子孙'], note: '生育孕产以子孙为子女（父母克子孙，不利生育）' },
  yinshi: { yong: ['子孙'], note: '饮食宴客以子孙为口福饮食' },
  tianshi: { yong: ['世爻'], note: '天气时运以世为用，取象细节由解卦按六亲五行六神取舍' },
  fenmu: { yong: ['父母'], note: '丧葬安葬以父母为坟茔' },
  chouka: { yong: ['妻财'], note: '抽卡以妻财为投入与回报' },
  manghe: { yong: ['妻财', '子孙'], note: '盲盒以妻财为购入花费、子孙为所得玩物（求隐藏款以子孙为用）' },
  zhuixing: { yong: ['官鬼'], note: '应援以官鬼为名人偶像（旺则人气高）' },
  guzhang: {
    yong: ['父母'],
    roles: GHOST_AGAINST_REMEDY,
    note: '设备故障以父母为设备本体（机架/主机/控制设备）、官鬼为故障所在（异常源），子孙为修复之力/技术；兄弟主动力、压力、传动，兄弟化退多主动力或压力衰减',
  },
  career: { yong: ['官鬼'], note: '功名事业以官鬼为用' },
  wealth: { yong: ['妻财'], note: '求财以妻财为用' },
  love: { yong: ['妻财', '官鬼'], byGender: WIFE_OR_HUSBAND, note: '男占以妻财为用、女占以官鬼为用' },
  exam: { yong: ['父母'], note: '考试学业以父母为文书成绩' },
  health: { yong: ['世爻'], roles: GHOST_AGAINST_REMEDY, note: '疾病占用神为病人；官鬼为病症，子孙为医药' },
}

export const DEFAULT_YONG_SHEN: readonly YongShenTarget[] = ['世爻']

const ruleOf = (categoryId?: string | null) =>
  categoryId && Object.hasOwn(YONG_SHEN_MAP, categoryId) ? YONG_SHEN_MAP[categoryId as keyof typeof YONG_SHEN_MAP] : undefined

export function yongShenConfigOfCategory(categoryId?: string | null, gender?: Gender | '' | null): YongShenConfig {
  const rule = ruleOf(categoryId)
  const targets = (gender && rule?.byGender?.[gender]) || rule?.yong || DEFAULT_YONG_SHEN
  return {
    targets: [...targets],
    roles: rule?.roles ?? null,
    note: rule ? rule.note : '未匹配到事项，自占以世为用',
    gender: gender || null,
    categoryId: categoryId || null,
  }
}

/** Marriage rests on another line for a man than for a woman. */
export const categoryNeedsGender = (categoryId?: string | null): boolean => !!ruleOf(categoryId)?.byGender

/** Matters that only Liuyao offers. */
export const EXTRA_CATEGORIES = [{ id: 'guzhang', name: '设备故障', icon: '🛠️', i18nKey: 'categoryGuzhang' }] as const

const OFFERED: readonly BoardMatterId[] = [...getHighFrequencyTypes(), ...getLowFrequencyTypes(), ...EXTRA_CATEGORIES].map(({ id }) => id)

/** The casting page's text key for each matter's name, in the order of its list. */
export const CATEGORY_I18N = Object.fromEntries(OFFERED.map((id) => [id, `cat${id[0]!.toUpperCase()}${id.slice(1)}`])) as Readonly<Record<BoardMatterId, string>>
