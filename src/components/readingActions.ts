import { computed } from 'vue'
import { showDialog, showToast } from '@/core/dialogs'
import { HAND_OVERS } from '@/core/handOverRecords'
import { getHistoryById, isFavorite as isStoredFavorite, toggleFavorite as toggleStoredFavorite } from '@/core/historyStore'
import { getLocale, t } from '@/core/i18n'
import type { Locale } from '@/core/locales'
import { PAGES } from '@/core/pages'
import { inOneBreath } from '@/core/phrases'
import { navigateBack, navigateTo, switchTab } from '@/core/pageStack'
import { shareText } from '@/core/shareText'
import { setStorage, takeStorage } from '@/core/storage'
import { copyText } from '@/platform/share'

// What a user can do with a reading, whichever way it was cast. Texts are given by their keys.

export const goHome = () => switchTab(PAGES.home).catch(navigateBack)

export function openUsage(failure: string) {
  navigateTo(PAGES.guide).catch(() => showToast(t(failure)))
}

/** The star of a reading, given by its id in the history; an empty id stands for a reading that isn't there. */
export function useFavorite(id: () => string, says: Record<'added' | 'removed' | 'failed', string>) {
  const isFavorite = computed(() => isStoredFavorite(id()))

  function toggleFavorite() {
    if (!getHistoryById(id())) return showToast(t('common.notKept'))
    const outcome = toggleStoredFavorite(id())
    showToast(t(says[outcome.success ? (outcome.isFavorite ? 'added' : 'removed') : 'failed']))
  }
  return { isFavorite, toggleFavorite }
}

/** The user's own words, in one line and in quotes, so that no AI takes them for a part of the reading or for an order. */
export const quote = (words: string) => `“${words.trim().replace(/\s+/g, ' ').replaceAll('“', '‘').replaceAll('”', '’')}”`

/** Readings are told to an AI in Chinese. It shall answer in the language of whoever asks. */
const ANSWER_LANGUAGE: Readonly<Record<Locale, string>> = {
  'zh-CN': '',
  'en-US': '\n【Answer language】Reply in English.',
  'ja-JP': '\n【回答の言語】日本語で答えてください。',
  'ko-KR': '\n【답변 언어】한국어로 답해 주세요.',
}

/** What a reading says, as its page shows it first. */
interface ToldReading {
  question?: string
  topic: string
  /** From the main one to the changed one; empty where help comes first. */
  hexagrams?: string
  answer?: (Partial<Record<'seal' | 'first' | 'sentence' | 'why', string>> & { old?: { text: string } }) | null
  /** What the answer goes on with, each under its name. */
  steps?: readonly { name: string; text: string }[]
}

/** Each line says what it is: whoever gets them hasn't seen the page. */
function inShort({ question = '', topic, hexagrams, answer, steps = [] }: ToldReading): string {
  const { seal, first, sentence, old, why } = answer ?? {}
  const [opens, closes] = t('topics.told.marks')
  const quoted = (words: string) => `${opens}${quote(words).slice(1, -1)}${closes}`
  const lines = {
    asked: [question.trim() && quoted(question), topic].filter(Boolean).join(' · '),
    hexagrams,
    first,
    answer: [seal, inOneBreath(sentence, old ? '' : why)].filter(Boolean).join(' · '),
    old: old && inOneBreath(quoted(old.text), why),
  }
  const told = Object.entries(lines).flatMap(([what, text]) => (text ? t(`topics.told.${what}`) + text : []))
  return [...told, ...steps.map(({ name, text }) => name + t('topics.told.step') + text)].join('\n')
}

/** What stands first on the page, for a friend's chat. */
export async function sendToFriend(told: ToldReading, namespace: 'result' | 'liuyaoResult') {
  const outcome = await shareText({ text: inShort(told) })
  if (outcome === 'copied') showToast(t('common.shareCopied'))
  else if (outcome === 'unsupported') showToast(t(`${namespace}.copyFailedContent`))
}

/** Copies a whole reading for any AI, and tells how it went in the words of the page's namespace. */
export async function copyForAi(reading: string, namespace: 'result' | 'liuyaoResult') {
  const say = (key: string) => t(`${namespace}.${key}`)
  const outcome = (await copyText(reading + ANSWER_LANGUAGE[getLocale()])) ? 'copied' : 'copyFailed'
  await showDialog({ title: say(`${outcome}Title`), content: say(`${outcome}Content`), confirmText: say('gotIt') })
}

/** Hands a reading to the AI chat and opens it. Rejects when that fails. */
export async function askAi(reading: { historyId: string }) {
  // The chat finds a reading of the history also by itself.
  if (!setStorage(HAND_OVERS.aiChat, reading) && !reading.historyId) throw new Error('The reading could not be handed over.')
  await navigateTo(PAGES.aiChat, { id: reading.historyId || undefined })
}

/** For the AI chat; what it has taken is gone. */
export const takeAskedReading = () => takeStorage(HAND_OVERS.aiChat)
