/*
 * Pins the omen list by content and by place, then the arithmetic that turns a seed and a chance
 * into a place in it. Stored readings and every translation share these places, so a failure here
 * means old readings would show another omen.
 */
import { describe, expect, test } from 'vitest'
import { omens } from './texts/waiyingOmens.zh-CN.json'
import { drawWaiying, seedToOffset, waiyingLibrary } from './waiying'

/**
 * With `eager` the packs are loaded before any test runs, keyed by their relative path just as in
 * the pattern.
 */
const PACKS = import.meta.glob<readonly string[]>('./texts/waiyingOmens.*.json', { eager: true, import: 'omens' })

describe('omens', () => {
  test('there are 686, each its own, and then none up to 999', () => {
    const lengths = [2, 3, 4, 5, 6].map((length) => omens.filter((omen) => omen.length === length).length)
    expect(lengths).toEqual([35, 75, 558, 13, 5])
    expect(new Set(omens).size).toBe(686)
    // The library fills up to 999 from the list's own length, so 313 blanks fit only 686 omens:
    // 686 + 313 = 999.
    expect(waiyingLibrary).toEqual([...omens, ...Array(313).fill('无外应')])
  })

  test('none has changed its place: readings and translations find them by it', () => {
    const places = { 0: '东来青衣', 80: '梁上悬篮', 92: '青衫', 227: '一盏灯', 311: '铜锣响', 360: '闻人笑语', 436: '笔落地', 476: '电话响' }
    const more = { 491: '红日初升', 511: '梅初绽', 531: '喜鹊登枝', 551: '花自开', 586: '列车进站', 606: '收款已到账', 641: '喜鹊报喜' }
    const last = { 661: '乌鸦聊天', 671: '花香扑鼻', 678: '眼皮跳', 685: '心如止水' }
    // Adding or removing one omen shifts every later pin.
    for (const [index, omen] of Object.entries({ ...places, ...more, ...last })) expect(waiyingLibrary[Number(index)]).toBe(omen)
  })

  test.each([
    ['zh-CN', /敲门|叩门|门铃|自开门|门自开|足音|脚步|钥匙|唤名|呼喊|争吵|门外|黑衣|刀|忽暗/],
    ['en-US', /knock|doorbell|footsteps|outside the door|door opens|keys|no one is there|shout|calls a name|quarrel|dressed in black|knife|goes dark|alarm(?! clock)/i],
    ['ja-JP', /戸をたたく|チャイム|足音|戸がひとりでに|鍵が|名を呼ぶ|叫|言い争|黒い衣の人|包丁|ふっと暗/],
    ['ko-KR', /두드리는 소리|초인종|발소리|문이 저절로|열쇠|이름을 부른|외치는|말다툼|검은 옷을 입은|칼날|갑자기 어두|우는 소리/],
  ])('in %s none sends a frightened reader to the door, or sounds like somebody in the house', (locale, alarming) => {
    expect(PACKS[`./texts/waiyingOmens.${locale}.json`]!.filter((omen) => alarming.test(omen))).toEqual([])
  })

  test('the seed moves the draw by its hash', () => {
    expect(['', '0'].map(seedToOffset)).toEqual([0, 798])
  })

  test('a draw turns with the clock and the seed', () => {
    const chance = { now: 5_998, random: () => 0.5 }
    expect(drawWaiying('', chance)).toMatchObject({ randomValue: 498, seedOffset: 0, index: 498, waiying: waiyingLibrary[498] })
    // '0' is a truthy string, so it is hashed: 498 + 798 = 1296, and 1296 - 999 = 297.
    expect(drawWaiying('0', chance)).toMatchObject({ randomValue: 498, seedOffset: 798, index: 297, secondRandom: 297, userSeed: '0' })
  })
})
