/*
 * Follows a cast from coins or clock to the finished board, and checks what the chosen matter
 * makes the board rest on. Chance, zone and moment are passed in, so each result is fixed.
 */
import { describe, expect, test } from 'vitest'
import { categoryNeedsGender, yongShenConfigOfCategory } from '@/matters/matterTable'
import { backsOfLine, castByTime, castPan, lineOfCoins, tossCoins } from './castLiuyao'

const zone = { tz: 'Asia/Shanghai', source: 'auto' } as const
/** The 17th of the first month in a year of the horse, in the hour of the goat. */
const now = Date.parse('2026-03-05T14:20:00+08:00')

test.each([
  [[0.7, 0.7, 0.7], 6],
  [[0.2, 0.7, 0.7], 7],
  [[0.2, 0.2, 0.7], 8],
  [[0.2, 0.2, 0.2], 9],
])('coins that fall as %j make a line of %i', (falls, line) => {
  // Takes the numbers from the end and uses them up, so a row serves for three draws and no more.
  const random = () => falls.pop()!
  const coins = tossCoins('000', { random })
  // A line is 6 plus its backs: one back makes 7, and backsOfLine has to lead back to 1.
  expect([lineOfCoins(coins), backsOfLine(lineOfCoins(coins))]).toEqual([line, coins.filter(Boolean).length])
})

test('the time gives a hexagram with one moving line, and a matter its board', () => {
  const lines = castByTime({ zone, now })
  expect(lines).toEqual([7, 7, 9, 7, 7, 7])
  const pan = castPan(lines, { categoryId: 'hunyin', gender: '' }, { zone, now })
  // Only the third line moves, which turns 乾为天 into 天泽履. With no gender given, both targets of the
  // matter stay.
  expect([pan.benGua.name, pan.bianGua.name, pan.yongShenTargets]).toEqual(['乾为天', '天泽履', ['妻财', '官鬼']])
  expect(pan.calendar).toMatchObject({ tz: 'Asia/Shanghai', castTs: Date.parse('2026-03-05T12:00:00+08:00') })
})

describe('a matter decides what a board rests on', () => {
  test.each([
    ['hunyin', 'male', ['妻财']],
    ['hunyin', 'female', ['官鬼']],
    ['hunyin', '', ['妻财', '官鬼']],
    ['qiucai', 'female', ['妻财']],
  ] as const)('%s asked by %j', (id, gender, targets) => {
    expect(yongShenConfigOfCategory(id, gender)).toMatchObject({ targets, roles: null, gender: gender || null, categoryId: id })
  })

  test('a matter without one rests on the asker', () => {
    // Every plain object inherits a toString, so this id would be found by a careless lookup; it
    // must count as unknown.
    const rule = { targets: ['世爻'], roles: null, note: '未匹配到事项，自占以世为用', gender: null, categoryId: 'toString' }
    expect(yongShenConfigOfCategory('toString')).toEqual(rule)
    expect(['hunyin', 'love', 'qiucai', 'toString', undefined].map(categoryNeedsGender)).toEqual([true, true, false, false, false])
  })

  test('lists are handed out as copies', () => {
    // Changes the list that one call returned; the next call must not see it.
    yongShenConfigOfCategory('qiucai').targets.push('兄弟')
    expect(yongShenConfigOfCategory('qiucai').targets).toEqual(['妻财'])
  })
})
