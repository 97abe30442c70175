import type { DivinationResult, MeihuaTrigram } from './meihuaEngine'

type ByRelation = Readonly<Record<string, string>>
type ByTrigram = Readonly<Record<string, string>>

/** What a reading says about one matter. Readings keep a copy of it, so it is plain data, and a copy may be incomplete. */
export interface DivinationTypeRules {
  /** What body and use stand for. */
  overview: string
  relations?: ByRelation
  interpretation: ByRelation | ByTrigram
  wealthDirection?: ByTrigram
  careerAdvice?: ByTrigram
  bodyPart?: ByTrigram
  transportAdvice?: ByTrigram
  direction?: ByTrigram
  statusInOut?: ByTrigram
  lawsuitAdvice?: ByTrigram
  meetingAdvice?: ByTrigram
  fengshui?: ByTrigram
  /** More to learn about the matter; no reading uses it. */
  [reference: string]: unknown
}

/** What a reading needs of a cast. Casts from old storage may lack any of it. */
export type CastFigures = Partial<Pick<DivinationResult, 'tiYong' | 'benGua' | 'huGua' | 'bianGua'>>

type Verdict = 'great' | 'good' | 'bad'

export const RELATION_VERDICT: Readonly<Record<string, Verdict>> = {
  体用比和: 'great',
  用生体: 'good',
  体克用: 'good',
  体生用: 'bad',
  用克体: 'bad',
}

interface TrigramAdvice {
  /** The table of the rules that has a sentence for each trigram. */
  member: keyof DivinationTypeRules & string
  /** The label before that sentence. */
  label?: 'bodyPrefix' | 'statusPrefix' | 'careerPrefix' | 'lawsuitPrefix'
  trigram: (cast: CastFigures) => MeihuaTrigram | undefined
}

const useTrigram = (cast: CastFigures) => cast.tiYong?.yongGua

/** The matters whose reading ends with a word on one trigram: the use, but for a journey the road under the feet. */
export const TRIGRAM_ADVICE: Readonly<Record<string, TrigramAdvice>> = {
  qiucai: { member: 'wealthDirection', trigram: useTrigram },
  qiuming: { member: 'careerAdvice', label: 'careerPrefix', trigram: useTrigram },
  jibing: { member: 'bodyPart', label: 'bodyPrefix', trigram: useTrigram },
  chuxing: { member: 'transportAdvice', trigram: (cast) => cast.benGua?.xiaGua },
  shiwu: { member: 'direction', trigram: useTrigram },
  xingren: { member: 'statusInOut', label: 'statusPrefix', trigram: useTrigram },
  guansong: { member: 'lawsuitAdvice', label: 'lawsuitPrefix', trigram: useTrigram },
  yejian: { member: 'meetingAdvice', trigram: useTrigram },
  fenmu: { member: 'fengshui', trigram: useTrigram },
}

/** The trigram that a cast's three hexagrams hold most often, of equals the first; it tells the weather. */
export function dominantTrigram({ benGua, huGua, bianGua }: CastFigures): string | undefined {
  if (!benGua || !huGua || !bianGua) return undefined
  const counts = new Map<string, number>()
  for (const { shangGua, xiaGua } of [benGua, huGua, bianGua]) {
    for (const trigram of [shangGua, xiaGua]) counts.set(trigram.name, (counts.get(trigram.name) ?? 0) + 1)
  }
  const most = Math.max(...counts.values())
  return [...counts.keys()].find((name) => counts.get(name) === most)
}
