type TypeFrequency = 'high' | 'low'

interface Row {
  id: string
  name: string
  /** What the classic art calls this matter. */
  originalName: string
  icon: string
  frequency: TypeFrequency
  category: string
  description: string
  defaultQuestion?: string
  examples: readonly string[]
}

const ROWS = [
  {
    id: 'qiucai',
    name: '个人财运盘',
    originalName: '求财占',
    icon: '💰',
    frequency: 'high',
    category: 'finance',
    description: '占测个人收入、投资与财运起伏',
    examples: ['工资奖金', '投资理财', '兼职副业', '讨回欠款', '中奖机会', '开店盈亏', '基金走势', '年终收入'],
  },
  {
    id: 'hunyin',
    name: '婚恋感情盘',
    originalName: '婚姻占',
    icon: '💑',
    frequency: 'high',
    category: 'love',
    description: '占测恋爱、婚姻与感情走向',
    examples: ['恋爱发展', '相亲结果', '复合机会', '表白时机', '婚期选择', '夫妻相处', '异地恋情', '桃花运势'],
  },
  {
    id: 'qiuming',
    name: '事业前程盘',
    originalName: '求名占',
    icon: '📈',
    frequency: 'high',
    category: 'career',
    description: '占测升迁、考试与事业前程',
    examples: ['升职加薪', '考试成绩', '求职录取', '跳槽转行', '考公考编', '评定职称', '创业前景', '考研升学'],
  },
  {
    id: 'qiumou',
    name: '谋划决策盘',
    originalName: '求谋占',
    icon: '🎯',
    frequency: 'high',
    category: 'decision',
    description: '占测计划成败与进退取舍',
    examples: ['计划可行', '方案取舍', '项目启动', '去留选择', '合伙与否', '搬迁决定', '动手时机', '选校选专业'],
  },
  {
    id: 'jibing',
    name: '健康疾病盘',
    originalName: '疾病占',
    icon: '🏥',
    frequency: 'high',
    category: 'health',
    description: '占测病情轻重与康复快慢',
    examples: ['病情走势', '手术时机', '康复快慢', '体检结果', '家人健康', '失眠调理', '求医方向', '旧疾复发'],
  },
  {
    id: 'zhufang',
    name: '住房选择盘',
    originalName: '家宅占',
    icon: '🏠',
    frequency: 'high',
    category: 'housing',
    description: '占测租房、买房与居住是否安稳',
    examples: ['租房选择', '买房决定', '搬家入宅', '新房装修', '邻里相处', '学区选房', '合租室友', '老屋翻新'],
  },
  {
    id: 'jiaoyi',
    name: '买卖合作盘',
    originalName: '交易占',
    icon: '🤝',
    frequency: 'low',
    category: 'business',
    description: '占测买卖能否成交、合作是否有利',
    examples: ['货物买卖', '合同签约', '合伙生意', '二手交易', '客户谈判', '采购进货', '转让店铺', '加盟品牌'],
  },
  {
    id: 'chuxing',
    name: '出行差旅盘',
    originalName: '出行占',
    icon: '🚗',
    frequency: 'low',
    category: 'travel',
    description: '占测行程是否顺利平安',
    examples: ['出差办事', '旅游度假', '自驾远行', '航班准点', '返乡探亲', '出国行程', '夜间赶路', '结伴同游'],
  },
  {
    id: 'shiwu',
    name: '寻物找回盘',
    originalName: '失物占',
    icon: '🔍',
    frequency: 'low',
    category: 'lost',
    description: '占测失物方位与能否找回',
    examples: ['手机丢失', '钥匙不见', '钱包遗落', '证件找回', '首饰失踪', '宠物走失', '文件放错', '包裹丢件'],
  },
  {
    id: 'renshi',
    name: '人际关系盘',
    originalName: '人事占',
    icon: '👥',
    frequency: 'low',
    category: 'social',
    description: '占测与人相处的亲疏与助力',
    examples: ['同事相处', '朋友误会', '上司态度', '婆媳相处', '团队合作', '师生关系', '亲戚往来', '贵人相助'],
  },
  {
    id: 'xingren',
    name: '寻人归期盘',
    originalName: '行人占',
    icon: '🚶',
    frequency: 'low',
    category: 'people',
    description: '占测在外之人的近况与归期',
    examples: ['家人归期', '旅人平安', '失联寻人', '孩子晚归', '友人来访', '出差返程', '海外亲人', '久等不来'],
  },
  {
    id: 'guansong',
    name: '纠纷诉讼盘',
    originalName: '官讼占',
    icon: '⚖️',
    frequency: 'low',
    category: 'legal',
    description: '占测纠纷输赢与和解机会',
    examples: ['合同纠纷', '劳动仲裁', '债务官司', '离婚诉讼', '交通事故', '邻里争执', '商标侵权', '和解时机'],
  },
  {
    id: 'yejian',
    name: '拜访面试盘',
    originalName: '谒见占',
    icon: '🙏',
    frequency: 'low',
    category: 'meeting',
    description: '占测能否见到要见的人、是否有收获',
    examples: ['求职面试', '拜访客户', '拜见师长', '约见领导', '初见家长', '登门道歉', '求人办事', '采访约谈'],
  },
  {
    id: 'wushe',
    name: '房产商铺盘',
    originalName: '屋舍占',
    icon: '🏢',
    frequency: 'low',
    category: 'property',
    description: '占测房产商铺的收益与风险',
    examples: ['商铺选址', '办公租赁', '房产投资', '厂房购置', '旺铺转让', '仓库租用', '民宿经营', '房屋出售'],
  },
  {
    id: 'shengchan',
    name: '生育孕产盘',
    originalName: '生产占',
    icon: '👶',
    frequency: 'low',
    category: 'birth',
    description: '占测备孕、孕期与生产是否平安',
    examples: ['备孕时机', '孕期平安', '临产日期', '母子健康'],
  },
  {
    id: 'yinshi',
    name: '饮食宴客盘',
    originalName: '饮食占',
    icon: '🍜',
    frequency: 'low',
    category: 'food',
    description: '占测宴席的丰俭与宾主兴致',
    examples: ['宴席安排', '聚餐约会', '餐厅选择', '席间酒菜'],
  },
  {
    id: 'tianshi',
    name: '天气时运盘',
    originalName: '天时占',
    icon: '🌤️',
    frequency: 'low',
    category: 'weather',
    description: '占测晴雨风雷与天气变化',
    examples: ['明日晴雨', '出游天气', '雨何时停'],
  },
  {
    id: 'fenmu',
    name: '丧葬安葬盘',
    originalName: '坟墓占',
    icon: '⛰️',
    frequency: 'low',
    category: 'funeral',
    description: '占测安葬之地与日期是否合宜',
    examples: ['墓地选择', '安葬日期', '迁坟修墓', '祭扫安排'],
  },
  {
    id: 'chouka',
    name: '游戏抽卡盘',
    originalName: '抽卡占',
    icon: '🎮',
    frequency: 'high',
    category: 'entertainment',
    description: '占测游戏抽卡的手气与时机',
    defaultQuestion: '占测这次抽卡能否抽到心仪角色',
    examples: ['限定角色', '五星武器', '十连出货', '保底歪不歪', '新池抽不抽', '攒票时机', '皮肤抽奖', '复刻卡池'],
  },
  {
    id: 'manghe',
    name: '潮玩盲盒盘',
    originalName: '盲盒占',
    icon: '🎁',
    frequency: 'high',
    category: 'entertainment',
    description: '占测盲盒潮玩的开盒运气',
    defaultQuestion: '占测这次拆盒能否开出隐藏款式',
    examples: ['隐藏款式', '心仪单品', '整套开箱', '新品首发', '挑第几盒', '重复交换', '联名限定', '扭蛋手气'],
  },
  {
    id: 'zhuixing',
    name: '爱豆应援盘',
    originalName: '追星占',
    icon: '⭐',
    frequency: 'high',
    category: 'entertainment',
    description: '占测抢票、见面与应援是否如愿',
    defaultQuestion: '占测这次追星能否如愿见到偶像',
    examples: ['演唱会抢票', '签售中签', '见面会', '偶遇机会', '粉丝互动', '应援活动', '新歌成绩', '周边预购'],
  },
] as const satisfies readonly Row[]

