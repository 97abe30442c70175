import { BRANCH_ELEMENT, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import type { Tendency } from '../../board/changeRelation'
import type { SanHe } from '../../board/liuyaoEngine'
import { type JudgedLine, type Judgement, type RoleName, hasDefects, isMovingLine, isStrong } from '../judgement'
import { RELATION_KEYS, frameRole } from '../lineStrength'
import { type Findings, type LiuyaoFinding, type YongShiKey, holderName, lineName } from './finding'

// ---------- Moving lines ----------

export function movementFindings(judgement: Judgement): Findings {
  // Told from the bottom, while the lines of a board run from the top.
  return judgement.lines.filter(isMovingLine).reverse().map((line) => movement(judgement, line))
}

function movement(judgement: Judgement, line: JudgedLine): LiuyaoFinding {
  const { row, bian, bianLiuqin, bianZhi } = line
  const role = roleOf(judgement, line)
  const isYong = role === '用神'
  const opposes = role === '忌神' || role === '仇神'
  return {
    tendency: opposes ? TURNED_OVER[bian.tendency] : bian.tendency,
    key: isYong ? 'yongSelfBian' : 'yaoBian',
    params: { posName: row.posName, liuqin: row.liuqin, zhi: row.zhi, bianLq: bianLiuqin, bianZhi, type: bian.type, ...(opposes && { role }) },
    title: `${isYong ? '用神' : lineName(line)}发动，${bian.type}`,
    body:
      `${isYong ? '用神自己发动，说明事情已在运行；' : ''}变出${bianLiuqin}${bianZhi}：${bian.text}。` +
      (role ? '' : backgroundNote(judgement, line)) +
      (opposes ? noteOnOpponent(role, bian.tendency) : ''),
  }
}

function roleOf({ yongLine, roles, support, hindrance, rival }: Judgement, line: JudgedLine): RoleName | '用神' | null {
  if (line === yongLine) return '用神'
  if (support.includes(line)) return roles ? '喜神' : '元神'
  if (hindrance.includes(line)) return '忌神'
  return rival.includes(line) ? '仇神' : null
}

/** What strengthens an opponent is bad news. */
const TURNED_OVER: Readonly<Record<Tendency, Tendency>> = { good: 'bad', bad: 'good', neutral: 'neutral' }

function noteOnOpponent(role: RoleName, change: Tendency): string {
  if (change === 'bad') return `（此爻为${role}，其势转弱则为害自减，反主吉）`
  return change === 'good' ? `（此爻为${role}，其势转强则为害加重，反主凶）` : ''
}

function backgroundNote({ yongElem }: Judgement, { row }: JudgedLine): string {
  const relation = relationOf(BRANCH_ELEMENT[row.zhi], yongElem)
  if (relation === '被生') return '此爻受用神所生（泄用神之气），用神因此耗力。'
  if (relation === '被克') return '此爻为用神所克，是用神要去处理的对象（财爻为财、鬼爻为病祟之类）。'
  return '与用神无直接生克，作事体背景看。'
}

// ---------- The world line: the querent's own place ----------

export function worldFindings(judgement: Judgement): Findings {
  return [worldState(judgement), responseToWorld(judgement), yongToWorld(judgement)]
}

function worldState({ shi }: Judgement): LiuyaoFinding | false {
  if (!shi.row.moving && !hasDefects(shi.state) && shi.state.score >= 0) return false
  const { row, state } = shi
  const defects = state.defects.join('')
  const moving = row.moving ? '、自己发动' : ''
  const grounds = state.items.slice(-3).map((item) => item.text).join('；')
  return {
    tendency: tendencyOfWorld(shi),
    key: 'shiYaoState',
    params: { liuqin: row.liuqin, zhi: row.zhi, grade: state.grade, defects: state.defects.join('、') },
    title: `世爻${state.grade}${defects && `（${defects}）`}`,
    body: `世爻（求测者本位）${holderName(shi)}：${state.grade}${moving}。${grounds}。${adviceToQuerent(defects, state.score)}`,
  }
}

function tendencyOfWorld({ state }: JudgedLine): Tendency {
  if (state.score <= -1 || state.defects.some((defect) => defect !== '旬空')) return 'bad'
  return isStrong(state, 1) ? 'good' : 'neutral'
}

function adviceToQuerent(defects: string, score: number): string {
  if (!defects) return score < 0 ? '自身底气不足，宜先养足精神再动。' : '自身根基可用。'
  const heart = defects.includes('空') ? '我心不实、事多虚浮，' : ''
  const body = defects.includes('破') ? '自身受折，' : ''
  return `世爻带${defects}——${heart}${body}宜先稳住自身再图进取。`
}

const RESPONSE: Readonly<Record<RelationWord, readonly [Tendency, string]>> = {
  生: ['good', '应爻生世爻，对方或环境助力于我'],
  克: ['bad', '应爻克世爻，对方或环境压制我，宜避其锋芒'],
  比和: ['good', '世应比和，两下相谐'],
  被生: ['neutral', '世爻生应爻，我有求于彼，需要先付出'],
  被克: ['good', '世爻克应爻，主动权在我'],
}

function responseToWorld({ shi, ying }: Judgement): LiuyaoFinding {
  const relation = relationOf(BRANCH_ELEMENT[ying.row.zhi], BRANCH_ELEMENT[shi.row.zhi])
  const [tendency, text] = RESPONSE[relation]
  return {
    tendency,
    key: `shiYing.${RELATION_KEYS[relation]}`,
    params: { shi: holderName(shi), ying: holderName(ying) },
    title: '世应关系',
    body: `世爻持${holderName(shi)}（${shi.state.grade}）、应爻临${holderName(ying)}（${ying.state.grade}）：${text}。`,
  }
}

type RelationToWorld = readonly [Tendency, YongShiKey, string]

const YONG_TO_WORLD: Readonly<Record<Exclude<RelationWord, '克'>, RelationToWorld>> = {
  生: ['good', 'sheng', '用神生世——所求之事自来就我，得力之象'],
  比和: ['good', 'bihe', '用神与世比和——事与己同气，易得易成'],
  被生: ['neutral', 'beisheng', '世生用神——我付出以就事，须先投入方有所得'],
  被克: ['good', 'beike', '世克用神——事在掌握之中，主动可成'],
}

/** A use god that controls the querent: wealth that comes is a gain, an officer that comes is trouble. */
const YONG_CONTROLS_WORLD: Readonly<Record<Liuqin, RelationToWorld>> = {
  妻财: ['good', 'keCai', '财爻克世——财来就我，是得财之象（古法「财克世者必得财」）'],
  官鬼: ['bad', 'keGui', '官鬼克世——官非、病患临身，事来克我，须防受害'],
  兄弟: ['bad', 'keXiong', '兄弟克世——同辈劫财、竞争相争，主破耗'],
  父母: ['neutral', 'keFu', '父母克世——文书、长辈之事来扰，操劳费心'],
  子孙: ['good', 'keZi', '子孙克世——福神制鬼，占病为药到病除、占讼为解神，反主吉'],
}

/** How the use god stands to the world line; null when it is the world line. */
export function relationToWorld({ yong, yongElem, shi }: Judgement): { relation: RelationWord; tendency: Tendency; key: YongShiKey; text: string } | null {
  if (yong.chiShi) return null
  const relation = relationOf(yongElem, BRANCH_ELEMENT[shi.row.zhi])
  const [tendency, key, text] = relation === '克' ? YONG_CONTROLS_WORLD[yong.liuqin] : YONG_TO_WORLD[relation]
  return { relation, tendency, key, text }
}

function yongToWorld(judgement: Judgement): LiuyaoFinding | null {
  const found = relationToWorld(judgement)
  if (!found) return null
  const { liuqin, zhi } = judgement.yong
  const shi = holderName(judgement.shi)
  return {
    tendency: found.tendency,
    key: `yongShiRelation.${found.key}`,
    params: { liuqin, zhi, shi },
    title: '用神与世爻',
    body: `用神${liuqin}${zhi}对世爻${shi}：${found.text}。`,
  }
}

// ---------- Frames of three branches ----------

export function frameFindings({ pan, yongElem }: Judgement): Findings {
  return pan.sanHe.map((frame) => {
    const { tendency, role } = frameRole(frame.elem, yongElem)
    const kong = frame.kongZhis.join('、')
    const monthOnly = frame.monthOnlyZhis.join('、')
    const sources = frame.sources.join('、')
    const effect = { good: '，此事得众人／众力相扶', bad: '，此事受合力所制', neutral: '' }[tendency]
    const notes = notesOnFrame(frame).map((note) => `；${note}`).join('')
    return {
      tendency: frame.void ? 'neutral' : tendency,
      key: frame.void ? 'sanHeVoid' : 'sanHe',
      params: { name: frame.name, sources, role, kong, monthOnly, virtual: frame.virtual ? '1' : '' },
      title: `三合局成：${frame.name}${frame.void ? '（虚象无用）' : ''}`,
      body:
        `${sources}合成${frame.name}（${frame.elem}），${role}；合局之力大于单爻${effect}${notes}。` +
        '（局成之后，局中动爻被合住，各自单独的生克暂且收起）',
    }
  })
}

function notesOnFrame({ void: isVoid, expires, virtual, kongZhis, monthOnlyZhis }: SanHe): string[] {
  return [
    ...(isVoid ? [`但局中含旬空之支（${kongZhis.join('、')}）——三合为虚象，难成实用`] : []),
    ...(expires ? [`其中${monthOnlyZhis.join('、')}仅靠月建补位，出月即无用`] : []),
    ...(virtual ? ['虚一待用，须待所缺之支临日临月方应'] : []),
  ]
}
