// What each step through the browser's history makes of the pages that lie open. `pageStack.ts` takes the steps.

/** What the history keeps with each entry. */
export interface Entry {
  key: string
  /** Its place in the history, from 0. */
  index: number
  /** It belongs to what lies over the first page, beneath which lies another site. The way back leaves it first. */
  holds?: boolean
}

/** A page with the entry that has brought it. */
export interface OpenPage extends Omit<Entry, 'holds'> {
  path: string
  /** It stays open, wherever it lies. */
  tab: boolean
}

export interface OpenPages<P extends OpenPage = OpenPage> {
  frames: readonly P[]
  top?: P
  /** The place of the page that is seen. While another one loads, the history may already be elsewhere. */
  index: number
  /** How the page on top came there. */
  move: 'start' | 'push' | 'replace' | 'reveal' | 'back' | 'tab' | 'swipe'
}

/** So many covered pages stay alive. One that lies deeper is made anew when the user comes back to it. */
const KEPT_ALIVE = 12

// ---------- A page comes ----------

export interface Arrival {
  /** It has come in place of all that lay open. */
  closesAll?: boolean
  /** The browser itself has shown the page follow the finger, and the app shows nothing more. */
  isSwipe?: boolean
  /** Something lies over the page before, as a ceremony that fills the screen. After it the next one is simply there. */
  isRevealed?: boolean
}

function moveTo({ top, index }: OpenPages, next: OpenPage, { isSwipe, isRevealed }: Arrival): OpenPages['move'] {
  if (!top) return 'start'
  if (next.index === index) return next.tab ? 'tab' : isRevealed ? 'reveal' : 'replace'
  if (isSwipe) return 'swipe'
  return next.index > index ? 'push' : 'back'
}

/** Puts a page on top of those that lie beneath it in the history. One that lies open already is uncovered. */
export function show<P extends OpenPage>(pages: OpenPages<P>, next: P, arrival: Arrival = {}): OpenPages<P> {
  const { index, key } = next
  const before = arrival.closesAll ? [] : pages.frames
  const known = before.find((page) => (next.tab ? page.path === next.path : page.key === key))
  const stays = (page: P) => page === known || page.tab || (page.index < index && page.index >= index - KEPT_ALIVE)
  return { frames: [...before.filter(stays), ...(known ? [] : [next])], top: known ?? next, index, move: moveTo(pages, next, arrival) }
}

/** Lays a tab page beneath the others, unless it is there. */
export const prepare = <P extends OpenPage>(pages: OpenPages<P>, tab: P): OpenPages<P> =>
  pages.frames.some(({ path }) => path === tab.path) ? pages : { ...pages, frames: [...pages.frames, tab] }

// ---------- The app goes somewhere ----------

/** Steps through the history, and then the place of the new entry. */
interface Steps {
  steps: number
  index: number
}

/** The way to a page that comes on top, in place of the top one, or in place of all that lies in the history. */
export function wayTo(what: 'push' | 'replace' | 'restart', entry: Entry): Steps {
  if (what === 'push') return { steps: 0, index: entry.index + 1 }
  const index = what === 'restart' || entry.holds ? 0 : entry.index
  return { steps: index - entry.index, index }
}

/** From the first page the way back leads to the home tab. */
export const hasWayBack = ({ index, holds }: Entry) => index > 0 && !holds

// ---------- The user goes through the history ----------

/**
 * What his step asks for when it has brought him to an entry: that what lies over the page gives way, and the page stays; the
 * entry's page; or the first page beneath it, for what once lay over that has gone.
 */
export function answerTo({ index }: OpenPages, entry: Entry, hasLayer: boolean): 'dismiss' | 'open' | 'go beneath' {
  if (entry.index < index && hasLayer) return 'dismiss'
  return entry.holds ? 'go beneath' : 'open'
}

/** Whether the first page gets an entry for what lies over it, or loses it again. */
export function holdOf({ index }: OpenPages, entry: Entry, hasLayer: boolean): 'take' | 'leave' | undefined {
  if (!hasLayer) return entry.holds ? 'leave' : undefined
  return entry.index || index ? undefined : 'take'
}
