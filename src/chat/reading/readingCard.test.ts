/*
 * Checks what describeAsked gives for a full reading, an empty one and different numbers of moving
 * lines. The language is shared by the whole file: the first test needs the Chinese set in
 * beforeAll, and the second switches to English and leaves it so.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import chinese from '../texts/aiChat.zh-CN.json'
import english from '../texts/aiChat.en-US.json'
import { describeAsked } from './readingCard'

beforeAll(async () => {
  useFakeStorage()
  registerParts({ 'zh-CN': { aiChat: chinese }, 'en-US': { aiChat: english } })
  await init('zh-CN')
})

const trigram = (name: string, wuxing: string) => ({ name, wuxing })
const tiYong = { tiGua: trigram('离', '火'), yongGua: trigram('震', '木'), relationType: '用生体' }
const asked = { benGua: { name: '雷火丰', shangGua: trigram('震', '木'), xiaGua: trigram('离', '火') }, bianGua: { name: '泽火革' }, dongYao: [5], tiYong }

test('the chat shows what the reading is about, as far as it is known', () => {
  const { title, position, hexagrams, facts } = describeAsked(asked)
  // Phases begin with the lower trigram: 离 below and 震 above give 火木. Those of 泽火革 come from the
  // table, as the reading brings only its name.
  expect([title, position, hexagrams.map(({ label, name, phases }) => [label, name, phases!.join('')])]).toEqual(['雷火丰之泽火革', '（上震下离）', [['本卦', '雷火丰', '火木'], ['变卦', '泽火革', '火金']]])
  expect(facts).toEqual([{ label: '动爻：', value: '第 5 爻' }, { label: '体用：', value: '体卦：离（火）\n用卦：震（木）\n关系：用生体' }])
  expect(describeAsked({})).toEqual({ title: '', position: '', hexagrams: [], moving: [], facts: [] })
})

test('one moving line is one, and several are several', async () => {
  await setLocale('en-US')
  // With no tiYong, the moving lines are the only fact.
  expect([[5], [2, 5]].map((dongYao) => describeAsked({ dongYao }).facts[0]!.value)).toEqual(['Line 5', 'Lines 2, 5'])
})
