import type { PresentYongShen } from '../../board/useGod'
import type { Judgement } from '../judgement'
import { type Findings, type LiuyaoFinding, flyingName } from './finding'

/** Which line the reading rests on, and how that was settled. */
export function useGodFindings(judgement: Judgement): Findings {
  const { yong } = judgement
  return [
    yong && yong.liangXian > 1 && standsMoreThanOnce(yong),
    alternatives(judgement),
    !yong && absent(judgement),
    yong?.source === '伏神' && hidden(judgement, yong),
    yong && isTabooItself(judgement, yong),
  ]
}

function standsMoreThanOnce({ liangXian: n, liangXianPos = [], liuqin, zhi, posName, chooseReason = [] }: PresentYongShen): LiuyaoFinding {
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
  if (!pan.yongShenAlts?.length) return false
  const alts = pan.yongShenAlts
    .map(({ pos, posName, liuqin, zhi, moving, chiShi }) => {
      const state = lines.find(({ row }) => row.pos === pos)?.state
      const tags = [moving ? '发动' : '安静', chiShi && '持世', state?.defects.join('')].filter(Boolean)
      return `${liuqin}${zhi}（${posName}，${state?.grade ?? ''}，${tags.join('·')}）`
    })
    .join('；')
  const main = yong ? yong.liuqin + yong.zhi : ''
  return {
    tendency: 'neutral',
    key: 'altYongShen',
    params: { alts, main },
    title: '参看用神',
    body: `主用神之外，可并看${alts}。断事以${main}为准，其余当作对照的一方来读（如占婚姻，男看妻财、女看官鬼）。`,
  }
}

function absent({ pan }: Judgement): LiuyaoFinding {
  const targets = (pan.yongShenTargets ?? []).join('/')
  return {
    tendency: 'neutral',
    key: 'yongAbsent',
    params: { targets },
    title: '用神不上卦',
    body: `${targets}不在卦中，也没有伏神可取，改以世爻和卦宫五行参断。`,
  }
}

function hidden({ yongState }: Judgement, yong: PresentYongShen): LiuyaoFinding {
  const { liuqin, zhi, posName, fuFei } = yong
  const isStrong = !!yongState && yongState.score >= 2
  const comesOut = isStrong || !!fuFei?.usable
  const fei = flyingName(yong)
  const relation = fuFei?.rel ?? '未知'
  const outlook = comesOut
    ? `${fuFei?.usable ? '' : '但'}伏神${isStrong ? `自身${yongState.grade}有力` : '得飞神之助'}，到伏神值日或冲开飞神之日，可望得用。`
    : '飞伏关系与自身旺衰都不利，须等冲开飞神、伏神值日，或飞神落空逢破，才有出头之机。'
  return {
    tendency: comesOut ? 'neutral' : 'bad',
    key: 'fuShen',
    params: { liuqin, zhi, posName, fei, fuFei: relation },
    title: `用神伏藏${comesOut ? '（可望得出）' : '（伏而难出）'}`,
    body: `用神${liuqin}${zhi}伏于${posName}之下（飞神${fei}）。${relation}${fuFei ? `（${fuFei.text}）` : ''}：${outlook}`,
  }
}

function isTabooItself({ roles, categoryId }: Judgement, { liuqin, zhi, posName }: PresentYongShen): LiuyaoFinding | false {
  if (!roles?.忌.includes(liuqin)) return false
  const outcome = categoryId === 'guansong' ? '官非就在自己身上，主不利，宜及早应对。' : '病症就落在自己这一爻上，不易摆脱，宜正视病情、及早调治。'
  return {
    tendency: 'bad',
    key: 'yongHoldsGui',
    params: { liuqin, zhi, posName },
    title: `用神持${liuqin}`,
    body: `用神所临正是忌神（${roles.忌.join('/')}）：${outcome}`,
  }
}
