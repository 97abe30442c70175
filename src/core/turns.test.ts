/*
 * Stands several claimants in the one line that `useTurn` keeps for the whole module, and reads
 * who is at its head. Since that line outlives a test, each test has to leave it empty, or the
 * next would start with somebody already waiting.
 */
import { expect, test, vi } from 'vitest'
import { createSSRApp, effectScope, nextTick, shallowRef } from 'vue'
import { PAGE } from './page'
import { topFrame } from './pageStack'
import { isQuiet, useTurn } from './turns'

vi.mock('./pageStack', () => ({ topFrame: shallowRef('home') }))

/** Something on a page that wants to come over it. */
function greeting(page: string, options?: { isFirst: boolean }) {
  const wants = shallowRef(true)
  const scope = effectScope()
  // `inject` finds the page only within an app's context, and the scope is what `onScopeDispose`
  // hangs on.
  const app = createSSRApp({}).provide(PAGE, { frame: page } as never)
  const isNext = app.runWithContext(() => scope.run(() => useTurn(() => wants.value, options)))!
  return { wants, isNext, leave: () => scope.stop() }
}

test('what comes by itself comes one after the other, and what is urgent before all others', async () => {
  const [gift, guide] = [greeting('home'), greeting('home')]
  const warning = greeting('home', { isFirst: true })
  const turns = () => [gift, guide, warning].map(({ isNext }) => isNext.value)
  expect(turns()).toEqual([false, false, true])
  warning.wants.value = false
  // The watcher in `useTurn` runs with the flush, so the warning stays at the head until this
  // tick. Stopping a scope, as below, takes effect at once.
  await nextTick()
  expect(turns()).toEqual([true, false, false])
  gift.leave()
  expect([turns(), isQuiet.value]).toEqual([[false, true, false], false])
  guide.leave()
  expect(isQuiet.value).toBe(true)
})

test('what belongs to a page that is covered lets others go first', async () => {
  const [gift, guide] = [greeting('home'), greeting('learn')]
  expect([gift.isNext.value, guide.isNext.value]).toEqual([true, false])
  Object.assign(topFrame, { value: 'learn' })
  await nextTick()
  expect([gift.isNext.value, guide.isNext.value]).toEqual([false, true])
  for (const { leave } of [gift, guide]) leave()
})
