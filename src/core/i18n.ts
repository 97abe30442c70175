import { shallowReactive } from 'vue'
import { systemLanguage } from '@/platform/device'
import { isStoreChannel } from './config'
import { type Locale, LOCALE_CODES, LOCALES, SOURCE_LOCALE, fallbackChain, isLocale, localeOfSystem } from './locales'
import { createModuleLogger } from './logger'
import type { Namespace } from './namespaces'
import { OPERATOR } from './operator'
import { storedRecord } from './records'
import { isRecord } from './storage'

/** The texts of one namespace in one language: groups, lists and texts under their keys. */
type Texts = Record<string, unknown>
export type TextParams = Record<string, string | number>
type TextFiles = Record<string, () => Promise<unknown>>
type LocaleListener = (now: Locale, before: Locale) => void

/** The device's language, whoever is signed in. */
const storedLocale = storedRecord('app_locale', { owner: 'device', replaceable: true, read: (stored) => (isLocale(stored) ? stored : undefined) })
const logger = createModuleLogger('I18N')

/** Reactive, so that whatever shows a text follows a change of language by itself. */
const state = shallowReactive({ locale: SOURCE_LOCALE, initialized: false })
const tables = Object.fromEntries(LOCALE_CODES.map((code) => [code, shallowReactive<Texts>({})])) as Record<Locale, Texts>

let openLanguage: (locale: Locale) => Promise<TextFiles> = async () => ({})
const loaders = new Map<string, () => Promise<Texts>>()
const loading = new Map<string, Promise<void>>()
const holders = new Set<() => readonly Namespace[]>()
const listeners: LocaleListener[] = []
let starting: Promise<void> | undefined

// ---------- Texts come in ----------

/** Gives the text files of a language by their paths, `…/<namespace>.<locale>.json`, each with a function that loads it. */
export function registerLanguages(open: (locale: Locale) => Promise<TextFiles>) {
  openLanguage = open
}

async function findFiles(locale: Locale) {
  for (const [path, load] of Object.entries(await openLanguage(locale))) {
    const [namespace, code] = path.slice(path.lastIndexOf('/') + 1).split('.')
    if (code === locale) loaders.set(`${locale}/${namespace}`, load as () => Promise<Texts>)
  }
}

/** Adds texts that are at hand. A namespace that a language already has stays as it is. */
export function registerParts(parts: unknown) {
  if (!isRecord(parts)) return
  for (const [locale, namespaces] of Object.entries(parts)) {
    if (!isLocale(locale) || !isRecord(namespaces)) continue
    for (const [namespace, texts] of Object.entries(namespaces)) {
      if (isRecord(texts) && !Object.hasOwn(tables[locale], namespace)) tables[locale][namespace] = texts
    }
  }
}

/** One load for all who ask for the same meanwhile. One that fails can be tried again. */
function once(id: string, load: () => Promise<void>): Promise<void> {
  const pending = loading.get(id) ?? load()
  loading.set(id, pending)
  pending.catch(() => loading.delete(id))
  return pending
}

/** False when the language has no such texts. */
async function loadInto(locale: Locale, namespace: string): Promise<boolean> {
  if (Object.hasOwn(tables[locale], namespace)) return true
  await once(locale, () => findFiles(locale))
  const id = `${locale}/${namespace}`
  const load = loaders.get(id)
  if (load) await once(id, async () => registerParts({ [locale]: { [namespace]: await load() } }))
  return Boolean(load)
}

/**
 * Loads a namespace in the first language of the chain that has it; the others stay undownloaded.
 * One that can't be had is covered by the next, unless `strict`.
 */
async function loadNamespace(namespace: Namespace, locale: Locale, strict: boolean) {
  let failure: unknown
  for (const code of fallbackChain(locale)) {
    try {
      if (await loadInto(code, namespace)) return
    } catch (error) {
      if (strict) throw error
      failure = error
    }
  }
  if (failure) throw failure as Error
}

/** Resolves when every named namespace can be shown in the language in use. */
export async function loadTexts(namespaces: readonly Namespace[], locale = state.locale, strict = false) {
  await Promise.all(namespaces.map((namespace) => loadNamespace(namespace, locale, strict)))
}

/** Whether all of them can be shown without waiting. Not every language has each. */
export function hasTexts(namespaces: readonly Namespace[]): boolean {
  return namespaces.every((namespace) => {
    const source = fallbackChain(state.locale).find((locale) => Object.hasOwn(tables[locale], namespace) || !loading.has(locale) || loaders.has(`${locale}/${namespace}`))
    return !source || Object.hasOwn(tables[source], namespace)
  })
}

/** Names texts that are on a screen, so that a change of language brings them along. */
export function holdTexts(names: () => readonly Namespace[]): () => void {
  holders.add(names)
  return () => holders.delete(names)
}

