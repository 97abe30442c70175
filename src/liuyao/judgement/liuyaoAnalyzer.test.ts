/*
 * Runs whole boards through the analysis and checks what comes out: findings, sites, timing and
 * the verdict. Most cases are a string of six line values, a date in pillars and a matter, cast by
 * a helper and read by analyzePan. A last test reads thousands of generated boards and looks for
 * gaps in the texts and for grounds used on both sides. Expected values are keys and params rather
 * than sentences, so rewording a text leaves most of them alone.
 */
import { describe, expect, test } from 'vitest'
import { DI_ZHI } from '@/calendar/ganzhi'
import { YONG_SHEN_MAP } from '@/matters/matterTable'
import { calendarFromNow } from '../board/castCalendar'
import { panFor } from '../board/castLiuyao'
import { buildAiContextText } from '../words/liuyaoPrompt'
import { cast } from './fakeCast'
import type { FindingKey } from './findings/finding'
import { type LiuyaoAnalysis, analyzePan } from './liuyaoAnalyzer'
import type { Phrase } from './phrase'

/**
 * Line values run from the bottom up: in "987988" the first and fourth lines are 9 and move.
 */
const read = (...board: Parameters<typeof cast>) => analyzePan(cast(...board))
/**
 * Gives the first finding with the key, or undefined when the board has none.
 */
const findingOf = ({ findings }: LiuyaoAnalysis, key: FindingKey) => findings.find((finding) => finding.key === key)

// ---------- Findings ----------

test('a board is told from the focus god outwards', () => {
  // 雷火丰: wealth moves on line 4, carried by the season and by a moving source; the asker's line is broken.
  const { yongShenCard, shiCard, findings, conclusion } = read('987988', '寅月戊寅日', 'qiucai')
  // 午 scores 2 from the month 寅, 1.5 from the day 寅 and 1 for moving: 4.5, well above the 2.5 that
  // 旺 needs.
  expect(yongShenCard).toMatchObject({ main: [{ params: { liuqin: '妻财', zhi: '午' } }, '四爻', '发动', '旺'], source: '本卦', grade: '旺' })
  // The line is 申, void on a 戊寅 day, yet 旬空 is missing from its defects: the day also clashes it,
  // which lifts the void. That leaves -3 + 0.5 = -2.5, just low enough for 衰弱.
  expect(shiCard).toMatchObject({ grade: '衰弱', defects: ['月破'] })
  // The whole list is compared, so a finding that is added, dropped or moved shows up here.
  expect(findings.map(({ tendency, key }) => `${tendency} ${key}`)).toEqual([
    'good yuanShenMoving',
    'bad jiShenStrongStatic',
    'neutral yaoBian',
    'neutral yongSelfBian',
    'bad shiYaoState',
    'good shiYing.sheng',
    'good yongShiRelation.keCai',
    'neutral guaXiang',
    'neutral liuShen',
  ])
  // The grounds are compared in order too, and as many as are listed.
  expect(conclusion.said).toMatchObject({ key: 'conclusionGood', params: { top: [{ key: 'ground.用神旺' }, { key: 'ground.元神旺动生用' }, { key: 'ground.用神克世.for' }] } })
})

