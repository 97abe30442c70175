import type { Gan, Zhi } from '@/calendar/ganzhi'
import type { Phase, TrigramName } from '@/hexagrams/baguaTable'
import type { Gender, Liuqin, MatterRoles, YongShenConfig, YongShenTarget } from '@/matters/matterTable'

// ---------- Words ----------

export type { Gan, Gender, Liuqin, MatterRoles, YongShenConfig, YongShenTarget, Zhi }
export type Beast = '青龙' | '朱雀' | '勾陈' | '腾蛇' | '白虎' | '玄武'
export type PosName = '初爻' | '二爻' | '三爻' | '四爻' | '五爻' | '上爻'
export type Half = '内卦' | '外卦'
export type Tendency = 'good' | 'bad' | 'neutral'
/** Values for the `{name}` places of a text. */
export type Params = Record<string, string | number>

/** 6 old yin, 7 young yang, 8 young yin, 9 old yang; 6 and 9 move. Six of them, bottom line first, are a cast. */
export type LineValue = 6 | 7 | 8 | 9

// ---------- The cast ----------

export interface CivilDay {
  year: number
  /** 1 to 12. */
  month: number
  day: number
}

/** The day a board is built for. */
export interface LiuyaoCalendar {
  dayGanIdx: number
  dayZhiIdx: number
  /** Branch of the solar-term month. */
  monthZhi?: Zhi | null
  hourZhi?: Zhi | null
  yearGanIdx?: number | null
  yearZhiIdx?: number | null
  /** The Gregorian year that carries the year pillar. */
  year?: number | null
  /** Noon of the cast day in the zone, in milliseconds. */
  castTs?: number | null
  castCivil?: CivilDay | null
  tz?: string | null
}

/** The question beside a board. */
export interface LiuyaoCastMeta {
  question: string
  categoryId: string
  /** The matter's name in the language of the casting moment. */
  categoryName: string
  gender: Gender | ''
}

// ---------- The board: a stored format, field by field and in this order ----------

export interface BenGua {
  /** King Wen number, 1 to 64. */
  num: number
  name: string
  /** Trigrams as bits: bottom line 1, middle line 2, top line 4. */
  lower: number
  upper: number
  palace: TrigramName
  elem: Phase
  /** Place in the palace, 0 to 7. */
  pos: number
  palaceLabel: string
  shi: number
  ying: number
  na: Zhi[]
  nagan: Gan[]
  liuqin: Liuqin[]
}

export interface BianGua {
  num: number
  name: string
  lower: number
  upper: number
  na: Zhi[]
  /** Reckoned against the main hexagram's palace. */
  liuqin: Liuqin[]
  palace: TrigramName
  palaceElem: Phase
  palaceLabel: string
}

export interface GuaBian {
  liuChong: boolean
  liuHe: boolean
  chongToHe: boolean
  heToChong: boolean
  fanYin: Half[]
  fuYin: Half[]
}

/** How a branch stands to the month, the day and the void pair. */
export interface PillarMarks {
  linYue: boolean
  yuePo: boolean
  yueHe: boolean
  linRi: boolean
  riChong: boolean
  riHe: boolean
  xunKong: boolean
}

/** The marks that a board stores with a line. */
export type StoredMarks = Omit<PillarMarks, 'yueHe'>

export interface BoardRow extends StoredMarks {
  pos: number
  posName: PosName
  beast: Beast
  beastXiang: string
  liuqin: Liuqin
  gan: Gan
  zhi: Zhi
  elem: Phase
  yang: boolean
  moving: boolean
  moveMark: '' | '○' | '×'
  isShi: boolean
  isYing: boolean
  isYongShen: boolean
  isXunKong: boolean
  isYuePo: boolean
}

export interface FuFei {
  rel: '比和' | '飞生伏' | '伏克飞' | '飞克伏' | '伏生飞'
  /** The hidden spirit can come out. */
  usable: boolean
  text: string
}

export interface FuShen {
  pos: number
  posName: PosName
  liuqin: Liuqin
  zhi: Zhi
  feiZhi: Zhi
  feiLiuqin: Liuqin
  fuFei: FuFei
}

export interface PresentYongShen extends StoredMarks {
  present: true
  source: '本卦' | '伏神'
  label: YongShenTarget
  pos: number
  posName: PosName
  liuqin: Liuqin
  zhi: Zhi
  /** It is the world line. */
  chiShi: boolean
  /** It moves. */
  faDong: boolean
  /** On how many lines the relation stands. */
  liangXian: number
  /** Those lines, the best first; only for a relation on the board. */
  liangXianPos?: number[]
  chooseReason?: string[]
  /** The line a hidden use god lies under. */
  feiLiuqin?: Liuqin
  feiZhi?: Zhi
  fuFei?: FuFei
}

