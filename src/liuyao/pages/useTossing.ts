import { useTimeoutFn } from '@vueuse/core'
import { type Ref, readonly, shallowRef } from 'vue'
import { getUserSeed } from '@/chance/userSeedRecords'
import { vibrate } from '@/platform/device'
import { type Coins, lineOfCoins, tossCoins } from '../board/castLiuyao'
import type { LineValue } from '../board/najia'

/** How long the coins are in the air, lie before the next toss, and rest when all is done. */
const FLIGHT = 600
const PAUSE = 850
const REST = 500

/** What the words under the coins tell. */
export type TossNews = 'ready' | 'focus' | 'result' | 'done'

/** Six tosses, the bottom line first: one at a time, or all by themselves. */
export function useTossing(isBusy: Ref<boolean>, onFormed: (lines: readonly LineValue[]) => void) {
  const lines = shallowRef<readonly LineValue[]>([])
  const news = shallowRef<TossNews>('ready')
  const coins = shallowRef<Coins>([false, false, false])
  /** How the coins in the air will fall. */
  const falling = shallowRef<Coins>()
  let isAuto = false

  const landing = useTimeoutFn(land, FLIGHT, { immediate: false })
  const pause = useTimeoutFn(() => (lines.value.length < 6 ? toss() : form()), PAUSE, { immediate: false })
  const rest = useTimeoutFn(() => onFormed(lines.value), REST, { immediate: false })

  function toss() {
    isBusy.value = true
    if (!lines.value.length) news.value = 'focus'
    falling.value = tossCoins(getUserSeed())
    landing.start()
  }

  function land() {
    coins.value = falling.value!
    falling.value = undefined
    lines.value = [...lines.value, lineOfCoins(coins.value)]
    news.value = 'result'
    vibrate(15)
    if (isAuto) pause.start()
    else if (lines.value.length === 6) form()
    else isBusy.value = false
  }

  function form() {
    news.value = 'done'
    rest.start()
  }

  function tossOne() {
    if (isBusy.value || lines.value.length === 6) return
    isAuto = false
    toss()
  }

  /** Begins anew, whatever has been tossed before. */
  function tossAll() {
    if (isBusy.value) return
    isAuto = true
    lines.value = []
    toss()
  }

  return { lines: readonly(lines), news: readonly(news), coins: readonly(coins), falling: readonly(falling), tossOne, tossAll }
}
