import { relationOf } from '@/hexagrams/phases'
import type { LiuyaoPan } from '../../board/liuyaoEngine'
import { BEAST_MEANING } from '../../board/najiaTable'
import { HEXAGRAM_XIANG } from '../hexagramImageTable'
import type { JudgedLine, Judgement } from '../judgement'
import { type BeastPoint, type Findings, type LiuyaoFinding, lineName } from './finding'

/** What the hexagram says as a whole, by its shape and by its change. */
export function hexagramFindings({ pan, lines }: Judgement): Findings {
  return [clashAndCombine(pan), ...reversals(pan), manyMoving(pan), endOfTheMatter(pan), turnsOnItself(pan), singleLine(lines), shape(pan)]
}

/** What the pictures of its names and spirits add. */
export function imageFindings(judgement: Judgement): Findings {
  return [namesOfHexagrams(judgement.pan), spirits(judgement)]
}

function clashAndCombine({ guaBian }: LiuyaoPan): LiuyaoFinding | false {
  if (guaBian.chongToHe) {
    const body = '先散后聚，先难后易：开头谈不拢，后来有望合到一处。'
    return { tendency: 'neutral', key: 'chongToHe', params: {}, title: '六冲变六合', body }
  }
  if (!guaBian.heToChong) return false
  const body = '先合后散：一时谈得拢，却难以守住，最不利长久之事。'
  return { tendency: 'bad', key: 'heToChong', params: {}, title: '六合变六冲', body }
}

function reversals({ guaBian }: LiuyaoPan): Findings {
  const told = (key: 'fanYin' | 'fuYin', halves: readonly string[], name: string, text: string) => {
    const parts = halves.join('、')
    return !!parts && { tendency: 'neutral' as const, key, params: { parts }, title: `${name}（${parts}）`, body: parts + text }
  }
  return [
    told('fanYin', guaBian.fanYin, '卦变反吟', '变出之卦与本卦在后天八卦方位上正好相对，事情去而复来，宜守不宜急。'),
    told('fuYin', guaBian.fuYin, '卦变伏吟', '变出之卦与本卦地支相同，事情停滞、原地打转，宜静守待时。'),
  ]
}

function manyMoving({ movingPos }: LiuyaoPan): LiuyaoFinding | false {
  const n = movingPos.length
  if (n < 4) return false
  const body = `${n}爻齐动，头绪纷杂：抓住用神与动爻之间一环扣一环的生克，不必逐爻细断。`
  return { tendency: 'neutral', key: 'manyMoving', params: { n }, title: `多爻动（${n} 爻）`, body }
}

/** Whether the changed hexagram scatters or gathers what the main one did not. */
export function endingOf({ hasMoving, guaBian, liuChong, liuHe }: LiuyaoPan): 'bianChong' | 'bianHe' | null {
  if (!hasMoving) return null
  if (guaBian.liuChong && !liuChong) return 'bianChong'
  return guaBian.liuHe && !liuHe ? 'bianHe' : null
}

function endOfTheMatter(pan: LiuyaoPan): LiuyaoFinding | false {
  const key = endingOf(pan)
  if (key === 'bianChong') {
    const body = `变卦（${pan.bianGua.name}）为六冲，事情到末尾容易散，难以聚拢，最不利长久之事。`
    return { tendency: 'bad', key, params: {}, title: '变卦六冲', body }
  }
  if (key !== 'bianHe') return false
  const body = `变卦（${pan.bianGua.name}）为六合，起初虽有阻隔，到末尾终能合到一处。`
  return { tendency: 'good', key, params: {}, title: '变卦六合', body }
}

/** The changed hexagram's palace turns back to control the main one's. */
export function isPalaceAttacked({ hasMoving, benGua, bianGua }: LiuyaoPan): boolean {
  return hasMoving && relationOf(bianGua.palaceElem, benGua.elem) === '克'
}

