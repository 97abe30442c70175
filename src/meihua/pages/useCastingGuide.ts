import { useTimeoutFn } from '@vueuse/core'
import { isGuideDone } from '@/components/guideRecords'
import { type GuideStep, useGuide } from '@/components/useGuide'
import { t } from '@/core/i18n'
import { useAddressNotes } from '@/core/page'

const DONE = 'divination_guide_completed'
/** The page is seen for a moment before the guide covers it, and again before the cast. */
const LOOK_AROUND = 320
const LOOK_BACK = 180

const INTRODUCTION = ['step1', 'step2']
const tour = (crossSell?: string) => [crossSell === 'liuyao' ? 'afterLiuyao' : 'choice', 'prefill', 'number', 'launch']

function stepOf(name: string): GuideStep {
  const text = (part: string) => t(`divination.guide.${name}${part}`)
  const step = { title: text('Title'), content: text('Content'), hint: text('Hint') }
  return name === 'launch' ? { ...step, actions: [{ key: 'start_meihua', label: text('Action') }] } : step
}

interface CastingGuide {
  /** The page belongs to the tour that began on the home page: it wants to be finished, and ends in a cast. */
  isTour: boolean
  crossSell?: string
  /** Fills the form with the example that the guide speaks of. */
  layOut: () => void
  /** For whoever wants to find out for himself. */
  takeBack: () => void
  cast: () => void
}

/** Opens by itself for newcomers, and whenever the page is part of the tour. */
export function useCastingGuide({ isTour, crossSell, layOut, takeBack, cast }: CastingGuide) {
  const names = isTour ? tour(crossSell) : INTRODUCTION
  const noteInAddress = useAddressNotes()
  const launch = useTimeoutFn(cast, LOOK_BACK, { immediate: false })
  const guide = useGuide({
    steps: () => names.map(stepOf),
    flags: [DONE],
    onEnd(isSkipped) {
      if (isSkipped) takeBack()
      void noteInAddress({ fromGuide: undefined, crossSell: undefined })
    },
    onFail: takeBack,
    holdBack: () => (isTour ? t('divination.toast.finishGuideFirst') : undefined),
    onAction() {
      guide.finish()
      launch.start()
    },
  })
  useTimeoutFn(() => {
    if (isTour ? guide.open() : !isGuideDone(DONE) && guide.offer()) layOut()
  }, LOOK_AROUND)
  return guide
}
