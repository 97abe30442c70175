import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '../pet/petRecords'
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

test.each([
  ['rare', '挚友 勤勉 传播者 饲养员 虚心者 十卦达人 初学者'],
  ['epic', '恒心 赞助侠 饲养专家 暴击大师 装备达人 资深用户 珍藏家 消费达人 幸运儿 老手 守岁人 夜观星象 勤奋者 专精者 坚持者 入门者 社交达人 数字控 夜猫饲养员 新春使者 知时节者 月下占卜'],
  ['legend', '圣灵使者 百日筑基 欧皇 土豪 逆袭者 天之骄子 日进斗金 缘分天定 半仙 修行者 进阶者 引路人 全能教练 自然守护者'],
  ['mythical', '混沌修士 拾色行者 周年达人 易学大师 排盘传奇 五行大师 阴阳师 大师 百日修行者 学者 博学者 星辰领航员 道法自然 真龙传人 混元始祖'],
])('%s: %s', (rarity, titles) => {
  own(titles.split(' '))
  expect(getOwnedTitlesWithInfo().map((title) => [title.name, title.rarity])).toEqual(titles.split(' ').map((name) => [name, rarity]))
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