test.each<[string, string, string, string, FindingKey, object]>([
  ['the stronger of two lines is taken', '777777', '午月甲子日', 'zhufang', 'liangXian', { n: 2, places: [3, 6], posName: '三爻' }],
  ['a hidden focus god is held down', '887777', '亥月甲午日', 'qiucai', 'fuShen', { state: { key: 'fuShen.held' } }],
  ['or let out by the line above it', '877777', '午月甲子日', 'qiucai', 'fuShen', { state: { key: 'fuShen.free' } }],
  ['the asker holds the trouble', '887788', '寅月辛亥日', 'guansong', 'yongHoldsGui', { liuqin: '官鬼' }],
  ['a source moves without strength', '878688', '未月壬申日', 'zhufang', 'yuanShenMovingWeak', {}],
  ['a remedy moves', '788897', '丑月壬午日', 'guansong', 'xiShenMoving', {}],
  ['the day stirs a quiet opponent', '788778', '辰月辛卯日', 'guansong', 'jiShenAnDong', {}],
  ['a void opponent moves', '678868', '寅月甲子日', 'hunyin', 'jiShenWeak', {}],
  ['and spends itself on the source', '678868', '寅月甲子日', 'hunyin', 'tanShengWangKe', {}],
  ['a strong opponent does both', '778998', '未月壬寅日', 'qiucai', 'tanShengMixed', {}],
  ['a frame with a void branch', '686877', '寅月甲辰日', 'qiucai', 'sanHeVoid', { name: { key: 'frame.name.木' }, kong: ['卯'] }],
  ['a palace turns on the main one', '776877', '戌月乙丑日', 'qiucai', 'guaBianKe', { bian: { params: { palace: '巽', elem: '木' } }, ben: { params: { palace: '艮', elem: '土' } } }],
  ['one line stays still', '899669', '丑月庚寅日', 'qiucai', 'duJing', {}],
  ['a child overcomes the self line', '887988', '酉月乙巳日', 'yinshi', 'yongShiRelation.keZi', {}],
])('%s', (_, lines, date, matter, key, params) => {
  // Params beyond those in the row are ignored.
  expect(findingOf(read(lines, date, matter), key)?.params).toMatchObject(params)
})

test('an opponent that weakens itself is good news', () => {
  // 丑 on the second line changes into 寅, whose wood overcomes its earth. A change that is bad for
  // the line is good for the asker, because the line is the 忌神.
  const change = findingOf(read('767788', '寅月戊寅日', 'jibing'), 'yaoBian')!
  const notes = { clauses: [{ key: 'opponent.good', params: { role: '忌神' } }] }
  expect(change).toMatchObject({ tendency: 'good', params: { posName: '二爻', liuqin: '官鬼', zhi: '丑', type: '回头克', notes } })
})

// ---------- Sites ----------

describe('trouble has a place', () => {
  test('an illness has none: the old books look at a line, and no organ is named', () => {
    const finding = findingOf(read('767788', '寅月戊寅日', 'jibing'), 'diseaseSite')!
    // Compared exactly, so any further param, such as an organ, would fail. The places come top
    // line first.
    expect(finding.params).toEqual({ places: ['上爻', '二爻'] })
    // 风雷益 has no line of metal; the ghost 酉 of 巽为风 lies under 辰.
    expect(findingOf(read('788877', '寅月戊寅日', 'jibing'), 'diseaseSite')!.params).toEqual({ places: ['三爻'] })
  })

  test('a machine fails where a line changes into the ghost, too', () => {
    const { paragraphs } = findingOf(read('987988', '寅月戊寅日', 'guzhang'), 'faultSite')!
    // Picks the paragraphs of one group by the start of their key.
    const told = (name: string) => paragraphs!.filter(({ key }) => key.startsWith(name))
    const sites = told('fault.site').map(({ params }) => [params!.posName, params!.source])
    // Ghosts on the board itself come before those that a line changes into, and the upper line
    // comes first within each group.
    expect(sites).toEqual([['上爻', ['本卦', '外卦']], ['二爻', ['本卦', '内卦']], ['四爻', ['变爻', '外卦']], ['初爻', ['变爻', '内卦']]])
    // The third part of the key names the note, and the order of the notes is checked as well.
    expect(told('fault.notes').map(({ key }) => key.split('.')[2])).toEqual(['multiple', 'xiToGui', 'fuYuePo', 'xiMoving'])
  })

  test('a lost thing lies in the direction of the focus god', () => {
    // Trigram, branch and phase each point somewhere of their own: 巽 to the southeast, 寅 to the
    // northeast, wood to the east. All three are kept side by side and none is merged into
    // another.
    expect(findingOf(read('877777', '寅月戊寅日', 'shiwu'), 'fangWei')!.params).toEqual({
      posName: '二爻',
      place: ['下卦', '伏神'],
      trigram: '巽',
      byTrigram: { key: 'direction.东南' },
      byBranch: { key: 'direction.东北' },
      elem: '木',
      byElem: { key: 'direction.东方' },
      distance: { key: 'distance.2' },
      visibility: { key: 'visibility.hidden' },
    })
  })
})

