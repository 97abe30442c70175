/*
 * Finds the route for a path: its title, the texts it needs and the function that loads its page.
 * The table holds what differs from page to page; `complete` adds the defaults and wraps the
 * loader, so that it brings the later styles along and keeps its answer. The finished routes go
 * into a map by path while this module loads, and development or a missing service changes that
 * map before `findRoute` reads it.
 */
import { hasService } from '@/core/config'
import { type PageName, PAGES } from '@/core/pages'
import type { PageRoute } from '@/core/pageStack'
import IndexPage from '@/home/pages/IndexPage.vue'
import { HOME_TEXTS } from './firstTexts'

/** Nearly every start begins here, so this page comes with the app itself. */
const home = async () => ({ default: IndexPage })
/**
 * Three routes share this page, but each wraps the loader for itself and keeps its own answer.
 */
const legalDocument = () => import('@/legal/pages/DocumentPage.vue')

type Route = Pick<PageRoute, 'page'> & Partial<PageRoute>

/** Every page of the app, by its name, which is also that of its title. */
const ROUTES: Readonly<Record<PageName, Route>> = {
  home: { title: 'index', tab: true, texts: HOME_TEXTS, page: home },
  learn: { tab: true, texts: ['learnPage'], page: () => import('@/learn/pages/LearnPage.vue') },
  mascotHouse: { tab: true, texts: ['mascotHouse', 'mascot', 'dataShop', 'titles', 'realm'], page: () => import('@/pets/pages/house/PetHousePage.vue') },
  profile: { tab: true, texts: ['profile', 'realm', 'themeNames', 'mascot'], page: () => import('@/profile/pages/ProfilePage.vue') },

  login: { texts: ['login'], page: () => import('@/account/pages/LoginPage.vue') },
  forgotPassword: { ownTitle: () => 'forgot.title', texts: ['forgot'], page: () => import('@/account/pages/ForgotPasswordPage.vue') },
  account: { texts: ['account', 'profile'], page: () => import('@/account/pages/AccountPage.vue') },
  closeAccount: { texts: ['account'], page: () => import('@/account/pages/CloseAccountPage.vue') },
  divination: {
    // Without a `method` this gives `divination.nav.time.title`.
    ownTitle: ({ method = 'time' }) => `divination.nav.${method}.title`,
    texts: ['divination', 'result', 'profile', 'hearing', 'topics'],
    page: () => import('@/meihua/pages/DivinationPage.vue'),
  },
  liuyao: { ownTitle: () => 'liuyaoPage.navTitle', texts: ['liuyaoPage', 'hearing', 'topics'], page: () => import('@/liuyao/pages/LiuyaoPage.vue') },
  result: {
    texts: ['result', 'ganzhiData', 'gua64Names', 'divination', 'divinationData', 'shengkeYingyan', 'waiyingYingqi', 'waiyingOmens', 'hearing', 'firstWords', 'topics', 'meihuaAnswers', 'meihuaReport'],
    page: () => import('@/meihua/pages/ResultPage.vue'),
  },
  liuyaoResult: {
    texts: ['liuyaoResult', 'hearing', 'firstWords', 'topics', 'liuyaoPlain', 'liuyaoPage', 'liuyaoTerms', 'liuyaoJudge', 'gua64Names'],
    page: () => import('@/liuyao/pages/LiuyaoResultPage.vue'),
  },
  aiChat: { ownTitle: () => 'aiChat.nav.title', texts: ['aiChat', 'aiService', 'gua64Names', 'ganzhiData'], page: () => import('@/chat/pages/AiChatPage.vue') },
  shop: { texts: ['shop', 'dataShop', 'mascot', 'achievements'], page: () => import('@/pets/pages/shop/ShopPage.vue') },
  achievements: { texts: ['achievementsPage', 'achievements', 'dataShop', 'titles', 'mascot'], page: () => import('@/pets/pages/achievements/AchievementsPage.vue') },
  checkIn: { title: 'attract', texts: ['attract', 'dataFortune', 'ganzhiData', 'shareCard', 'mascot', 'realm', 'titles', 'achievements'], page: () => import('@/checkin/pages/AttractPage.vue') },
  history: {
    // Only `favorite` passes as it is. A missing or unknown tab becomes `history`, so no title is
    // sought under a key made from a strange value.
    ownTitle: ({ tab }) => `historyPage.nav.${tab === 'favorite' ? tab : 'history'}`,
    texts: ['historyPage', 'gua64Names', 'divination', 'waiyingOmens'],
    page: () => import('@/history/pages/HistoryPage.vue'),
  },
  guide: { texts: ['guide'], page: () => import('@/learn/pages/GuidePage.vue') },
  meihuaDetail: { texts: ['meihuaDetail'], page: () => import('@/learn/pages/MeihuaDetailPage.vue') },
  guaDetail: { texts: ['guaDetail', 'gua64Names', 'ganzhiData'], page: () => import('@/hexagrams/pages/GuaDetailPage.vue') },
  baguaOverview: { texts: ['baguaOverview', 'baguaXiangData'], page: () => import('@/hexagrams/pages/BaguaOverviewPage.vue') },
  gua64Overview: { texts: ['gua64Overview', 'gua64Names'], page: () => import('@/hexagrams/pages/Gua64OverviewPage.vue') },
  about: { texts: ['about'], page: () => import('@/legal/pages/AboutPage.vue') },
  agreement: { texts: ['agreement'], page: legalDocument },
  privacy: { texts: ['privacy'], page: legalDocument },
  disclaimer: { texts: ['disclaimer'], page: legalDocument },
  legal: { texts: ['legal'], page: () => import('@/legal/pages/LegalPage.vue') },
}

