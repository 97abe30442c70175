/*
 * Builds the findings about the line the reading rests on, with title and body already worded in
 * Chinese. Four slots are filled in a fixed order from one judgement, and a case that doesn't
 * apply leaves false in its slot. The first and third slots exclude each other, because they ask
 * for different values of yong.source.
 */
import type { HiddenYongShen, StandingYongShen } from '../../board/useGod'
import { type Judgement, isHindranceOnYong } from '../judgement'
import type { Findings, LiuyaoFinding } from './finding'

/** Which line the reading rests on, and how that was settled. */
export function useGodFindings(judgement: Judgement): Findings {
  const { yong } = judgement
  return [
    yong.source === '本卦' && yong.liangXian > 1 && standsMoreThanOnce(yong),
    alternatives(judgement),
    yong.source === '伏神' && hidden(judgement, yong),
    isHindranceItself(judgement),
  ]
}

/**
 * Position and reason lists that are absent count as empty. Without reasons the closing bracket is
 * left out altogether.
 */
function standsMoreThanOnce({ liangXian: n, liangXianPos = [], liuqin, zhi, posName, chooseReason = [] }: StandingYongShen): LiuyaoFinding {
  const reasons = chooseReason.length ? `（${chooseReason.join('、')}）` : ''
  return {
    tendency: 'neutral',
    key: 'liangXian',
    params: { n, liuqin, zhi, posName },
    title: `用神两现（${n}现）`,
    body:
      `${liuqin}在卦中出现${n}次（${liangXianPos.join('、')}爻）。依古法取舍：舍衰取旺、舍静取动、舍月破取不破、舍旬空取不空、舍受伤取不伤，` +
      `故以${posName}${zhi}为主用神${reasons}。`,
  }
}

function alternatives({ pan, yong, lines }: Judgement): LiuyaoFinding | false {
  if (!pan.yongShenAlts.length) return false
  // Built twice with different joints: defects 月破 and 旬空 read "月破、旬空" in the params but "月破旬空" in
  // the body.
  const listed = (betweenDefects: string) =>
    pan.yongShenAlts
      .map(({ pos, posName, liuqin, zhi, moving, chiShi }) => {
        // Relies on each alternative's position being among the judged lines; a position without a
        // row would throw here.
        const { grade, defects } = lines.find(({ row }) => row.pos === pos)!.state
        // A line without defects joins to an empty string, which the filter drops together with a
        // false 持世, so no stray "·" appears.
        const tags = [moving ? '发动' : '安静', chiShi && '持世', defects.join(betweenDefects)].filter(Boolean)
        return `${liuqin}${zhi}（${posName}，${grade}，${tags.join('·')}）`
      })
      .join('；')
  const main = yong.liuqin + yong.zhi
  return {
    tendency: 'neutral',
    key: 'altYongShen',
    params: { alts: listed('、'), main },
    title: '参看用神',
    body: `主用神之外，可并看${listed('')}。断事以${main}为准，其余当作对照的一方来读（如占婚姻，男看妻财、女看官鬼）。`,
  }
}

function hidden({ yongState }: Judgement, { liuqin, zhi, posName, feiLiuqin, feiZhi, fuFei }: HiddenYongShen): LiuyaoFinding {
  const { score, grade } = yongState
  // The bar lies below that of the grade 旺, which starts at 2.5: a score of 2 counts as strong
  // here while its grade reads 偏旺.
  const isStrong = score >= 2
  const comesOut = isStrong || fuFei.usable
  const fei = feiLiuqin + feiZhi
  // "但" marks a contrast: the god is strong by itself although its relation to the line above
  // gives no help.
  const outlook = comesOut
    ? `${fuFei.usable ? '' : '但'}伏神${isStrong ? `自身${grade}有力` : '得飞神之助'}，到伏神值日或冲开飞神之日，可望得用。`
    : '飞伏关系与自身旺衰都不利，须等冲开飞神、伏神值日，或飞神落空逢破，才有出头之机。'
  return {
    tendency: comesOut ? 'neutral' : 'bad',
    key: 'fuShen',
    params: { liuqin, zhi, posName, fei, fuFei: fuFei.rel },
    title: `用神伏藏${comesOut ? '（可望得出）' : '（伏而难出）'}`,
    body: `用神${liuqin}${zhi}伏于${posName}之下（飞神${fei}）。${fuFei.rel}（${fuFei.text}）：${outlook}`,
  }
}

function isHindranceItself(judgement: Judgement): LiuyaoFinding | false {
  if (!isHindranceOnYong(judgement)) return false
  const { categoryId, yong: { liuqin, zhi, posName } } = judgement
  const outcome = categoryId === 'guansong' ? '官非就在自己身上，主不利，宜及早应对。' : '病症就落在自己这一爻上，不易摆脱，宜正视病情、及早调治。'
  return {
    tendency: 'bad',
    key: 'yongHoldsGui',
    params: { liuqin, zhi, posName },
    title: `用神持${liuqin}`,
    body: `用神所临正是忌神（${liuqin}）：${outcome}`,
  }
}
