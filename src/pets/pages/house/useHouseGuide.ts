import { useTimeoutFn } from '@vueuse/core'
import { watch } from 'vue'
import { askedGuide } from '@/components/askedGuide'
import { useGuide } from '@/components/useGuide'
import { showDialog } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { hasEnteredMascotHouse, newbieGiftClaimed } from '../../pet/petRecords'

/** In ms. The house is seen for a moment before the guide covers it, and again after it. */
const LOOK_AROUND = 1000
const LOOK_BACK = 500

/** One for each step. */
const SIGNS = ['', '🐾 ', '🎴 ', '✨ ']

function stepOf(sign: string, index: number) {
  const text = (part: string) => t(`mascotHouse.guide.${part}${index + 1}`)
  return { title: sign + text('title'), content: text('content'), hint: text('hint') }
}

/** Leads through the house at the first visit. Whoever has had the gift for it elsewhere gets a word in its place. */
export function useHouseGuide(isAtHome: () => boolean) {
  const invite = () =>
    void showDialog({ title: t('mascotHouse.toast.startPracticeTitle'), content: t('mascotHouse.toast.startPracticeContent'), confirmText: t('mascotHouse.toast.know') })
  const lookBack = useTimeoutFn(invite, LOOK_BACK, { immediate: false })
  const guide = useGuide({ steps: () => SIGNS.map(stepOf), onEnd: () => void (newbieGiftClaimed.get() && lookBack.start()) })

  const isAsked = () => askedGuide.value === 'house'
  function show() {
    const isFirst = hasEnteredMascotHouse.change(() => true)
    if (isAsked()) guide.open()
    else if (isFirst) guide.offer()
    askedGuide.value = undefined
  }
  const lookAround = useTimeoutFn(show, LOOK_AROUND, { immediate: false })
  watch(
    () => isAtHome() && (isAsked() || !hasEnteredMascotHouse.get()),
    (isDue) => (isDue ? lookAround.start() : lookAround.stop()),
    { immediate: true },
  )
  return guide
}
