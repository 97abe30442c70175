import { computed, shallowRef } from 'vue'
import { useBegun } from '@/components/useBegun'
import { getUserSeed } from '@/chance/userSeedRecords'
import { logError } from '@/core/errors'
import { emit } from '@/core/eventBus'
import { begunOf, getHistoryById, updateHistoryRecord } from '@/core/historyStore'
import { getRaw } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { getStorage, isRecord } from '@/core/storage'
import type { MatterId } from '@/matters/divinationTypeTable'
import type { PutRight } from '@/matters/firstWords'
import { useReading } from '@/matters/useReading'
import { textsOfReading } from '../answers'
import { freshReadings, oldReading, readAnew } from '../readingRecords'
import { interpretReading } from '../readings'
import { type StoredReading, validateResult } from '../resultValidator'
import { drawWaiying, waiyingLibrary } from '../waiying'

/** What an address can bring: the id of a reading in the history, a reading as JSON, or the name of the stored value that holds one. */
interface ResultOptions {
  id?: string
  share?: string
  key?: string
  data?: string
}

const logger = createModuleLogger('ResultPage')

// ---------- Where a reading comes from ----------

function parse(json?: string): unknown {
  try {
    return json && JSON.parse(json)
  } catch (error) {
    logger.error('解析传入数据失败', { error: String(error) })
    return undefined
  }
}

/** Whoever made the link, the reading isn't in this user's history, nothing of his is changed by it, and its omen is one of ours. */
function fromElsewhere(value: unknown): StoredReading {
  const reading = validateResult(value)
  return { ...reading, id: '', waiying: waiyingLibrary.includes(reading.waiying) ? reading.waiying : '' }
}

/** A reading that somebody shares. It comes without its matter. */
function sharedReading({ key, data }: ResultOptions): StoredReading | undefined {
  const stored = key ? getStorage(key) : undefined
  try {
    return { ...fromElsewhere(isRecord(stored) && stored.benGua ? stored : parse(data)), matter: null }
  } catch (error) {
    logger.error('处理分享数据失败', { error: String(error) })
    return undefined
  }
}

function ownReading({ id, data }: ResultOptions): StoredReading | undefined {
  const known = freshReadings.open(id) ?? (id && getHistoryById(id))
  if (known) return validateResult(known)
  if (id) return undefined
  const linked = parse(data)
  if (linked) return fromElsewhere(linked)
  const old = oldReading()
  return isRecord(old) && old.benGua ? validateResult(old) : undefined
}

/** A reading from before there were omens gets one now, and keeps it. */
function withOmen(reading: StoredReading): StoredReading {
  if (reading.waiying) return reading
  const { waiying, index } = drawWaiying(getUserSeed())
  if (reading.id) updateHistoryRecord(reading.id, { waiying, waiyingData: { waiying, index, timestamp: Date.now() } })
  return { ...reading, waiying, waiyingIndex: index }
}

/** What somebody else has cast is no deed of the user's. */
function announce({ id, createTime, benGua, tiYong, divinationType, method }: StoredReading) {
  if (!tiYong || !id || !createTime) return
  emit('reading:shown', {
    id,
    castAt: createTime,
    guaId: `${benGua.shangGua.number}_${benGua.xiaGua.number}`,
    divinationType: divinationType || method,
    relationType: tiYong.relationType,
    tiGuaWuxing: tiYong.tiGua.wuxing,
    yongGuaWuxing: tiYong.yongGua.wuxing,
  })
}

// ---------- The page's reading ----------

/** Finds the reading to show: what was handed over, or what the address names. */
export function useResult(options: ResultOptions) {
  /** In Chinese; what it says in other languages stands under `result.errors`. */
  const fault = shallowRef('')
  const shared = options.share ? sharedReading(options) : undefined

  function find(): StoredReading | undefined {
    if (shared) return withOmen(shared)
    try {
      const own = ownReading(options)
      const found = own && withOmen(own)
      if (found) announce(found)
      return found
    } catch (error) {
      fault.value = logError(error, 'result.page.load').message
      return undefined
    }
  }

  const { reading, isUrgent, show } = useReading<StoredReading>(options.id, { find, idOf: ({ id }) => id, askedIn: (shown) => shown, textsOf: textsOfReading })
  const interpretation = computed(() => reading.value && interpretReading(reading.value, begunOf(reading.value.id)))
  useBegun(() => reading.value?.id, () => interpretation.value?.answer?.begun)
  return {
    reading,
    interpretation,
    isShared: Boolean(shared),
    isUrgent,
    ask: (anew: PutRight<MatterId>) => void show(readAnew(reading.value!, anew)),
    fault: computed(() => fault.value && (getRaw<Record<string, string>>('result.errors', {})[fault.value] || fault.value)),
  }
}
