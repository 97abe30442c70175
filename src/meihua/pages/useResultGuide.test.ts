/*
 * Runs useResultGuide() outside a component, on fake storage, fake timers and a mocked page stack.
 * guideOver() sets the guide up while there is no reading, then brings one in, so a test sees the
 * joint result of the watcher, the due check and the loading of texts. The stored flags decide
 * whether the guide opens and which last card it gets.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createSSRApp, effectScope, nextTick, shallowRef } from 'vue'
import { init, registerParts } from '@/core/i18n'
import { PAGE, type PageContext } from '@/core/page'
import { PAGES } from '@/core/pages'
import { reLaunch } from '@/core/pageStack'
import { useFakeStorage } from '@/platform/fakeStorage'
import texts from '../texts/resultGuide.zh-CN.json'
import { useResultGuide } from './useResultGuide'

vi.mock('@/core/dialogs')
// reLaunch has to return a promise here, because the guide calls catch() on what it returns.
vi.mock('@/core/pageStack', () => ({ reLaunch: vi.fn(async () => {}), switchTab: vi.fn(), noteInAddress: vi.fn() }))

const scope = effectScope()

async function guideOver(reading: { isGuideSample?: boolean }, isTour = false) {
  const shown = shallowRef<typeof reading>()
  const page = { visible: shallowRef(true) } as unknown as PageContext
  // The app supplies PAGE for injection without a mounted component, and the scope gives the
  // onScopeDispose() calls an owner.
  const guide = createSSRApp({}).provide(PAGE, page).runWithContext(() => scope.run(() => useResultGuide(() => shown.value, isTour))!)
  expect(guide.isOpen).toBe(false)
  shown.value = reading
  // Lets the watcher run and the awaited text loading settle; without it isOpen would be read too
  // early.
  await vi.advanceTimersByTimeAsync(0)
  await nextTick()
  return guide
}

beforeAll(async () => {
  useFakeStorage()
  registerParts({ 'zh-CN': { resultGuide: texts } })
  await init('zh-CN')
})
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const SAMPLE = { isGuideSample: true }

// An empty object still counts as a reading, so rows one and three reach isDue() and differ by
// index_guide_completed alone.
test.each([
  ['after the guide of the home page', { index_guide_completed: 'true' }, {}, true],
  ['over the example of the casting guide', {}, SAMPLE, true],
  ['but not for whoever needs none', {}, {}, false],
  ['for nobody who has skipped another one', { index_guide_completed: 'true', velmora_guides_skipped: 'true' }, SAMPLE, false],
  ['and only once', { index_guide_completed: 'true', meihua_result_guide_v3: 'true' }, SAMPLE, false],
])('the guide opens %s', async (_when, stored, reading, opens) => {
  useFakeStorage(stored as Record<string, string>)
  expect((await guideOver(reading)).isOpen).toBe(opens)
})

test('whoever comes from another guide is led on, though he has seen it before', async () => {
  useFakeStorage({ meihua_result_guide_v3: 'true', velmora_guides_skipped: 'true' })
  expect((await guideOver(SAMPLE, true)).isOpen).toBe(true)
})

test('its last card leads on to Liuyao, and the guide is done', async () => {
  const stored = useFakeStorage()
  const guide = await guideOver(SAMPLE)
  expect(guide.steps[2]!.content).toContain(texts.c3SampleNote)

  // The steps are an empty list once the guide is closed, so the action is taken from them while
  // it is open.
  guide.act(guide.steps[3]!.actions![0]!)
  expect([guide.isOpen, stored.meihua_result_guide_v3, stored.index_guide_completed]).toEqual([false, 'true', 'true'])
  await vi.advanceTimersByTimeAsync(180)
  expect(reLaunch).toHaveBeenCalledExactlyOnceWith(PAGES.liuyao, { fromGuide: true, crossSell: 'meihua' })
})

test('whoever has seen Liuyao is sent to neither', async () => {
  // This flag makes lastCard() offer a single action, which finishes the guide and starts no
  // timer.
  useFakeStorage({ liuyao_result_guide_v3: 'true' })
  const guide = await guideOver(SAMPLE)
  expect(guide.steps[3]).toMatchObject({ title: `🌸 ${texts.c4BothTitle}`, actions: [{ key: 'finish_both' }] })
})
