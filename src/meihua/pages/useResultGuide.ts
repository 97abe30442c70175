/*
 * Builds the four cards that explain a result and decides when they open. A watcher waits for a
 * reading; offer() then checks the stored flags, loads the texts and hands over to useGuide().
 * Each action on a card finishes the guide, and the one for Liuyao also starts the timer that
 * changes the page. When the scope ends, the texts are let go and a load still under way opens
 * nothing.
 */
import { useTimeoutFn } from '@vueuse/core'
import { onScopeDispose, watch } from 'vue'
import { isGuideDone } from '@/components/guideRecords'
import { lastMethod } from '@/components/methodRecords'
import { type GuideStep, useGuide } from '@/components/useGuide'
import { holdTexts, loadTexts, t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { useAddressNotes } from '@/core/page'
import { PAGES } from '@/core/pages'
import { reLaunch, switchTab } from '@/core/pageStack'

const TEXTS = ['resultGuide'] as const
const DONE = 'meihua_result_guide_v3'
/**
 * DONE must stay in this list: finishing the guide stores it, and isDue() reads it to keep the
 * guide from opening by itself again.
 */
const FLAGS = ['result_guide_completed', 'meihua_result_guide_v2', DONE, 'all_guide_completed', 'index_guide_completed'] as const
const LIUYAO_DONE = 'liuyao_result_guide_v3'
/** The guide is seen to close before the next page opens. */
const LOOK_BACK = 180

const logger = createModuleLogger('ResultGuide')
const text = (key: string) => t(`resultGuide.${key}`)

/**
 * Name and icon are separate keys so that cards can share an icon: 'c4Both' with 'c4' joins c4Icon
 * and c4BothTitle.
 */
function cardOf(name: string, icon: string): GuideStep {
  return { title: `${text(`${icon}Icon`)} ${text(`${name}Title`)}`, content: text(`${name}Content`), hint: text(`${name}Hint`) }
}

/** The last card leads on to Liuyao, unless the user has been there. */
function lastCard(): GuideStep {
  if (isGuideDone(LIUYAO_DONE)) return { ...cardOf('c4Both', 'c4'), actions: [{ key: 'finish_both', label: text('c4BothAction') }] }
  return {
    ...cardOf('c4', 'c4'),
    actions: [
      { key: 'try_liuyao', label: text('c4TryLiuyao') },
      { key: 'stay_meihua', label: text('c4StayMeihua'), style: 'secondary' },
    ],
  }
}

function cards(isSample: boolean): GuideStep[] {
  const details = cardOf('c3', 'c3')
  // cardOf() makes a new object each time, so the note is added once however often the steps are
  // built.
  if (isSample) details.content += `\n\n${text('c3SampleNote')}`
  return [cardOf('c1', 'c1'), cardOf('c2', 'c2'), details, lastCard()]
}

/** Shows a newcomer how to read his first result. Opens by itself once there is a reading on the page. */
export function useResultGuide(reading: () => { isGuideSample?: boolean } | null | undefined, isTour = false) {
  const noteInAddress = useAddressNotes()
  const isSample = () => Boolean(reading()?.isGuideSample)

  // Waits for start(), and is cancelled if the scope ends before the delay is over.
  const openLiuyao = useTimeoutFn(
    () => {
      lastMethod.change(() => 'liuyao')
      reLaunch(PAGES.liuyao, { fromGuide: true, crossSell: 'meihua' }).catch(() => switchTab(PAGES.home))
    },
    LOOK_BACK,
    { immediate: false },
  )
  const guide = useGuide({
    // Refers to guide inside its own initialiser, which works as long as useGuide() calls this
    // after it has returned.
    steps: () => (guide.isOpen ? cards(isSample()) : []),
    flags: FLAGS,
    onEnd: () => void noteInAddress({ fromGuide: undefined }),
    holdBack: () => t('divination.toast.finishGuideFirst'),
    onAction(key) {
      guide.finish()
      if (key === 'try_liuyao') openLiuyao.start()
    },
  })

  let left = false
  onScopeDispose(() => (left = true))
  onScopeDispose(holdTexts(() => (guide.isOpen ? TEXTS : [])))

  /** Whoever was led here by a guide expects the next one. */
  const isDue = () => isTour || (!isGuideDone(DONE) && (isSample() || isGuideDone('index_guide_completed')))

  // The texts must be there before the guide opens, since the cards read them through t(). Loading
  // takes time, so `left` is checked afterwards. A tour opens the guide outright; otherwise
  // guide.offer() has its own say.
  async function offer() {
    if (!isDue()) return
    try {
      await loadTexts(TEXTS)
      if (left) return
      if (isTour) guide.open()
      else guide.offer()
    } catch (error) {
      logger.warn('引导文字未能载入', { error: String(error) })
    }
  }
  // Watching the boolean means that a reading replaced by another, as when the topic is put right,
  // doesn't offer the guide again. The immediate run covers a reading that is already there.
  watch(() => Boolean(reading()), (isShown) => isShown && offer(), { immediate: true })
  return guide
}