function turnsOnItself(pan: LiuyaoPan): LiuyaoFinding | false {
  if (!isPalaceAttacked(pan)) return false
  const { palace: benPalace, elem } = pan.benGua
  const { palace: bianPalace, palaceElem } = pan.bianGua
  const ben = `${benPalace}宫${elem}`
  const bian = `${bianPalace}宫${palaceElem}`
  return {
    tendency: 'bad',
    key: 'guaBianKe',
    params: { benPalace, bianPalace },
    title: `卦变回头克（${bian}克${ben}）`,
    body: `本卦属${ben}，变卦属${bian}，变出之宫回头克本宫：事情起得了头，却以受挫收场，宜及早收手。`,
  }
}

/** The one line that moves, or the one that doesn't. */
function singleLine(lines: readonly JudgedLine[]): LiuyaoFinding | false {
  const moving = lines.filter(({ row }) => row.moving)
  const still = lines.filter(({ row }) => !row.moving)
  const told = (key: 'duFa' | 'duJing', line: JudgedLine, title: string, body: string): LiuyaoFinding => {
    const { posName, liuqin, zhi } = line.row
    return { tendency: 'neutral', key, params: { posName, liuqin, zhi }, title, body }
  }
  if (moving.length === 1) {
    const [line] = moving as [JudgedLine]
    return told('duFa', line, '一爻独发', `全卦只有${lineName(line)}一爻发动，它就是此事的枢机，宜细看它与用神、世爻的生克。`)
  }
  if (moving.length !== 5 || still.length !== 1) return false
  const [line] = still as [JudgedLine]
  return told('duJing', line, '一爻独静', `五爻皆动，唯${lineName(line)}安静，静者为一卦之主，结果要从这一爻去找。`)
}

function shape({ liuChong, liuHe }: LiuyaoPan): LiuyaoFinding | false {
  if (liuChong) {
    const body = '六冲主散、主动，来得快、去得也快，宜速决。占讼则官司易散；占婚姻、求财则主离散。'
    return { tendency: 'neutral', key: 'liuChong', title: '六冲卦', body }
  }
  if (!liuHe) return false
  return { tendency: 'good', key: 'liuHe', title: '六合卦', body: '六合主聚，事情容易合到一处，最利合作、婚姻与需要长久经营之事。' }
}

// ---------- Images ----------

function namesOfHexagrams({ benGua, bianGua, hasMoving }: LiuyaoPan): LiuyaoFinding {
  const ben = benGua.name
  const benXiang = HEXAGRAM_XIANG[ben]!
  const bian = hasMoving ? bianGua.name : ''
  const bianXiang = HEXAGRAM_XIANG[bian] ?? ''
  const end = bianXiang ? `变卦「${bian}」象${bianXiang}——为事之终。` : '六爻安静，无变卦，以本卦之象一贯到底。'
  return {
    tendency: 'neutral',
    key: 'guaXiang',
    params: { ben, benXiang, bian, bianXiang },
    title: '卦名取象',
    body: `本卦「${ben}」象${benXiang}——为事之体；${end}（卦名取象只作参断，吉凶仍以用神生克为主）`,
    guaXiang: { ben, bian },
  }
}

const DARK_SPIRITS = ['白虎', '玄武', '腾蛇']

function spirits({ yong, shi, lines }: Judgement): LiuyaoFinding {
  const onSpirit = (what: BeastPoint['what'], { row: { beast } }: JudgedLine): BeastPoint => ({ what, beast, xiang: BEAST_MEANING[beast].xiang })
  const beastList = [onSpirit('用神', lines.find(({ row }) => row.pos === yong.pos)!), onSpirit('世爻', shi)]
  const notes = beastList.map(({ what, beast, xiang }) => `${what}临${beast}（${xiang}）`).join('；')
  const warning = beastList.some(({ beast }) => DARK_SPIRITS.includes(beast))
    ? '白虎主凶丧血光，玄武主暗昧盗贼，腾蛇主虚惊缠绕，取象时宜留意。'
    : ''
  return { tendency: 'neutral', key: 'liuShen', params: { notes }, title: '六神取象', body: `${notes}。${warning}`, beastList }
}
