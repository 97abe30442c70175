import type { MatterId } from '@/matters/divinationTypeTable'
import type { StoredReading } from './resultValidator'

type ByRelation = Readonly<Record<string, string>>
type ByTrigram = Readonly<Record<string, string>>

/** What the old books say about one matter. Readings keep a copy of it, so it is plain data, and a copy may be incomplete. */
export interface DivinationTypeRules {
  /** What body and use stand for. */
  overview: string
  relations?: ByRelation
  wealthDirection?: ByTrigram
  careerAdvice?: ByTrigram
  transportAdvice?: ByTrigram
  direction?: ByTrigram
  lawsuitAdvice?: ByTrigram
  meetingAdvice?: ByTrigram
  fengshui?: ByTrigram
  /** More to learn about the matter; no reading uses it. */
  [reference: string]: unknown
}

export type Verdict = 'great' | 'good' | 'bad'

export const RELATION_VERDICT: Readonly<Record<string, Verdict>> = {
  体用比和: 'great',
  用生体: 'good',
  体克用: 'good',
  体生用: 'bad',
  用克体: 'bad',
}

/** The matters on which the old books have a word for each trigram, and the table that holds it. */
export const TRIGRAM_TABLES: Readonly<Partial<Record<MatterId, keyof DivinationTypeRules & string>>> = {
  qiucai: 'wealthDirection',
  qiuming: 'careerAdvice',
  chuxing: 'transportAdvice',
  shiwu: 'direction',
  guansong: 'lawsuitAdvice',
  yejian: 'meetingAdvice',
  fenmu: 'fengshui',
}

/** The trigram that those words go by: the use, but for a journey the road under the feet. */
export const trigramAsked = (matter: string, { benGua, tiYong }: Pick<StoredReading, 'benGua' | 'tiYong'>) =>
  matter === 'chuxing' ? benGua.xiaGua : tiYong?.yongGua

/** The trigram that a cast's three hexagrams hold most often, of equals the first; it tells the weather. */
export function dominantTrigram({ benGua, huGua, bianGua }: Pick<StoredReading, 'benGua' | 'huGua' | 'bianGua'>): string | undefined {
  if (!huGua || !bianGua) return undefined
  const counts = new Map<string, number>()
  for (const { name } of [benGua, huGua, bianGua].flatMap(({ shangGua, xiaGua }) => [shangGua, xiaGua])) counts.set(name, (counts.get(name) ?? 0) + 1)
  const most = Math.max(...counts.values())
  return [...counts.keys()].find((name) => counts.get(name) === most)
}
