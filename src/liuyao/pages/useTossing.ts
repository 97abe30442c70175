import { useTimeoutFn } from '@vueuse/core'
import { type Ref, computed, readonly, shallowRef, watch } from 'vue'
import { getUserSeed } from '@/chance/userSeedRecords'
import { vibrate } from '@/platform/device'
import { backsOfLine, type Coins, lineOfCoins, tossCoins } from '../board/castLiuyao'
import type { LineValue } from '../board/najia'
import { type LiuyaoDraft, settleQuestion } from '../liuyaoDraftRecords'

/** How long the coins are in the air, lie before the next toss, and rest when all is done. */
const FLIGHT = 600
const PAUSE = 850
const REST = 500

/** What the words under the coins tell. */
export type TossNews = 'ready' | 'focus' | 'result' | 'done'

/** Coins that would have made a line. */
const coinsOf = (line?: LineValue): Coins => [0, 1, 2].map((coin) => Boolean(line) && coin < backsOfLine(line!))

/**
 * Six tosses, the bottom line first: one at a time, or all by themselves. The draft keeps them from the moment the coins leave
 * the hand, so that nothing that happens meanwhile lets anybody toss a line again.
 */
export function useTossing(draft: LiuyaoDraft, isOwn: Ref<boolean>, isBusy: Ref<boolean>, onFormed: (lines: readonly LineValue[], now: number) => void) {
  /** Lines of another question or another day stay out of this one. */
  const tossed = computed(() => (isOwn.value ? draft.tossed : []))
  const coins = shallowRef(coinsOf(tossed.value.at(-1)))
  /** How the coins in the air will fall. */
  const falling = shallowRef<Coins>()
  const lines = computed(() => (falling.value ? tossed.value.slice(0, -1) : tossed.value))
  let isAuto = false

  const landing = useTimeoutFn(land, FLIGHT, { immediate: false })
  const pause = useTimeoutFn(goOn, PAUSE, { immediate: false })
  const rest = useTimeoutFn(() => onFormed(draft.tossed, draft.tossedAt), REST, { immediate: false })

  const news = computed((): TossNews => {
    if (rest.isPending.value) return 'done'
    if (lines.value.length) return 'result'
    return falling.value ? 'focus' : 'ready'
  })

  function toss() {
    settleQuestion(draft, Date.now())
    falling.value = tossCoins(getUserSeed())
    Object.assign(draft, { tossed: [...draft.tossed, lineOfCoins(falling.value)], tossedAt: Date.now() })
    landing.start()
  }

  function land() {
    coins.value = falling.value!
    falling.value = undefined
    vibrate(15)
    if (isAuto) pause.start()
    else if (tossed.value.length === 6) rest.start()
    else isBusy.value = false
  }

  /** What has been tossed stays; after six lines there is only the board left to make. */
  function goOn() {
    isBusy.value = true
    if (tossed.value.length < 6) toss()
    else rest.start()
  }

  function begin(auto: boolean) {
    if (isBusy.value) return
    isAuto = auto
    goOn()
  }

  // The app was closed between the last toss and the board.
  if (tossed.value.length === 6) goOn()
  watch(() => tossed.value.length, (length) => length || (coins.value = coinsOf()))
  return { lines, news, coins: readonly(coins), falling: readonly(falling), tossOne: () => begin(false), tossAll: () => begin(true) }
}
