import { type Field, type ValueOf, chosen, count, flag, group, listOf, wholeRecord } from '@/core/fields'
import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { type CollectedSkin, findMissingSkins } from './skinPool'

const isDay = (entry: unknown): entry is number => typeof entry === 'number'
const days = listOf(isDay)

/** In their order, whichever was claimed first. */
const claimedDays: Field<readonly number[]> = { ...days, merge: (mine, theirs) => days.merge(mine, theirs).toSorted((a, b) => a - b) }

/** When the gift began, in ms. */
const startTime = chosen(count.read)

// ---------- Seven days ----------

const week = group({ claimedDays, totalClaimed: count, startTime, completed: flag })

type Signin7Data = ValueOf<typeof week>

export const signin7Data = storedRecord('signin_7day_data', {
  owner: 'account',
  place: 'signin7Data',
  ...wholeRecord<Signin7Data>({
    read(stored) {
      const gift = week.read(stored)
      return { ...gift, totalClaimed: gift.totalClaimed || gift.claimedDays.length }
    },
    merge(mine, theirs, synced) {
      const gift = week.merge(mine, theirs, synced)
      return { ...gift, totalClaimed: gift.claimedDays.length }
    },
  }),
})

// ---------- Thirty days with ten boxes ----------

const isSkin = (entry: unknown): entry is CollectedSkin => isRecord(entry) && typeof entry.key === 'string'

const month = group({
  claimedDays,
  /** In the order in which they were opened. */
  openedBoxes: days,
  /** Each stands where the box that gave it stands among the opened ones. */
  collectedSkins: listOf(isSkin),
  startTime,
  completed: flag,
})

export type MonthlySkinData = ValueOf<typeof month>

interface Box {
  day?: number
  skin?: CollectedSkin
}

const boxesOf = ({ openedBoxes, collectedSkins }: MonthlySkinData): Box[] =>
  Array.from({ length: Math.max(openedBoxes.length, collectedSkins.length) }, (_, place) => ({ day: openedBoxes[place], skin: collectedSkins[place] }))

/** A box that two devices' copies have left without a theme has the next one of the pool, the same on both. */
function fillBoxes(gift: MonthlySkinData): MonthlySkinData {
  const { openedBoxes, collectedSkins } = gift
  const empty = Math.max(0, openedBoxes.length - collectedSkins.length)
  return { ...gift, collectedSkins: [...collectedSkins, ...findMissingSkins(collectedSkins).slice(0, empty)] }
}

/** Two devices may have drawn the same theme from two boxes. One of these is then empty, and stands behind the full ones. */
function uniteBoxes(boxes: readonly Box[]) {
  const known = new Set<unknown>()
  const isNew = (value: unknown) => value !== undefined && !known.has(value) && Boolean(known.add(value))
  const news = boxes.map(({ day, skin }): Box => ({ day: isNew(day) ? day : undefined, skin: isNew(skin?.key) ? skin : undefined }))
  const isWhole = ({ day, skin }: Box) => Number(Boolean(day && skin))
  const sorted = news.toSorted((a, b) => isWhole(b) - isWhole(a))
  return { openedBoxes: sorted.flatMap(({ day }) => day ?? []), collectedSkins: sorted.flatMap(({ skin }) => skin ?? []) }
}

export const monthlySkinData = storedRecord('monthly_skin_data', {
  owner: 'account',
  place: 'monthlySkinData',
  ...wholeRecord<MonthlySkinData>({
    read: (stored) => fillBoxes(month.read(stored)),
    merge: (mine, theirs, synced) => fillBoxes({ ...month.merge(mine, theirs, synced), ...uniteBoxes([...boxesOf(theirs), ...boxesOf(mine)]) }),
  }),
})

// ---------- For who comes back ----------

const isMonth = (entry: unknown): entry is string => typeof entry === 'string'

const returning = group({
  /** In ms; 0 when there was none. */
  lastClaimTime: count,
  /** "YYYY-MM" of each claim, so that a month may stand twice. */
  monthlyClaims: { read: (stored): readonly string[] => (Array.isArray(stored) ? stored.filter(isMonth) : []), merge: (mine) => mine } as Field<readonly string[]>,
  totalClaimed: count,
})

type ReturnGiftData = ValueOf<typeof returning>

export const returnGiftData = storedRecord('returnGiftData', {
  owner: 'account',
  ...wholeRecord<ReturnGiftData>({ read: returning.read, merge: (mine, theirs) => (mine.lastClaimTime > theirs.lastClaimTime ? mine : theirs) }),
})
