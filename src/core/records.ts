import { shallowRef } from 'vue'
import { onStoredElsewhere, readStored, removeStored, type Stored, storedKeys, writeText } from '@/platform/store'
import { emit } from './eventBus'
import { createModuleLogger } from './logger'
import { forgetUndo, putText, rememberForUndo, undo, undoUnfinished } from './undoLog'

/** With the account goes what belongs to one person; what belongs to the device stays whoever signs in. */
export type Owner = 'account' | 'device'

/** The other records of two copies that are being joined. */
export interface Beside {
  mine<V>(record: StoredRecord<V>): V
  theirs<V>(record: StoredRecord<V>): V
}

export interface RecordRules<T> {
  owner: Owner
  /** A guest takes it along into any account that he signs in to, or only into a new one. */
  ofGuests?: 'any' | 'new'
  /** Where other versions look for it in the backup, as `settings.theme`. Without it, under its own key. */
  place?: string
  /** An empty text in the backup was chosen. Without this it says that another version had nothing there. */
  mayBeEmpty?: boolean
  /**
   * Makes sense of whatever is stored, and of undefined when nothing is. Repairs or drops what is broken, keeps unknown fields,
   * and throws when nothing can be made of it: then the record is never written over.
   */
  read(stored: unknown): T
  /**
   * Joins two devices' copies. `synced` is what both had when they last agreed, where that is known. A device that is new to the
   * account gives its own copy for it, so that what the account has earned and chosen holds.
   * A record without it goes with the account, but isn't carried from one device to another.
   */
  merge?(mine: T, theirs: T, synced?: T, beside?: Beside): T
  /** Amounts in it, as `qiYun.balance`, that every device adds to and takes from. */
  sums?: readonly string[]
  /** Amounts that every device only adds to. A star stands for any key, as in `mascots.*.experience`. */
  tallies?: readonly string[]
  /** Prices by the thing that was bought. Bought on two devices, it is paid once `from` the sum. */
  bought?: { prices: string; from: string }
  /** What follows from other records as well, counted anew once copies of all of them have been joined. */
  recount?(now: T): T
  /** A mere choice or flag: where it can't be read, a new one may take its place. */
  replaceable?: boolean
  /** Opens the account, so no copy takes it along that leaves the app, as backups of the phone do. */
  secret?: boolean
}

export interface StoredRecord<T> extends Readonly<RecordRules<T>> {
  readonly key: string
  /** Reactive. Nobody changes the value itself. */
  get(): T
  /** What is stored at this moment, though another tab may just have written it. */
  now(): T
  /** Reactive. Nothing stored is not the same as something empty, nor as something damaged. */
  state(): Stored['state']
  /** Reads, changes and writes in one go. False when nothing was written: the step gave nothing new, or the store can't take it. */
  change(step: (now: T) => T | undefined): boolean
  /** Removes it from this device, readable or not. Nobody is told, so that no other copy follows. */
  forget(): boolean
}

interface Copy<T> {
  /** When it was read, in ms. */
  at: number
  stored: Stored
  state: Stored['state']
  value: T
}

const logger = createModuleLogger('Storage')
const records = new Map<string, StoredRecord<unknown>>()
/** Each finds those records of its kind that are stored. */
const families: (() => void)[] = []

// Before anybody reads a record.
undoUnfinished()

/** What this tab knows of a key. A stored text is parsed again only when it has changed. */
function copyOf<T>(key: string, read: RecordRules<T>['read']) {
  let copy: Copy<T> | undefined
  const version = shallowRef(0)

  function understand(stored: Stored): Copy<T> {
    const at = Date.now()
    try {
      if (stored.state === 'unreadable') throw new Error(stored.reason)
      // Other versions write null or an empty text for "nothing".
      const isEmpty = stored.state === 'missing' || stored.value === null || stored.value === ''
      return isEmpty ? { at, stored, state: 'missing', value: read(undefined) } : { at, stored, state: 'found', value: read(stored.value) }
    } catch (error) {
      if (stored.text !== undefined) logger.error('读取存储失败', { key, reason: String(error) })
      return { at, stored, state: 'unreadable', value: read(undefined) }
    }
  }

  /** Whoever has been shown the copy of before is told of the new one. */
  function keep(next: Copy<T>): Copy<T> {
    const isNews = Boolean(copy)
    copy = next
    if (isNews) version.value++
    return next
  }

  /** What the store holds at this moment. */
  function look(): Copy<T> {
    const stored = readStored(key, copy?.stored)
    // A clock that was set back makes days to come of days that had been, and these may count for nothing.
    return copy?.stored === stored && copy.at <= Date.now() ? copy : keep(understand(stored))
  }

  /** Reactive, and without a look into the store. */
  function seen(): Copy<T> {
    void version.value
    return copy ?? look()
  }

  onStoredElsewhere((changed) => {
    if (copy && (changed ?? key) === key) look()
  })
  return { keep, look, seen }
}

