/** The colours of words that the timing analysis marks with a style key. */

export const RELATION_LOOKS: Readonly<Record<string, string>> = {
  'sheng-ti': 'good',
  'ke-ti': 'bad',
  'ti-ke-yong': 'great',
  'ti-sheng-yong': '',
  'bi-he': 'phase-shui',
}

export const STRENGTH_LOOKS: Readonly<Record<string, string>> = { wang: 'good', xiang: 'good' }

/** Trends that end well and are not only good in between. */
export const GOOD_TRENDS = ['始终吉利', '先凶后吉']
