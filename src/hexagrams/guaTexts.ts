import { getRaw } from '@/core/i18n'
import type { Namespace } from '@/core/namespaces'
import { hexagramByCode, HEXAGRAMS } from './hexagramTable'

/** Classic texts in the reader's language, the same in their own characters (Japanese, Korean), and the readings. */
const FAMILIES = ['gua64Classics', 'gua64Original', 'gua64DetailData'] as const
/** And what each counsels whoever asks about anything. */
type Family = (typeof FAMILIES)[number] | 'gua64Counsel'

/** Long texts lie in files of eight hexagrams, in King Wen order. */
const BATCH = 8

export const GUA_NAMES_NAMESPACE = 'gua64Names'

function namespaceOf(family: Family, guaCode: string) {
  return `${family}${Math.ceil((hexagramByCode(guaCode)?.id ?? 0) / BATCH)}` as const
}

/** What to load before a hexagram's detail can be shown; the same in every language, so that it can be held through a change. */
export function textsOfHexagram(guaCode: string): Namespace[] {
  return [GUA_NAMES_NAMESPACE, ...FAMILIES.map((family) => namespaceOf(family, guaCode))]
}

/** What to load before a hexagram can speak for itself. */
export const textsOfCounsel = (guaCode: string): Namespace[] => (['gua64Counsel', 'gua64Classics', 'gua64Original'] as const).map((family) => namespaceOf(family, guaCode))

/** The classic texts of all hexagrams, for whoever shows a little of each. */
export const ALL_CLASSICS = Array.from({ length: HEXAGRAMS.length / BATCH }, (_, batch) => `gua64Classics${batch + 1}` as const)

export function textOfHexagram<T>(family: Family, guaCode: string): T | undefined {
  return getRaw<T | undefined>(`${namespaceOf(family, guaCode)}.${guaCode}`, undefined)
}
