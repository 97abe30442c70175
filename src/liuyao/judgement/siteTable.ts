import type { Zhi } from '@/calendar/ganzhi'
import type { TrigramName } from '@/hexagrams/baguaTable'
import type { Phase } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import type { Beast } from '../board/najiaTable'

/** Lines 1 to 6, the bottom line first. */
type ByLine<T> = readonly [T, T, T, T, T, T]

/** A lookup by line number. */
const byLine = <T>(entries: ByLine<T>): Readonly<Record<number, T>> =>
  Object.fromEntries(entries.map((entry, index) => [index + 1, entry]))

// ---------- Where a machine fails ----------

export const YAO_FAULT = byLine([
  '底座、基础、进料/进线口、地面管线',
  '内腔、传动件、泵阀、地面附近',
  '中段、门盖、连接件、操作位',
  '外罩、控制箱、上层机构',
  '主控、核心部件、主干通道',
  '顶部、终端、外部或室外部分',
])

export const GUA_FAULT: Readonly<Record<TrigramName, string>> = {
  乾: '主机、动力、核心机构',
  坤: '基础、承载、软性连接',
  震: '传动、启动、电机',
  巽: '管路、风道、线束',
  坎: '流体、泵阀、水路',
  离: '电气、发热、控制、仪表',
  艮: '机架、固定、限位',
  兑: '接口、阀门、易损件、破损处',
}

export const ELEM_FAULT: Readonly<Record<Phase, string>> = {
  金: '压力、金属结构、阀门、传动件',
  木: '机械传动、丝线、皮带、连杆',
  水: '流体、管路渗漏、冷却、润滑',
  火: '电气、温度、过载、仪表',
  土: '基础、控制参数、承载、粉尘',
}

export const LIUQIN_PART: Readonly<Record<Liuqin, string>> = {
  父母: '设备本体、机架、主机',
  兄弟: '动力、压力、传动',
  子孙: '流体、工艺、产出（兼修复之力）',
  妻财: '产品、原料、耗材',
  官鬼: '故障点、异常源',
}

export const BEAST_FAULT: Readonly<Record<Beast, string>> = {
  青龙: '管路、新件、正常部件',
  朱雀: '参数、仪表、温度、信号',
  勾陈: '卡滞、迟滞、牵连部件',
  腾蛇: '线路缠绕、波动异常、虚接',
  白虎: '磨损、损伤、断裂、冲击',
  玄武: '隐蔽部位、暗漏、私接、污堵',
}

// ---------- Where a lost thing is ----------

export const TRIGRAM_DIRECTION: Readonly<Record<TrigramName, string>> = {
  乾: '西北', 坎: '正北', 艮: '东北', 震: '正东', 巽: '东南', 离: '正南', 坤: '西南', 兑: '正西',
}

export const ELEM_DIRECTION: Readonly<Record<Phase, string>> = { 木: '东方', 火: '南方', 金: '西方', 水: '北方', 土: '中央或本地' }

export const ZHI_DIRECTION: Readonly<Record<Zhi, string>> = {
  子: '正北', 丑: '东北', 寅: '东北', 卯: '正东', 辰: '东南', 巳: '东南', 午: '正南', 未: '西南', 申: '西南', 酉: '正西', 戌: '西北', 亥: '西北',
}

export const YAO_DISTANCE = byLine([
  '近处、贴地、室内',
  '近处、低层',
  '中距、齐腰高处',
  '稍远、齐胸高处',
  '远处、高处',
  '最远、高处、室外或屋顶',
])
