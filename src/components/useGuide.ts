import { useTimeoutFn } from '@vueuse/core'
import { computed, reactive, readonly, shallowRef } from 'vue'
import { showToast } from '@/core/dialogs'
import { createModuleLogger } from '@/core/logger'
import type { GuideSide } from './guidePlacement'
import { type GuideName, markGuideDone, wantsNoGuides } from './guideRecords'

interface GuideAction {
  key: string
  label: string
  style?: 'primary' | 'secondary'
  payload?: unknown
}

export interface GuideStep {
  /** The element of the page that is meant. Without it the card stands in the middle of the screen. */
  selector?: string
  /** Where the card stands beside that element. */
  cardPosition?: GuideSide
  title?: string
  content?: string
  hint?: string
  /** In place of the button that leads on. */
  actions?: readonly GuideAction[]
}

export interface GuideOptions {
  /** Asked anew when the language or anything else in them changes. */
  steps: () => readonly GuideStep[]
  /** Marked as done once the guide has been followed to its end. */
  flags?: readonly GuideName[]
  /** What the user hears when he presses "back" in a guide that is easily left by mistake; else that ends it, as skipping does. */
  holdBack?: () => string | undefined
  /** An action's button was tapped. Most actions begin with `guide.finish()`. */
  onAction?: (key: string, payload: unknown) => void
  onEnd?: (isSkipped: boolean) => void
  /** The guide could not be drawn, and the page is free again. */
  onFail?: () => void
}

/** What a page does after its guide would never come, so a guide that isn't drawn within this time is given up. */
const DRAWING_TIME = 1500
const logger = createModuleLogger('Guide')

/** A newcomer's guide over a page: `<GuideOverlay :guide="guide" />` shows it. Nobody has to follow it: every card can skip the rest. */
export function useGuide({ steps: getSteps, flags = [], holdBack, onAction, onEnd, onFail }: GuideOptions) {
  const isOpen = shallowRef(false)
  const step = shallowRef(1)
  const steps = computed(getSteps)
  let failed = false

  const guard = useTimeoutFn(
    () => {
      failed = true
      isOpen.value = false
      logger.error('引导遮罩未渲染，已自动解锁页面（本次启动不再尝试引导）')
      onFail?.()
    },
    DRAWING_TIME,
    { immediate: false },
  )

  /** False when this page has failed to draw a guide before. */
  function open(): boolean {
    if (failed) return false
    step.value = 1
    isOpen.value = true
    guard.start()
    return true
  }

  /** For a guide that nobody has asked for. */
  const offer = (): boolean => !wantsNoGuides() && open()

  function end(isSkipped: boolean) {
    guard.stop()
    isOpen.value = false
    for (const flag of flags) markGuideDone(flag)
    onEnd?.(isSkipped)
  }
  const finish = () => end(false)

  /** Whoever skips one is left in peace by all that would come by themselves. The help page keeps them. */
  function skip() {
    markGuideDone('velmora_guides_skipped')
    end(true)
  }

  /** Escape, or the way back. */
  function dismiss() {
    const message = holdBack?.()
    if (message) showToast(message, { duration: 2000 })
    else skip()
  }

  return reactive({
    isOpen: readonly(isOpen),
    /** From 1. */
    step,
    steps,
    open,
    offer,
    finish,
    skip,
    dismiss,
    next: () => (step.value < steps.value.length ? void step.value++ : finish()),
    back: () => void (step.value = Math.max(1, step.value - 1)),
    act: ({ key, payload = null }: GuideAction) => onAction?.(key, payload),
    /** The overlay tells that it stands on the screen. */
    markDrawn: () => guard.stop(),
  })
}

export type Guide = ReturnType<typeof useGuide>
