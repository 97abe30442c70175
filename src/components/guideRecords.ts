import { mergeFlag } from '@/core/merges'
import { storedRecord } from '@/core/records'

/** Guides by the names that other versions know, with their places in the backup. Each new edition of a guide has a name of its own. */
const GUIDES = {
  guideCompleted: 'settings.guideCompleted',
  onboarding_overview_v2: 'settings.onboardingOverviewV2',
  onboarding_overview_v3: 'settings.onboardingOverviewV3',
  onboarding_overview_v4: 'settings.onboardingOverviewV4',
  index_guide_completed: 'settings.guideCompleted',
  all_guide_completed: 'settings.allGuideCompleted',
  divination_guide_completed: 'divinationGuideCompleted',
  result_guide_completed: 'settings.resultGuideCompleted',
  meihua_result_guide_v2: 'settings.meihuaResultGuideV2',
  meihua_result_guide_v3: 'settings.meihuaResultGuideV3',
  liuyao_guide_v1: 'settings.liuyaoGuideV1',
  liuyao_guide_v2: 'settings.liuyaoGuideV2',
  liuyao_guide_v3: 'settings.liuyaoGuideV3',
  liuyao_result_guide_v1: 'settings.liuyaoResultGuideV1',
  liuyao_result_guide_v2: 'settings.liuyaoResultGuideV2',
  liuyao_result_guide_v3: 'settings.liuyaoResultGuideV3',
  /** Whoever has skipped one wants none of the others. */
  velmora_guides_skipped: 'settings.guidesSkipped',
} as const

export type GuideName = keyof typeof GUIDES

const flagOf = (name: string, place: string) => storedRecord(name, { owner: 'account', ofGuests: 'new', replaceable: true, place, read: Boolean, merge: mergeFlag })
const flags = new Map(Object.entries(GUIDES).map(([name, place]) => [name, flagOf(name, place)]))

/** Whether the user has followed a guide to its end, on any page and on any device. */
export const isGuideDone = (name: GuideName): boolean => flags.get(name)!.get()

/** He has skipped one, and finds his way by himself. */
export const wantsNoGuides = () => isGuideDone('velmora_guides_skipped')

export const markGuideDone = (name: GuideName) => void flags.get(name)!.change(() => true)
