/*
 * Checks how a cast board is put into words in four languages: names of lines and palaces, reasons
 * for the focus god, the moment of the cast, the changed hexagram and what the AI chat is given.
 * The JSON texts are registered before init, and each test then sets its own locale, so none
 * relies on the language left by another. Two boards are shared: one with moving lines and one at
 * rest.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { yongShenConfigOfCategory } from '@/matters/matterTable'
import { calendarFromNow } from '../board/castCalendar'
import { panFor } from '../board/castLiuyao'
import { changedLinesOf } from '../board/changedLines'
import { readPan } from '../board/storedPan'
import { bothLinesNote, branchesText, castMoment, flyingText, hiddenText, matterLabel, najiaText, palaceWithPhase, yongShenNote, zoneNote } from './boardTexts'
import { buildAiContextText } from './liuyaoPrompt'
import { buildAiChatGuaInfo } from './panForAi'

const files = import.meta.glob<Record<string, unknown>>(['../texts/*.json', '../../hexagrams/texts/gua64Names.*.json'], { eager: true, import: 'default' })
/**
 * Indexes count from zero, so stem 7 and branch 5 give the day 辛巳. It lies in the ten days that
 * start with 甲戌, which leave 申 and 酉 void, the pair expected below.
 */
const calendar = { dayGanIdx: 7, dayZhiIdx: 5, monthZhi: '卯', castTs: Date.UTC(2026, 2, 8, 4), tz: 'Asia/Shanghai' } as const
const pan = panFor([7, 9, 7, 6, 8, 8], calendar, { categoryId: 'qiuming' })
const still = panFor([7, 7, 7, 8, 8, 8], calendar, {})

beforeAll(async () => {
  registerFiles(files)
  await init('zh-CN')
})

test.each([
  ['zh-CN', '癸酉金', '坤宫三世（土）', '申、酉', '父母巳火', '飞神 官鬼寅木', '事业前程盘', '起卦时区：中国 上海（UTC+08:00）'],
  ['en-US', 'Gui Rooster Metal', 'Earth Palace · 3rd generation (Earth)', 'Monkey, Rooster', 'Parents Snake Fire', 'Flying Officials Tiger Wood', 'Career Prospects', 'Time zone: Shanghai, China (UTC+08:00)'],
  ['ja-JP', '癸酉金', '坤宮三世（土）', '申、酉', '父母巳火', '飛神 官鬼寅木', '仕事・試験', '占った時のタイムゾーン：中国標準時（UTC+08:00）'],
  ['ko-KR', '계유 금', '곤궁 · 삼세 (토)', '신, 유', '부모 사 화', '비신 관귀 인 목', '직장·시험', '괘를 세운 시간대: 중국 표준시 (UTC+08:00)'],
])('%s names what stands on a board', async (locale, ...names) => {
  await setLocale(locale)
  const [hidden] = pan.fuShen
  // The id is a matter of the board, so its own name wins and the stored categoryName must not
  // appear.
  const matter = matterLabel({ categoryId: 'qiuming', categoryName: 'as it was called then' })
  expect([najiaText(pan.rows[0]!), palaceWithPhase(pan.benGua), branchesText(pan.xunKong), hiddenText(hidden!), flyingText(hidden!), matter, zoneNote(pan.calendar)]).toEqual(names)
})

test.each([
  ['', 'zh-CN', '未匹配到事项，自占以世为用'],
  ['', 'en-US', 'Without a topic it is the Self line, which is you.'],
  ['qiuming', 'zh-CN', '功名事业以官鬼为用（子孙克官，不利功名）'],
  // An early matter that rests on the same line, and one that rests on another.
  ['career', 'en-US', 'For work and exams it is Officials. Offspring keeps Officials in check, and so gets in the way.'],
  ['exam', 'en-US', 'For exams and studies it is Parents, which stands for papers and grades.'],
])('why a line is the focus god of %j is told in %s', async (matter, locale, note) => {
  await setLocale(locale)
  expect(yongShenNote({ yongShenConfig: yongShenConfigOfCategory(matter) })).toBe(note)
})

