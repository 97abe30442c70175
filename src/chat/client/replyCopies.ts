import { promiseTimeout } from '@vueuse/core'
import type { PendingReply } from '../chatRecords'
import { getLatestReply, getReply, type ServerReply } from './aiService'

/** All in ms. */
const ASKED_EVERY = 2000
const ASKED_FOR = 120_000

/** The service's copies of a reply, one after the other, as long as it writes on it or can't be reached. */
export async function* copiesOf(replyId: string, known?: ServerReply) {
  const end = Date.now() + ASKED_FOR
  for (let copy = known ?? (await getReply(replyId)); ; copy = await getReply(replyId)) {
    yield copy
    if ((copy.status !== 'generating' && !copy.networkError) || Date.now() >= end) return
    await promiseTimeout(ASKED_EVERY)
  }
}

/** Later the service may only know a reply as the latest of the account. */
export async function findOldReply({ replyId }: PendingReply): Promise<ServerReply> {
  const latest = await getLatestReply()
  return latest.reply_id === replyId ? latest : getReply(replyId)
}
