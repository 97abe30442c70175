import { describe, expect, test } from 'vitest'
import { omens } from './texts/waiyingOmens.zh-CN.json'
import { drawWaiying, seedToOffset, waiyingLibrary } from './waiying'

describe('omens', () => {
  test('there are 686, each its own, and then none up to 999', () => {
    const lengths = [2, 3, 4, 5, 6].map((length) => omens.filter((omen) => omen.length === length).length)
    expect(lengths).toEqual([35, 75, 558, 13, 5])
    expect(new Set(omens).size).toBe(686)
    expect(waiyingLibrary).toEqual([...omens, ...Array(313).fill('无外应')])
  })

  test('none has changed its place: readings and translations find them by it', () => {
    const places = { 0: '东来青衣', 80: '梁上悬篮', 92: '青衫', 227: '一盏灯', 311: '铜锣响', 360: '闻人笑语', 436: '笔落地', 476: '电话响' }
    const more = { 491: '红日初升', 511: '梅初绽', 531: '喜鹊登枝', 551: '门自开', 586: '列车进站', 606: '收款已到账', 641: '喜鹊报喜' }
    const last = { 661: '乌鸦聊天', 671: '异香扑鼻', 678: '眼皮跳', 685: '心如止水' }
    for (const [index, omen] of Object.entries({ ...places, ...more, ...last })) expect(waiyingLibrary[Number(index)]).toBe(omen)
  })

  test('the seed moves the draw by its hash', () => {
    expect(['', '0'].map(seedToOffset)).toEqual([0, 798])
  })

  test('a draw turns with the clock and the seed', () => {
    const chance = { now: 5_998, random: () => 0.5 }
    expect(drawWaiying('', chance)).toMatchObject({ randomValue: 498, seedOffset: 0, index: 498, waiying: waiyingLibrary[498] })
    expect(drawWaiying('0', chance)).toMatchObject({ randomValue: 498, seedOffset: 798, index: 297, secondRandom: 297, userSeed: '0' })
  })
})
