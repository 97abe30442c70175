import { readonly, shallowRef } from 'vue'
import { isSignedIn } from '@/account/authStore'
import { checkSession, followStoredUser } from '@/account/restore'
import { hasService } from '@/core/config'
import { loadEffectsQuality } from '@/core/effectsQuality'
import { emit } from '@/core/eventBus'
import { getLocale, holdTexts, init, isChinese, onChange } from '@/core/i18n'
import { createModuleLogger, setLogLevel } from '@/core/logger'
import { PAGES } from '@/core/pages'
import { openFirstPage } from '@/core/pageStack'
import { loadTheme } from '@/core/themeManager'
import { followDeeds } from '@/pets/achievements/followDeeds'
import { copyAsRead } from '@/platform/copying'
import { keepForOffline } from '@/platform/offline'
import { nextPaint, onVisibilityChange, setTextScale, setWindowLanguage, toggleRootClass, whenIdle } from '@/platform/screen'
import { cleanStorage } from './cleanStorage'
import { SHELL_TEXTS } from './firstTexts'
import { followPhone } from './followPhone'
import { findRoute } from './routes'
import { checkForUpdate } from './updateCheck'

/** The first page is painted and answers taps before anything else is done. */
const SETTLING_TIME = 1000

const logger = createModuleLogger('App')
const foreground = shallowRef(true)
export const inForeground = readonly(foreground)
/** The first page stands, and there is time for the rest. */
const settled = shallowRef(false)
export const isSettled = readonly(settled)

/** Whoever isn't signed in chooses at every start how to go on, where there is a choice. */
const entrance = () => (isSignedIn() || !hasService ? PAGES.home : PAGES.login)

/** What happens before the first page, in this order. What can wait comes after it. */
export function launch() {
  if (import.meta.env.DEV) setLogLevel('DEBUG', true)
  logger.info('应用启动')
  loadTheme()
  loadEffectsQuality()
  followStoredUser()
  holdTexts(() => SHELL_TEXTS)
  void init().then(followLocale)
  onVisibilityChange((visible) => (visible ? show() : hide()))
  followPhone()
  show()
  const settling = openFirstPage(findRoute, entrance()).catch(() => {}).then(afterFirstPage)
  followDeeds(settling)
  void settling.then(afterStart)
}

async function afterFirstPage() {
  await nextPaint()
  toggleRootClass('opening', false)
  keepWordsWhole()
  onChange(keepWordsWhole)
  await new Promise((resolve) => setTimeout(resolve, SETTLING_TIME))
}

/** The first paint would wait for a browser that learns Chinese words. */
function keepWordsWhole() {
  if (isChinese()) void import('@/core/chinesePhrases').catch(() => {})
}

async function afterStart() {
  settled.value = true
  void checkSession()
  cleanStorage()
  copyAsRead()
  keepForOffline(getLocale())
  const { ensureRegisterDate } = await import('@/chance/userSeedRecords')
  ensureRegisterDate()
  await whenIdle()
  // The first look at time zones takes a browser long, and the next tap may need one.
  Intl.DateTimeFormat()
  await import('./leftCasts').then(({ keepLeftCasts }) => keepLeftCasts()).catch(() => {})
}

function followLocale() {
  setWindowLanguage(getLocale())
  onChange((locale) => {
    setWindowLanguage(locale)
    keepForOffline(locale)
  })
}

/** Rooms join in by the events "app:show" and "app:hide". */
function show() {
  foreground.value = true
  setTextScale()
  checkForUpdate()
  emit('app:show')
}

function hide() {
  foreground.value = false
  emit('app:hide')
}
