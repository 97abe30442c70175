import type { PlainMatter } from './plainRules'

/** Matter ids of old readings. */
export const plainLegacyCategories: Readonly<Record<string, PlainMatter>> = {
  career: 'qiuming',
  wealth: 'qiucai',
  love: 'hunyin',
  exam: 'qiuming',
  health: 'jibing',
}
