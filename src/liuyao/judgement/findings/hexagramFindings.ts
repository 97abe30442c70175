/*
 * Reads a board as a whole and turns its shape, its change and its images into findings. Most
 * functions look at flags and names that the board already holds and return false where there is
 * nothing to tell, so the order of the two exported lists is the order of telling. The tests for
 * how a matter ends and for an attacked palace are exported on their own, apart from the findings
 * built on them.
 */
import { relationOf } from '@/hexagrams/phases'
import type { LiuyaoPan } from '../../board/liuyaoEngine'
import type { JudgedLine, Judgement } from '../judgement'
import type { Phrase } from '../phrase'
import type { Findings, LiuyaoFinding } from './finding'

/** What the hexagram says as a whole, by its shape and by its change. */
export function hexagramFindings({ pan, lines }: Judgement): Findings {
  return [clashAndCombine(pan), ...reversals(pan), manyMoving(pan), endOfTheMatter(pan), turnsOnItself(pan), singleLine(lines), shape(pan)]
}

/** What the pictures of its names and spirits add. */
export function imageFindings(judgement: Judgement): Findings {
  return [namesOfHexagrams(judgement.pan), beasts(judgement)]
}

/**
 * At most one of the two is told, and chongToHe wins.
 */
function clashAndCombine({ guaBian }: LiuyaoPan): LiuyaoFinding | false {
  if (guaBian.chongToHe) return { tendency: 'neutral', key: 'chongToHe', params: {} }
  return guaBian.heToChong && { tendency: 'bad', key: 'heToChong', params: {} }
}

/**
 * The two are independent: either, both or neither may be told, each with the parts it affects.
 */
function reversals({ guaBian: { fanYin, fuYin } }: LiuyaoPan): Findings {
  return [
    fanYin.length > 0 && { tendency: 'neutral', key: 'fanYin', params: { parts: fanYin } },
    fuYin.length > 0 && { tendency: 'neutral', key: 'fuYin', params: { parts: fuYin } },
  ]
}

function manyMoving({ movingPos }: LiuyaoPan): LiuyaoFinding | false {
  const n = movingPos.length
  // Four, five or six moving lines count as many; 998696 has five.
  return n >= 4 && { tendency: 'neutral', key: 'manyMoving', params: { n } }
}

/** Whether the changed hexagram scatters or gathers what the main one did not. */
export function endingOf({ hasMoving, guaBian, liuChong, liuHe }: LiuyaoPan): 'bianChong' | 'bianHe' | null {
  if (!hasMoving) return null
  // A shape the main hexagram already had is no news, so it gives no ending. 868968 turns into 坎为水
  // and gives bianChong.
  if (guaBian.liuChong && !liuChong) return 'bianChong'
  return guaBian.liuHe && !liuHe ? 'bianHe' : null
}

function endOfTheMatter(pan: LiuyaoPan): LiuyaoFinding | false {
  const key = endingOf(pan)
  // The double negation turns a null key into false, which the return type asks for.
  return !!key && { tendency: key === 'bianHe' ? 'good' : 'bad', key, params: { bian: { hexagram: pan.bianGua.name } } }
}

/** The changed hexagram's palace turns back to control the main one's. */
export function isPalaceAttacked({ hasMoving, benGua, bianGua }: LiuyaoPan): boolean {
  // The order of arguments matters: the changed palace acts on the main one. In 677677 乾 metal
  // controls 巽 wood, so it holds.
  return hasMoving && relationOf(bianGua.palaceElem, benGua.elem) === '克'
}

function turnsOnItself(pan: LiuyaoPan): LiuyaoFinding | false {
  if (!isPalaceAttacked(pan)) return false
  const { benGua, bianGua } = pan
  const ben: Phrase = { key: 'parts.palace', params: { palace: benGua.palace, elem: benGua.elem } }
  const bian: Phrase = { key: 'parts.palace', params: { palace: bianGua.palace, elem: bianGua.palaceElem } }
  return { tendency: 'bad', key: 'guaBianKe', params: { ben, bian } }
}

/** The one line that moves, or the one that doesn't. */
function singleLine(lines: readonly JudgedLine[]): LiuyaoFinding | false {
  const moving = lines.filter(({ row }) => row.moving)
  const isAlone = moving.length === 1
  if (!isAlone && moving.length !== 5) return false
  // With one moving line this finds the mover, with five the line at rest: 788868 gives 五爻, 998696
  // gives 三爻. Those counts ensure that there is a match.
  const { posName, liuqin, zhi } = lines.find(({ row }) => row.moving === isAlone)!.row
  return { tendency: 'neutral', key: isAlone ? 'duFa' : 'duJing', params: { posName, liuqin, zhi } }
}

function shape({ liuChong, liuHe }: LiuyaoPan): LiuyaoFinding | false {
  // A clash is told as neutral, while a combination counts as good.
  if (liuChong) return { tendency: 'neutral', key: 'liuChong', params: {} }
  return liuHe && { tendency: 'good', key: 'liuHe', params: {} }
}

// ---------- Images ----------

function namesOfHexagrams({ benGua, bianGua, hasMoving }: LiuyaoPan): LiuyaoFinding {
  const pictureOf = ({ name }: { name: string }) => ({ name: { hexagram: name }, image: { key: `image.${name}` } })
  // A still board has no second picture, so its end is a bare key.
  const end: Phrase = hasMoving ? { key: 'guaXiang.end', params: pictureOf(bianGua) } : { key: 'guaXiang.still' }
  return { tendency: 'neutral', key: 'guaXiang', params: { ...pictureOf(benGua), end } }
}

function beasts({ yong, shi, lines }: Judgement): LiuyaoFinding {
  // The focus god's beast is looked up by position, so a line must stand at that position.
  const onYong = lines.find(({ row }) => row.pos === yong.pos)!.row.beast
  const onShi = shi.row.beast
  const params = { yong: onYong, yongImage: { key: `beast.${onYong}` }, shi: onShi, shiImage: { key: `beast.${onShi}` } }
  return { tendency: 'neutral', key: 'liuShen', params }
}
