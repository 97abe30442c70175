import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '../mascots/mascotRecords'
import { equipTitle, getEquippedTitleInfo, getOwnedTitlesWithInfo, unequipTitle } from './titleSystem'

beforeEach(() => void useFakeStorage())
afterEach(() => vi.restoreAllMocks())

const own = (titles: string[], ownedTitles: string[] = []) => mascotData.change((now) => ({ ...now, titles, ownedTitles }))
const names = () => getOwnedTitlesWithInfo().map(({ name }) => name)

test('the title that is shown comes first, then the rarest, each once', () => {
  expect([names(), getEquippedTitleInfo()]).toEqual([[], null])
  own(['挚友', '易学大师', '土豪', '老手', '勤勉', '传奇'], ['混沌修士', '勤勉'])
  expect(names()).toEqual(['易学大师', '混沌修士', '土豪', '老手', '挚友', '勤勉', '传奇'])
  expect(equipTitle('勤勉')).toEqual({ success: true, title: '勤勉' })
  expect(names()[0]).toBe('勤勉')
  expect(getEquippedTitleInfo()).toEqual({ name: '勤勉', rarity: 'rare', icon: '🌅', desc: '晨昏定省，勤勉不辍' })
  expect(getOwnedTitlesWithInfo().at(-1)).toEqual({ name: '传奇', rarity: 'rare', icon: '🏅', desc: '神秘称号', isEquipped: false })
})

test('a title changes only when it is the user’s and can be stored', () => {
  own([], ['混沌修士'])
  expect(equipTitle('土豪')).toMatchObject({ success: false })
  expect(equipTitle('混沌修士')).toMatchObject({ success: true })
  refuseToStore('mascotData')
  expect(unequipTitle()).toMatchObject({ success: false })
  expect(getEquippedTitleInfo()?.name).toBe('混沌修士')
  vi.restoreAllMocks()
  expect(unequipTitle()).toEqual({ success: true, previousTitle: '混沌修士' })
  expect(getEquippedTitleInfo()).toBeNull()
})
