import { describe, expect, test } from 'vitest'
import { DI_ZHI, TIAN_GAN, type Zhi } from '@/calendar/ganzhi'
import { YONG_SHEN_MAP } from '@/matters/matterTable'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { analyze, buildPan, prompt, yongShenConfigOfCategory } from '../liuyaoLib'
import type { FindingKey, LiuyaoFinding } from './findings/finding'
import type { LiuyaoAnalysis } from './liuyaoAnalyzer'

/** A board of six line values, bottom line first, on a day like "寅月戊寅日" in March 2026. */
function cast(lines: string, date: string, matter: string): LiuyaoPan {
  const [month, , gan, zhi] = date as unknown as [Zhi, string, never, never]
  const calendar = {
    dayGanIdx: TIAN_GAN.indexOf(gan),
    dayZhiIdx: DI_ZHI.indexOf(zhi),
    monthZhi: month,
    yearGanIdx: 2,
    yearZhiIdx: 6,
    year: 2026,
    castCivil: { year: 2026, month: 3, day: 5 },
  }
  return buildPan([...lines].map(Number), calendar, yongShenConfigOfCategory(matter))
}
const read = (...board: Parameters<typeof cast>) => analyze.analyzePan(cast(...board))
const findingOf = <Key extends FindingKey>({ findings }: LiuyaoAnalysis, key: Key) =>
  findings.find((finding): finding is LiuyaoFinding & { key: Key } => finding.key === key)

// ---------- Findings ----------

test('a board is told from the use god outwards', () => {
  // 雷火丰: wealth moves on line 4, carried by the season and by a moving source; the asker's line is broken.
  const { yongShenCard, shiCard, findings, conclusion } = read('987988', '寅月戊寅日', 'qiucai')
  expect(yongShenCard.main).toBe('妻财午 · 四爻 · 发动 · 旺')
  expect(shiCard).toMatchObject({ main: '世爻父母申 · 衰弱', defects: ['月破'] })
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
  expect(conclusion.text).toBe('卦象整体偏向顺利：用神旺、元神旺动生用、用神克世（妻财）；促成此事的力量占上风，宜顺势推进。')
})

test.each<[string, string, string, string, FindingKey, string]>([
  ['the stronger of two lines is taken', '777777', '午月甲子日', 'zhufang', 'liangXian', '用神两现（2现）'],
  ['a hidden use god is held down', '887777', '亥月甲午日', 'qiucai', 'fuShen', '用神伏藏（伏而难出）'],
  ['or let out by the line above it', '877777', '午月甲子日', 'qiucai', 'fuShen', '用神伏藏（可望得出）'],
  ['the asker holds the trouble', '887788', '寅月辛亥日', 'guansong', 'yongHoldsGui', '用神持官鬼'],
  ['a source moves without strength', '878688', '未月壬申日', 'zhufang', 'yuanShenMovingWeak', '元神发动而力不实'],
  ['a remedy moves', '788897', '丑月壬午日', 'guansong', 'xiShenMoving', '喜神发动'],
  ['the day stirs a quiet opponent', '788778', '辰月辛卯日', 'guansong', 'jiShenAnDong', '忌神暗动'],
  ['a void opponent moves', '678868', '寅月甲子日', 'hunyin', 'jiShenWeak', '忌神发动而无力克用'],
  ['and spends itself on the source', '678868', '寅月甲子日', 'hunyin', 'tanShengWangKe', '元神忌神同动：贪生忘克'],
  ['a strong opponent does both', '778998', '未月壬寅日', 'qiucai', 'tanShengMixed', '贪生与克并见'],
  ['a frame with a void branch', '686877', '寅月甲辰日', 'qiucai', 'sanHeVoid', '三合局成：亥卯未木局（虚象无用）'],
  ['a palace turns on the main one', '776877', '戌月乙丑日', 'qiucai', 'guaBianKe', '卦变回头克（巽宫木克艮宫土）'],
  ['one line stays still', '899669', '丑月庚寅日', 'qiucai', 'duJing', '一爻独静'],
  ['a child controls the world', '887988', '酉月乙巳日', 'yinshi', 'yongShiRelation.keZi', '用神与世爻'],
])('%s', (_, lines, date, matter, key, title) => {
  expect(findingOf(read(lines, date, matter), key)?.title).toBe(title)
})

test('an opponent that weakens itself is good news', () => {
  const change = findingOf(read('767788', '寅月戊寅日', 'jibing'), 'yaoBian')!
  expect(change).toMatchObject({ tendency: 'good', title: '二爻官鬼丑发动，回头克' })
  expect(change.body).toContain('（此爻为忌神，其势转弱则为害自减，反主吉）')
})

