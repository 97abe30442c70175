/** The addresses of all pages. Links, stored records and other versions of the app know them, so they stay as they are. */
export const PAGES = {
  home: 'pages/index/index',
  learn: 'pages/learn/learn',
  mascotHouse: 'pages/mascot-house/mascot-house',
  profile: 'pages/profile/profile',

  login: 'pages/login/login',
  forgotPassword: 'pages/forgot-password/forgot-password',
  account: 'pages/account/account',
  closeAccount: 'pages/close-account/close-account',
  divination: 'pages/divination/divination',
  liuyao: 'pages/liuyao/liuyao',
  result: 'package-result/pages/result/result',
  liuyaoResult: 'package-result/pages/liuyao-result/liuyao-result',
  aiChat: 'package-ai/pages/ai-chat/ai-chat',
  shop: 'package-mascot/pages/shop/shop',
  achievements: 'package-mascot/pages/achievements/achievements',
  checkIn: 'package-mascot/pages/attract/attract',
  history: 'package-mascot/pages/history/history',
  guide: 'package-learn/pages/guide/guide',
  meihuaDetail: 'package-learn/pages/meihua-detail/meihua-detail',
  guaDetail: 'package-gua/pages/gua-detail/gua-detail',
  baguaOverview: 'package-gua/pages/bagua-overview/bagua-overview',
  gua64Overview: 'package-gua/pages/gua64-overview/gua64-overview',
  about: 'package-other/pages/about/about',
  agreement: 'package-other/pages/agreement/agreement',
  privacy: 'package-other/pages/privacy/privacy',
  disclaimer: 'package-other/pages/disclaimer/disclaimer',
  legal: 'package-other/pages/legal/legal',
} as const

export type PageName = keyof typeof PAGES

/** One of `PAGES`. Any other text is an address from elsewhere, such as a record or a message, and may bring its own options. */
export type PageAddress = (typeof PAGES)[PageName] | (string & {})

/** What a page is told by its address. Without a value an option is left out. */
export type PageOptions = Record<string, string | number | boolean | null | undefined>

/** A page's whole address, without the leading slash. */
export function addressOf(page: PageAddress, options: PageOptions = {}): string {
  const given = Object.entries(options).filter(([, value]) => value !== null && value !== undefined)
  const query = new URLSearchParams(given.map(([name, value]) => [name, String(value)])).toString()
  return page.replace(/^\//, '') + (query && `?${query}`)
}
