/*
 * Lookup tables that give a direction for a trigram, a branch or a phase.
 */
import type { Zhi } from '@/calendar/ganzhi'
import type { TrigramName } from '@/hexagrams/baguaTable'
import type { Phase } from '@/hexagrams/phases'

/** Where a lost thing may be. */
type Direction = '正北' | '东北' | '正东' | '东南' | '正南' | '西南' | '正西' | '西北'

export const TRIGRAM_DIRECTION: Readonly<Record<TrigramName, Direction>> = {
  乾: '西北', 坎: '正北', 艮: '东北', 震: '正东', 巽: '东南', 离: '正南', 坤: '西南', 兑: '正西',
}

/**
 * Twelve branches share eight directions: 子, 卯, 午 and 酉 have one to themselves, while the corners
 * take two, as 丑 and 寅 do 东北.
 */
export const ZHI_DIRECTION: Readonly<Record<Zhi, Direction>> = {
  子: '正北', 丑: '东北', 寅: '东北', 卯: '正东', 辰: '东南', 巳: '东南', 午: '正南', 未: '西南', 申: '西南', 酉: '正西', 戌: '西北', 亥: '西北',
}

export const ELEM_DIRECTION: Readonly<Record<Phase, '东方' | '南方' | '西方' | '北方' | '中央'>> = { 木: '东方', 火: '南方', 金: '西方', 水: '北方', 土: '中央' }
