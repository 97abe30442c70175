/*
 * Times the joining of an account's records with their copy in the cloud. A fake store gets two
 * pets, 38 items and a hundred readings with chats; these become JSON, and that is parsed into
 * fifty copies before any round begins. Each round then joins one copy by `takeBiz` and
 * `takeHistory`, so parsing stays out of the measurement.
 */
import { bench, describe } from 'vitest'
import { takeBiz, takeHistory } from '@/account/backup/takeCopies'
import { readings } from '@/core/historyRecords'
import { recordsOf } from '@/core/records'
import { mascotData, newPet } from '@/pets/pet/petRecords'
import { useFakeStorage } from '@/platform/fakeStorage'
import './allRecords'

const message = (n: number) => ({ role: n % 2 ? 'assistant' : 'user', content: `${'体用相生，所问之事可成。'.repeat(60)}${n}` })
const messages = Array.from({ length: 10 }, (_, n) => message(n))
const reading = (n: number) => ({ id: `div_${n}`, createTime: n + 1, aiConversation: { updatedAt: 1, visibleMessages: messages, conversationHistory: messages } })

useFakeStorage()
const records = await recordsOf('account')
mascotData.change((game) => ({ ...game, mascots: { tuan: newPet({ level: 9 }), jiu: newPet() }, ownedItems: Array.from({ length: 38 }, (_, n) => `item${n}`) }))
// The newest comes first: `createTime` falls from 100 to 1.
readings.change(() => Array.from({ length: 100 }, (_, n) => reading(99 - n)))
const history = JSON.stringify(readings.get())
const pets = JSON.stringify(takeBiz(records, undefined).news)

/** As it comes from the cloud, so without its reading as JSON. */
const copies = Array.from({ length: 50 }, () => ({ history: JSON.parse(history) as unknown, pets: JSON.parse(pets) as unknown }))
let next = 0

describe('joining with the copy in the cloud, at most 5 ms', () => {
  bench('a hundred readings with chats, and all other records', () => {
    // The copies go round: the 51st call gets the first one again.
    const copy = copies[next++ % copies.length]!
    takeBiz(records, copy.pets)
    takeHistory(records, copy.history)
  })
})