// ---------- Texts go out ----------

function find(locale: Locale, key: string): unknown {
  if (!key) return undefined
  let value: unknown = tables[locale]
  for (const step of key.split('.')) {
    if (value === null || typeof value !== 'object') return undefined
    // Read before it is known to be there, so that whoever asked is told when it arrives.
    const inner = (value as Texts)[step]
    if (!Object.hasOwn(value, step)) return undefined
    value = inner
  }
  return value
}

/** Puts the params, and the names of who runs the app, into their {places}; a place without one stays. */
export function fill(text: string, params: TextParams = {}) {
  if (!text.includes('{')) return text
  const names: TextParams = OPERATOR[state.locale]
  return text.replace(/\{(\w+)\}/g, (place, name: string) => String([params, names].find((known) => Object.hasOwn(known, name))?.[name] ?? place))
}

/**
 * The text of a key in the language in use; a key that names a group or list gives that.
 * A text that speaks of buying has a twin for apps from a store, where nothing is sold: `tip` and `tipStore`.
 */
export function t(key: string, params?: TextParams | null, fallback?: string): string {
  if (!state.initialized) {
    logger.warn('Not initialized yet, using fallback', { key })
    return fallback || key
  }
  for (const locale of fallbackChain(state.locale)) {
    const value = (isStoreChannel && find(locale, `${key}Store`)) || find(locale, key)
    if (!value) continue
    return typeof value === 'string' ? fill(value, params ?? undefined) : (value as string)
  }
  return fill(fallback || key, params ?? undefined)
}

function rawFrom<T>(locales: Locale[], key: string, fallback: T): T {
  if (!state.initialized) return fallback
  for (const locale of locales) {
    const value = find(locale, key)
    if (value !== undefined) return value as T
  }
  return fallback
}

/** What stands under a key, whole and as it is stored, from the first language that has it. */
export function getRaw<T = unknown>(key: string, fallback: T): T {
  return rawFrom(fallbackChain(state.locale), key, fallback)
}

/** As `getRaw`, in the language in use alone, or in another one. */
export function getRawLocal<T = unknown>(key: string, fallback: T, locale = state.locale): T {
  return rawFrom([locale], key, fallback)
}

// ---------- The language in use ----------

export const getLocale = () => state.locale
export const getLocaleName = () => LOCALES[state.locale].name
export const getLocalePrefix = () => LOCALES[state.locale].prefix
export const getLayoutLang = () => LOCALES[state.locale].script
export const getTermsStyle = () => LOCALES[state.locale].terms
export const isHanziTermsLocale = () => getTermsStyle() === 'hanzi'
export const isChinese = () => state.locale === SOURCE_LOCALE

export function getSupportedLocales() {
  return LOCALE_CODES.map((code) => ({ code, name: LOCALES[code].name, isCurrent: code === state.locale }))
}

function textsHeld() {
  return [...new Set([...holders].flatMap((names) => names()))]
}

function chooseLocale(code?: string): Locale {
  return isLocale(code) ? code : (storedLocale.get() ?? localeOfSystem(systemLanguage()))
}

/** The language is known at once, so that pages can ask for their texts beside these. */
async function start(code?: string) {
  state.locale = chooseLocale(code)
  try {
    await loadTexts(textsHeld())
  } catch (error) {
    logger.error('Initialization failed:', { error: String(error) })
  }
  state.initialized = true
  storedLocale.change(() => state.locale)
}

/** Chooses the language of this run. All callers share one start; it never rejects. */
export function init(code?: string): Promise<void> {
  starting ??= start(code)
  return starting
}

/** All that is on the screen, and what has come there meanwhile. */
async function loadTextsHeld(locale: Locale) {
  const names = textsHeld()
  await loadTexts(names, locale, true)
  if (textsHeld().some((name) => !names.includes(name))) await loadTextsHeld(locale)
}

/** Loads what is on the screen in another language, then switches. False when that can't be done. */
export async function setLocale(code: string): Promise<boolean> {
  await init()
  const before = state.locale
  if (code === before) return true
  if (!isLocale(code)) return false
  try {
    await loadTextsHeld(code)
  } catch (error) {
    logger.warn('Language could not be loaded', { code, error: String(error) })
    return false
  }
  state.locale = code
  storedLocale.change(() => code)
  for (const listener of [...listeners]) {
    try {
      listener(code, before)
    } catch (error) {
      logger.error('Callback error:', { error: String(error) })
    }
  }
  return true
}

/** For what is no component: the title of the window, the event bus. Templates need no listener. */
export function onChange(listener: LocaleListener) {
  if (typeof listener === 'function') listeners.push(listener)
}
