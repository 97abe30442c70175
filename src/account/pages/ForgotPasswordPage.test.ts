/*
 * Renders the page to HTML in each language of LOCALE_CODES, with a reset request already in
 * storage, and looks for the address in its note.
 */
import { beforeAll, expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { init, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import ForgotPasswordPage from './ForgotPasswordPage.vue'

beforeAll(async () => {
  useFakeStorage({ velmora_reset_asked: JSON.stringify({ email: 'mei@home.example', at: Date.now() }) })
  registerFiles(import.meta.glob('../texts/forgot.*.json', { eager: true, import: 'default' }))
  await init('zh-CN')
})

test.each(LOCALE_CODES)('the code has gone to the address of whoever asked for it, and to no other: %s', async (locale) => {
  await setLocale(locale)
  const html = await renderToString(createSSRApp(ForgotPasswordPage))
  const [, sentTo = ''] = /<p class="note"[^>]*>(.*?)<\/p>/.exec(html) ?? []
  // The whole list of matches is compared, so a second address left in a translation fails, and so
  // does a missing note, which gives null.
  expect(sentTo.match(/[\w.]+@[\w.]+/g)).toEqual(['mei@home.example'])
})
