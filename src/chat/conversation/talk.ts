import { shallowRef } from 'vue'
import { t } from '@/core/i18n'
import { whenIdle } from '@/platform/screen'
import { readPersonaPrefs } from '../persona/personaPrefs'
import { type AiChatGuaInfo, historyIdOf } from '../reading/askedReading'
import type { Event } from './chatAnswer'
import { answerIn, EMPTY, fromRecord, happen, isBusy, isStarted, toRecord } from './conversation'
import { keepConversation, storedConversation } from './keepConversation'
import { notePending } from './pendingReply'

/** Those with a page or an answer under way, by the ids of their readings. An answer goes on when its page is closed. */
const open = new Map<string, Talk>()

export type Talk = ReturnType<typeof openTalk>

/** What is said about a reading, as it stands and as it is stored. */
function openTalk(info: AiChatGuaInfo) {
  const historyId = historyIdOf(info)
  const pending = notePending(historyId)
  const stored = storedConversation(historyId)
  const now = shallowRef(stored ? fromRecord(stored) : EMPTY)
  /** It stays the same from the first question on. */
  const persona = shallowRef(stored?.persona)
  /** The user reads further up. */
  const isBrowsing = shallowRef(false)
  /** The user knows what a question costs. */
  const hasAgreed = shallowRef(stored?.consumptionConfirmed ?? false)
  let isUnsaved = false
  let holders = 0

  function save() {
    if (!historyId || !now.value.history.length || !isStarted(now.value)) return
    persona.value ??= readPersonaPrefs()
    const lists = toRecord(now.value, t('aiService.streamInterrupted'))
    isUnsaved = !keepConversation({ historyId, consumptionConfirmed: hasAgreed.value, persona: persona.value, ...lists })
  }

  const talk = {
    info, historyId, pending, now, persona, isBrowsing, hasAgreed,
    /** Answers that are being fetched back, by their ids. */
    sought: new Set<string>(),

    tell: (id: string, event: Event) => void (now.value = happen(now.value, id, event)),

    /** Stores what has come of an answer. All readings are written in one go, which takes long enough to make a tap wait. */
    async settle(id: string) {
      await whenIdle()
      save()
      if (!isUnsaved && answerIn(now.value, id)?.stage === 'done') pending.forget(id)
    },

    saveRest() {
      if (isUnsaved || isBusy(now.value)) save()
    },

    /** It stays open until everybody has released it. */
    hold() {
      holders++
      if (historyId) open.set(historyId, talk)
      return () => {
        if (!--holders) open.delete(historyId)
      }
    },
  }
  return talk
}

/** All who need the talk about a reading share one. */
export const talkAbout = (info: AiChatGuaInfo): Talk => open.get(historyIdOf(info)) ?? openTalk(info)
