import { addBusinessDays } from '@/core/businessDate'
import type { HistoryRecord } from '@/core/historyRecords'
import type { CheckInData } from '@/pets/checkIn/checkInRecords'
import type { GameData } from '@/pets/pet/petRecords'

/** A copy of an account's records, on a phone or in the cloud: what is stored by the key of a record. */
export type Copy = (key: string) => unknown

const upTo = (count: number) => Array.from({ length: count }, (_, at) => at + 1)

/** What a reading tells ends with the reading. */
function factsOfReading({ id, aiConversation }: HistoryRecord, isStarred: boolean) {
  const { visibleMessages = [] } = (aiConversation ?? {}) as { visibleMessages?: { content: string }[] }
  return [`reading ${id}`, ...(isStarred ? [`star ${id}`] : []), ...visibleMessages.map(({ content }) => `message ${id} ${content}`)]
}

/** All that the user has gained, each as a text of its own. */
export function factsIn(copy: Copy): Set<string> {
  const read = <T>(key: string, nothing: T) => (copy(key) as T) || nothing
  const game = read<Partial<GameData>>('mascotData', {})
  const starred = read<string[]>('velmora_favorites', [])
  const registerDate = read('registerDate', '')
  return new Set([
    ...read<HistoryRecord[]>('velmora_history', []).flatMap((reading) => (reading.deletedAt ? [] : factsOfReading(reading, starred.includes(reading.id)))),
    ...Object.entries(game.mascots ?? {}).flatMap(([id, { level }]) => upTo(level).map((reached) => `level ${id} ${reached}`)),
    ...[...(game.ownedItems ?? []), ...(game.titles ?? []), ...(game.ownedAvatarFrames ?? [])].map((name) => `prize ${name}`),
    ...read<string[]>('unlockedAchievements', []).map((id) => `achievement ${id}`),
    ...[...read('userSeed', '')].flatMap((digit, day) => (digit === '0' ? [] : [`check-in ${addBusinessDays(registerDate, day)}`])),
    ...upTo(read<Partial<CheckInData>>('checkInData', {}).totalDays ?? 0).map((days) => `days ${days}`),
  ])
}

/** What the user chose last: theme, pet, title, the name of a pet, time zone. */
export const CHOICES: readonly ((copy: Copy) => string)[] = [
  (copy) => `theme ${copy('app_theme') || ''}`,
  (copy) => `pet ${copy('userMascot') || ''}`,
  (copy) => `title ${(copy('mascotData') as Partial<GameData> | undefined)?.equippedTitle ?? ''}`,
  (copy) => `name ${(copy('mascotData') as Partial<GameData> | undefined)?.mascots?.tuan?.customName ?? ''}`,
  (copy) => `zone ${(copy('velmora_settings') as { timeZone?: { tz: string } } | undefined)?.timeZone?.tz ?? ''}`,
]
