/*
 * Checks the rules that pick a trigram or hexagram for a matter: the weather, a journey, and the
 * hexagrams that warn. Most readings are built from trigram numbers by the real figure functions,
 * so the expected trigrams follow from the lines.
 */
import { expect, test } from 'vitest'
import { HEXAGRAMS } from '@/hexagrams/hexagramTable'
import { dominantTrigram, trigramAsked, warningHexagram } from './matterRules'
import { BAGUA, generateBianGua, generateHuGua, generateYaoArray, judgeTiYong } from './meihuaFigures'
import type { StoredReading } from './resultValidator'

/** A reading by the numbers of its trigrams and its moving line. */
function reading(upper: number, lower: number, moving: number) {
  const lines = generateYaoArray(upper, lower)
  const [shangGua, xiaGua] = [BAGUA[upper]!, BAGUA[lower]!]
  // The name can stay empty, as the rules tested with this helper read only trigrams.
  return { benGua: { name: '', shangGua, xiaGua }, huGua: generateHuGua(lines), bianGua: generateBianGua(lines, [moving]), tiYong: judgeTiYong(shangGua, xiaGua, [moving]) } as unknown as StoredReading
}

test('the weather goes by the trigram that shows most often, of equals by the first', () => {
  // 震离, 兑巽, 兑离; 乾乾, 乾乾, 乾巽; 坎坤, 艮坤, 坤坤.
  expect([reading(4, 3, 5), reading(1, 1, 1), reading(6, 8, 5)].map(dominantTrigram)).toEqual(['离', '乾', '坤'])
  // Without the middle hexagram there is no answer, rather than a count over the remaining two.
  expect(dominantTrigram({ ...reading(1, 1, 1), huGua: undefined } as never)).toBeUndefined()
})

test('a journey is told by the road under the feet, all else by the function', () => {
  const asked = reading(4, 3, 5)
  expect(['chuxing', 'qiucai'].map((matter) => trigramAsked(matter, asked)?.name)).toEqual(['离', '震'])
})

test('twelve hexagrams warn, and the first of a reading’s two is named', () => {
  const warn = (benGua: string, bianGua: string) => warningHexagram({ benGua: { name: benGua }, bianGua: { name: bianGua } } as never)?.name
  const warning = ['天水讼', '天地否', '山地剥', '泽风大过', '坎为水', '地火明夷', '火泽睽', '水山蹇', '天风姤', '泽水困', '雷泽归妹', '火水未济']
  // 雷火丰 doesn't warn, so as the changed hexagram it leaves the result to the main one.
  expect(new Set(HEXAGRAMS.filter(({ name }) => warn(name, '雷火丰')).map(({ name }) => name))).toEqual(new Set(warning))
  expect([warn('天水讼', '火水未济'), warn('雷火丰', '火水未济')]).toEqual(['天水讼', '火水未济'])
})