test.each([
  ['both lines stand on the board', [7, 8, 7, 7, 8, 8], '', '这一卦里女方更有力，就以女方为准。'],
  ['one of them does', [8, 7, 7, 7, 7, 7], '', '这一卦只有男方露面，就以男方为准。'],
  ['neither does', [8, 7, 8, 8, 7, 7], '', '就以藏在底下的男方为准。'],
  ['the user has said as whom he asks', [7, 8, 7, 7, 8, 8], 'male', ''],
] as const)('a question about love tells in plain words whose line decided, where %s', async (_where, lines, gender, note) => {
  await setLocale('zh-CN')
  const asked = { categoryId: 'hunyin', gender }
  const text = bothLinesNote(panFor(lines, calendar, asked))
  // Every text ends with an empty note, so the second half matters for the last case: an empty
  // note demands an empty text. The text is passed along to be shown on failure.
  expect(text.endsWith(note) && Boolean(text) === Boolean(note), text).toBe(true)
  // The same lines with a matter that needs no gender must give no note at all.
  expect(bothLinesNote(panFor(lines, calendar, { categoryId: 'manghe' }))).toBe('')
})

test('late in the evening the date is that on the wall, beside the pillars of the next day', async () => {
  await setLocale('en-US')
  const castAt = Date.parse('2027-01-13T23:20+08:00')
  // From 23:00 the pillar of the next day holds, so this board reads 癸巳, the day of January 14.
  // Without castAt it knows just that date.
  const early = { ...calendarFromNow(castAt, { tz: 'Asia/Shanghai' }).calendarInfo, castAt: null }
  // Early boards tell only the day by which they are read.
  const old = panFor([7, 9, 7, 6, 8, 8], early, {})
  // The moment may come with the stored calendar or as the second argument of readPan; both must
  // lead to the same wall clock time.
  for (const board of [readPan({ ...old, calendar: { ...old.calendar, castAt } })!, readPan(old, castAt)!]) {
    expect(castMoment(board)).toBe('Jan 13, 2027, 11:20 PM')
    expect(buildAiContextText(board)).toContain('癸巳日子时 · 月令丑（公历2027年1月13日23时20分）')
  }
  expect(castMoment(old)).toBe('January 14, 2027')
})

test('the changed hexagram stands beside each line, in the palace of the main one', async () => {
  await setLocale('zh-CN')
  // Rows go from the top line down. Relations are counted from 坤, the earth palace of the main
  // hexagram: 申 metal is born of earth and so 子孙, though 丰 itself belongs to a water palace. 世 and
  // 应 are those of the changed hexagram. Just the two moving lines have a relation: 午 fire feeds
  // the 丑 it came from, while 丑 earth is held by 寅 wood.
  expect(changedLinesOf(pan).map((line) => [najiaText(line), line.liuqin, line.yang, line.isShi && '世', line.isYing && '应', line.relation?.kind])).toEqual([
    ['庚戌土', '兄弟', false, false, false, undefined],
    ['庚申金', '子孙', false, '世', false, undefined],
    ['庚午火', '父母', true, false, false, '回头生'],
    ['己亥水', '妻财', true, false, false, undefined],
    ['己丑土', '兄弟', false, false, '应', '变爻受制'],
    ['己卯木', '官鬼', true, false, false, undefined],
  ])
})

test('the AI chat gets the whole board, and chooses the language of the answer itself', async () => {
  const reading = { pan, meta: { question: '', categoryId: 'qiuming' }, historyId: 'div_1' }
  await setLocale('ja-JP')
  // An empty question is replaced by the name of the matter in Japanese, while the context and
  // hexagram names stay Chinese. The pattern wants the context to end in a section that has text
  // after its title.
  expect(buildAiChatGuaInfo(reading, null)).toMatchObject({
    system: 'liuyao',
    question: '仕事・試験',
    divinationTypeName: 'Liu Yao',
    bianGua: { name: '雷火丰' },
    dongYao: [2, 4],
    historyId: 'div_1',
    aiContextText: expect.stringMatching(/【本卦】地天泰[^]*】[^】]+$/),
  })
  await setLocale('zh-CN')
  expect(buildAiChatGuaInfo({ ...reading, pan: still }, null)).toMatchObject({ divinationTypeName: '六爻', bianGua: null, dongYao: [] })
})
