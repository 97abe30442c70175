import type { Zhi } from '@/calendar/ganzhi'
import type { TrigramName } from '@/hexagrams/baguaTable'
import type { LineName } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import type { BianRelation, ChangeKind } from '../board/changeRelation'
import type { FrameOrigin, Half } from '../board/liuyaoEngine'
import type { FuFei } from '../board/najia'
import type { Beast } from '../board/najiaTable'
import type { ChoiceReason } from '../board/yongShen'
import type { RoleName } from './judgement'
import type { Defect, Grade, Grave } from './lineStrength'

// The rules write no sentences. They name them, and `words/` says them in the user's language.

/** A term of the craft is its own identifier; `words/terms.ts` has its name in every language. */
export type Term =
  | (Liuqin | Zhi | Phase | Beast | TrigramName | LineName | Half)
  | (Grade | Defect | Grave['type'] | ChangeKind | FrameOrigin | FuFei['rel'])
  | (RoleName | Exclude<ChoiceReason, `动爻${Zhi}克`>)
  | ('安静' | '自己发动' | '休囚' | '空亡' | '旺相' | '得仇神之生' | '当日受冲' | '忌神休囚无气' | '临旬空' | '临月破')
  | ('上卦' | '下卦' | '本卦' | '伏神' | '不上卦' | '与用神同爻')

/** A sentence, or a part of one: its key in `liuyaoJudge`, and what stands in its places. */
export interface Phrase {
  key: string
  params?: Params
}

export type Said =
  | (Term | number | Phrase)
  | { hexagram: string }
  /** Clauses follow each other; what else stands in a list is counted up. */
  | { clauses: readonly Phrase[] }
  | readonly Said[]

export type Params = Readonly<Record<string, Said>>

/** 妻财子 */
export const holder = ({ liuqin, zhi }: { liuqin: Liuqin; zhi: Zhi }): Phrase => ({ key: 'parts.holder', params: { liuqin, zhi } })

/** 初爻妻财子 */
export function lineOf({ posName, liuqin, zhi }: { posName: LineName; liuqin: Liuqin; zhi: Zhi }): Phrase {
  return { key: 'parts.line', params: { posName, liuqin, zhi } }
}

/** 初爻妻财子（发动、空亡） */
export const marked = (said: Said, marks: readonly Said[]): Said => (marks.length ? { key: 'parts.marked', params: { said, marks } } : said)

/** 回头生（化空） */
export const changeOf = ({ kind, isVoid }: BianRelation): Said => (isVoid ? { key: 'parts.endsVoid', params: { change: kind } } : kind)

/** What it means that one branch changes into another. */
export function meaningOfChange({ kind, isVoid }: BianRelation, moving: Zhi, changed: Zhi): Said {
  const params = { moving, changed, elem: BRANCH_ELEMENT[moving] }
  return { clauses: [{ key: `change.${kind}`, params }, ...(isVoid ? [{ key: 'change.void', params }] : [])] }
}
