/*
 * Turns single lines, and frames of three branches, into findings seen from the focus god and the
 * self line. Each moving line is told by its change, with the tendency turned over when it opposes
 * the focus god. The self line is then weighed alone, against the responding line and against the
 * focus god. All of it rests on relationOf, whose first argument is the one that acts, so swapping
 * the two would exchange 生 with 被生 and 克 with 被克.
 */
import { BRANCH_ELEMENT, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import type { Tendency } from '../../board/changeRelation'
import { type SanHe, originsOf } from '../../board/liuyaoEngine'
import { type JudgedLine, type Judgement, type RoleName, hasDefects, isMovingLine, isStrong } from '../judgement'
import { RELATION_KEYS, type YaoState, frameRole, groundsOf } from '../lineStrength'
import { type Phrase, changeOf, holder, marked, meaningOfChange } from '../phrase'
import type { Findings, LiuyaoFinding, YongShiKey } from './finding'

// ---------- Moving lines ----------

export function movementFindings(judgement: Judgement): Findings {
  // Told from the bottom, while the lines of a board run from the top.
  return judgement.lines.filter(isMovingLine).reverse().map((line) => movement(judgement, line))
}

function movement(judgement: Judgement, line: JudgedLine): LiuyaoFinding {
  const { row, bian, bianLiuqin, bianZhi } = line
  const { posName, liuqin, zhi } = row
  const role = roleOf(judgement, line)
  const type = changeOf(bian)
  const told = { bianLq: bianLiuqin, bianZhi, change: meaningOfChange(bian, zhi, bianZhi) }
  // The focus god's own change is told under a key of its own and needs no note on its role.
  if (role === '用神') return { tendency: bian.tendency, key: 'yongSelfBian', params: { type, ...told } }
  const opposes = role === '忌神' || role === '仇神'
  // Opponents get a note unless their change is neutral, helpers get none, and a line without a
  // role is told by its relation to the focus god.
  const notes = opposes ? noteOnOpponent(role, bian.tendency) : role ? [] : [backgroundNote(judgement, line)]
  // An opponent whose change is good for itself comes out as bad here, with the note opponent.bad.
  return {
    tendency: opposes ? TURNED_OVER[bian.tendency] : bian.tendency,
    key: 'yaoBian',
    params: { posName, liuqin, zhi, type, ...told, notes: { clauses: notes } },
  }
}

function roleOf({ yongLine, roles, support, hindrance, rival }: Judgement, line: JudgedLine): RoleName | '用神' | null {
  // Lines are compared by identity, so the role lists must hold the same objects as the
  // judgement's lines. The first match wins.
  if (line === yongLine) return '用神'
  if (support.includes(line)) return roles ? '喜神' : '元神'
  if (hindrance.includes(line)) return '忌神'
  return rival.includes(line) ? '仇神' : null
}

/** What strengthens an opponent is bad news. */
const TURNED_OVER: Readonly<Record<Tendency, Tendency>> = { good: 'bad', bad: 'good', neutral: 'neutral' }

const noteOnOpponent = (role: RoleName, change: Tendency): Phrase[] => (change === 'neutral' ? [] : [{ key: `opponent.${TURNED_OVER[change]}`, params: { role } }])

function backgroundNote({ yongElem }: Judgement, { row }: JudgedLine): Phrase {
  const relation = relationOf(BRANCH_ELEMENT[row.zhi], yongElem)
  // 被生 means that the focus god feeds this line, 被克 that it controls it; any other relation falls
  // to none.
  return { key: `background.${relation === '被生' || relation === '被克' ? RELATION_KEYS[relation] : 'none'}` }
}

// ---------- The self line: the querent's own place ----------

export function shiFindings(judgement: Judgement): Findings {
  return [shiState(judgement), yingToShi(judgement), yongToShi(judgement)]
}

function shiState({ shi }: Judgement): LiuyaoFinding | false {
  const { row, state } = shi
  const { grade, defects, score, items } = state
  // A line at rest, without defects and with a score of 0 or more, is passed over; a moving one is
  // always told.
  if (!row.moving && !hasDefects(state) && score >= 0) return false
  return {
    tendency: tendencyOfShi(shi),
    key: 'shiYaoState',
    params: {
      shi: holder(row),
      standing: marked(grade, defects),
      grade: row.moving ? [grade, '自己发动'] : grade,
      grounds: groundsOf(items.slice(-3)),
      advice: { key: `shiAdvice.${adviceToQuerent(state)}`, params: { defects } },
    },
  }
}

function tendencyOfShi({ state }: JudgedLine): Tendency {
  // 旬空 alone does not make the line bad, but any other defect does, whatever the score. On 677698
  // a 旺 line with only 旬空 comes out as neutral.
  if (state.score <= -1 || state.defects.some((defect) => defect !== '旬空')) return 'bad'
  return isStrong(state, 1) ? 'good' : 'neutral'
}

/** Says of the line's strength what its grade says. */
function adviceToQuerent({ defects, grade }: YaoState) {
  if (!defects.length) return grade === '偏弱' || grade === '衰弱' ? 'weak' : 'sound'
  const isVoid = defects.includes('旬空')
  // A break is looked for before a void, so 月破, 旬空 and 入墓 together give voidAndBroken. Held is
  // left for defects that include neither.
  if (defects.includes('月破') || defects.includes('日破')) return isVoid ? 'voidAndBroken' : 'broken'
  return isVoid ? 'void' : 'held'
}

/**
 * Read from the responding line towards the self line: 被克 is good because the self line controls
 * the other, 被生 neutral because it feeds it.
 */
const RESPONSE: Readonly<Record<RelationWord, Tendency>> = { 生: 'good', 克: 'bad', 比和: 'good', 被生: 'neutral', 被克: 'good' }

function yingToShi({ shi, ying }: Judgement): LiuyaoFinding {
  const relation = relationOf(BRANCH_ELEMENT[ying.row.zhi], BRANCH_ELEMENT[shi.row.zhi])
  const params = { shi: holder(shi.row), shiGrade: shi.state.grade, ying: holder(ying.row), yingGrade: ying.state.grade }
  return { tendency: RESPONSE[relation], key: `shiYing.${RELATION_KEYS[relation]}`, params }
}

type RelationToShi = readonly [Tendency, YongShiKey]

/**
 * 克 is left out because its meaning depends on which of the five kin the focus god is.
 */
const YONG_TO_SHI: Readonly<Record<Exclude<RelationWord, '克'>, RelationToShi>> = {
  生: ['good', 'sheng'],
  比和: ['good', 'bihe'],
  被生: ['neutral', 'beisheng'],
  被克: ['good', 'beike'],
}

/** A focus god that controls the querent: wealth that comes is a gain, an officer that comes is trouble. */
const YONG_OVERCOMES_SHI: Readonly<Record<Liuqin, RelationToShi>> = {
  妻财: ['good', 'keCai'],
  官鬼: ['bad', 'keGui'],
  兄弟: ['bad', 'keXiong'],
  父母: ['neutral', 'keFu'],
  子孙: ['good', 'keZi'],
}

/** How the focus god stands to the self line; null when it is the self line. */
export function relationToShi({ yong, yongElem, shi }: Judgement): { relation: RelationWord; tendency: Tendency; key: YongShiKey } | null {
  if (yong.chiShi) return null
  const relation = relationOf(yongElem, BRANCH_ELEMENT[shi.row.zhi])
  // 官鬼酉 against a self line at 卯 is metal over wood, thus 克, and gives keGui, which is bad.
  const [tendency, key] = relation === '克' ? YONG_OVERCOMES_SHI[yong.liuqin] : YONG_TO_SHI[relation]
  return { relation, tendency, key }
}

function yongToShi(judgement: Judgement): LiuyaoFinding | null {
  const found = relationToShi(judgement)
  if (!found) return null
  const { liuqin, zhi } = judgement.yong
  return { tendency: found.tendency, key: `yongShiRelation.${found.key}`, params: { liuqin, zhi, shi: holder(judgement.shi.row) } }
}

// ---------- Frames of three branches ----------

export function frameFindings({ pan, yongElem }: Judgement): Findings {
  return pan.sanHe.map((frame) => {
    const { tendency, key } = frameRole(frame.elem, yongElem)
    // Each branch carries where it comes from, as 寅（动爻）.
    const sources = frame.zhis.map((zhi) => marked(zhi, originsOf(zhi, pan)))
    const notes = { clauses: [{ key: `frame.role.${key}` }, ...notesOnFrame(frame)] }
    const params = { name: { key: `frame.name.${frame.elem}` }, sources, notes }
    // A void frame is neutral whatever its role, though its notes still name that role. The fire
    // frame of 768979 is bad for qiuming and good for tianshi, as the focus element differs.
    return frame.void ? { tendency: 'neutral', key: 'sanHeVoid', params: { ...params, kong: frame.kongZhis } } : { tendency, key: 'sanHe', params }
  })
}

function notesOnFrame({ expires, virtual, monthOnlyZhis }: SanHe): Phrase[] {
  // The two notes are independent, and both may follow the role.
  return [...(expires ? [{ key: 'frame.expires', params: { branches: monthOnlyZhis } }] : []), ...(virtual ? [{ key: 'frame.virtual' }] : [])]
}
