import { mergeFlag } from '@/core/merges'
import { storedRecord } from '@/core/records'

/** Guides by the names that other versions know. Each new edition of a guide has a name of its own. */
const GUIDES = [
  'guideCompleted',
  'onboarding_overview_v2',
  'onboarding_overview_v3',
  'onboarding_overview_v4',
  'index_guide_completed',
  'all_guide_completed',
  'divination_guide_completed',
  'result_guide_completed',
  'meihua_result_guide_v2',
  'meihua_result_guide_v3',
  'liuyao_guide_v1',
  'liuyao_guide_v2',
  'liuyao_guide_v3',
  'liuyao_result_guide_v1',
  'liuyao_result_guide_v2',
  'liuyao_result_guide_v3',
] as const

export type GuideName = (typeof GUIDES)[number]

const flagOf = (name: GuideName) => storedRecord(name, { owner: 'account', replaceable: true, read: Boolean, merge: mergeFlag })
const flags = new Map(GUIDES.map((name) => [name, flagOf(name)]))

/** Whether the user has followed a guide to its end, on any page and on any device. */
export const isGuideDone = (name: GuideName): boolean => flags.get(name)!.get()

export const markGuideDone = (name: GuideName) => void flags.get(name)!.change(() => true)
