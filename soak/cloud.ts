import { vi } from 'vitest'
import { type LocalUser, toLocalUser } from '@/account/localUser'
import { memoryStore } from '../service/store'
import { serviceAsFetch, serviceAt } from '../service/testing'
import type { Copy } from './facts'
import { offPhone, type Run } from './phone'

/** A request, or its answer, on the way. */
export interface Call {
  run: Run
  /** Who has sent it; empty when he had just signed out. */
  person: string
  part: string
  isUpload: boolean
  /** For an upload, what its sender had read there before; for a question, what it finds. */
  seen: ReadonlySet<string>
  /** How often the part had been written by then. */
  version: number
  /** Whether a question finds a purse. */
  hasPurse?: boolean
  request: Request
  answer?: object
  /** The phone waits for no answer any more. */
  isGivenUp?: boolean
  resolve: (answer: unknown) => void
  reject: (error: Error) => void
}

const LISTS: Readonly<Record<string, string>> = { velmora_history: 'vlmq/history', velmora_favorites: 'vlmq/favorites' }

export const valueAt = (record: unknown, path: string) => path.split('.').reduce<unknown>((value, name) => (value as Record<string, unknown> | undefined)?.[name], record)

/** The service with the accounts of two people, and the line to it, on which everything may get lost or come late. */
export async function openCloud(names: readonly string[]) {
  const store = memoryStore()
  const service = serviceAsFetch({ store })
  vi.stubGlobal('fetch', service)
  const people = new Map<string, { token: string; user: LocalUser }>()
  for (const name of names) {
    const { token, user } = await serviceAt('http://service.test').register(name)
    people.set(name, { token, user: toLocalUser(user)! })
  }
  const accountOf = (name: string) => store.read().accounts.find(({ username }) => username === name)!
  let calls: Call[] = []
  /** How often each part of each person has been written. */
  const writes = new Map<string, number>()
  const noteWrite = (person: string, part: string) => void writes.set(`${person} ${part}`, writesOf(person, part) + 1)
  const writesOf = (person: string, part: string) => writes.get(`${person} ${part}`) ?? 0
  const forget = (call: Call) => void (calls = calls.filter((other) => other !== call))

  return {
    people,
    nameOf: (id: unknown) => names.find((name) => people.get(name)!.user.id === id) ?? '',
    dataOf: (name: string) => accountOf(name).data,
    clear: () => names.forEach((name) => (accountOf(name).data = {})),

    /** What the cloud has of somebody, by the places of the records. */
    copyOf: (name: string, placeOf: ReadonlyMap<string, string>): Copy => (key) =>
      LISTS[key] ? accountOf(name).data[LISTS[key]] : valueAt(accountOf(name).data['vlmq/biz'], placeOf.get(key) ?? key),

    calls: () => calls,

    /** In place of `fetch` on a phone. Only what is stored travels; tickets are never to be had. */
    call(run: Run, url: URL, init: RequestInit) {
      if (run.isOver || !url.pathname.endsWith('/apps/data')) return Promise.reject(new Error('offline'))
      const request = new Request(url, init)
      const person = names.find((name) => request.headers.get('Authorization') === `Bearer ${people.get(name)!.token}`) ?? ''
      const isUpload = init.method === 'POST'
      const part: string = isUpload ? JSON.parse(String(init.body)).key : url.searchParams.get('key')
      return new Promise((resolve, reject) => calls.push({ run, person, part, isUpload, seen: run.seen.get(part) ?? new Set(), version: run.versions.get(part) ?? 0, request, resolve, reject }))
    },

    /** The service does it; the answer is on its way back. */
    async arrive(call: Call) {
      const response = await offPhone(() => service(call.request))
      const text = await response.text()
      if (call.isUpload) noteWrite(call.person, call.part)
      else call.version = writesOf(call.person, call.part)
      call.answer = { ok: response.ok, status: response.status, text: async () => text }
    },

    noteWrite,

    isLate: ({ isUpload, person, part, version, isGivenUp }: Call) => isUpload && (isGivenUp || version !== writesOf(person, part)),

    /** What a service would do that compares them. */
    reject(call: Call) {
      call.answer = { ok: false, status: 409, text: async () => '{}' }
    },

    answer(call: Call) {
      forget(call)
      call.resolve(call.answer)
    },

    /** The service is in trouble. */
    refuse(call: Call) {
      forget(call)
      call.resolve({ ok: false, status: 503, text: async () => '' })
    },

    /** The phone gives up. A stray request may still arrive. */
    lose(call: Call, isStray: boolean) {
      call.reject(new Error('lost'))
      call.isGivenUp = true
      if (!isStray || call.answer) forget(call)
    },
  }
}

export type Cloud = Awaited<ReturnType<typeof openCloud>>
