import { createModuleLogger } from './logger'
import type { Owner } from './records'

/** What is told across rooms, with what comes along. */
interface AppEvents {
  'app:show': undefined
  'app:hide': undefined
  'app:user-login': { uid: string; isAnonymous: boolean }
  /** Whoever was there before, guest or not, has left. */
  'app:user-logout': undefined
  /** This tab is about to write a stored record. Whoever must know of it even if the app is closed right afterwards notes it now. */
  'record:changing': { key: string; isShared: boolean }
  /** This tab has written a stored record, together with all that belongs to the change. Shared ones are carried to the user's other devices. */
  'record:changed': { key: string; owner: Owner; isShared: boolean }
  /** A Meihua reading is on the screen, new or opened again. */
  'reading:shown': ReadingFacts
  /** The user looks at his history; how many readings and favourites he has. */
  'history:shown': { total: number; favorites: number }
  /** Reached just now, and never told before. */
  'achievement:unlock': AchievementNotice
}

/** What achievements count of a reading. */
export interface ReadingFacts {
  /** Of the reading in the user's history. */
  id: string
  /** When it was cast, in ms. */
  castAt: number
  /** Numbers of the upper and the lower trigram, as "4_3". */
  guaId: string
  divinationType: string
  relationType: string
  tiGuaWuxing: string
  yongGuaWuxing: string
}

/** An achievement; `achievements.ach.<id>` says what it is. */
export interface AchievementNotice {
  id: string
  /** An emoji that stands for its picture. */
  badge: string
  rarity: 'rare' | 'epic' | 'legend' | 'mythical' | 'chaotic'
}

type Handler<T> = (payload: T) => void

const logger = createModuleLogger('EventBus')
const handlers = new Map<keyof AppEvents, Handler<never>[]>()

/** Hears an event until the returned function is called. */
export function on<E extends keyof AppEvents>(event: E, handler: Handler<AppEvents[E]>): () => void {
  const entry = (payload: AppEvents[E]) => handler(payload)
  handlers.set(event, [...(handlers.get(event) ?? []), entry])
  return () => handlers.set(event, (handlers.get(event) ?? []).filter((other) => other !== entry))
}

/** Calls everybody who hears the event now, in order; one that fails stops nobody. */
export function emit<E extends keyof AppEvents>(event: E, ...payload: undefined extends AppEvents[E] ? [AppEvents[E]?] : [AppEvents[E]]) {
  for (const handler of handlers.get(event) ?? []) {
    try {
      handler(payload[0] as never)
    } catch (error) {
      logger.error('EventBus error:', { event, error: String(error) })
    }
  }
}
