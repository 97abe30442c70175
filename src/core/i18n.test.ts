/*
 * Runs the text lookup from registered files through start and language change to the words shown.
 * The module keeps its language, tables and loaders to itself, so each test works on a copy
 * imported anew. Most tests register files and held namespaces first, since starting loads just
 * what is held at that moment.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { useFakeStorage } from '@/platform/fakeStorage'
import type { Namespace } from './namespaces'

type I18n = typeof import('./i18n')
let i18n: I18n

const FILES = {
  './room/texts/welcome.zh-CN.json': { hello: '你好，{name}', list: ['一', '二'], only: '仅中文' },
  './room/texts/welcome.en-US.json': { hello: 'Hello {name}, {name}', list: ['one', 'two'], empty: '' },
  './room/texts/welcome.ja-JP.json': { hello: 'こんにちは' },
}

/**
 * Each call makes new spies, so a test can tell which files were fetched. The paths named in
 * `broken` reject when loaded.
 */
function files(broken: string[] = []) {
  return Object.fromEntries(
    Object.entries(FILES).map(([path, texts]) => [path, vi.fn(async () => (broken.includes(path) ? Promise.reject(new Error('offline')) : texts))]),
  )
}

beforeEach(async () => {
  // Without this the import would give the same module again, and `init` would return the start of
  // an earlier test.
  vi.resetModules()
  vi.stubGlobal('navigator', { language: 'fr-FR' })
  useFakeStorage()
  i18n = await import('./i18n')
})

test('a text comes in the language in use, with its values filled in literally', async () => {
  i18n.registerLanguages(async () => files())
  i18n.holdTexts(() => ['welcome'])
  // Before the start the fallback comes back unfilled, even though `name` is given.
  expect(i18n.t('welcome.hello', { name: 'x' }, '{name}')).toBe('{name}')
  await i18n.init('en-US')
  // As a replacement string `$&` would insert the matched place; a replacer function keeps it
  // literal.
  expect(i18n.t('welcome.hello', { name: '$&' })).toBe('Hello $&, $&')
  expect(i18n.t('welcome.none', null, '{brand} {name}')).toBe('Velmora {name}')
  expect(i18n.t('welcome.list.1')).toBe('two')
  // The walk stops at the string under `hello`, so its `length` is never reached.
  expect(i18n.t('welcome.hello.length.x', null, 'fallback')).toBe('fallback')
  expect(i18n.t('welcome.constructor')).toBe('welcome.constructor')
  expect(i18n.getRaw('welcome.empty', 'x')).toBe('')
  // `t` passes over an empty text, while `getRaw` stops only at a value that isn't undefined.
  expect(i18n.t('welcome.empty', null, 'x')).toBe('x')
})

test('a text that arrives late shows itself', async () => {
  await i18n.init('zh-CN')
  // The missing key is read before it is checked, so this computed value depends on it and runs
  // again once `guide` is added.
  const shown = computed(() => i18n.t('guide.hello', null, '…'))
  expect(shown.value).toBe('…')
  i18n.registerParts({ 'zh-CN': { guide: { hello: '来了' } } })
  expect(shown.value).toBe('来了')
})

test('only the language in use is downloaded', async () => {
  const given = files()
  i18n.registerLanguages(async () => given)
  i18n.holdTexts(() => ['welcome'])
  await i18n.init('ja-JP')
  expect(given['./room/texts/welcome.ja-JP.json']).toHaveBeenCalledOnce()
  expect(given['./room/texts/welcome.en-US.json']).not.toHaveBeenCalled()
})

test('a language that cannot be had is covered by English, and a change to it is refused', async () => {
  i18n.registerLanguages(async () => files(['./room/texts/welcome.ja-JP.json']))
  i18n.holdTexts(() => ['welcome'])
  await i18n.init('ja-JP')
  expect(i18n.t('welcome.list.0')).toBe('one')
  await i18n.setLocale('en-US')
  // At the start English stepped in for the failed file; a switch loads strictly, so the same
  // failure refuses it.
  expect(await i18n.setLocale('ja-JP')).toBe(false)
  expect(i18n.getLocale()).toBe('en-US')
})

test('a page that opens while the language changes has its words in the new one', async () => {
  const shown: Namespace[] = ['welcome']
  // Loading the first file puts `guide` on the screen, so the held names are compared again
  // afterwards and a second round loads it.
  i18n.registerLanguages(async () => ({
    './room/texts/welcome.en-US.json': async () => (shown.push('guide'), { hello: 'Hello' }),
    './room/texts/guide.en-US.json': async () => ({ hello: 'Late' }),
  }))
  i18n.holdTexts(() => shown)
  i18n.registerParts({ 'zh-CN': { welcome: { hello: '你好' }, guide: { hello: '晚' } } })
  await i18n.init('zh-CN')
  expect(await i18n.setLocale('en-US')).toBe(true)
  expect(i18n.t('guide.hello')).toBe('Late')
})

test('a choice made while the app starts is kept', async () => {
  i18n.registerLanguages(async () => files())
  const heard = vi.fn()
  i18n.onChange(heard)
  const starting = i18n.init('ja-JP')
  const switched = i18n.setLocale('en-US')
  // The second `init` shares the running start and its `zh-CN` is ignored; the switch waits for
  // that start, so its choice is stored last.
  await Promise.all([starting, i18n.init('zh-CN'), switched])
  expect(i18n.getLocale()).toBe('en-US')
  expect(localStorage.getItem('app_locale')).toBe('"en-US"')
  expect(heard).toHaveBeenCalledExactlyOnceWith('en-US', 'ja-JP')
  expect(await i18n.setLocale('xx')).toBe(false)
})

test.each([
  ['zh_TW', 'zh-CN'],
  ['en-GB', 'en-US'],
  ['ko', 'ko-KR'],
  ['fr-FR', 'zh-CN'],
  ['', 'zh-CN'],
])('a phone set to "%s" starts in %s', async (language, locale) => {
  vi.stubGlobal('navigator', { language })
  // An unknown stored code counts as none, so the system language decides, by its leading letters:
  // `zh_TW` gives `zh`.
  useFakeStorage({ app_locale: '"xx-XX"' })
  await i18n.init()
  expect(i18n.getLocale()).toBe(locale)
})
