import { AsyncLocalStorage } from 'node:async_hooks'
import { vi } from 'vitest'

/** One run of the app on a phone, from its start until it is closed. */
export interface Run {
  phone: Phone
  /** Nothing that is still under way reaches the phone or the network any more. */
  isOver: boolean
  /** What it has read of the cloud, by the part. */
  seen: Map<string, ReadonlySet<string>>
  /** Which writing of each part that was. */
  versions: Map<string, number>
}

export const newRun = (phone: Phone): Run => ({ phone, isOver: false, seen: new Map(), versions: new Map() })

/** What a phone has of its own: a store and a clock. */
export class Phone {
  store = new Map<string, string>()
  /** In ms, before the right time. */
  ahead = 0
  /** How many characters the store takes. */
  room = Infinity
  /** After so many more writes the app is closed. */
  writesLeft = Infinity

  get size() {
    return [...this.store.values()].reduce((sum, text) => sum + text.length, 0)
  }

  write(run: Run, key: string, text?: string) {
    if (--this.writesLeft < 0) run.isOver = true
    if (run.isOver) return
    if (text === undefined) return void this.store.delete(key)
    if (this.room < Infinity && this.size - (this.store.get(key)?.length ?? 0) + text.length > this.room) throw new Error('full')
    this.store.set(key, text)
  }
}

const running = new AsyncLocalStorage<Run | undefined>()

/** What happens here, and all that follows from it, happens on that phone. */
export const onPhone = <Result>(run: Run, work: () => Result) => running.run(run, work)
export const offPhone = <Result>(work: () => Result) => running.run(undefined, work)

const RealDate = Date
let passed = 0

/** Time goes by on every phone; the service stands still. */
export const passTime = (ms: number) => void (passed += ms)

/** Lets each phone have its own store, clock and line, in place of the browser's. */
export function installPhones(call: (run: Run, url: URL, init: RequestInit) => Promise<unknown>) {
  const now = () => RealDate.now() + (running.getStore() ? passed + running.getStore()!.phone.ahead : 0)
  const current = () => running.getStore()!
  const store = Object.create({
    getItem: (key: string) => current().phone.store.get(key) ?? null,
    setItem: (key: string, text: string) => current().phone.write(current(), key, text),
    removeItem: (key: string) => current().phone.write(current(), key),
  })
  vi.stubGlobal('localStorage', new Proxy(store, {
    ownKeys: () => [...current().phone.store.keys()],
    getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
  }))
  vi.stubGlobal('Date', class extends RealDate {
    static now = now
    constructor(...given: [] | [number]) {
      super(...(given.length ? given : [now()] as [number]))
    }
  })
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => call(current(), new URL(url), init))
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => new AbortController().signal)
}
