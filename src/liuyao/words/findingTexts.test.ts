/*
 * Checks the sentences made from an analysis in two ways. First it casts 400 boards, gathers what
 * is said about each of them and searches the texts for traces of a failed rendering. Then it
 * compares one hand-made finding word for word in three languages. Both use the texts registered
 * before init.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import { DI_ZHI } from '@/calendar/ganzhi'
import { speaksAnotherLanguage } from '@/core/foreignWords'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { YONG_SHEN_MAP } from '@/matters/matterTable'
import { panFor } from '../board/castLiuyao'
import { changedLinesOf } from '../board/changedLines'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { LiuyaoFinding } from '../judgement/findings/finding'
import { analyzePan } from '../judgement/liuyaoAnalyzer'
import { changeOf, meaningOfChange } from '../judgement/phrase'
import { yongShenNote } from './boardTexts'
import { cardText, findingParagraphs, findingTitle } from './findingTexts'
import { say, sentence } from './say'
import { termLabel } from './terms'
import { cueLists, dayCue } from './timingTexts'

const files = import.meta.glob<Record<string, unknown>>(['../texts/*.json', '../../hexagrams/texts/gua64Names.*.json'], { eager: true, import: 'default' })

beforeAll(async () => {
  registerFiles(files)
  await init('zh-CN')
})

// ---------- Boards ----------

/** The same few hundred boards in every run, of every matter. */
function manyBoards(): LiuyaoPan[] {
  // A multiplicative generator with a fixed seed; the products stay below 2^53, so they are exact.
  // The first draw makes the seed 880123270, and below 60 that gives 10. Each draw feeds the next:
  // adding or moving one changes all boards after it.
  let seed = 20260305
  const random = (below: number) => (seed = (seed * 48271) % 2147483647) % below
  const matters = [...Object.keys(YONG_SHEN_MAP), '']
  return Array.from({ length: 400 }, (_, i) => {
    // Stem and branch come from one number in the cycle of sixty, so they form a pillar that
    // exists: 10 gives stem 0 and branch 10, 甲戌. Two separate draws could pair ones that never
    // meet.
    const day = random(60)
    const year = random(60)
    const calendar = {
      dayGanIdx: day % 10,
      dayZhiIdx: day % 12,
      monthZhi: DI_ZHI[random(12)],
      yearGanIdx: year % 10,
      yearZhiIdx: year % 12,
      year: i % 5 ? 2026 : null,
      castCivil: i % 7 ? { year: 2026, month: 1 + random(12), day: 1 + random(28) } : null,
    }
    // Values run from 6 to 9, so resting and moving lines of both kinds occur.
    const lines = Array.from({ length: 6 }, () => 6 + random(4))
    return panFor(lines, calendar, { categoryId: matters[i % matters.length], gender: i % 2 ? 'male' : '' })
  })
}

function everythingSaid(pan: LiuyaoPan): string[] {
  const { yongShenCard, shiCard, findings, timing, conclusion } = analyzePan(pan)
  const cards = [yongShenCard, shiCard]
  // Changed lines stand in the same order as pan.rows, so the index finds the line each came from.
  // Resting lines have no relation and add nothing.
  const changes = changedLinesOf(pan).flatMap(({ relation, zhi }, i) => (relation ? [changeOf(relation), meaningOfChange(relation, pan.rows[i]!.zhi, zhi)] : []))
  return [
    ...cards.flatMap((card) => [cardText(card), ...card.defects.map(termLabel), ...card.states.map(sentence)]),
    ...findings.flatMap((finding) => [findingTitle(finding), ...findingParagraphs(finding)]),
    ...changes.map(say),
    ...(timing.days.length ? [dayCue(timing)] : []),
    ...cueLists(timing, 0).flatMap(({ texts }) => texts),
    sentence(conclusion.said),
    ...(conclusion.otherSide ? [sentence(conclusion.otherSide)] : []),
    yongShenNote(pan),
  ]
}

test.each(['zh-CN', 'en-US', 'ja-JP', 'ko-KR'] as const)('in %s no text of any board has words of another language, open places or two marks in a row', async (locale) => {
  await setLocale(locale)
  const texts = new Set(manyBoards().flatMap(everythingSaid))
  // Braces betray a place left unfilled, liuyao before a capital a key without a text, and a small
  // letter before a capital two words run together, as in JiaRat. An empty text is a fault as
  // well.
  const isFaulty = (text: string) => !text || speaksAnotherLanguage[locale](text) || /[{}]|undefined|liuyao[A-Z]|[a-z][A-Z]| {2}|[.。；]{2}|[.。]；|）（|\) ?\(/.test(text)
  // At most ten offenders are compared with the empty list, which keeps a failure readable.
  expect([...texts].filter(isFaulty).slice(0, 10)).toEqual([])
})

// ---------- Single records ----------

describe('a finding is said', () => {
  // Parameters may be records to be said in their turn: type carries its own change, and notes
  // holds clauses. The finding is good although the change is bad, since the line is a 忌神 and does
  // less harm when weakened. It has no paragraphs, so the text under body is used.
  const change: LiuyaoFinding = {
    tendency: 'good',
    key: 'yaoBian',
    params: {
      ...{ posName: '二爻', liuqin: '官鬼', zhi: '丑', type: { key: 'parts.endsVoid', params: { change: '回头克' } }, bianLq: '子孙', bianZhi: '寅' },
      change: meaningOfChange({ kind: '回头克', isVoid: true, tendency: 'bad', score: -2 }, '丑', '寅'),
      notes: { clauses: [{ key: 'opponent.good', params: { role: '忌神' } }] },
    },
  }

  test.each([
    ['zh-CN', '二爻官鬼丑发动，回头克（化空）', '变出子孙寅：变爻寅回头相克动爻丑，自己伤自己，事有反覆；但变爻寅落旬空，化而不实，须待出空填实方为真。（此爻为忌神，其势转弱则为害自减，反主吉）'],
    ['en-US', 'Line 2 Officials Ox moves: overcome in return, ends void', 'It changes into Offspring Tiger. The transformed Tiger overcomes the moving Ox, so the change turns on itself. The transformed Tiger is void, so the change hasn’t settled yet. This line works against you (Hindrance God), so it is good news when it loses strength.'],
    ['ja-JP', '二爻の官鬼丑が動く：回頭剋、空亡に化す', '子孫寅に変わります。変爻の寅が動爻の丑を剋し返し、変化が自分に跳ね返ります。変爻の寅は空亡にあり、変化はまだ実を結びません。この爻は妨げる側（忌神）なので、弱まるのはよい知らせです。'],
  ])('in %s', async (locale, title, body) => {
    await setLocale(locale)
    expect([findingTitle(change), ...findingParagraphs(change)]).toEqual([title, body])
  })
})
