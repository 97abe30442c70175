/*
 * Fixed tables from a relation or a seasonal strength to its look; the `Record` types demand an
 * entry for every key.
 */
import type { SeasonalStrength } from '@/hexagrams/phases'
import type { YingQiRelation } from '../timing/yingQiRelation'

/** The colours of the words in the timing. */

export const RELATION_LOOKS: Readonly<Record<YingQiRelation, string>> = { 生体: 'good', 克体: 'bad', 体克用: 'great', 体生用: '', 比和: 'phase-shui' }

export const STRENGTH_LOOKS: Readonly<Record<SeasonalStrength, string>> = { 旺: 'good', 相: 'good', 休: '', 囚: '', 死: '' }

/**
 * Each row has five characters, with one filled star fewer per step.
 */
export const STRENGTH_STARS: Readonly<Record<SeasonalStrength, string>> = { 旺: '★★★★★', 相: '★★★★☆', 休: '★★★☆☆', 囚: '★★☆☆☆', 死: '★☆☆☆☆' }
