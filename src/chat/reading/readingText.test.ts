/*
 * Pins the exact wording of a reading as text for the AI. The first tests cover readings with a
 * ready text and readings put together from their fields; the later ones go through the forms of
 * formatFieldValue and the names of lines. Blank lines, spaces and colons count, since whole
 * strings are compared.
 */
import { expect, test } from 'vitest'
import { formatFieldValue, formatYaoArray } from './fieldText'
import { buildGuaText, withoutRequest } from './readingText'

/**
 * Expected after a ready report. A reading put together from its fields closes with a slightly
 * different sentence, as the long text below shows.
 */
const REQUEST = '请根据以上完整起卦信息进行详细解读，并给出针对性的建议。'

test.each([
  ['a Liuyao board goes as it is', { system: 'liuyao', aiContextText: '【本卦】地天泰' }, '【本卦】地天泰'],
  ['a Meihua report asks for an answer', { fullReport: ' 【丰之革】 ' }, `【丰之革】\n\n${REQUEST}`],
  ['and asks once', { aiContextText: `【丰之革】\n\n${REQUEST}`, fullReport: 'x' }, `【丰之革】\n\n${REQUEST}`],
])('%s', (_what, info, text) => {
  expect(buildGuaText(info)).toBe(text)
  // Each sample has its report on the first line, so that line is what must be left when the
  // request is gone.
  expect(withoutRequest(text)).toBe(text.split('\n')[0])
})

test('a reading without a ready text is put together from its fields', () => {
  const trigram = (name: string, wuxing: string) => ({ name, wuxing })
  const text = buildGuaText({
    timeInfo: { ganZhiYear: '丙午', ganZhiMonth: '庚寅', ganZhiDay: '甲子' },
    divinationType: 'yingye',
    question: '开店如何',
    benGua: { name: '雷火丰', shangGua: trigram('震', '木'), xiaGua: trigram('离', '火'), yaoArray: [1, 0, 1, 1, 0, 0], dongYao: [5] },
    huGua: { name: '泽风大过', shangGua: trigram('兑', '金'), xiaGua: trigram('巽', '木') },
    tiYong: { tiGua: trigram('离', '火'), yongGua: trigram('震', '木'), relationType: '用生体' },
    jiRi: ['三月初五'],
    dongYao: [5],
  })
  // Without a bianGua the main hexagram is expected twice in the title, and without a yaoArray the
  // 互卦 has no line 爻位.
  expect(text).toBe(`【丙午 庚寅 甲子 】起【营业占】

【所占何事】开店如何

【雷火丰之雷火丰，互卦泽风大过】

【体用关系】
体卦：离（火），用卦：震（木），关系：用生体

【近期吉日（宜把握）】
1. 三月初五

【动爻】第 5 爻

【本卦动爻】第 5 爻

【本卦】雷火丰
卦象：上震下离
爻位：初九、二六、三九、四九、五六、上六

【互卦】泽风大过
卦象：上兑下巽

请根据以上卦象信息进行详细解读，并给出针对性的建议。`)
  // An unknown kind is expected as it was given, and a missing one as 占问.
  expect(buildGuaText({ divinationType: '<x>' })).toMatch(/^起【<x>】/)
  expect(buildGuaText({})).toMatch(/^起【占问】/)
})

test.each<[unknown, string]>([
  [null, ''],
  [['一', null, ['二', 3]], '一\n二\n3'],
  [{ isAuspicious: false, bestDays: ['寅日', '卯日'], yingQi: { relation: '用生体' } }, '应期吉凶：凶\n最佳时日：寅日、卯日\n体用关系：用生体'],
  [{ currentSeason: '春', tiWangShuai: { gua: '离', wuxing: '火', stateName: '相' }, effect: '有力' }, '当前节令：春\n【体卦旺衰】\n  卦名：离（火）\n  状态：相\n【体用综合】有力'],
  [{ relationType: '用生体', yingyan: ['进益'], seasonEffect: { 春: '旺' } }, '关系类型：用生体\n\n应验之事：\n  1. 进益\n\n季节影响：\n  【春】旺'],
  [{ suggestions: ['等', '问'] }, '1. 等\n2. 问'],
  [{ guaCi: '亨', meaning: '盛大' }, '【卦辞】亨\n【卦义】盛大'],
  [{ summary: '可以', other: 1 }, '可以'],
  [{ 甲: { 乙: 1, 丙: '' }, 丁: ['一', '二'] }, '甲：\n  乙：1\n丁：一，二'],
])('%j is told as %j', (value, text) => {
  // The samples with fields of a form follow the order of FORMS from formatYingQi on; the last two
  // reach SAYING and formatObject.
  expect(formatFieldValue(value)).toBe(text)
})

test('lines are named from the bottom, and only where there are six', () => {
  expect(formatYaoArray([1, 0, 1, 1, 0, 0])).toBe('初九、二六、三九、四九、五六、上六')
  expect(formatYaoArray([1, 0, 1, 1, 0])).toBe('10110')
})
