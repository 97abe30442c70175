import {
  type JudgedLine,
  type Judgement,
  greedOf,
  hasDefects,
  isMovingLine,
  isSound,
  isStirred,
  isStrong,
  isHindranceIdle,
  isHindrancePowerless,
  weaknessesOfHindrance,
} from '../judgement'
import { type Findings, type LiuyaoFinding, eachOnce, lineList, lineName } from './finding'

/** Who helps the use god, who harms it, and what comes of both. */
export function sideFindings(judgement: Judgement): Findings {
  return [...supportFindings(judgement), hindranceFinding(judgement), rivalFinding(judgement), greedFinding(judgement)]
}

// ---------- Support ----------

function supportFindings(judgement: Judgement): Findings {
  const moving = judgement.support.filter(isMovingLine)
  if (!moving.length) return [strongAtRest(judgement), weakAtRest(judgement)]
  return [helpArrives(judgement, moving.filter(isSound)), helpFails(judgement, moving.filter((line) => !isSound(line)))]
}

const supportName = ({ roles }: Judgement) => (roles ? '喜神' : '元神')

function helpArrives(judgement: Judgement, lines: JudgedLine[]): LiuyaoFinding | false {
  if (!lines.length) return false
  const { roles } = judgement
  const rows = lineList(lines)
  const params = { role: supportName(judgement), rows, liuqin: judgement.yong.liuqin }
  if (roles) {
    return { tendency: 'good', key: 'xiShenMoving', params, title: '喜神发动', body: `喜神（解神/救神）：${rows}，是解除困扰的力量。` }
  }
  const body = `元神（生「${params.liuqin}」的爻）：${rows}，正在生扶用神，是促成此事的力量。`
  return { tendency: 'good', key: 'yuanShenMoving', params, title: '元神发动生用神', body }
}

/** A strong line that fails does so through what it changes into. */
function reasonOfFailure({ whenMoving, bian }: JudgedLine): string {
  const ailments = whenMoving.defects.join('') || (whenMoving.score < 0 ? '休囚' : '')
  if (!ailments) return bian.type
  return bian.isVoid ? `${ailments}（${bian.type}）` : ailments
}

function helpFails(judgement: Judgement, lines: JudgedLine[]): LiuyaoFinding | false {
  if (!lines.length) return false
  const { roles } = judgement
  const role = supportName(judgement)
  const rows = lineList(lines)
  const reasons = lines.map(reasonOfFailure).join('、')
  return {
    tendency: 'neutral',
    key: roles ? 'xiShenMovingWeak' : 'yuanShenMovingWeak',
    params: { role, rows },
    title: `${role}发动而力不实`,
    body: `${rows}虽动，却逢${reasons}，${roles ? '救助之力有限' : '生扶之力不实'}，须待出空或得生扶之日才能指望。`,
  }
}

function strongAtRest(judgement: Judgement): LiuyaoFinding | false {
  const lines = judgement.support.filter(({ whenStill }) => isStrong(whenStill, 2.5))
  if (!lines.length) return false
  const { grade, items } = lines[0]!.whenStill
  const rows = lineList(lines)
  const grounds = items.slice(0, 2).map((item) => item.text).join('；')
  return {
    tendency: 'good',
    key: 'yuanShenStrongStatic',
    params: { rows, grade },
    title: `${supportName(judgement)}静而有力`,
    body: `${rows}安静而${grade}（${grounds}），虽未发动，仍是长在的依靠、成事的根基。`,
  }
}

function weakAtRest(judgement: Judgement): LiuyaoFinding | false {
  const lines = judgement.support.filter(({ whenStill }) => whenStill.score < 0 || hasDefects(whenStill))
  if (!lines.length) return false
  const rows = lineList(lines)
  const ailments = lines.map(({ whenStill }) => (hasDefects(whenStill) ? whenStill.defects : ['休囚']))
  return {
    tendency: 'neutral',
    key: 'yuanShenWeak',
    params: { rows, defects: eachOnce(ailments.flat()) },
    title: `${supportName(judgement)}静而无力`,
    body: `${rows}安静而不得力（${ailments.map((of) => of.join('')).join('、')}），能给的支持有限。`,
  }
}

// ---------- Hindrance ----------

function hindranceFinding(judgement: Judgement): LiuyaoFinding | false {
  const moving = judgement.hindrance.filter(isMovingLine)
  return moving.length ? movingHindrance(judgement, moving) : hindranceAtRest(judgement)
}

