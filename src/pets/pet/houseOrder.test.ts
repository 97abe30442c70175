/*
 * Runs `putInOrder` on small made-up houses and checks what its steps repair and what they leave
 * alone. The second argument names the pet that is out, which matters for welcoming it, for
 * showing a new form and for the active sets.
 */
import { beforeEach, expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { putInOrder } from './houseOrder'
import { mascotData, type MascotRecord, newPet } from './petRecords'

beforeEach(() => void useFakeStorage())

const house = (mascots: Record<string, MascotRecord>, ownedItems: string[] = []) => ({ ...mascotData.get(), mascots, ownedItems })
const slots = { lingguang: 'lingguang_yuehua', ruixiang: 'ruixiang_yinghuo', jieyu: '', faxiang: '' }

test('a house in order stays the very same', () => {
  const game = putInOrder(house({ tuan: newPet({ level: 8, slots }), mi: newPet() }, ['lingguang_yuehua', 'ruixiang_yinghuo']), 'tuan')
  // `toBe` asks for the same object: a step with nothing to do must not copy the game.
  expect(putInOrder(game, 'tuan')).toBe(game)
  // The set belongs to the gear `tuan` wears, so it turns inactive once `mi` is out.
  expect(putInOrder(game, 'mi')).toMatchObject({ activatedSets: { nature_bloom: false } })
})

test('whoever is out lives there, and nobody wears what the user has not', () => {
  const { mascots } = putInOrder(house({ mi: newPet({ slots }) }, ['ruixiang_yinghuo']), 'jiu')
  expect(mascots.jiu).toMatchObject({ level: 1, unlocked: true })
  expect(mascots.mi!.slots).toEqual({ ...slots, lingguang: '' })
})

test('a form that has just opened is shown at once, and then stays the user’s choice', () => {
  // Level 7 opens form 2, above the stored `lastMaxForm` of 0, so it is shown. On the second pass
  // 2 is no longer above 2, and the chosen form 1 stays.
  const { mascots } = putInOrder(house({ tuan: newPet({ level: 7 }) }), 'tuan')
  expect(mascots.tuan).toMatchObject({ formIndex: 2, lastMaxForm: 2 })
  const chosen = { ...mascots.tuan!, formIndex: 1 }
  expect(putInOrder(house({ tuan: chosen }), 'tuan').mascots.tuan).toEqual(chosen)
})

test('the first pet finds its true form when all others have come', () => {
  const others = Object.fromEntries(['jiu', 'mi', 'shu', 'wang'].map((id) => [id, newPet()]))
  // With `li` missing, four of five are not enough.
  expect(putInOrder(house({ tuan: newPet(), ...others }), 'tuan').mascots.tuan).toMatchObject({ specialForm: false, formIndex: 0 })
  const all = house({ tuan: newPet(), ...others, li: newPet() })
  // The true form is found before new forms are shown, so a single pass already puts `tuan` into
  // form 5. With `li` out, `tuan` gets the flag but keeps form 0, as only the pet that is out is
  // shown a new form.
  expect(putInOrder(all, 'tuan').mascots.tuan).toMatchObject({ specialForm: true, formIndex: 5 })
  expect(putInOrder(all, 'li').mascots.tuan).toMatchObject({ specialForm: true, formIndex: 0 })
})

// None of them is unlocked, so only the level can count, and 5 is the lowest that does.
test.each([[4, false], [5, true]])('others that were fed to level %i without a bond bring it: %s', (level, specialForm) => {
  const others = Object.fromEntries(['jiu', 'mi', 'shu', 'wang', 'li'].map((id) => [id, newPet({ level, unlocked: false })]))
  expect(putInOrder(house({ tuan: newPet(), ...others }), 'tuan').mascots.tuan).toMatchObject({ specialForm })
})
