/*
 * Gives a page its hold on the talk about a reading, and the ways to put something to the AI. The
 * state belongs to the talk, and the page gets computed views of it. A question is first entered
 * into `now` and then handed to `sendQuestion` by its id, so whatever comes in meanwhile is turned
 * away by `isBusy`. Leaving the scope saves the rest and gives up the hold.
 */
import { computed, onScopeDispose } from 'vue'
import { getLocale, t } from '@/core/i18n'
import { isSensitive } from '../persona/aiPersona'
import { readPersonaPrefs } from '../persona/personaPrefs'
import type { AiChatGuaInfo } from '../reading/askedReading'
import { chosenReplyLanguage } from '../reply/replyLanguages'
import type { Way } from './chatQuestion'
import { answerAtOnce, ask, type SentQuestion, isBusy, isInterrupted, isStarted, timeOf, unansweredIn } from './conversation'
import { resume } from './fetchBack'
import { sendQuestion } from './sendQuestion'
import { talkAbout } from './talk'

/**
 * The random part keeps apart two questions asked in the same millisecond.
 */
function newAsked(question: string, isReading: boolean): SentQuestion {
  const now = Date.now()
  return { id: `vl${now.toString(36)}${Math.random().toString(36).slice(2, 8)}`, question, isReading, timeStr: timeOf(now) }
}

export type OpenConversation = ReturnType<typeof useConversation>

/** The conversation about a reading, for a page. All pages about the same reading share what is said. */
export function useConversation(info: AiChatGuaInfo) {
  const talk = talkAbout(info)
  const { now, persona, isBrowsing, hasAgreed } = talk
  const release = talk.hold()
  onScopeDispose(() => {
    // Before the release: after the last one the talk is no longer shared, and the next page
    // starts from what is stored.
    talk.saveRest()
    release()
  })

  return {
    messages: computed(() => now.value.messages),
    isStarted: computed(() => isStarted(now.value)),
    isBusy: computed(() => isBusy(now.value)),
    isInterrupted: computed(() => isInterrupted(now.value) && !isBusy(now.value)),
    unanswered: computed(() => unansweredIn(now.value)),
    persona,
    isBrowsing,
    resume: () => resume(talk),

    /** Sends the reading. The user has just agreed to what it costs. */
    async begin(way: Way) {
      if (isBusy(now.value)) return
      hasAgreed.value = true
      const asked = newAsked('', true)
      now.value = ask(now.value, asked)
      await sendQuestion(talk, asked.id, way)
      // If nothing has come of the reading, the agreement is taken back with it.
      hasAgreed.value = isStarted(now.value)
    },

    async send(question: string, way: Way) {
      if (isBusy(now.value)) return
      const asked = newAsked(question, false)
      // Before the first save the talk has no persona yet, so the user's present choice counts.
      const { id: voice } = persona.value ?? readPersonaPrefs()
      if (isSensitive(question, voice, chosenReplyLanguage(), getLocale())) return void (now.value = answerAtOnce(now.value, asked, t('aiChat.security.sensitiveReply')))
      now.value = ask(now.value, asked)
      await sendQuestion(talk, asked.id, way, question)
    },
  }
}
