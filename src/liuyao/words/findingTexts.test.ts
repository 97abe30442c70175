import { beforeAll, describe, expect, test } from 'vitest'
import type { Zhi } from '@/calendar/ganzhi'
import { init, setLocale, t } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { YONG_SHEN_MAP } from '@/matters/matterTable'
import type { LiuyaoConclusion } from '../judgement/conclusion'
import type { LiuyaoFinding } from '../judgement/findings/finding'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import type { FangWei } from '../judgement/sites'
import { analyze, buildPan, yongShenConfigOfCategory } from '../liuyaoLib'
import { engineText } from './engineText'
import { bianRelationDescription, bodyText, cardText, conclusionText, findText, stateText } from './findingTexts'
import { hasForeignWords } from './foreignWords'
import { timingParagraphs } from './timingTexts'

const files = import.meta.glob<Record<string, unknown>>('../texts/*.json', { eager: true, import: 'default' })

beforeAll(async () => {
  registerFiles(files)
  await init('zh-CN')
})

// ---------- Boards ----------

/** The same few hundred boards in every run, of every matter. */
function manyAnalyses(): LiuyaoAnalysis[] {
  let seed = 20260305
  const random = (below: number) => (seed = (seed * 48271) % 2147483647) % below
  const matters = Object.keys(YONG_SHEN_MAP)
  return Array.from({ length: 400 }, (_, i) => {
    const day = random(60)
    const year = random(60)
    const calendar = {
      dayGanIdx: day % 10,
      dayZhiIdx: day % 12,
      monthZhi: [...'子丑寅卯辰巳午未申酉戌亥'][random(12)] as Zhi,
      yearGanIdx: year % 10,
      yearZhiIdx: year % 12,
      year: 2026,
      castCivil: { year: 2026, month: 1 + random(12), day: 1 + random(28) },
    }
    const lines = Array.from({ length: 6 }, () => 6 + random(4))
    const config = yongShenConfigOfCategory(matters[i % matters.length], i % 2 ? 'male' : null)
    return analyze.analyzePan(buildPan(lines, calendar, config))
  })
}

function everythingSaid({ yongShenCard, shiCard, findings, timing, conclusion }: LiuyaoAnalysis): string[] {
  const cards = [yongShenCard, shiCard]
  return [
    ...cards.flatMap((card) => [cardText(card), ...card.defects.map(engineText), ...card.wangsaiItems.map(stateText)]),
    ...findings.flatMap((finding) => [findText(finding, 'title'), bodyText(finding)]),
    ...timingParagraphs(timing),
    conclusionText(conclusion),
  ]
}

describe.each(Object.entries(hasForeignWords))('in %s', (locale, isForeign) => {
  beforeAll(() => setLocale(locale))

  test('no text of any board has words of another language, open places or two marks in a row', () => {
    const texts = new Set(manyAnalyses().flatMap(everythingSaid))
    const faults = [...texts].filter((text) => isForeign(text) || /[{}]|undefined|liuyao[A-Z]|[a-z][A-Z]| {2}|[.。]；|）（|\) ?\(/.test(text))
    expect(faults.slice(0, 10)).toEqual([])
  }, 20_000)
})

// ---------- Single records ----------

const fangWei: FangWei = {
  pos: 3,
  posName: '三爻',
  half: '下卦',
  trigram: '离',
  guaDirection: '正南',
  branchDirection: '正北',
  elem: '水',
  elemDirection: '北方',
  distance: '中距、齐腰高处',
  hidden: true,
  fei: null,
}
const direction = { tendency: 'neutral', key: 'fangWei', params: {}, title: '方位取象', body: '', fangWei } as LiuyaoFinding

test.each([
  ['en-US', 'Fire → due south'],
  ['ja-JP', '離 → 真南'],
  ['ko-KR', '불(離) → 정남'],
])('in %s a direction names its trigram once and says that the use god is hidden', async (locale, reading) => {
  await setLocale(locale)
  expect(bodyText(direction)).toContain(reading)
  expect(bodyText(direction)).toContain(t('liuyaoResult.fuSource'))
  expect(bodyText(direction)).toContain(t('liuyaoTerms.fangWei.hidden'))
})

test('a hidden fault has its own word for where it comes from', async () => {
  await setLocale('en-US')
  const site = { pos: 3, posName: '三爻', half: '内卦', gua: '坎', elem: '金', beast: '白虎' }
  const bodyOf = (source: string) => bodyText({ key: 'faultSite', faultSites: [{ ...site, source }], faultParts: [], faultNotes: [] } as unknown as LiuyaoFinding)
  expect(bodyOf('伏神（飞神部位）')).toContain('line 3（Hidden·lower trigram）')
  expect(bodyOf('变爻（动而化出）')).toContain('line 3（transformed line·lower trigram）')
})

test('a change that ends in void is told in two sentences', async () => {
  const relation = { kind: '回头生', isVoid: true, type: '回头生（化空）', text: '变爻回头相生动爻', tendency: 'neutral', score: 0 } as const
  await setLocale('en-US')
  expect(bianRelationDescription(relation)).toBe('The transformed line feeds the moving line, so it keeps going. The transformed line is void, so the change hasn’t settled yet.')
  expect(bianRelationDescription({ ...relation, kind: '伏吟', isVoid: false })).toBe('The transformed line repeats the same branch, and stands still.')
  await setLocale('zh-CN')
  expect(bianRelationDescription(relation)).toBe(relation.text)
})

test('an opponent that weakens itself is explained as good news', async () => {
  const params = { posName: '二爻', liuqin: '官鬼', zhi: '丑', bianLq: '子孙', bianZhi: '寅', type: '回头克' }
  const change = { tendency: 'good', key: 'yaoBian', params: { ...params, role: '忌神' } } as unknown as LiuyaoFinding
  await setLocale('en-US')
  expect(bodyText(change)).toBe('It changes into Offspring Tiger: overcome in return. This line works against you, so it is good news when it loses strength.')
  expect(bodyText({ ...change, tendency: 'bad', params })).toBe('It changes into Offspring Tiger: overcome in return.')
})

test('Chinese keeps the sentences of the analysis', async () => {
  await setLocale('zh-CN')
  const conclusion = { tendency: 'bad', key: 'veto', params: {}, text: '用神入月墓且气弱。' } as LiuyaoConclusion
  expect(conclusionText(conclusion)).toBe(conclusion.text)
})