// ---------- Timing ----------

describe('the time to watch', () => {
  // Dates are counted from March 5 whatever pillars a row names: 甲戌 comes ten days after 甲子, hence
  // 3-15. When two reasons fall on one day, it is listed once with both kinds.
  test.each<[string, Parameters<typeof cast>, string, string[]]>([
    ['void', ['686877', '寅月甲辰日', 'qiucai'], 'timingKong', ['3-15 甲寅 voidEnds', '3-16 乙卯 filled', '3-10 己酉 clashed']],
    ['void, and filled on the day that the void ends', ['777777', '午月甲子日', 'jibing'], 'timingKong', ['3-15 甲戌 voidEnds filled', '3-9 戊辰 clashed']],
    // The month 寅 ended with March 4: both days lie behind it.
    ['broken', ['787788', '寅月甲子日', 'jibing'], 'timingPo', ['3-13 壬申 filled', '3-10 己巳 combined']],
    ['buried', ['778887', '辰月癸巳日', 'jibing'], 'timingMu', ['3-10 戊戌 opened']],
    ['strong', ['987988', '寅月戊寅日', 'qiucai'], 'timingWang', ['3-9 壬午 present']],
    ['just strong enough', ['677898', '巳月己酉日', 'qiucai'], 'timingWang', ['3-6 庚戌 present']],
    ['hidden', ['887777', '亥月甲午日', 'qiucai'], 'timingFu', ['3-13 壬寅 present']],
    ['none of these', ['788776', '子月丁未日', 'guzhang'], 'timingYear', []],
  ])('when the focus god is %s', (_, board, key, days) => {
    const { timing } = read(...board)
    expect(timing.key).toBe(key)
    // Writes each day as month-day, pillar and kinds, so a row can be compared as plain strings.
    expect(timing.days.map(({ date, gan, zhi, kinds }) => `${date!.month}-${date!.day} ${gan}${zhi} ${kinds.join(' ')}`)).toEqual(days)
  })

  test('what the month has broken waits for no day within it', () => {
    // 雷火丰 on New Year's Day: the month 子, which breaks wealth on 午, ends with January 4.
    const calendar = { ...calendarFromNow(Date.parse('2027-01-01T12:00+08:00'), { tz: 'Asia/Shanghai' }).calendarInfo }
    const { key, days } = analyzePan(panFor([9, 8, 7, 7, 8, 6], calendar, { categoryId: 'qiucai' })).timing
    // Both branches also come up twelve days earlier, on January 3 and 4. Those days still belong
    // to the month 子, so the next round is given.
    expect([key, ...days.map(({ zhi, date }) => `${zhi} ${date!.month}-${date!.day}`)]).toEqual(['timingPo', '午 1-15', '未 1-16'])
  })

  test('years follow', () => {
    const { years } = read('987988', '寅月戊寅日', 'qiucai').timing
    // The list starts with the year after the cast. For a focus god on 午, 未 combines with it, 申
    // and 酉 are metal, which fire controls, and 戌 is earth, which fire feeds.
    expect(years.map(({ year, gan, zhi, kind }) => `${year} ${gan}${zhi} ${kind}`)).toEqual(['2027 丁未 he', '2028 戊申 hao', '2029 己酉 hao', '2030 庚戌 xie'])
  })

  test('and months with their dates, from that of the cast on', () => {
    const { months } = read('987988', '寅月戊寅日', 'qiucai').timing
    // Spans include both ends: one closes on July 6 and the next opens on July 7.
    const dates = months.map(({ span }) => [span!.from, span!.to].map(({ year, month, day }) => `${year}-${month}-${day}`).join(' '))
    // Only six of the twelve months appear. 子 clashes 午, 戌 is the grave of its fire, and 丑 that of
    // the metal in the asker's 申.
    expect(months.map(({ zhi, kinds }) => zhi + kinds.join())).toEqual(['寅yongBorn', '午yongPresent', '未sourceBuried', '戌yongBuried', '子yongClashed', '丑shiBuried'])
    // The month of the cast is meant where it is named; all others come after it.
    expect(dates).toEqual([
      '2026-2-3 2026-3-4',
      '2026-6-5 2026-7-6',
      '2026-7-7 2026-8-6',
      '2026-10-8 2026-11-6',
      '2026-12-7 2027-1-4',
      '2027-1-5 2027-2-3',
    ])
  })
})

