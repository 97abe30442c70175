import { readonly, shallowRef } from 'vue'
import { VERSION } from '@/core/config'
import { emit } from '@/core/eventBus'
import { loadEffectsQuality } from '@/core/effectsQuality'
import { getLocale, holdTexts, init, onChange } from '@/core/i18n'
import { createModuleLogger, setLogLevel } from '@/core/logger'
import { loadTheme } from '@/core/themeManager'
import { whenIdle } from '@/platform/device'
import { prepareDialogs } from '@/platform/dialogs'
import { keepForOffline } from '@/platform/offline'
import { onVisibilityChange, setWindowLanguage } from '@/platform/screen'
import { cleanStorage } from './cleanStorage'
import { checkForUpdate } from './updateCheck'

/** Texts that any page may need at any time. */
const SHELL_TEXTS = ['app', 'common', 'utilsAuth']

const logger = createModuleLogger('App')
const foreground = shallowRef(true)
export const inForeground = readonly(foreground)

/** What happens before the first page, in this order. What can wait comes after it. */
export function launch(firstPage: Promise<unknown>) {
  if (import.meta.env.DEV) setLogLevel('DEBUG', true)
  logger.info('应用启动')
  loadTheme()
  loadEffectsQuality()
  holdTexts(() => SHELL_TEXTS)
  void init().then(followLocale)
  onVisibilityChange((visible) => (visible ? show() : hide()))
  show()
  firstPage.catch(() => {}).then(() => whenIdle(afterStart))
}

async function afterStart() {
  cleanStorage()
  prepareDialogs()
  keepForOffline(VERSION)
  const { ensureRegisterDate } = await import('@/meihua/userSeedRecords')
  ensureRegisterDate()
}

function followLocale() {
  setWindowLanguage(getLocale())
  onChange((locale, before) => {
    setWindowLanguage(locale)
    emit('app:locale-changed', { locale, before })
  })
}

/** Rooms join in by the events "app:show" and "app:hide". */
function show() {
  foreground.value = true
  checkForUpdate()
  emit('app:show')
}

function hide() {
  foreground.value = false
  emit('app:hide')
}
