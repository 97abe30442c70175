/*
 * Checks which themes the stored monthly gift opens, and exactly which keys clearing removes from
 * the store.
 */
import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { clearRecords } from './clearRecords'
import { getOpenThemes } from './skinRecords'

// Two opened boxes with a single skin between them open one more theme. In the foreign list,
// `toString` must not pass for a theme just because objects inherit that name.
test.each([
  ['nothing collected', undefined, ['huoCoral']],
  ['two skins', { collectedSkins: [{ key: 'muMint', name: '薄荷清新' }, { key: 'jinLight' }] }, ['huoCoral', 'muMint', 'jinLight']],
  ['two boxes that gave the same', { openedBoxes: [1, 3], collectedSkins: [{ key: 'jinLight' }] }, ['huoCoral', 'jinLight', 'huoTraditional']],
  ['a foreign list', { collectedSkins: [null, 'muMint', { key: 'toString' }, { key: 7 }] }, ['huoCoral']],
  ['a damaged record', [], ['huoCoral']],
])('the monthly gift opens themes: %s', (_what, gift, open) => {
  useFakeStorage(gift && { monthly_skin_data: JSON.stringify(gift) })
  expect([...getOpenThemes()]).toEqual(open)
})

test('clearing takes readings, favourites and caches, and nothing else', () => {
  const kept = { userSeed: '"308"', velmora_settings: '{}', app_theme: '"muMint"', mascotData: '{}', vlmq_token: '"t"' }
  // The history is cut off in the middle of its JSON, so clearing has to work even where it can't
  // be parsed.
  const store = useFakeStorage({ ...kept, velmora_history: '[{"id":', velmora_favorites: '["r1"]', cache_learn: '1' })
  expect(clearRecords()).toBe(true)
  expect({ ...store }).toEqual(kept)
})