// ---------- Sites ----------

describe('trouble has a place', () => {
  test('an illness has none: the old books look at a line, and no organ is named', () => {
    const finding = findingOf(read('767788', '寅月戊寅日', 'jibing'), 'diseaseSite')!
    expect(finding.params).toEqual({ places: '上爻、二爻' })
    expect(finding.body).toContain('检查一次才知道')
    // 风雷益 has no line of metal; the ghost 酉 of 巽为风 lies under 辰.
    expect(findingOf(read('788877', '寅月戊寅日', 'jibing'), 'diseaseSite')!.params).toEqual({ places: '三爻' })
  })

  test('a machine fails where a line changes into the ghost, too', () => {
    const { faultSites, faultNotes } = findingOf(read('987988', '寅月戊寅日', 'guzhang'), 'faultSite')!
    expect(faultSites.map(({ posName, source }) => posName + source)).toEqual([
      '上爻本卦',
      '二爻本卦',
      '四爻变爻（动而化出）',
      '初爻变爻（动而化出）',
    ])
    expect(faultNotes.map(({ key }) => key)).toEqual(['multiple', 'xiToGui', 'fuYuePo', 'xiMoving'])
  })

  test('a lost thing lies in the direction of the use god', () => {
    const { fangWei } = findingOf(read('877777', '寅月戊寅日', 'shiwu'), 'fangWei')!
    expect(fangWei).toEqual({
      pos: 2,
      posName: '二爻',
      half: '下卦',
      trigram: '巽',
      guaDirection: '东南',
      branchDirection: '东北',
      elem: '木',
      elemDirection: '东方',
      distance: '近处、低层',
      hidden: true,
      fei: { liuqin: '子孙', zhi: '亥' },
    })
  })
})

// ---------- Timing ----------

describe('the time to watch', () => {
  test.each<[string, Parameters<typeof cast>, string]>([
    [
      'void',
      ['686877', '寅月甲辰日', 'qiucai'],
      '用神落空亡，事在「出空」之后才有眉目：起卦之日往后第 10 天（甲寅日）出空、填实（乙卯日，约3月16日）、冲空（己酉日，约3月10日）前后可见转机。',
    ],
    [
      'void, and filled on the day that the void ends',
      ['777777', '午月甲子日', 'jibing'],
      '用神落空亡，事在「出空」之后才有眉目：起卦之日往后第 10 天（甲戌日）出空、同日即为填实之期、冲空（戊辰日，约3月9日）前后可见转机。',
    ],
    ['broken', ['787788', '寅月甲子日', 'jibing'], '用神月破，本月之内难有进展，出月之后填实（壬申日，约3月13日）或逢合（己巳日，约3月10日）可期。'],
    ['buried', ['778887', '辰月癸巳日', 'jibing'], '用神入月墓（辰），事困于中；待冲墓之日（戊戌日，约3月10日）方见转机。'],
    ['strong', ['987988', '寅月戊寅日', 'qiucai'], '用神旺相有力，事在近期即可见分晓；以壬午日（午值日，约3月9日）为应期参考。'],
    ['hidden', ['887777', '亥月甲午日', 'qiucai'], '用神伏藏，以伏神值日（壬寅日，约3月13日）或冲开飞神之日为应期参考。'],
    ['none of these', ['788776', '子月丁未日', 'guzhang'], ''],
  ])('when the use god is %s', (_, board, body) => {
    expect(read(...board).timing.body).toBe(body)
  })

  test('years and months follow, the weightier months first', () => {
    const { years, months } = read('987988', '寅月戊寅日', 'qiucai').timing
    expect(years.map(({ text }) => text)).toEqual([
      '2027年（丁未）：合用神（合而泄气）',
      '2028年（戊申）：耗用神',
      '2029年（己酉）：耗用神',
      '2030年（庚戌）：泄用神',
    ])
    expect(months.map(({ text }) => text)).toEqual([
      '戌月（用神入墓之月，宜防）',
      '子月（冲用神之月，事易应）',
      '午月（用神值月，应事之期）',
      '寅月（用神长生之月，气机来复）',
      '丑月（世爻入墓之月，自身受困）',
      '未月（元神入墓之月，助力受困）',
    ])
  })

  test('each has its dates and its meaning', () => {
    const { days } = read('777777', '午月甲子日', 'jibing').timing
    expect(days.map(({ kinds, date }) => [date!.month, date!.day, ...kinds])).toEqual([[3, 15, 'voidEnds', 'filled'], [3, 9, 'clashed']])

    const { months, years } = read('987988', '寅月戊寅日', 'qiucai').timing
    const dates = [...months, years[0]!].map(({ span }) => [span!.from, span!.to].map(({ year, month, day }) => `${year}-${month}-${day}`).join(' '))
    expect(months.map(({ zhi, kinds }) => zhi + kinds.join())).toEqual(['戌yongBuried', '子yongClashed', '午yongPresent', '寅yongBorn', '丑shiBuried', '未sourceBuried'])
    // The month of the cast is meant where it is named; all others come after it.
    expect(dates).toEqual([
      '2026-10-8 2026-11-6',
      '2026-12-7 2027-1-4',
      '2026-6-5 2026-7-6',
      '2026-2-3 2026-3-4',
      '2027-1-5 2027-2-3',
      '2026-7-7 2026-8-6',
      '2027-2-4 2028-2-3',
    ])
  })
})

