import { expect, test } from 'vitest'
import { SHOP_ITEMS } from '../gear/shopItems'
import { HIDDEN_ACHIEVEMENT_CHECKS } from './hiddenAchievements'
import { VISIBLE_ACHIEVEMENTS } from './visibleAchievements'

type Named = Record<string, { name: string }>
const packs = import.meta.glob<{ ach: Record<string, { reward: string }>; aura: Named } & Named>('../texts/{achievements,titles,dataShop}.*.json', { eager: true, import: 'default' })

const ACHIEVEMENTS = [...Object.values(VISIBLE_ACHIEVEMENTS).flatMap(({ items }) => items), ...HIDDEN_ACHIEVEMENT_CHECKS]
const GEAR = Object.values(SHOP_ITEMS).flat()

test.each(['en-US', 'ja-JP', 'ko-KR'])('in %s every reward is called by its name', (locale) => {
  const [achievements, titles, shop] = ['achievements', 'titles', 'dataShop'].map((name) => packs[`../texts/${name}.${locale}.json`]!)
  const faults = ACHIEVEMENTS.filter(({ id, reward }) => {
    const title = /"(.+?)"/.exec(reward)?.[1]
    const gear = GEAR.find(({ name }) => reward === `「${name}」装备`)
    const name = (title && titles![title]!.name) ?? (gear && shop!.aura[gear.id]!.name) ?? ''
    return !achievements!.ach[id]?.reward.includes(name)
  })
  expect(faults).toEqual([])
})
