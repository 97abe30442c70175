import { randomBytes } from 'node:crypto'
import { mkdirSync, readFileSync, renameSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import type { Scenario } from './ai/cases.ts'
import { FULL_PURSE, type Purse } from './ai/purse.ts'
import type { Announcement, Purpose, Reply } from './protocol.ts'

export interface Account {
  id: string
  username: string
  userNo: string
  nickname: string
  email: string
  /** Salt and hash. */
  password: string
  /** Tokens of an earlier count are no longer good. */
  signedOut: number
  /** By app and key, as "vlmq/history". */
  data: Record<string, unknown>
  purse: Purse
  /** How the AI answers. */
  scenario: Scenario
  /** The newest last. */
  replies: KeptReply[]
}

export interface KeptReply extends Reply {
  app_id: string
}

/** What an account begins with. A file from an earlier version may lack some of it. */
export const newAccount = () => ({ signedOut: 0, data: {}, purse: FULL_PURSE, scenario: 'normal' as const, replies: [] })

export interface EmailCode {
  email: string
  purpose: Purpose
  code: string
  sentAt: number
}

interface State {
  accounts: Account[]
  codes: EmailCode[]
  /** Null: the service's own. */
  announcements: Announcement[] | null
}

export interface Store {
  /** Signs the tokens. */
  secret: Uint8Array
  read(): State
  /** Reads, edits and keeps in one go. An edit that may refuse does so before it changes anything. */
  change<Result>(edit: (state: State) => Result): Result
}

/** Does nothing where the account is gone. */
export const changeAccount = <Result>(store: Store, id: string, edit: (account: Account) => Result): Result | undefined =>
  store.change(({ accounts }) => {
    const account = accounts.find((one) => one.id === id)
    return account && edit(account)
  })

const nothing = (): State => ({ accounts: [], codes: [], announcements: null })

export function memoryStore(): Store {
  const state = nothing()
  return { secret: randomBytes(32), read: () => state, change: (edit) => edit(state) }
}

/** Keeps everything in one file. Two servers may use it at the same time. */
export function fileStore(folder: string): Store {
  const file = path.join(folder, 'accounts.json')
  const timeOfFile = () => statSync(file, { throwIfNoEntry: false })?.mtimeMs
  let state = nothing()
  let readAt: number | undefined

  function read() {
    const written = timeOfFile()
    if (written !== readAt) state = written ? parse(readFileSync(file, 'utf8')) : nothing()
    readAt = written
    return state
  }

  return {
    secret: secretIn(folder),
    read,
    change(edit) {
      const result = edit(read())
      const draft = `${file}.${process.pid}`
      writeFileSync(draft, JSON.stringify(state), { mode: 0o600 })
      renameSync(draft, file)
      readAt = timeOfFile()
      return result
    },
  }
}

function parse(text: string): State {
  const state: State = JSON.parse(text)
  return { ...state, accounts: state.accounts.map((account) => ({ ...newAccount(), ...account })) }
}

/** Made at the first start. */
function secretIn(folder: string): Uint8Array {
  const file = path.join(folder, 'secret.key')
  mkdirSync(folder, { recursive: true })
  try {
    writeFileSync(file, randomBytes(32), { flag: 'wx', mode: 0o600 })
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error
  }
  return readFileSync(file)
}
