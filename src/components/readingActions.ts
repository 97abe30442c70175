import { computed } from 'vue'
import { showDialog, showToast } from '@/core/dialogs'
import { isFavorite as isStoredFavorite, toggleFavorite as toggleStoredFavorite } from '@/core/historyStore'
import { t } from '@/core/i18n'
import { PAGES } from '@/core/pages'
import { navigateBack, navigateTo, switchTab } from '@/core/pageStack'
import { setStorage } from '@/core/storage'
import { copyText } from '@/platform/share'

// What a user can do with a reading, whichever way it was cast. Texts are given by their keys.

const AI_HAND_OVER = 'ai_chat_gua_info'

export const goHome = () => switchTab(PAGES.home).catch(navigateBack)

export function openUsage(failure: string) {
  navigateTo(PAGES.guide).catch(() => showToast(t(failure)))
}

/** The star of a reading, given by its id in the history; an empty id stands for a reading that isn't there. */
export function useFavorite(id: () => string, says: Record<'added' | 'removed' | 'failed', string>) {
  const isFavorite = computed(() => isStoredFavorite(id()))

  function toggleFavorite() {
    const outcome = toggleStoredFavorite(id())
    showToast(t(says[outcome.success ? (outcome.isFavorite ? 'added' : 'removed') : 'failed']))
  }
  return { isFavorite, toggleFavorite }
}

/** Copies a reading and tells how it went, in the words of the page's namespace. */
export async function copyReading(text: string, namespace: 'result' | 'liuyaoResult') {
  const outcome = (await copyText(text)) ? 'copied' : 'copyFailed'
  const say = (key: string) => t(`${namespace}.${key}`)
  await showDialog({ title: say(`${outcome}Title`), content: say(`${outcome}Content`), confirmText: say('gotIt') })
}

/** Hands a reading to the AI chat and opens it. Rejects when that fails. */
export async function askAi(reading: object) {
  if (!setStorage(AI_HAND_OVER, reading)) throw new Error('The reading could not be handed over.')
  await navigateTo(PAGES.aiChat)
}
