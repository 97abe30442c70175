import { useTimeoutFn, watchDebounced } from '@vueuse/core'
import { onScopeDispose, type Ref, readonly, shallowRef } from 'vue'
import { type ResolvedTimeZone, resolveTimeZone } from '@/calendar/timeBase'
import { showToast } from '@/core/dialogs'
import { prepareHistory } from '@/core/freshCasts'
import { loadTexts, t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { onPageRest, preloadNext, useAddressNotes } from '@/core/page'
import { PAGES } from '@/core/pages'
import { navigateTo, redirectTo } from '@/core/pageStack'
import { getSettings } from '@/core/settings'
import { hexagramByCode } from '@/hexagrams/hexagramTable'
import { vibrate } from '@/platform/device'
import { type LiuyaoCastMeta, castByTime, castPan } from '../board/castLiuyao'
import type { LineValue } from '../board/najia'
import { freshPans, handOverPan, storedReading } from '../board/panRecords'
import { liuyaoDraft } from '../liuyaoDraftRecords'
import { textsOfReading } from '../words/interpretation'

/** Where nobody knows the topic, the hexagram speaks for itself. */
const hexagramOf = (lines: readonly LineValue[]) => hexagramByCode([...lines].reverse().map((line) => line % 2).join(''))

const CEREMONY = 1200
const logger = createModuleLogger('LiuyaoPage')

const zoneOfUser = (): ResolvedTimeZone => resolveTimeZone(getSettings())

/** From six lines through their ceremony to the result page. One cast at a time; what fails says so and gives the page back. */
export function useBoardCasting(meta: () => LiuyaoCastMeta, isExample: Readonly<Ref<boolean>>) {
  /** From the first coin in the air until the result page opens. */
  const isBusy = shallowRef(false)
  /** The lines that the ceremony shows. */
  const formed = shallowRef<readonly LineValue[]>()
  let castAt: number | undefined
  let isLeft = false

  const noteInAddress = useAddressNotes()

  preloadNext(PAGES.liuyaoResult)
  onPageRest(prepareHistory)
  // The words for the question are there before its board is. The result page asks again for what doesn't arrive.
  const fetchWords = (asked: LiuyaoCastMeta, lines: readonly LineValue[] = []) =>
    void loadTexts(textsOfReading({ yongShenConfig: asked, benGua: hexagramOf(lines) }, asked)).catch(() => {})
  watchDebounced(meta, (asked) => fetchWords(asked), { debounce: 500, immediate: true })
  onScopeDispose(() => (isLeft = true))
  const ceremony = useTimeoutFn(() => void open(formed.value!), CEREMONY, { immediate: false })

  /** `now` is when the lines came, unless it is this moment. */
  function celebrate(lines: readonly LineValue[], now?: number) {
    isBusy.value = true
    formed.value = lines
    castAt = now
    vibrate(400)
    ceremony.start()
    fetchWords(meta(), lines)
  }

  function skipCeremony() {
    if (!ceremony.isPending.value) return
    ceremony.stop()
    void open(formed.value!)
  }

  /** The id by which the result page finds it. */
  function handOver(lines: readonly LineValue[]): string {
    const asked = meta()
    const pan = castPan(lines, asked, { zone: zoneOfUser(), now: castAt })
    fetchWords(asked, lines)
    return handOverPan(pan, asked)
  }

  async function open(lines: readonly LineValue[]) {
    try {
      const id = handOver(lines)
      // Whoever was led here by a guide is led on.
      if (isExample.value) return void (await redirectTo(PAGES.liuyaoResult, { id, fromGuide: true }).catch(stay))
      // Tossed lines make their board by themselves, and a reload would have them make a second one.
      if (formed.value) liuyaoDraft.forget()
      await redirectTo(PAGES.liuyaoResult, { id }).catch(stay)
      liuyaoDraft.forget()
    } catch (error) {
      giveBack('成卦失败', error)
    }
  }

  function stay(error: unknown) {
    freshPans.take()
    giveBack('跳转结果页失败', error, 'common.navFail')
  }

  /** For lines from coins on the user's own table, which need no ceremony. A step back leads to them, for a slip of the finger makes another hexagram. */
  async function castByHand(lines: readonly LineValue[]) {
    if (isBusy.value) return
    isBusy.value = true
    castAt = undefined
    try {
      const { becameId } = liuyaoDraft.now()
      // The second of two quick taps may find it on its way still.
      const id = freshPans.isWaiting(becameId) || storedReading(becameId) ? becameId : handOver(lines)
      liuyaoDraft.change((draft) => ({ ...draft, becameId: id }))
      await noteInAddress({ manual: id })
      await navigateTo(PAGES.liuyaoResult, { id }).catch(stay)
      isBusy.value = false
    } catch (error) {
      giveBack('成卦失败', error)
    }
  }

  function castNow() {
    if (isBusy.value) return
    try {
      celebrate(castByTime({ zone: zoneOfUser() }))
    } catch (error) {
      giveBack('时间起卦失败', error)
    }
  }

  function giveBack(what: string, error: unknown, notice = 'liuyaoPage.fail') {
    logger.error(what, { message: error instanceof Error ? error.message : String(error) })
    if (isLeft) return
    isBusy.value = false
    formed.value = undefined
    showToast(t(notice))
  }

  return { isBusy, formed: readonly(formed), celebrate, skipCeremony, castByHand, castNow }
}
