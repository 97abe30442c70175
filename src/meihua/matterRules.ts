import type { StoredReading } from './resultValidator'

export type Verdict = 'great' | 'good' | 'bad'

export const RELATION_VERDICT: Readonly<Record<string, Verdict>> = {
  体用比和: 'great',
  用生体: 'good',
  体克用: 'good',
  体生用: 'bad',
  用克体: 'bad',
}

/** The trigram by which the old books speak on a matter: the function, but for a journey the road under the feet. */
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

/** Their old text speaks of danger, a fall, a quarrel or a standstill. */
const WARNING: readonly string[] = [
  '天水讼', '天地否', '山地剥', '泽风大过', '坎为水', '地火明夷', '火泽睽', '水山蹇', '天风姤', '泽水困', '雷泽归妹', '火水未济',
]

/** The first of a reading's main and changed hexagram that warns. */
export const warningHexagram = ({ benGua, bianGua }: Pick<StoredReading, 'benGua' | 'bianGua'>) => [benGua, bianGua].find((gua) => gua && WARNING.includes(gua.name))
