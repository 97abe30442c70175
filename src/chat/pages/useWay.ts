import { computed, shallowRef } from 'vue'
import { type AiModel, DEFAULT_MODEL, getModels, type ModelCatalog } from '../client/aiService'
import type { PayMethod } from '../client/chatStream'

/** By which model the next question is answered, and who pays for it. For as long as the page is open. */
export function useWay() {
  const catalog = shallowRef<ModelCatalog>()
  const chosen = shallowRef<AiModel>()
  const payMethod = shallowRef<PayMethod>('gateway')

  /** While the service hasn't said what it has, none is named. */
  const models = computed(() => (catalog.value?.success ? catalog.value.models : []))
  const preferred = computed(() => [DEFAULT_MODEL, catalog.value?.defaultModel].map((id) => models.value.find((model) => model.id === id)).find(Boolean))
  const model = computed({ get: () => chosen.value ?? preferred.value, set: (value) => (chosen.value = value) })

  void getModels().then((found) => (catalog.value = found))
  return {
    models,
    model,
    payMethod,
    price: computed(() => catalog.value?.uniformPricePerM ?? 0),
    way: () => ({ model: model.value?.id ?? DEFAULT_MODEL, payMethod: payMethod.value }),
  }
}