export interface AbsentYongShen {
  present: false
  source: null
  label: string
  targets: YongShenTarget[]
}

export type YongShen = PresentYongShen | AbsentYongShen

export interface YongShenAlt extends StoredMarks {
  targetLq: Liuqin
  pos: number
  posName: PosName
  liuqin: Liuqin
  zhi: Zhi
  moving: boolean
  chiShi: boolean
}

/** A three-combination frame that the moving lines form. */
export interface SanHe {
  name: string
  elem: Phase
  zhis: Zhi[]
  /** Each branch with where it comes from, as "子(变爻/月建)". */
  sources: string[]
  /** One branch is lent by the changed lines, the month or the day. */
  virtual: boolean
  kongZhis: Zhi[]
  monthOnlyZhis: Zhi[]
  void: boolean
  expires: boolean
  dongBan: true
}

export interface BoardCalendar {
  dayGan: Gan
  dayZhi: Zhi
  monthZhi: Zhi | null
  hourZhi: Zhi | null
  yearGan: Gan | null
  yearZhi: Zhi | null
  yearGanIdx: number | null
  yearZhiIdx: number | null
  year: number | null
  castTs: number | null
  castCivil: CivilDay | null
  tz: string | null
}

export interface LiuyaoPan {
  benGua: BenGua
  bianGua: BianGua
  guaBian: GuaBian
  hasMoving: boolean
  movingPos: number[]
  /** Top line first; every other list runs from the bottom. */
  rows: BoardRow[]
  xunKong: Zhi[]
  liuChong: boolean
  liuHe: boolean
  fuShen: FuShen[]
  yongShen: YongShen
  yongShenAlts: YongShenAlt[]
  twoXianPos: number[]
  yongShenConfig: Omit<YongShenConfig, 'targets'>
  sanHe: SanHe[]
  calendar: BoardCalendar
  yongShenTargets: YongShenTarget[]
}

// ---------- How strong a line is ----------

export type Grade = '旺' | '偏旺' | '中和' | '偏弱' | '衰弱'
export type MonthGrade = '旺' | '相' | '休' | '囚' | '死' | '破' | '合'
export type Defect = '月破' | '日破' | '旬空' | '入墓'

/** Element a towards element b: bihe same, sheng generates, ke controls, beisheng and beike the other way round. */
export type RelationWord = '比和' | '生' | '克' | '被生' | '被克'
export type RelationKey = 'bihe' | 'sheng' | 'ke' | 'beisheng' | 'beike'

export type YaoStateKey =
  | 'yuePo'
  | 'linYue'
  | 'yueHe'
  | `yue.${'wang' | 'xiang' | 'xiu' | 'qiu' | 'si'}`
  | 'linRi'
  | 'chongKong'
  | 'riChongDong'
  | 'anDong'
  | 'riPo'
  | 'riHe'
  | `ri.${RelationKey}`
  | 'kong'
  | 'kongMoving'
  | `ruMu.${'riMu' | 'yueMu' | 'dongMu'}`
  | 'dong'

export interface YaoStateItem {
  key: YaoStateKey
  /** What it adds to the score. */
  w: number
  params: Record<string, string>
  text: string
  defect?: Defect
  grade?: MonthGrade
}

export interface Grave {
  type: '日墓' | '月墓' | '动爻墓'
  w: number
  zhi: Zhi
}

export interface YaoState {
  marks: PillarMarks
  monthGrade: MonthGrade | null
  isWangXiang: boolean
  score: number
  grade: Grade
  items: YaoStateItem[]
  defects: Defect[]
  mu: Grave | null
}

/** A moving line towards what it changes into. Its type ends in "（化空）" when that is void. */
export interface BianRelation {
  type: string
  text: string
  tendency: Tendency
  score: number
}

// ---------- The analysis: made anew whenever it is shown ----------

export interface CardLine {
  key: `state.${YaoStateKey}`
  params: Params
  text: string
}

export interface ShiCard {
  /** Ends in " · " and the grade. */
  main: string
  wangsaiItems: CardLine[]
  defects: Defect[]
}

export interface YongShenCard extends ShiCard {
  source: '本卦' | '伏神' | null
  note: string
}

export type YongShiKey = RelationKey | 'keCai' | 'keGui' | 'keXiong' | 'keFu' | 'keZi'

