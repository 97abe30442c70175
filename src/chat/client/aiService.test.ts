/*
 * Loads the service afresh for each case and answers its requests from a stub, to check which
 * models it offers, which one it chooses and what is left when the answer is of no use.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'

/** The app as it has just been started: what can be asked is learned once in a run. */
async function start(data?: object) {
  // Modules keep their state between tests. After the reset, the account store and the service
  // must both be imported here, so that they share one new set of modules.
  vi.resetModules()
  vi.stubGlobal('fetch', async () => Response.json(data ? { success: true, data } : { success: false, error: 'busy' }, { status: data ? 200 : 503 }))
  const { setAuthReady } = await import('@/account/authStore')
  setAuthReady()
  return import('./aiService')
}

beforeEach(() => {
  useFakeStorage()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

const quick = { id: 'quick', name: 'Quick', description: 'Short answers', uniform_price_per_m: 3 }

// "deep" has neither a name nor a price, so it shows its id and the common price of 8, while
// "quick" keeps its own 3. An entry without an id is dropped, and a missing price mode counts as
// "split".
test.each([
  ['the one that the service prefers', { models: [quick, { id: 'deep', reasoning: true }], default_model: 'deep', price_mode: 'uniform', uniform_price_per_m: 8 }, 'deep', 'uniform', ['quick Quick 3 false', 'deep deep 8 true']],
  ['the first where the preferred one is gone', { models: [{ name: 'without an id' }, quick], default_model: 'gone' }, 'quick', 'split', ['quick Quick 3 false']],
])('of the models that can be asked %s is chosen', async (_, data, chosen, priceMode, models) => {
  const { getModels } = await start(data)
  const catalog = await getModels()
  expect(catalog).toMatchObject({ success: true, defaultModel: chosen, priceMode })
  expect(catalog.models.map(({ id, name, pricePerM, reasoning }) => `${id} ${name} ${pricePerM} ${reasoning}`)).toEqual(models)
  // The very same object, not just an equal one: the catalog is kept for the run.
  expect(await getModels()).toBe(catalog)
})

// The last two cases arrive as successful answers, yet count as failures because they hold no list
// with a model in it.
test.each([['says nothing', undefined], ['has none', { models: [] }], ['speaks of something else', { models: 'all' }]])('where the service %s, the model that it always has can be asked', async (_, data) => {
  const { getModels, DEFAULT_MODEL } = await start(data)
  expect(await getModels()).toMatchObject({ success: false, defaultModel: DEFAULT_MODEL, models: [{ id: DEFAULT_MODEL, pricePerM: 0 }] })
})

test('whoever isn’t signed in is asked to, before anything is sent', async () => {
  const { canUseAI } = await start()
  expect(await canUseAI()).toMatchObject({ allowed: false, needLogin: true, expired: false, reason: 'aiService.needLogin' })
})
