/*
 * Checks that a question gets a model's id even when the catalog couldn't be had and the page has
 * no model to name.
 */
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { DEFAULT_MODEL, getModels } from '../client/aiService'
import { useWay } from './useWay'

vi.mock('../client/aiService', async (original) => ({ ...(await original<object>()), getModels: vi.fn() }))

test.each([
  [true, '深思'],
  [false, undefined],
])('a model is named only when the service has told of it: %j', async (success, name) => {
  const model = { id: DEFAULT_MODEL, name: '深思', description: '', reasoning: true, pricePerM: 0 }
  // The model is listed in both rows, so `success` alone decides whether it is named.
  vi.mocked(getModels).mockResolvedValue({ success, models: [model], defaultModel: DEFAULT_MODEL, priceMode: 'uniform', uniformPricePerM: 0 })
  const { model: shown, way } = useWay()
  await nextTick()
  expect([shown.value?.name, way().model]).toEqual([name, DEFAULT_MODEL])
})
