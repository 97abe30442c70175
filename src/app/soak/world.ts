/*
 * Plays a list of steps on two simulated phones that share one service in memory, and checks that
 * nothing a user gained gets lost between them. Requests don't run by themselves: they wait in
 * `calls` until a step lets them arrive, delivers them or loses them. After every step `settle`
 * compares each phone with how it looked before, and the difference is booked in `gained`,
 * `givenUp`, `gone` and `replaced`. At the end both phones sync as Anna until nothing new is
 * uploaded, and `check` holds the result against those books. Bert is there to show that accounts
 * stay apart.
 */
import { vi } from 'vitest'
import { type LocalUser, toLocalUser } from '@/account/localUser'
import { isSame } from '@/core/merges'
import { memoryStore } from '../../../service/store'
import { serviceAsFetch, serviceAt } from '../../../service/testing'
import { type App, loadApp } from './app'
import type { Marks } from '@/account/backup/copies'
import type { MascotData } from '@/pets/mascots/mascotRecords'
import { ASKS, DEEDS } from './deeds'
import { CHOICES, type Copy, factsIn } from './facts'
import { installPhones, offPhone, onPhone, passTime, Phone, type Run } from './phone'

const DAY = 86_400_000
/**
 * These two records are parts of their own in the cloud; the others lie together inside
 * `vlmq/biz`.
 */
const PLACES: Readonly<Record<string, string>> = { velmora_history: 'vlmq/history', velmora_favorites: 'vlmq/favorites' }

interface Person {
  token: string
  user: LocalUser
}

/** A request on its way, and what its sender knew of the cloud. */
interface Call {
  run: Run
  person: string
  part: string
  isUpload: boolean
  /**
   * For an upload, what the phone had read when it was sent; for a download, what the cloud holds
   * once the service has answered.
   */
  seen: ReadonlySet<string>
  hasPurse?: boolean
  request: Request
  /** The service has done it, and this is on its way back. */
  answer?: { ok: boolean; status: number; text: () => Promise<string> }
  resolve: (answer: Call['answer']) => void
  reject: (error: Error) => void
}

interface Sight {
  facts: ReadonlySet<string>
  choices: readonly string[]
  /** Whose data lie there. */
  owner: string
}

/**
 * Decides what a missing fact means: after a deed the user has given it up, after a clearing it is
 * gone unless it lies elsewhere, after an exchange it is an error.
 */
type How = 'deed' | 'clearing' | 'exchange'

interface Side {
  app: App
  phone: Phone
  run: Run
  /** How the phone looked when something happened on it last. */
  last: Sight
  /** What the user did right before the app was closed. */
  unseen?: How
  /** How often its data have been removed. */
  lives: number
  /** What it has read of the cloud, by person and part. */
  knows: Map<string, ReadonlySet<string>>
}

/**
 * `side` is 0 or 1. The events below bring `n` into their own range by a remainder, so it may be
 * any whole number from 0 up.
 */
export interface Step {
  side: number
  what: string
  n: number
}

/**
 * `setImmediate` comes after the promise callbacks that are ready, so chains that wait for nothing
 * else have run by then.
 */
const tick = () => new Promise((resolve) => setImmediate(resolve))