const HINDRANCE_TITLES = {
  roles: { powerless: '忌神发动而无力', harmful: '忌神发动为害' },
  phases: { powerless: '忌神发动而无力克用', harmful: '忌神发动克用神' },
}

function movingHindrance(judgement: Judgement, moving: JudgedLine[]): LiuyaoFinding {
  const { roles } = judgement
  const powerless = isHindrancePowerless(judgement)
  const liuqin = judgement.yong.liuqin
  const rows = moving
    .map((line) => {
      const weaknesses = weaknessesOfHindrance(line)
      return lineName(line) + (weaknesses.length ? `（${weaknesses.join('、')}）` : '')
    })
    .join('、')
  const who = roles ? '忌神（为害之爻）' : `忌神（克「${liuqin}」的爻）`
  const outcome = powerless ? '合于古法所说忌神无力之例，为害大减，反凶为吉。' : '正在伤害用神，是破坏此事的力量，须加防范。'
  return {
    tendency: powerless ? 'neutral' : 'bad',
    key: powerless ? 'jiShenWeak' : 'jiShenMoving',
    params: { rows, liuqin, role: '忌神' },
    title: HINDRANCE_TITLES[roles ? 'roles' : 'phases'][powerless ? 'powerless' : 'harmful'],
    body: `${who}：${rows}，${outcome}`,
  }
}

function hindranceAtRest({ hindrance }: Judgement): LiuyaoFinding | false {
  const strong = hindrance.filter(({ whenStill }) => isStrong(whenStill, 2))
  const stirred = strong.filter(isStirred)
  if (stirred.length) {
    const rows = lineList(stirred)
    const body = `${rows}安静而旺相，又被日辰冲动，祸患在看不见的地方酝酿，宜早作准备。`
    return { tendency: 'bad', key: 'jiShenAnDong', params: { rows }, title: '忌神暗动', body }
  }
  if (strong.length) {
    const rows = lineList(strong)
    const body = `${rows}虽未发动，却得日月之气，一旦逢冲或被仇神引动，就能为害。`
    return { tendency: 'bad', key: 'jiShenStrongStatic', params: { rows }, title: '忌神静而旺相', body }
  }
  const hurt = hindrance.filter(({ whenStill }) => hasDefects(whenStill))
  if (!hurt.length) return false
  const rows = lineList(hurt)
  const defects = eachOnce(hurt.flatMap(({ whenStill }) => whenStill.defects))
  const title = `忌神安静且带伤病（${defects}）`
  return { tendency: 'neutral', key: 'jiShenWeakStatic', params: { rows, defects }, title, body: `${rows}安静，又带伤病，为害有限。` }
}

// ---------- Rival, and the chain between them ----------

function rivalFinding(judgement: Judgement): LiuyaoFinding | false {
  const moving = judgement.rival.filter(isMovingLine)
  if (!moving.length) return false
  const idle = isHindranceIdle(judgement)
  const rows = lineList(moving)
  const outcome = idle ? '好在它所生的忌神或空或破或休囚，为害有限。' : '有如雪上加霜，务必提防。'
  return {
    tendency: idle ? 'neutral' : 'bad',
    key: idle ? 'chouShenMovingWeak' : 'chouShenMoving',
    params: { rows },
    title: `仇神发动${idle ? '（所生之忌神无力）' : ''}`,
    body: `仇神（生忌神而克元神的爻）：${rows}，既养忌神、又伤元神，等于给破坏的一方递刀；${outcome}`,
  }
}

function greedFinding(judgement: Judgement): LiuyaoFinding | false {
  const greed = greedOf(judgement)
  if (greed === 'good') {
    const body = '忌神生元神，元神再生用神，一路相生，把克制化开，反凶为吉。'
    return { tendency: 'good', key: 'tanShengWangKe', params: {}, title: '元神忌神同动：贪生忘克', body }
  }
  if (greed === 'weak') {
    const body = '元神虽与忌神同动，自身却落空、逢破，或化空、化墓、化绝，相生的链条接不上，忌神仍会来克用神。'
    return { tendency: 'bad', key: 'tanShengWeak', params: {}, title: '元神空破，贪生不实', body }
  }
  if (greed !== 'mixed') return false
  const fed = judgement.rival.some(isMovingLine) ? '、又得仇神之生' : ''
  const body = `忌神与元神同动，本有贪生忘克之象，但忌神旺相${fed}，贪生化不尽它的克；吉凶并见，孰先孰后要看应期。`
  return { tendency: 'neutral', key: 'tanShengMixed', params: {}, title: '贪生与克并见', body }
}