/** The styles that the home page can do without come with the first other page. */
const withLaterStyles = (page: PageRoute['page']) => () => Promise.all([page(), import('./styles/later')]).then(([module]) => module)

/** A browser takes a frame or two to answer `import()`, even for what it has; a page that was loaded opens at once. */
function remembered(load: PageRoute['page']): PageRoute['page'] {
  let answer: Promise<unknown> | undefined
  // The promise itself is kept, so calls that come while the page loads share it. A failure is
  // forgotten, and the next call tries again; the error still reaches whoever is waiting.
  return () => (answer ??= load().catch((error: unknown) => {
    answer = undefined
    throw error
  }))
}

/**
 * The defaults stand before `...route`, so an entry can override them: `home` gets the title
 * `index`, while `login` has its own name as title. The loader of the home page is recognised by
 * identity and stays bare, since there is nothing to fetch or remember.
 */
const complete = (title: string, { page, ...route }: Route): PageRoute => ({ title, texts: [], tab: false, ...route, page: page === home ? home : remembered(withLaterStyles(page)) })

const routes = new Map((Object.keys(ROUTES) as PageName[]).map((name) => [PAGES[name] as string, complete(name, ROUTES[name])]))
// This page has no entry in the table, so its path is written out here and its title borrowed from
// `index`.
if (import.meta.env.DEV) routes.set('gallery', complete('index', { page: () => import('./pages/GalleryPage.vue') }))

/** They live from an account. Where nobody can have one, they are no part of the app. */
const OF_ACCOUNTS = ['mascotHouse', 'shop', 'achievements', 'checkIn', 'aiChat', 'account', 'forgotPassword'] as const
// This must come after the map is filled. A deleted path then leads to the unknown page, like one
// that never existed.
if (!hasService) for (const name of OF_ACCOUNTS) routes.delete(PAGES[name])

const unknown = complete('unknown', { page: () => import('./pages/UnknownPage.vue') })

/**
 * The path must equal a key exactly; nothing is trimmed or matched in part.
 */
export const findRoute = (path: string): PageRoute => routes.get(path) ?? unknown
