/*
 * Searches the app's texts, as one channel and system show them, for those that speak of buying AI
 * use. For each case `textsOfBuying` loads i18n afresh, registers the text files of all rooms and
 * tries every key in every language. Apps from a store must yield nothing; elsewhere exactly three
 * keys must turn up, each in all languages.
 */
import { expect, test, vi } from 'vitest'
import { LOCALE_CODES } from '@/core/locales'
import { useFakeStorage } from '@/platform/fakeStorage'

const files = import.meta.glob<object>('../**/texts/*.json', { eager: true, import: 'default' })

/** The shop of the pets, and people in readings, buy things, too. What costs money here is the AI. */
const BUYING = /购买|买|充值|付费|\b(buy|purchase|top(s|ped)? up|recharge|subscribe)|購入|買|チャージ|課金|足す|구매|사거나|사면|충전/i
const SOLD = /次卡|灵石|额度|session pass|spirit stone|\bquota\b|回数券|霊石|利用枠|이용권|영석|한도/i

/** The texts that speak of buying what the AI costs, as `t` gives them in such a build. */
async function textsOfBuying(channel: string, Capacitor?: object) {
  // Without this, the import below would hand back the module already loaded for the case before,
  // under another channel and system.
  vi.resetModules()
  vi.stubEnv('VITE_CHANNEL', channel)
  vi.stubGlobal('Capacitor', Capacitor)
  useFakeStorage()
  const { init, registerParts, setLocale, t } = await import('@/core/i18n')
  const keys = new Set<string>()
  // Walks down to the strings: `tip` within `quotaModal` of `aiChat` is noted as
  // `aiChat.quotaModal.tip`.
  const note = (value: unknown, key: string) => {
    if (typeof value === 'string') keys.add(key)
    else for (const [step, inner] of Object.entries(value as object)) note(inner, `${key}.${step}`)
  }
  for (const [path, texts] of Object.entries(files)) {
    // A file `aiChat.zh-CN.json` gives `aiChat` and `zh-CN`.
    const [, namespace, locale] = /([^/.]+)\.([^/.]+)\.json$/.exec(path)!
    registerParts({ [locale!]: { [namespace!]: texts } })
    note(texts, namespace!)
  }
  await init('zh-CN')
  const found: string[] = []
  for (const locale of LOCALE_CODES) {
    await setLocale(locale)
    // Both patterns must match the same text.
    for (const key of keys) if (BUYING.test(t(key)) && SOLD.test(t(key))) found.push(`${locale} ${key}`)
  }
  return found
}

const phone = (system: string) => ({ isNativePlatform: () => true, getPlatform: () => system })

test.each([
  ['from Google’s store', 'googleplay', phone('android')],
  ['from Apple’s store', 'appstore', phone('ios')],
  ['on an iPhone, though nobody has named the store', '', phone('ios')],
])('an app %s says nothing of buying, in any language', async (_what, channel, system) => {
  expect(await textsOfBuying(channel, system)).toEqual([])
})

test.each([
  ['a web site', undefined],
  ['an app that comes from no store', phone('android')],
])('%s says in every language how to get more to pay with', async (_what, system) => {
  const found = await textsOfBuying('', system)
  const texts = ['aiChat.quotaModal.tip', 'aiChat.messages.quotaExhaustedTip', 'aiService.quotaInsufficient']
  expect(found.sort()).toEqual(LOCALE_CODES.flatMap((locale) => texts.map((key) => `${locale} ${key}`)).sort())
})
