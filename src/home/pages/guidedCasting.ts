import { type GuideName, isGuideDone, wantsNoGuides } from '@/components/guideRecords'
import type { Method } from '@/components/methodRecords'
import { showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { type PageAddress, type PageOptions, PAGES } from '@/core/pages'
import { navigateTo } from '@/core/pageStack'

interface Casting {
  page: PageAddress
  options?: PageOptions
  /** The guide that shows a newcomer how to cast. */
  guide: GuideName
  /** Done by whoever has read a result of this method. */
  resultGuide: GuideName
}

const CASTINGS: Readonly<Record<Method, Casting>> = {
  meihua: { page: PAGES.divination, options: { method: 'number' }, guide: 'divination_guide_completed', resultGuide: 'meihua_result_guide_v3' },
  liuyao: { page: PAGES.liuyao, guide: 'liuyao_guide_v3', resultGuide: 'liuyao_result_guide_v3' },
}
const OTHER: Readonly<Record<Method, Method>> = { meihua: 'liuyao', liuyao: 'meihua' }

/** Or wants to find out for himself. */
export const knowsCasting = (method: Method) => isGuideDone(CASTINGS[method].guide) || wantsNoGuides()

/** Opens the casting page with its guide. Whoever has changed over from the other method, and knows that, is told what is different. */
export function openGuidedCasting(method: Method, { hasChanged = false } = {}) {
  const { page, options } = CASTINGS[method]
  const crossSell = hasChanged && isGuideDone(CASTINGS[OTHER[method]].resultGuide) ? OTHER[method] : undefined
  navigateTo(page, { ...options, fromGuide: true, crossSell }).catch(() => showToast(t('index.toast.navFail')))
}
