import { useTimeoutFn } from '@vueuse/core'
import { computed, onScopeDispose, readonly, type Ref, shallowRef } from 'vue'
import { getUserSeed } from '@/chance/userSeedRecords'
import { showToast } from '@/core/dialogs'
import { logError } from '@/core/errors'
import { prepareHistory } from '@/core/freshCasts'
import { newMark } from '@/core/historyStore'
import { loadTexts, t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { onPageRest, preloadNext } from '@/core/page'
import { PAGES } from '@/core/pages'
import { redirectTo } from '@/core/pageStack'
import { getSettings } from '@/core/settings'
import { textsOfReading } from '../answers'
import { type CastQuestion, type CastInputs, castMeihua, inputFault, type MeihuaReading } from '../castMeihua'
import { getDivinationTypeById } from '../divinationTypes'
import { meihuaDraft } from '../meihuaDraftRecords'
import { freshReadings } from '../readingRecords'

/** The last phase of the ceremony stays in sight for this long, unless the user is in a hurry. */
const REST = 200
const logger = createModuleLogger('DivinationPage')

/** From a filled form through the ceremony to the result page. What fails says so and gives the form back. */
export function useMeihuaCasting(inputs: CastInputs, asked: () => CastQuestion, isTour: boolean, isExample: Readonly<Ref<boolean>>) {
  const isCasting = shallowRef(false)
  let reading: MeihuaReading & { id: string; begun: string }

  preloadNext(PAGES.result)
  onPageRest(prepareHistory)
  const handOver = useTimeoutFn(openResult, REST, { immediate: false })
  onScopeDispose(() => (isCasting.value = false))

  const fault = computed(() => {
    const { question, matter } = asked()
    return question.trim() || matter ? inputFault(inputs) : 'selectType'
  })
  const wasRefused = shallowRef(false)
  /** What the form lacks, from the first try until it is there. */
  const lack = computed(() => (wasRefused.value ? fault.value : undefined))

  /** Begins the ceremony, which ends in `cast`. False when something is missing in the form. */
  function start(): boolean {
    wasRefused.value = Boolean(fault.value)
    isCasting.value = !wasRefused.value
    return isCasting.value
  }

  function cast(isHurried: boolean) {
    const { matter } = asked()
    try {
      reading = { ...castMeihua(inputs, asked(), { timeZone: getSettings().timeZone, userSeed: getUserSeed() }), ...newMark(), begun: '' }
      if (isTour && isExample.value) reading.isGuideSample = true
      // They are under way before the page is. It asks again for what doesn't arrive.
      void loadTexts(textsOfReading({ ...reading, matter: matter ? getDivinationTypeById(matter) : null, isSafe: false })).catch(() => {})
    } catch (error) {
      logError(error, 'divination.calculation')
      return giveBack('dataFail')
    }
    if (isHurried) void openResult()
    else handOver.start()
  }

  async function openResult() {
    freshReadings.send(reading)
    try {
      await redirectTo(PAGES.result, { id: reading.id, fromGuide: reading.isGuideSample })
      if (!isExample.value) meihuaDraft.forget()
    } catch (error) {
      logger.error('跳转结果页失败', { error: String(error) })
      freshReadings.take()
      giveBack('pageGoFail')
    }
  }

  function giveBack(fault: 'dataFail' | 'pageGoFail') {
    // Whoever has left the page meanwhile needs no message.
    if (!isCasting.value) return
    isCasting.value = false
    showToast(t(`divination.toast.${fault}`))
  }

  return { isCasting: readonly(isCasting), lack, start, cast, stop: () => (isCasting.value = false) }
}
