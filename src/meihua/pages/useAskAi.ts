/*
 * Takes a reading to the AI chat through a chain of checks. A sample from the guide needs a
 * confirmation first, then an account is required, and only then is the reading put into words and
 * handed over. Each check can end the chain quietly.
 */
import { askAi } from '@/components/readingActions'
import { showDialog, showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { PAGES } from '@/core/pages'
import { switchTab } from '@/core/pageStack'
import { hasAccount } from '@/core/token'
import type { Interpretation } from '../readings'
import type { StoredReading } from '../resultValidator'
import { buildAiChatGuaInfo } from '../words/readingForAi'

/** Asks by the texts `<name>Title` and `<name>Content`. */
async function confirm(name: string, confirmText: string) {
  const say = (key: string) => t(`result.page.${key}`)
  const answer = await showDialog({ title: say(`${name}Title`), content: say(`${name}Content`), confirmText: say(confirmText), cancelText: t('common.cancel') })
  // Any answer but 'confirmed' counts as a no.
  return answer === 'confirmed'
}

async function ask(reading: StoredReading, interpretation: Interpretation) {
  if (reading.isGuideSample && !(await confirm('sampleAskConfirm', 'sampleAskConfirmOk'))) return
  if (!hasAccount()) {
    // The question isn't resumed after the login page: the user has to tap again.
    if (await confirm('askAiNeedLogin', 'askAiGoLogin')) await switchTab(PAGES.profile)
    return
  }
  await askAi(buildAiChatGuaInfo(reading, interpretation))
}

/** Hands the reading to the AI chat. A second tap does nothing until the first has come to its end. */
export function useAskAi() {
  let asking = false

  return async (reading: StoredReading, interpretation: Interpretation) => {
    if (asking) return
    asking = true
    // The catch turns a failure into a toast, so the next line still frees the button.
    await ask(reading, interpretation).catch(() => showToast(t('common.navFail')))
    asking = false
  }
}
