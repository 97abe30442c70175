import { useTimeoutFn } from '@vueuse/core'
import { isGuideDone } from '@/components/guideRecords'
import { type GuideStep, useGuide } from '@/components/useGuide'
import { t } from '@/core/i18n'

const DONE = 'liuyao_guide_v3'
const FLAGS = ['liuyao_guide_v1', 'liuyao_guide_v2', DONE] as const
const MEIHUA_DONE = 'meihua_result_guide_v3'

/** The page is seen for a moment before the guide covers it, and after it; then the coins come into sight. */
const LOOK_AROUND = 320
const LOOK_BACK = 120
const SCROLL = 300

interface TossGuide {
  isTour: boolean
  crossSell?: string
  showCoins: () => void
  tossAll: () => void
  /** Whoever skips it wants to find out for himself. */
  onEnd: (isSkipped: boolean) => void
}

function stepOf(name: string): GuideStep {
  const text = (part: string) => t(`liuyaoPage.guide${name}${part}`)
  const step = { title: text('Title'), content: text('Content'), hint: text('Hint') }
  return name === 'Read' ? { ...step, actions: [{ key: 'start_liuyao', label: t('liuyaoPage.guideFinishAction') }] } : step
}

/** Opens by itself on the first visit, and whenever another guide has led here. It ends in a first cast. */
export function useTossGuide({ isTour, crossSell, showCoins, tossAll, onEnd }: TossGuide) {
  const isAfterMeihua = crossSell === 'meihua' || isGuideDone(MEIHUA_DONE)
  const welcome = isAfterMeihua ? 'AfterMeihua' : isTour ? 'Intro' : 'Explore'
  const launch = useTimeoutFn(tossAll, SCROLL, { immediate: false })
  const lookBack = useTimeoutFn(
    () => {
      showCoins()
      launch.start()
    },
    LOOK_BACK,
    { immediate: false },
  )
  const guide = useGuide({
    steps: () => [welcome, 'Category', 'Toss', 'Read'].map(stepOf),
    flags: FLAGS,
    onEnd,
    onFail: () => onEnd(true),
    onAction() {
      guide.finish()
      lookBack.start()
    },
  })
  useTimeoutFn(() => {
    if (isTour) guide.open()
    else if (!isGuideDone(DONE)) guide.offer()
  }, LOOK_AROUND)
  return guide
}