/** Key of the reading rules, of texts and of stored readings. What comes from those is a string until `isMatter` has checked it. */
export type MatterId = (typeof ROWS)[number]['id']

export interface TypeRow extends Row {
  id: MatterId
}

/** The matters that people ask about. Each room that has a rule or a text for them all asks for the new one that is added here. */
export const TYPE_ROWS: readonly TypeRow[] = ROWS

const IDS: ReadonlySet<unknown> = new Set(ROWS.map(({ id }) => id))
export const isMatter = (value: unknown): value is MatterId => IDS.has(value)

export const getHighFrequencyTypes = () => TYPE_ROWS.filter(({ frequency }) => frequency === 'high')

/** How the casting pages line up the matters of low frequency; a new one stands last. */
const LOW_FREQUENCY_ORDER: readonly MatterId[] = [
  'jiaoyi', 'yejian', 'renshi', 'guansong', 'shengchan', 'shiwu', 'chuxing', 'xingren', 'wushe', 'yinshi', 'tianshi', 'fenmu',
]

export function getLowFrequencyTypes() {
  const place = ({ id }: TypeRow) => (LOW_FREQUENCY_ORDER.indexOf(id) + 1 || Infinity)
  return TYPE_ROWS.filter(({ frequency }) => frequency === 'low').sort((a, b) => (place(a) < place(b) ? -1 : 1))
}