export type FindingKey =
  | 'liangXian'
  | 'altYongShen'
  | 'yongAbsent'
  | 'fuShen'
  | 'yongHoldsGui'
  | 'yuanShenMoving'
  | 'xiShenMoving'
  | 'yuanShenMovingWeak'
  | 'xiShenMovingWeak'
  | 'yuanShenStrongStatic'
  | 'yuanShenWeak'
  | 'jiShenMoving'
  | 'jiShenWeak'
  | 'jiShenAnDong'
  | 'jiShenStrongStatic'
  | 'jiShenWeakStatic'
  | 'chouShenMoving'
  | 'chouShenMovingWeak'
  | 'tanShengMixed'
  | 'tanShengWangKe'
  | 'tanShengWeak'
  | 'diseaseSite'
  | 'faultSite'
  | 'yongSelfBian'
  | 'yaoBian'
  | 'shiYaoState'
  | `shiYing.${RelationKey}`
  | `yongShiRelation.${YongShiKey}`
  | 'sanHe'
  | 'sanHeVoid'
  | 'chongToHe'
  | 'heToChong'
  | 'fanYin'
  | 'fuYin'
  | 'manyMoving'
  | 'bianChong'
  | 'bianHe'
  | 'guaBianKe'
  | 'duFa'
  | 'duJing'
  | 'liuChong'
  | 'liuHe'
  | 'guaXiang'
  | 'liuShen'
  | 'fangWei'
  | 'yongOffSeason'

export interface SiteNote {
  key: string
  params: Params
  text: string
}

export interface DiseaseSite {
  posName: PosName
  source: '本卦' | '伏神（飞神部位）'
  gua: Half
  yinYang: string
  elem: Phase
  elemDisease: string
  bodyExternal: string
  bodyInternal: string
  liuqin: Liuqin
  cause: string
}

export interface FaultSite {
  pos: number
  posName: PosName
  source: '本卦' | '变爻（动而化出）' | '伏神（飞神部位）'
  half: Half
  gua: TrigramName
  elem: Phase
  elemFault: string
  guaFault: string
  beast: Beast
  beastFault: string
  posFault: string
}

export interface FaultPart {
  liuqin: Liuqin
  posName: PosName
  zhi: Zhi
  part: string
  beast: Beast
  beastFault: string
  moving: boolean
  bianTo: string
  bianRelation: string
}

export interface FangWei {
  pos: number
  posName: PosName
  half: '上卦' | '下卦'
  trigram: TrigramName
  guaDirection: string
  branchDirection: string
  elem: Phase
  elemDirection: string
  distance: string
  hidden: boolean
  fei: { liuqin: Liuqin; zhi: Zhi } | null
}

export interface BeastPoint {
  what: '用神' | '世爻'
  beast: Beast
  xiang: string
}

export interface LiuyaoFinding {
  tendency: Tendency
  key: FindingKey
  /** Missing for liuChong and liuHe. */
  params?: Params
  title: string
  body: string
  beastList?: BeastPoint[]
  diseaseSites?: DiseaseSite[]
  diseaseNotes?: SiteNote[]
  faultSites?: FaultSite[]
  faultParts?: FaultPart[]
  faultNotes?: SiteNote[]
  fangWei?: FangWei
  guaXiang?: { ben: string; bian: string }
}

export interface LiuyaoYearCue {
  gz: string
  year: number | null
  type: string
  typeKey: 'zhiNian' | 'chong' | 'ke' | 'sheng' | 'tong' | 'he' | 'xie' | 'hao'
  text: string
}

export interface LiuyaoTiming {
  key: 'timingKong' | 'timingPo' | 'timingMu' | 'timingWang' | 'timingFu' | 'timingYear' | 'timingMonth'
  params: Params
  /** Names its days as "约3月15日"; empty for timingYear and timingMonth. */
  body: string
  years?: LiuyaoYearCue[]
  /** Each as "酉月（用神值月，应事之期）". */
  months?: string[]
}

export interface LiuyaoConclusion {
  tendency: Tendency
  key:
    | 'veto'
    | 'conclusionGood'
    | 'conclusionBad'
    | 'conclusionNeutral'
    | 'conclusionOffSeason'
    | 'rolesVeto'
    | 'rolesGood'
    | 'rolesBad'
    | 'rolesNeutral'
    | 'rolesOffSeason'
    | 'rolesGuiWeak'
  params: Params
  text: string
}

export interface LiuyaoAnalysis {
  yongShenCard: YongShenCard
  /** Null when the board has no world line. */
  shiCard: ShiCard | null
  findings: LiuyaoFinding[]
  /** Null when there is no use god. */
  timing: LiuyaoTiming | null
  conclusion: LiuyaoConclusion
}
