/*
 * Checks that the choice of words is fixed by the cast, and how earlier readings steer the opening
 * sentence.
 */
import { expect, test } from 'vitest'
import { wordingOf } from './wording'

const ways = ['tea', 'soup', 'a walk']

test('readings in a row begin with another sentence while there is one, and then with the one of longest ago', () => {
  const before: string[] = []
  const said = Array.from({ length: 7 }, (_, cast) => {
    const { place, begun } = wordingOf(`cast ${cast}`, { before }).first('hunyin good', ways)
    // The newest goes first, since the place in this array is the age by which the sentence of
    // longest ago is found.
    before.unshift(begun)
    return ways[place]
  })
  expect(new Set(said.slice(0, 3)).size).toBe(3)
  expect(said.slice(3, 6)).toEqual(said.slice(0, 3))
  expect(said[6]).toBe(said[0])
})

test('a reading goes on saying what it has said, in another language, too, and whatever others have said since', () => {
  const { place, begun } = wordingOf('cast').first('hunyin good', ways)
  // Marks each way as read lately, so only the reading's own record can settle the choice.
  const others = ways.map((_, way) => `hunyin good ${way} x`)
  expect(wordingOf('cast', { own: begun, before: others }).first('hunyin good', ['お茶', 'スープ', '散歩']).place).toBe(place)
  // Read for another topic, it begins anew.
  expect(wordingOf('cast', { own: begun }).first('qiucai bad', ways).begun).toMatch(/^qiucai bad \d /)
})

test('the same sentence isn’t said twice in a row because it stands in two texts', () => {
  // One cast starts at the same place under either name, so only the mark of the sentence, the
  // last word of what is kept, makes the second text move on.
  const { begun } = wordingOf('a').first('courting good', ways)
  expect(wordingOf('a', { before: [begun] }).first('hunyin good', ways).begun.split(' ').at(-1)).not.toBe(begun.split(' ').at(-1))
})

test('a cast says on every device, and in every version, what it has always said', () => {
  const digits = [...'0123456789']
  // Fixed results: a change to the hash, the mixing or the names drawn with would alter what old
  // casts say.
  const said = Array.from({ length: 12 }, (_, cast) => wordingOf(`雷火丰 ${cast}`).one('when', digits)).join('')
  expect([said, wordingOf('雷火丰 5 甲子').some('steps', digits, 4).join('')]).toEqual(['403486282256', '1478'])
})