// ---------- The verdict ----------

// Each weighed by hand. A total of 2 is good, one of -2 bad.
test.each([
  ['focus god 10, self 1.5, in hand 1', '788877', '酉月壬子日', 'zhufang', 'good conclusionGood'],
  ['focus god 1, and it is the self line', '887777', '辰月丁卯日', 'hunyin', 'neutral conclusionNeutral'],
  ['focus god -2 and void', '878888', '丑月庚寅日', 'qiucai', 'bad conclusionBad'],
  ['focus god -2, but only out of season', '877878', '寅月癸卯日', 'qiucai', 'neutral conclusionOffSeason'],
  ['hidden and held down', '887777', '亥月甲午日', 'qiucai', 'bad veto'],
  ['broken by the month and void', '778778', '酉月庚戌日', 'qiucai', 'bad veto'],
  ['asker 2, remedy 1, no trouble 1.5', '777877', '巳月戊子日', 'guansong', 'good rolesGood'],
  ['asker 1, remedy spent -2.5', '787878', '卯月戊申日', 'guansong', 'neutral rolesNeutral'],
  ['asker -4, no remedy', '877778', '戌月壬寅日', 'guansong', 'bad rolesBad'],
  ['asker broken by the day alone', '877787', '戌月辛巳日', 'guansong', 'neutral rolesOffSeason'],
  ['the other side is weak', '878887', '寅月戊戌日', 'guansong', 'neutral rolesGuiWeak'],
  ['the other side is weak, and a total of 2', '877778', '寅月癸丑日', 'guansong', 'good rolesGood'],
  ['asker broken and void', '788778', '戌月甲午日', 'guansong', 'bad rolesVeto'],
])('%s', (_, lines, date, matter, verdict) => {
  // The row names give the sum: asker 1 and a spent remedy at -2.5 make -1.5, which is short of -2
  // and stays neutral. Two rows with a focus god at -2 part ways because one is also void, while
  // the other is merely out of season.
  const { tendency, key } = read(lines, date, matter).conclusion
  expect(`${tendency} ${key}`).toBe(verdict)
})

// The last column lists the grounds that lost, in the order they are told. It is undefined where
// the verdict takes no side.
test.each([
  // 3 for the focus god, 4 against it.
  ['a firm focus god decides alone', '797787', '午月壬子日', 'qiumou', 'conclusionFirm', ['卦变回头克', '忌神动而无力', '变卦六冲']],
  ['more speaks for it', '788786', '午月甲寅日', 'qiumou', 'conclusionGood', ['忌神静而旺相', '六冲卦']],
  ['more speaks against it', '897787', '丑月乙未日', 'qiumou', 'conclusionBad', ['变卦六合']],
  ['where nothing is settled there is none', '887777', '辰月丁卯日', 'hunyin', 'conclusionNeutral', undefined],
])('a verdict says why what speaks against it doesn’t count: %s', (_, lines, date, matter, key, others) => {
  const { said, otherSide } = read(lines, date, matter).conclusion
  expect(said.key).toBe(key)
  // Strips the common prefix from the keys. Without an other side the chain gives undefined, which
  // is what the neutral row expects.
  expect((otherSide?.params!.top as Phrase[] | undefined)?.map((ground) => ground.key.replace('ground.', ''))).toEqual(others)
})

test('each side of a lawsuit is named, and help that is missing is not praised', () => {
  const { said } = read('877778', '戌月壬寅日', 'guansong').conclusion
  // The remedy isn't on the board, so its standing says so in place of a grade, and the advice
  // that follows has to be the helpless one.
  const standings = { key: 'standings.guansong', params: { yongGrade: '偏弱', jiGrade: '偏旺', xiGrade: '不上卦' } }
  expect(said.params).toMatchObject({ standings, follows: { key: 'rolesBad.guansong.helpless' } })
})

