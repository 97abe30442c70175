/*
 * Runs the real page stack on a history kept in memory, and checks that the page seen, the open
 * frames and the addresses agree after the app's moves, the user's steps, slow or failing loads
 * and open layers. `start` lays down one entry and imports the stack; a test then navigates or
 * calls `goes`, and reads the outcome with `look`. `site`, `coming` and `app` are shared, so they
 * are set anew between tests.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { effectScope, type ShallowRef, shallowRef } from 'vue'
import type { PageRoute } from './pageStack'

/** What a browser keeps, the oldest first, and where it stands. */
const site = vi.hoisted(() => ({ entries: [] as { address: string; state: unknown }[], at: 0, hear: null as unknown as (move: { isSeen: boolean }) => void }))

vi.mock('@/platform/browserHistory', () => {
  const go = async (steps: number) => {
    // The wait lets the stack note that it is moving before the step is heard. Otherwise it would
    // take its own step for one by the user.
    await new Promise((resolve) => setTimeout(resolve))
    site.at += steps
    site.hear({ isSeen: false })
  }
  return {
    currentAddress: () => site.entries[site.at]!.address,
    currentState: () => site.entries[site.at]!.state,
    // As in a browser, a push drops whatever lay ahead: from place 0 the slice keeps one entry,
    // and the new one stands at 1.
    pushEntry: (address: string, state: object) => (site.entries = [...site.entries.slice(0, ++site.at), { address, state }]),
    replaceEntry: (address: string, state: object) => (site.entries = site.entries.with(site.at, { address, state })),
    onPopState: (listener: typeof site.hear) => (site.hear = listener),
    go,
  }
})
vi.mock('./layers', () => {
  const topLayer = shallowRef<{ dismiss: () => void }>()
  return { topLayer, dismissTopLayer: () => topLayer.value?.dismiss() }
})
vi.mock('./pages', async (original) => ({ ...(await original<object>()), PAGES: { home: 'Home' } }))
vi.mock('./i18n', () => ({ init: async () => {}, loadTexts: async () => {}, holdTexts: () => {} }))

type Layer = ShallowRef<{ dismiss: () => void } | undefined>

/** A page may be late, or not to be had. */
const coming: Record<string, Promise<unknown>> = {}
/**
 * `coming` is read when the page loads, so a test can still make a page late or lost after
 * `start`.
 */
const findRoute = (path: string): PageRoute => ({ title: path, texts: [], tab: /^[A-Z]/.test(path), page: () => coming[path] ?? Promise.resolve({ default: {} }) })

const settle = () => new Promise((resolve) => setTimeout(resolve, 20))
/** The user goes through the history by himself. */
async function goes(steps: number) {
  site.at += steps
  site.hear({ isSeen: false })
  await settle()
}

let app = effectScope()

async function start(address: string) {
  Object.assign(site, { entries: [{ address, state: null }], at: 0 })
  const stack = await import('./pageStack')
  const { topLayer } = await import('./layers')
  // The watcher on `topLayer` is set up before the first wait, and so belongs to this scope and
  // ends with it.
  await app.run(() => stack.openFirstPage(findRoute, 'Home'))
  return {
    ...stack,
    layer: topLayer as unknown as Layer,
    /** The page that is seen, those that lie open, and the addresses up to it. */
    look: () => [stack.topFrame.value?.path, stack.frames.value.map(({ path }) => path).join(' '), site.entries.slice(0, site.at + 1).map(({ address: own }) => own).join(' ')],
  }
}

afterEach(async () => {
  // The watcher must end before the layer is cleared, or clearing it could still move the history.
  app.stop()
  app = effectScope()
  const { topLayer } = await import('./layers')
  ;(topLayer as unknown as Layer).value = undefined
  for (const path of Object.keys(coming)) delete coming[path]
  // The next import then gets a stack without frames, taps or counted navigations from this test.
  vi.resetModules()
})