/** Declares something that the app remembers. Its stored form is the JSON of its value. */
export function storedRecord<T>(key: string, rules: RecordRules<T>): StoredRecord<T> {
  const { keep, look, seen } = copyOf(key, rules.read)

  function putBack(before: Stored) {
    putText(key, before.text)
    look()
  }

  function write(value: T): boolean {
    const text = JSON.stringify(value)
    const done = writeText(key, text)
    if (done) keep({ at: Date.now(), stored: { state: 'found', text, value }, state: 'found', value })
    else logger.error('写入存储失败', { key })
    return done
  }

  const record: StoredRecord<T> = {
    ...rules,
    key,
    get: () => seen().value,
    now: () => look().value,
    state: () => seen().state,

    change(step) {
      const { stored, state, value } = look()
      // A store that can't be read at all takes nothing either.
      if (state === 'unreadable' && !(rules.replaceable && stored.text !== undefined)) return false
      const next = step(value)
      if (next === undefined || next === value) return false
      emit('record:changing', { key, isShared: Boolean(rules.merge) })
      if (pending) rememberForUndo(key, stored.text)
      if (!write(next)) return false
      settle({ putBack: () => putBack(stored), tell: () => emit('record:changed', { key, owner: rules.owner, isShared: Boolean(rules.merge) }) })
      return true
    },

    forget() {
      const { stored } = look()
      if (pending) rememberForUndo(key, stored.text)
      const done = removeStored(key)
      look()
      settle({ putBack: () => putBack(stored) })
      return done
    },
  }
  records.set(key, record)
  return record
}

/** Records of one kind, one for each reading or user, under keys that begin alike. */
export function storedRecords<T>(prefix: string, rules: RecordRules<T>): (name: string) => StoredRecord<T> {
  const recordOf = (name: string) => (records.get(prefix + name) as StoredRecord<T> | undefined) ?? storedRecord(prefix + name, rules)
  families.push(() => storedKeys().filter((key) => key.startsWith(prefix)).forEach((key) => recordOf(key.slice(prefix.length))))
  return recordOf
}

// ---------- Changes that belong together ----------

interface Change {
  putBack: () => void
  tell?: () => void
}

/** Those that wait for the others that belong to them. */
let pending: Change[] | undefined

function settle(change: Change) {
  if (pending) pending.push(change)
  else change.tell?.()
}

/** All or nothing, also when the app is closed in their midst: when one change writes nothing, those before it go back. Between them nobody may `await`. */
export function changeTogether(...changes: (() => boolean)[]): boolean {
  const outer = pending
  const own: Change[] = (pending = [])
  let done = false
  try {
    done = changes.every((change) => change())
  } finally {
    pending = outer
    const putBack = () => [...own].reverse().forEach((change) => change.putBack())
    if (!done && !outer) undo(putBack)
    else if (!done) putBack()
    else if (!outer) forgetUndo()
    // Whoever goes on in spite of a failure may fail as well.
    if (done) own.forEach(settle)
    else outer?.push({ putBack })
  }
  return done
}

/** Puts a sound value, as from the cloud, in place of a text that can't be read. That is put aside, where there is room. */
export function heal<T>(record: StoredRecord<T>, value: T): boolean {
  const { text } = readStored(record.key)
  if (text) writeText(`velmora_damaged_${record.key}`, text)
  return record.forget() && record.change(() => value)
}

/** As one of them: a value that stands there already is done, too. */
export const put = <T>(record: StoredRecord<T>, value: T) => () => record.change(() => value) || record.get() === value

// ---------- All records of the app ----------

let loadDeclarations: () => Promise<unknown> = async () => {}

/** Records are declared in their rooms, most of which load with their pages. This brings them all. */
export function registerRecords(load: () => Promise<unknown>) {
  loadDeclarations = load
}

async function findAll(): Promise<readonly StoredRecord<unknown>[]> {
  await loadDeclarations()
  for (const findRecords of families) findRecords()
  return [...records.values()]
}

/** For the backup and a change of account: there is no second list. */
export const recordsOf = async (owner: Owner) => (await findAll()).filter((record) => record.owner === owner)

export const secretKeys = async () => (await findAll()).filter(({ secret }) => secret).map(({ key }) => key)
