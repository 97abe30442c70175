/*
 * Renders pages to a string as a build without an account service would show them, and checks that
 * they offer nothing that needs an account. The environment is stubbed first; the i18n, the routes
 * and the pages are then loaded by `import()`. `read` brings the texts and the page context that a
 * component would otherwise get from the running app.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { type Component, createSSRApp, shallowRef } from 'vue'
import { renderToString } from 'vue/server-renderer'
import type { Namespace } from '@/core/namespaces'
import { PAGES } from '@/core/pages'
import { useFakeStorage } from '@/platform/fakeStorage'

// Stubbed at the top level, ahead of the dynamic imports, so that modules loaded by them find
// these values even if they read them once while loading.
vi.stubEnv('VITE_SERVICE_URL', '')
vi.stubEnv('VITE_BRAND', 'Zeder')

beforeAll(async () => {
  useFakeStorage()
  vi.stubGlobal('navigator', { language: 'zh-CN' })
  // Node has no animation frames; a timer stands in for them.
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => setTimeout(draw))
  const [{ init, registerLanguages }, { setLogLevel }] = await Promise.all([import('@/core/i18n'), import('@/core/logger')])
  setLogLevel('ERROR', false)
  registerLanguages(async (locale) => ((await import(`../languages/${locale}.ts`)) as { default: Record<string, () => Promise<unknown>> }).default)
  await init()
})

/** The words of a page in a build that knows no account service. */
async function read(page: () => Promise<{ default: Component }>, texts: Namespace[], props = {}) {
  const [{ default: component }, { loadTexts }, { PAGE }] = await Promise.all([page(), import('@/core/i18n'), import('@/core/page')])
  await loadTexts(['app', 'common', ...texts])
  // Stands in for the frame that the app provides to a page. Rendering to a string runs no mounted
  // hooks, so this little is enough.
  const context = { frame: { path: '', tab: true } as never, visible: shallowRef(false), title: shallowRef(() => '') }
  return renderToString(createSSRApp(component, props).provide(PAGE, context))
}

test('without an account service the pages that live from an account are no part of the app', async () => {
  const { findRoute } = await import('./routes')
  const titles = [PAGES.mascotHouse, PAGES.checkIn, PAGES.aiChat, PAGES.account, PAGES.history].map((page) => findRoute(page).title)
  // History is still found, which shows that the lookup works and that the other four are really
  // absent.
  expect(titles).toEqual(['unknown', 'unknown', 'unknown', 'unknown', 'history'])
})

test.each<[string, () => Promise<{ default: Component }>, Namespace[], string]>([
  ['home', () => import('@/home/pages/IndexPage.vue'), ['index', 'indexPage', 'liuyaoHome'], '数字排盘'],
  ['profile', () => import('@/profile/pages/ProfilePage.vue'), ['profile', 'realm', 'themeNames', 'mascot'], '排盘历史'],
  ['the row of tabs', () => import('./TabBar.vue'), [], '学习'],
])('without an account service %s offers nothing that needs an account, and bears the operator’s brand', async (_name, page, texts, offered) => {
  const words = await read(page, texts, { current: '' })
  // Proves that the page was drawn with its texts; an empty page would pass the next check.
  expect(words).toContain(offered)
  expect(words).not.toMatch(/登录|打卡|灵宠|账号|Velmora/)
})