/** Two phones, two people and the service between them. */
export async function openWorld() {
  const store = memoryStore()
  const service = serviceAsFetch({ store })
  vi.stubGlobal('fetch', service)
  const join = async (name: string): Promise<Person> => {
    const { token, user } = await serviceAt('http://service.test').register(name)
    return { token, user: toLocalUser(user)! }
  }
  const people: Record<string, Person> = { anna: await join('anna'), bert: await join('bert') }
  const nameOf = (id: string) => Object.keys(people).find((name) => people[name]!.user.id === id) ?? ''
  const apps = [await loadApp(), await loadApp()]
  const placeOf = new Map(apps[0]!.shared.map(({ key, place = key }) => [key, place.split('.')]))

  let sides: Side[] = []
  let calls: Call[] = []
  let uploads = 0
  /** What the user has gained, what of it he has given up himself, and what nobody could save: it lay on one phone alone when that was cleared. */
  let gained = new Set<string>()
  let givenUp = new Set<string>()
  let gone = new Set<string>()
  /** For each choice those that it has replaced. They never come back. */
  let replaced = new Map<string, ReadonlySet<string>>()
  let founders = new Set<string>()
  let count = 0
  let fault: Error | undefined

  // ---------- What is where ----------

  const copyOnPhone = ({ phone }: Side): Copy => (key) => {
    const text = phone.store.get(key)
    return text === undefined ? undefined : JSON.parse(text)
  }
  const dataOf = (name: string) => store.read().accounts.find(({ id }) => id === people[name]!.user.id)!.data
  const copyInCloud = (name: string): Copy => (key) =>
    PLACES[key] ? dataOf(name)[PLACES[key]] : (placeOf.get(key) ?? [key]).reduce<unknown>((value, part) => (value as Record<string, unknown> | undefined)?.[part], dataOf(name)['vlmq/biz'])

  function look(side: Side): Sight {
    const copy = copyOnPhone(side)
    return { facts: factsIn(copy), choices: CHOICES.map((read) => read(copy)), owner: nameOf(String(copy('bizCloudActiveAccount'))) }
  }

  // A guest counts as Anna; only Bert's facts stay out of the books.
  const isAnnas = (side: Side) => side.last.owner !== 'bert'
  // Giving up a reading gives up what hangs on it: a fact whose second word is `r7` goes with
  // `reading r7`.
  const isGivenUp = (fact: string) => givenUp.has(fact) || givenUp.has(`reading ${fact.split(' ')[1]}`)
  const isElsewhere = (fact: string, here?: Side) => sides.some((side) => side !== here && isAnnas(side) && side.last.facts.has(fact)) || factsIn(copyInCloud('anna')).has(fact)
  const miss = (a: ReadonlySet<string>, b: ReadonlySet<string>) => [...a].filter((fact) => !b.has(fact) && !isGivenUp(fact))

  // ---------- What happens on a phone ----------

  /** The phone's data have been removed, or have passed to somebody else. */
  function seeNewOwner(side: Side, before: Sight, now: Sight) {
    // The number goes into the names of early deeds, which keeps those before a change of owner
    // apart from those after it.
    side.lives++
    if (before.owner === 'bert') return
    for (const fact of before.facts) if ((now.owner === 'bert' || !now.facts.has(fact)) && !isElsewhere(fact, side)) gone.add(fact)
  }

  function replace(before = '', now = '') {
    // Collects the whole chain: after a, b and c the entry for c holds both b and a, so an
    // exchange that turns c back into a is caught.
    if (now !== before) replaced.set(now, new Set([before, ...(replaced.get(before) ?? []), ...(replaced.get(now) ?? [])]))
  }

  function seeDeed(side: Side, before: Sight, now: Sight, isClearing: boolean) {
    for (const fact of now.facts) {
      if (before.facts.has(fact)) continue
      gained.add(fact)
      gone.delete(fact)
    }
    for (const fact of before.facts) {
      if (now.facts.has(fact)) continue
      if (!isClearing) givenUp.add(fact)
      else if (!isElsewhere(fact, side)) gone.add(fact)
    }
    now.choices.forEach((choice, at) => replace(before.choices[at], choice))
  }

  function seeExchange(before: Sight, now: Sight) {
    const lost = miss(before.facts, now.facts)
    if (lost.length) throw new Error(`An exchange took from a phone: ${lost.join(', ')}`)
    now.choices.forEach((choice, at) => {
      const old = before.choices[at]
      if (old && choice !== old && replaced.get(old)?.has(choice)) throw new Error(`An exchange undid the choice "${old}" for "${choice}"`)
      replace(old, choice)
    })
  }

  function see(side: Side, how: How) {
    const before = side.last
    const now = (side.last = look(side))
    if (before.owner !== now.owner) seeNewOwner(side, before, now)
    else if (now.owner === 'bert') return
    else if (how === 'exchange') seeExchange(before, now)
    else seeDeed(side, before, now, how === 'clearing')
  }

  const isClosed = ({ run }: Side) => run.isOver

  /** Something that the user does at once. */
  function act(side: Side, deed: (name: string) => unknown, how: How = 'deed') {
    if (isClosed(side)) return
    // Books what syncs have changed until now. Otherwise it would pass for the user's own doing,
    // and a fact lost in a sync would count as given up instead of raising an error.
    see(side, 'exchange')
    const name = labelOf(side)
    onPhone(side.run, () => deed(name))
    // A phone that closed in the middle of a deed isn't judged yet; `settle` looks at it once the
    // app has started again.
    if (isClosed(side)) side.unseen = how
    else see(side, how)
  }

  // For example `anna7`, or `guest8 early 0.1` on the first phone after one change of owner, while
  // no agreement is stored. `count` is never reset, so no name comes twice.
  const labelOf = (side: Side) => `${side.last.owner || 'guest'}${++count}${side.phone.store.has('velmora_agreement') ? '' : ` early ${sides.indexOf(side)}.${side.lives}`}`

  /** The app is closed, and opened again. */
  async function restart(side: Side) {
    side.run.isOver = true
    // The app no longer waits for these, but unanswered ones stay in `calls` and may still reach
    // the service. `lose` puts a new array into `calls`, so this loop goes on undisturbed over the
    // old one.
    for (const call of calls) if (call.run === side.run) lose(call, true)
    await tick()
    side.phone.writesLeft = Infinity
    side.run = { phone: side.phone, isOver: false }
    onPhone(side.run, () => {
      side.app.start()
      void side.app.settleOwner()
    })
    await tick()
  }

  /** What one person did reaches neither the other's cloud nor his phone. */
  function checkApart() {
    const texts = sides.map((side): [owner: string, text: string] => [side.last.owner, side.app.ofAccount.map(({ key }) => side.phone.store.get(key)).join()])
    for (const name of Object.keys(people)) texts.push([name, JSON.stringify(dataOf(name))])
    for (const [owner, text] of texts) {
      // The owner's own name is cut out first: for Anna, `anna3 bert4` becomes `3 bert4`, and
      // `bert4` is the stranger. What a guest did may turn up with either.
      const stranger = /(anna|bert)\d+/g.exec(text.replaceAll(owner || 'guest', ''))
      if (owner && stranger) throw new Error(`${owner} finds what ${stranger[0]} did.`)
    }
  }

  /** Lets everything come to rest that doesn't wait for an answer. */
  async function settle() {
    await tick()
    for (const side of sides) {
      if (side.run.isOver) await restart(side)
      see(side, side.unseen ?? 'exchange')
      side.unseen = undefined
    }
    checkApart()
  }

  async function signIn(side: Side, name: string) {
    const { token, user } = people[name]!
    if (onPhone(side.run, side.app.getToken) !== token) onPhone(side.run, () => (side.app.clearAccountSession(), side.app.saveSession(token, user)))
    // Waiting for the sync itself would never end here, as its answers come only when something
    // delivers them.
    onPhone(side.run, () => void side.app.fullSync())
    await settle()
  }

  // ---------- What happens on the line ----------

  function call(run: Run, url: URL, init: RequestInit) {
    const side = sides.find(({ phone }) => phone === run.phone)
    if (run.isOver || !side || !url.pathname.endsWith('/apps/data')) return Promise.reject(new Error('offline'))
    const request = new Request(url, init)
    const person = Object.keys(people).find((name) => request.headers.get('Authorization') === `Bearer ${people[name]!.token}`) ?? ''
    const isUpload = init.method === 'POST'
    const part: string = isUpload ? JSON.parse(String(init.body)).key : url.searchParams.get('key')!
    return new Promise((resolve, reject) => calls.push({ run, person, part, isUpload, seen: side.knows.get(person + part) ?? new Set(), request, resolve, reject }))
  }

  async function arrive(call: Call) {
    // A request that has arrived already must not reach the service a second time.
    if (call.answer) return
    const before = factsIn(copyInCloud('anna'))
    const response = await offPhone(() => service(call.request))
    const text = await response.text()
    call.answer = { ok: response.ok, status: response.status, text: async () => text }
    if (call.isUpload) uploads++
    else if (call.person) {
      call.seen = factsIn(copyInCloud(call.person))
      call.hasPurse = Boolean((copyInCloud(call.person)('mascotData') as MascotData | undefined)?.qiYun.updatedAt)
    }
    if (!call.isUpload || call.person !== 'anna') return
    for (const fact of miss(before, factsIn(copyInCloud('anna')))) {
      // An upload may not remove what its sender had read. What the sender couldn't know of may
      // vanish, and is `gone` if it lies nowhere else.
      if (call.seen.has(fact)) throw new Error(`An upload of ${call.part} took from the cloud what its sender had read there: ${fact}`)
      if (!isElsewhere(fact)) gone.add(fact)
    }
  }

  async function deliver(call: Call) {
    await arrive(call)
    calls = calls.filter((other) => other !== call)
    const side = sides.find(({ phone }) => phone === call.run.phone)!
    // Knowledge comes with the delivery; an answer that gets lost teaches the phone nothing.
    if (!call.isUpload) side.knows.set(call.person + call.part, call.seen)
    // If the cloud showed no purse, what this phone earned early counts in `checkBalance`; if it
    // showed one, it doesn't. The name matches the end of an early label.
    if (!call.isUpload && call.person && call.part === 'biz' && !side.phone.store.has('velmora_agreement')) {
      const name = `${sides.indexOf(side)}.${side.lives}`
      if (call.hasPurse) founders.delete(name)
      else founders.add(name)
    }
    call.resolve(call.answer)
  }

  /** The phone gives up; the request may still arrive. */
  function lose(call: Call, isStray: boolean) {
    call.reject(new Error('lost'))
    if (!isStray || call.answer) calls = calls.filter((other) => other !== call)
  }

  async function deliverAll() {
    while (calls.length) {
      await deliver(calls[0]!)
      await settle()
    }
  }

  // ---------- A history ----------

  installPhones(call)

  const EVENTS: Readonly<Record<string, (side: Side, n: number) => unknown>> = {
    clear: (side) => act(side, side.app.clearHistory, 'clearing'),
    signOut: (side) => onPhone(side.run, side.app.clearAccountSession),
    anna: (side) => signIn(side, 'anna'),
    bert: (side) => signIn(side, 'bert'),
    close: restart,
    // Leaves the phone 0 to 11 more writes, so 14 gives 2. While its room is limited, the number
    // of writes is not.
    closeSoon: ({ phone }, n) => (phone.writesLeft = phone.room < Infinity ? Infinity : n % 12),
    fill: ({ phone }) => ((phone.room = phone.size), (phone.writesLeft = Infinity)),
    empty: ({ phone }) => (phone.room = Infinity),
    turnClock: ({ phone }, n) => (phone.ahead = ((n % 9) - 4) * DAY),
    day: () => passTime(DAY),
    deliver: (_side, n) => (calls.length ? deliver(calls[n % calls.length]!) : undefined),
    arrive: (_side, n) => (calls.length ? arrive(calls[n % calls.length]!) : undefined),
    // With an even `n` an unanswered request may still reach the service later; with an odd one it
    // is dropped for good.
    lose: (_side, n) => (calls.length ? lose(calls[n % calls.length]!, n % 2 === 0) : undefined),
  }

  async function take({ side: at, what, n }: Step) {
    const side = sides[at]!
    if (DEEDS[what]) act(side, (name) => DEEDS[what]!(side.app, n, name))
    else if (ASKS[what]) onPhone(side.run, () => void ASKS[what]!(side.app, n, (deed) => act(side, deed)).catch((error: Error) => (fault ??= error)))
    else await EVENTS[what]!(side, n)
    await settle()
  }

  function begin() {
    fault = undefined
    // The accounts and their tokens last through all histories; only their data are emptied.
    for (const account of store.read().accounts) account.data = {}
    ;[gained, givenUp, gone, founders] = [new Set(), new Set(), new Set(), new Set()]
    replaced = new Map()
    calls = []
    sides = apps.map((app) => {
      const phone = new Phone()
      const run = { phone, isOver: false }
      onPhone(run, app.start)
      return { app, phone, run, lives: 0, knows: new Map(), last: { facts: new Set<string>(), choices: [], owner: '' } }
    })
    // What the start itself writes is taken as given and counts as no gain.
    for (const side of sides) side.last = look(side)
  }

  /** Both phones are well, online and Anna's, until nobody has anything new to tell. */
  async function end() {
    for (const { phone } of sides) Object.assign(phone, { room: Infinity, writesLeft: Infinity, ahead: 0 })
    await deliverAll()
    // Stops after a full round without an upload; -1 forces the first round. With 5 uploads before
    // and 2 more in the first round, 5 differs from 7, so a second follows; if that adds none, 7
    // equals 7.
    for (let round = 0, before = -1; before !== uploads; round++) {
      if (round > 9) throw new Error('The phones never agree.')
      before = uploads
      for (const side of sides) {
        await signIn(side, 'anna')
        await deliverAll()
      }
    }
  }

  function check() {
    const [values, others] = sides.map((side) => onPhone(side.run, () => new Map(side.app.shared.map((record) => [record.key, record.now()]))))
    for (const [key, value] of values!) {
      const other = others!.get(key)
      if (!isSame(value, other)) throw new Error(`The phones differ in ${key}: ${JSON.stringify(value)} and ${JSON.stringify(other)}`)
    }
    // The first phone stands for both, since their shared records were just found equal.
    const lost = miss(gained, sides[0]!.last.facts).filter((fact) => !gone.has(fact))
    if (lost.length) throw new Error(`Lost: ${lost.join(', ')}`)
    checkBalance(copyOnPhone(sides[0]!))
  }

  function checkBalance(copy: Copy) {
    const { ownedItems, qiYun } = (copy('mascotData') ?? { ownedItems: [], qiYun: { balance: 0 } }) as MascotData
    // A trace that ends in `early 0.1` counts only if `0.1` is among the founders; one that isn't
    // early counts in any case.
    const isCounted = (trace: string) => !trace.includes('early') || founders.has(trace.split(' ').at(-1)!)
    // `parseInt` reads the number at the front: `20 anna7` adds 20.
    const sum = ownedItems.filter(isCounted).reduce((total, trace) => total + parseInt(trace), 0)
    const { marks } = copy('velmora_agreement') as { marks: Marks }
    const waived = marks.shares.waived?.['mascotData.qiYun.balance'] ?? 0
    if (qiYun.balance !== sum + waived) throw new Error(`The balance is ${qiYun.balance}, but ${sum} were earned, and ${waived} waived.`)
  }

  /** Plays a history to its end. Rejects when anything that the user gained is gone, or the phones don't come to agree. */
  return async function play(steps: readonly Step[]) {
    begin()
    try {
      for (const step of steps) if (!fault) await take(step)
      if (!fault) await end()
      check()
      if (fault) throw fault
    } finally {
      // The runs end first, so that whatever the rejections set off can send no new request. The
      // tick lets it die down before another history begins.
      for (const { run } of sides) run.isOver = true
      for (const call of calls) call.reject(new Error('over'))
      await tick()
    }
  }
}

/**
 * Besides deeds and asks, only two of the events are listed; others, such as `close` or `deliver`,
 * must be named separately.
 */
export const STEPS: readonly string[] = [...Object.keys(DEEDS), ...Object.keys(ASKS), 'clear', 'signOut']