test('a strong line that is hurt is not simply called strong', () => {
  const { params } = read('878886', '戌月庚辰日', 'health').conclusion.said.params!.standings as Phrase
  // A hurt line has its grade wrapped together with its marks, whether it is weak or fairly
  // strong. An unhurt one stays a bare grade, like the remedy here.
  expect(params).toMatchObject({ yongGrade: { params: { said: '衰弱', marks: ['入墓'] } }, jiGrade: { params: { said: '偏旺', marks: ['入墓'] } }, xiGrade: '衰弱' })
})

// ---------- Everything ----------

/** `npm run soak` reads ten times as many, and always others. */
const { SOAK, SEED } = process.env
/**
 * The number fixed for a normal run is also the limit up to which texts are searched below.
 */
const BOARDS = SOAK ? 50_000 : 5000

/**
 * Accepts a missing phrase or one without grounds and gives an empty list, so the loops below need
 * no checks.
 */
const groundsIn = (phrase: Phrase | null) => (phrase?.params?.top ?? []) as readonly Phrase[]

test('thousands of boards are read without a gap, and no ground speaks for and against', () => {
  // A fixed seed makes every normal run read the same boards. SEED replaces it, which also lets a
  // run be repeated; unset or 0 falls back to the default.
  let seed = Number(SEED) || 20260305
  const random = (below: number) => {
    // The state stays below 2147483648, so dividing by that gives a fraction under 1 and the
    // result runs from 0 to below - 1.
    seed = (seed * 1103515245 + 12345) % 2147483648
    return Math.floor((seed / 2147483648) * below)
  }
  const matters = Object.keys(YONG_SHEN_MAP)
  const seen = new Set<string>()
  const faults: string[] = []
  // Collects each ground under the side it was used for, over all boards, so a clash between two
  // different boards is found as well.
  const sides = { for: new Set<string>(), against: new Set<string>() }
  for (let count = 0; count < BOARDS; count++) {
    const day = random(60)
    // Stem and branch both come from one number below 60, which keeps the pair valid: 37 gives
    // stem 7 and branch 1. Drawing them separately could pair a stem with a branch it never meets.
    const calendar = { dayGanIdx: day % 10, dayZhiIdx: day % 12, monthZhi: DI_ZHI[random(12)], yearGanIdx: 2, yearZhiIdx: 6, year: 2026 }
    // Each line is 6, 7, 8 or 9 with equal chance, so moving lines are far more frequent than in a
    // real cast.
    const lines = Array.from({ length: 6 }, () => 6 + random(4))
    // Matters are taken in turn and not drawn, so each gets its share of the boards.
    const pan = panFor(lines, calendar, { categoryId: matters[count % matters.length]! })
    const analysis = analyzePan(pan)
    for (const { key } of analysis.findings) seen.add(key)
    seen.add(analysis.conclusion.key)
    const { tendency, said, otherSide } = analysis.conclusion
    // What a verdict rests on speaks against the asker when it is bad and for them otherwise,
    // neutral included. The other side is booked the opposite way.
    for (const { key } of groundsIn(said)) sides[tendency === 'bad' ? 'against' : 'for'].add(key)
    for (const { key } of groundsIn(otherSide)) sides[tendency === 'bad' ? 'for' : 'against'].add(key)
    // Looking through every word takes longer than writing it.
    if (count >= 5000) continue
    const texts = JSON.stringify(analysis) + buildAiContextText(pan)
    // Notes the lines and the day's number, so a failure lists the boards to look at.
    if (/undefined|NaN|\[object/.test(texts)) faults.push(`${lines.join('')} ${day}`)
  }
  expect(faults).toEqual([])
  expect([...sides.for].filter((ground) => sides.against.has(ground))).toEqual([])
  // 57 kinds of finding occur, and all 11 verdicts.
  expect(seen.size).toBe(68)
})