// ---------- The verdict ----------

// Each weighed by hand. A total of 2 is good, one of -2 bad.
test.each([
  ['use god 10, world 1.5, in hand 1', '788877', '酉月壬子日', 'zhufang', 'good conclusionGood'],
  ['use god 1, and it is the world', '887777', '辰月丁卯日', 'hunyin', 'neutral conclusionNeutral'],
  ['use god -2 and void', '878888', '丑月庚寅日', 'qiucai', 'bad conclusionBad'],
  ['use god -2, but only out of season', '877878', '寅月癸卯日', 'qiucai', 'neutral conclusionOffSeason'],
  ['hidden and held down', '887777', '亥月甲午日', 'qiucai', 'bad veto'],
  ['broken by the month and void', '778778', '酉月庚戌日', 'qiucai', 'bad veto'],
  ['asker 2, remedy 1, no trouble 1.5', '777877', '巳月戊子日', 'guansong', 'good rolesGood'],
  ['asker 1, remedy spent -2.5', '787878', '卯月戊申日', 'guansong', 'neutral rolesNeutral'],
  ['asker -4, no remedy', '877778', '戌月壬寅日', 'guansong', 'bad rolesBad'],
  ['asker broken by the day alone', '877787', '戌月辛巳日', 'guansong', 'neutral rolesOffSeason'],
  ['the other side is weak', '878887', '寅月戊戌日', 'guansong', 'neutral rolesGuiWeak'],
  ['asker broken and void', '788778', '戌月甲午日', 'guansong', 'bad rolesVeto'],
])('%s', (_, lines, date, matter, verdict) => {
  const { tendency, key } = read(lines, date, matter).conclusion
  expect(`${tendency} ${key}`).toBe(verdict)
})

test('each side of a lawsuit is named, and help that is missing is not praised', () => {
  expect(read('877778', '戌月壬寅日', 'guansong').conclusion.text).toBe(
    '我方用神（父母亥）偏弱、官非对方（官鬼）偏旺、解神（子孙）不上卦。官非临身而解神无力，宜谨慎应对、早作和解之图。',
  )
})

test('a strong line that is hurt is not simply called strong', () => {
  expect(read('878886', '戌月庚辰日', 'health').conclusion.text).toMatch(/^病人用神（妻财午）衰弱（入墓）、病症（官鬼）偏旺（入墓）、医药（子孙）衰弱。病症一方偏弱/)
})

// ---------- Everything ----------

test('fifty thousand boards are read without a gap', () => {
  let seed = 20260305
  const random = (below: number) => {
    seed = (seed * 1103515245 + 12345) % 2147483648
    return Math.floor((seed / 2147483648) * below)
  }
  const matters = Object.keys(YONG_SHEN_MAP)
  const seen = new Set<string>()
  const faults: string[] = []
  for (let count = 0; count < 50_000; count++) {
    const day = random(60)
    const calendar = { dayGanIdx: day % 10, dayZhiIdx: day % 12, monthZhi: DI_ZHI[random(12)], yearGanIdx: 2, yearZhiIdx: 6, year: 2026 }
    const lines = Array.from({ length: 6 }, () => 6 + random(4))
    const pan = buildPan(lines, calendar, yongShenConfigOfCategory(matters[count % matters.length]))
    const analysis = analyze.analyzePan(pan)
    for (const { key } of analysis.findings) seen.add(key)
    seen.add(analysis.conclusion.key)
    // Looking through every word takes longer than writing it.
    if (count % 10) continue
    const texts = JSON.stringify(analysis) + prompt.buildAiContextText(pan)
    if (/undefined|NaN|\[object/.test(texts)) faults.push(`${lines.join('')} ${day}`)
  }
  expect(faults).toEqual([])
  // 57 kinds of finding occur, and all 11 verdicts.
  expect(seen.size).toBe(68)
}, 60_000)
