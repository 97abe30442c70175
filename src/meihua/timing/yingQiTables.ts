import type { Phase, SeasonalStrength } from '@/hexagrams/phases'

/** How a trigram treats the body. Not the words of a cast's own judgement, which name both sides. */
export type YingQiRelation = '生体' | '克体' | '体克用' | '体生用' | '比和'

export interface PhaseTimes {
  gan: readonly string[]
  zhi: readonly string[]
  /** Counted from the 寅 month. */
  months: readonly number[]
  monthNames: readonly string[]
  /** The hour at which each double hour begins, named at the same place in `hourNames`. */
  hours: readonly number[]
  hourNames: readonly string[]
  /** Days, then what else belongs to the phase. */
  description: string
  season: string
}

interface MatterSpan {
  unit: string
  maxValue: number
  urgency: string
  description: string
}

/** When each phase holds sway. Earth names its branches, months and hours in different orders, and texts keep them. */
export const WUXING_TIME_MAPPING: Readonly<Record<Phase, PhaseTimes>> = {
  金: {
    gan: ['庚', '辛'],
    zhi: ['申', '酉'],
    months: [7, 8],
    monthNames: ['申月', '酉月'],
    hours: [15, 17],
    hourNames: ['申时', '酉时'],
    description: '申酉日、申酉时',
    season: '秋季',
  },
  木: {
    gan: ['甲', '乙'],
    zhi: ['寅', '卯'],
    months: [1, 2],
    monthNames: ['寅月', '卯月'],
    hours: [3, 5],
    hourNames: ['寅时', '卯时'],
    description: '寅卯日、寅卯时',
    season: '春季',
  },
  水: {
    gan: ['壬', '癸'],
    zhi: ['亥', '子'],
    months: [10, 11],
    monthNames: ['亥月', '子月'],
    hours: [21, 23],
    hourNames: ['亥时', '子时'],
    description: '亥子日、亥子时',
    season: '冬季',
  },
  火: {
    gan: ['丙', '丁'],
    zhi: ['巳', '午'],
    months: [4, 5],
    monthNames: ['巳月', '午月'],
    hours: [9, 11],
    hourNames: ['巳时', '午时'],
    description: '巳午日、巳午时',
    season: '夏季',
  },
  土: {
    gan: ['戊', '己'],
    zhi: ['辰', '戌', '丑', '未'],
    months: [3, 6, 9, 12],
    monthNames: ['辰月', '未月', '戌月', '丑月'],
    hours: [7, 13, 19, 1],
    hourNames: ['辰时', '未时', '戌时', '丑时'],
    description: '辰戌丑未日、四季月',
    season: '四季月',
  },
}

/** In what unit a matter is counted, and how far. Other matters are counted as `general`. */
export const DIVINATION_TYPE_YINGQI: Readonly<Record<string, MatterSpan>> = {
  tianqi: { unit: '时辰', maxValue: 12, urgency: 'immediate', description: '天气变幻，以时辰计，速则应于当日' },
  renshi: { unit: '日', maxValue: 30, urgency: 'normal', description: '人事应酬，以日计，近则数日，远则月余' },
  hunyin: { unit: '月', maxValue: 12, urgency: 'slow', description: '婚姻大事，以月计，远不过数年' },
  qiucai: { unit: '日', maxValue: 60, urgency: 'normal', description: '求财之事，近期以日，远期以月' },
  chuxing: { unit: '日', maxValue: 30, urgency: 'normal', description: '出行之期，以日计，问归期亦同' },
  shiwu: { unit: '日', maxValue: 30, urgency: 'normal', description: '寻物之期，以日计，速则当日，迟则数日' },
  jibing: { unit: '日', maxValue: 60, urgency: 'urgent', description: '疾病之愈，以日计，危厄之期看克体卦' },
  susong: { unit: '月', maxValue: 6, urgency: 'slow', description: '官讼之事，以月计，久则半年' },
  gongming: { unit: '月', maxValue: 12, urgency: 'slow', description: '功名之就，以季计，远则一年' },
  wuzhai: { unit: '年', maxValue: 10, urgency: 'very_slow', description: '屋宅永久，以年计，占吉凶不论成败' },
  shengchan: { unit: '日', maxValue: 30, urgency: 'normal', description: '生产之期，以日计，预产之期' },
  general: { unit: '日', maxValue: 30, urgency: 'normal', description: '一般排盘，以日计' },
}

export const URGENCY_TEXT: Readonly<Record<string, string>> = {
  immediate: '极快',
  urgent: '较快',
  normal: '适中',
  slow: '较慢',
  very_slow: '极慢',
}

/** Whoever walks or runs while casting meets the outcome sooner, whoever sits or lies later. */
export const POSTURE_SPEED_MAPPING: Readonly<Record<string, { name: string; factor: number }>> = {
  walk: { name: '行走', factor: 0.5 },
  run: { name: '奔跑', factor: 0.25 },
  sit: { name: '坐', factor: 2 },
  lie: { name: '卧', factor: 3 },
  stand: { name: '站立', factor: 1 },
}

export const SHENGKE_YINGQI_EXPLANATION: Readonly<Record<YingQiRelation, { description: string }>> = {
  生体: { description: '用卦生体，为吉庆之应' },
  克体: { description: '用卦克体，为凶险之应' },
  体克用: { description: '体卦克用，事可成但需努力' },
  体生用: { description: '体卦生用，有耗失之患' },
  比和: { description: '体用比和，百事顺遂' },
}

export const GUAQI_WANGSHUAI: Readonly<Record<SeasonalStrength, { indicator: string }>> = {
  旺: { indicator: '★★★★★' },
  相: { indicator: '★★★★☆' },
  休: { indicator: '★★★☆☆' },
  囚: { indicator: '★★☆☆☆' },
  死: { indicator: '★☆☆☆☆' },
}

export interface Trend {
  trend: string
  trendDescription: string
}

/** By the beginning, the middle and the end: 1 for a stage that favours the body, 0 for one that doesn't. */
export const TRENDS: Readonly<Record<string, Trend>> = {
  '111': { trend: '始终吉利', trendDescription: '事情从开始到结果皆顺遂' },
  '110': { trend: '先吉后凶', trendDescription: '初期顺利，后期有变' },
  '101': { trend: '先吉后凶再吉', trendDescription: '初期顺利，中期有变，最终好转' },
  '100': { trend: '初吉后凶', trendDescription: '初期顺利，中后期多阻滞' },
  '011': { trend: '初凶后吉', trendDescription: '初期阻滞，中后期好转' },
  '010': { trend: '先凶后吉再凶', trendDescription: '初期阻滞，中期好转，最终有变' },
  '001': { trend: '先凶后吉', trendDescription: '初期阻滞，后期好转' },
  '000': { trend: '始终凶险', trendDescription: '事情从开始到结果多阻滞' },
}

// ---------- Style classes ----------

export const RELATION_CLASS: Readonly<Record<YingQiRelation, string>> = {
  生体: 'sheng-ti',
  克体: 'ke-ti',
  体克用: 'ti-ke-yong',
  体生用: 'ti-sheng-yong',
  比和: 'bi-he',
}

export const WUXING_CLASS: Readonly<Record<Phase, string>> = { 金: 'jin', 木: 'mu', 水: 'shui', 火: 'huo', 土: 'tu' }

export const WANGSHUAI_CLASS: Readonly<Record<SeasonalStrength, string>> = { 旺: 'wang', 相: 'xiang', 休: 'xiu', 囚: 'qiu', 死: 'si' }