test('pages open over each other, and go the way they came', async () => {
  const { navigateTo, redirectTo, navigateBack, switchTab, look } = await start('')
  await navigateTo('list', { of: 'all' })
  await navigateTo('gua')
  expect(look()).toEqual(['gua', 'Home list gua', 'Home list?of=all gua'])
  await goes(-1)
  expect(look()).toEqual(['list', 'Home list', 'Home list?of=all'])
  await redirectTo('result')
  expect(look()).toEqual(['result', 'Home result', 'Home result'])
  await navigateBack()
  // `navigateBack` resolves once the history has moved, and doesn't wait for the page beneath to
  // be shown.
  await settle()
  expect(look()).toEqual(['Home', 'Home', 'Home'])
  await navigateTo('list')
  await switchTab('Learn')
  expect(look()).toEqual(['Learn', 'Home Learn', 'Learn'])
})

test('from a link the way back leads home', async () => {
  const { navigateBack, look } = await start('gua?id=55')
  await navigateBack()
  expect(look()).toEqual(['Home', 'Home', 'Home'])
})

test('whoever goes another way while a page loads arrives there', async () => {
  let arrive = () => {}
  coming.late = new Promise((resolve) => (arrive = () => resolve({ default: {} })))
  const { navigateTo, look } = await start('Home')
  const first = navigateTo('late')
  await navigateTo('list')
  // `list` has already begun a newer navigation, so the late page is given up before it touches
  // the history, and `first` resolves instead of rejecting.
  arrive()
  await first
  expect(look()).toEqual(['list', 'Home list', 'Home list'])
})

test('a page that can’t be had is told of, and nothing has moved', async () => {
  const { navigateTo, navigateBack, arrival, look } = await start('Home')
  await navigateTo('list')
  await navigateTo('gua')
  const before = look()
  coming.lost = Promise.reject(new Error('offline'))
  await expect(navigateTo('lost')).rejects.toThrow('offline')
  expect([arrival.value, look()]).toEqual(['failed', before])

  // The page beneath had been given up, as after a reload, and can't be had again.
  site.entries = site.entries.with(1, { address: 'lost', state: { key: 'other', index: 1 } })
  // The history goes from 2 to 1, the load fails, and the stack moves 2 - 1 = 1 forward again, so
  // `gua` stays on top and the place is 2.
  await navigateBack()
  await settle()
  expect([arrival.value, look()[0], site.at]).toEqual(['failed', 'gua', 2])
})

test('two quick taps on a link are one', async () => {
  const { navigateTo, look } = await start('Home')
  await Promise.all([navigateTo('list'), navigateTo('list')])
  expect(look()).toEqual(['list', 'Home list', 'Home list'])
})

test('the way back closes what lies over a page first, also over the first one, and leaves no trace of it', async () => {
  const { look, layer } = await start('Home')
  const dismiss = vi.fn(() => (layer.value = undefined))
  layer.value = { dismiss }
  await settle()
  expect(site.at).toBe(1)
  // The user's step leads from 1 to 0 and dismisses the layer, and the stack moves forward to 1
  // again. With the layer gone, the entry held for it is left, which ends at 0.
  await goes(-1)
  expect([dismiss.mock.calls.length, site.at, look()[0]]).toEqual([1, 0, 'Home'])
  // Forward, where its entry still lies.
  await goes(1)
  expect([site.at, look()]).toEqual([0, ['Home', 'Home', 'Home']])
})

test('what a page says over itself is left by its own button, and by the page that takes its place', async () => {
  const { navigateTo, navigateBack, redirectTo, lastMove, look, layer } = await start('cast')
  layer.value = { dismiss: () => expect.unreachable() }
  await settle()
  // The stack leaves the held entry and writes `result` over `cast` at place 0. As the layer is
  // still open, it then takes a new entry with the same address, hence `result result`. The app's
  // own moves never ask the layer to give way.
  await redirectTo('result')
  await settle()
  expect([lastMove.value, look()]).toEqual(['reveal', ['result', 'result', 'result result']])
  layer.value = undefined
  await settle()
  expect(look()).toEqual(['result', 'result', 'result'])

  await navigateTo('chat')
  layer.value = { dismiss: () => expect.unreachable() }
  await navigateBack()
  await settle()
  // Only the page is compared, because the layer is still open and the first page takes an entry
  // for it again.
  expect(look()[0]).toBe('result')
})
