/** Every file of texts by its name, room by room. A test holds them to the files of each language. */
export const NAMESPACES = [
  'account', 'forgot', 'login',
  'app',
  'ganzhiData',
  'aiChat', 'aiService',
  'attract', 'dataFortune', 'shareCard',
  'common', 'themeNames', 'utilsAuth',
  'baguaModal', 'baguaOverview', 'baguaXiangData', 'gua64Modal', 'gua64Names', 'gua64Overview', 'guaDetail',
  'historyPage',
  'developer',
  'gifts', 'index', 'indexPage', 'overview', 'welcome',
  'guide', 'learnPage', 'meihuaDetail',
  'about', 'agreement', 'disclaimer', 'legal', 'privacy', 'privacyModal',
  'liuyaoHome', 'liuyaoJudge', 'liuyaoPage', 'liuyaoPlain', 'liuyaoResult', 'liuyaoTerms', 'plainAway', 'plainBody', 'plainHeart', 'plainHome', 'plainMoney', 'plainWork',
  'firstWords', 'hearing', 'topics',
  'divination', 'divinationData', 'meihuaAnswers', 'meihuaReport', 'result', 'resultGuide', 'shengkeYingyan', 'waiyingOmens', 'waiyingYingqi',
  'achievements', 'achievementsPage', 'dataShop', 'levelUp', 'mascot', 'mascotHouse', 'petLines', 'realm', 'shop', 'titles', 'utilsMisc',
  'profile', 'profileModal',
] as const

/** Long texts that come in parts: their name, and how many there are. */
export const SERIES = { gua64Classics: 8, gua64Original: 8, gua64DetailData: 8, gua64Counsel: 8, meihuaBook: 5, meihuaOriginal: 5 } as const

export type Namespace = (typeof NAMESPACES)[number] | `${keyof typeof SERIES}${number}`
