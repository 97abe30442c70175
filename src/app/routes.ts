import type { PageRoute } from '@/core/pageStack'
import IndexPage from '@/home/pages/IndexPage.vue'

const soon = () => import('./pages/ComingPage.vue')
/** Nearly every start begins here, so this page comes with the app itself. */
const home = async () => ({ default: IndexPage })

const PAGES: readonly (Pick<PageRoute, 'title'> & Partial<PageRoute> & { path: string })[] = [
  { path: 'pages/index/index', title: 'index', tab: true, texts: ['index', 'indexPage', 'liuyaoHome', 'ganzhiData'], page: home },
  { path: 'pages/learn/learn', title: 'learn', tab: true },
  { path: 'pages/mascot-house/mascot-house', title: 'mascotHouse', tab: true },
  { path: 'pages/profile/profile', title: 'profile', tab: true, texts: ['profile', 'realm', 'themeNames'], page: () => import('@/profile/pages/ProfilePage.vue') },

  { path: 'pages/login/login', title: 'login' },
  { path: 'pages/forgot-password/forgot-password', title: 'forgotPassword' },
  { path: 'pages/account/account', title: 'account' },
  { path: 'pages/divination/divination', title: 'divination', texts: ['divination', 'result'], page: () => import('@/meihua/pages/DivinationPage.vue') },
  { path: 'pages/liuyao/liuyao', title: 'liuyao', texts: ['liuyaoPage'], page: () => import('@/liuyao/pages/LiuyaoPage.vue') },
  {
    path: 'package-result/pages/result/result',
    title: 'result',
    texts: ['result', 'ganzhiData', 'gua64Names', 'divination', 'divinationData', 'shengkeYingyan', 'waiyingYingqi', 'waiyingOmens'],
    page: () => import('@/meihua/pages/ResultPage.vue'),
  },
  {
    path: 'package-result/pages/liuyao-result/liuyao-result',
    title: 'liuyaoResult',
    texts: ['liuyaoResult', 'liuyaoPlain', 'liuyaoPage', 'liuyaoTerms', 'liuyaoJudge', 'liuyaoPhrases', 'liuyaoImages', 'gua64Names'],
    page: () => import('@/liuyao/pages/LiuyaoResultPage.vue'),
  },
  { path: 'package-ai/pages/ai-chat/ai-chat', title: 'aiChat' },
  { path: 'package-mascot/pages/shop/shop', title: 'shop' },
  { path: 'package-mascot/pages/achievements/achievements', title: 'achievements' },
  { path: 'package-mascot/pages/attract/attract', title: 'attract' },
  { path: 'package-mascot/pages/history/history', title: 'history', texts: ['historyPage', 'gua64Names', 'divination', 'waiyingYingqi', 'waiyingOmens'], page: () => import('@/history/pages/HistoryPage.vue') },
  { path: 'package-learn/pages/guide/guide', title: 'guide' },
  { path: 'package-learn/pages/meihua-detail/meihua-detail', title: 'meihuaDetail' },
  { path: 'package-gua/pages/gua-detail/gua-detail', title: 'guaDetail', texts: ['guaDetail', 'gua64Names', 'ganzhiData'], page: () => import('@/hexagrams/pages/GuaDetailPage.vue') },
  { path: 'package-gua/pages/bagua-overview/bagua-overview', title: 'baguaOverview', texts: ['baguaOverview', 'baguaXiangData'], page: () => import('@/hexagrams/pages/BaguaOverviewPage.vue') },
  { path: 'package-gua/pages/gua64-overview/gua64-overview', title: 'gua64Overview', texts: ['gua64Overview', 'gua64Names'], page: () => import('@/hexagrams/pages/Gua64OverviewPage.vue') },
  { path: 'package-other/pages/about/about', title: 'about' },
  { path: 'package-other/pages/agreement/agreement', title: 'agreement' },
  { path: 'package-other/pages/privacy/privacy', title: 'privacy' },
  { path: 'package-other/pages/disclaimer/disclaimer', title: 'disclaimer' },
  { path: 'package-other/pages/legal/legal', title: 'legal' },
]

/** The page that shows all pieces in all themes, for those who build the app. */
const GALLERY = import.meta.env.DEV ? [{ path: 'gallery', title: 'index', page: () => import('./pages/GalleryPage.vue') }] : []

const UNKNOWN = { title: 'unknown', page: () => import('./pages/UnknownPage.vue') }

const routes = new Map([...PAGES, ...GALLERY].map((route) => [route.path, route]))

export const findRoute = (path: string): PageRoute => ({ texts: [], page: soon, tab: false, ...(routes.get(path) ?? UNKNOWN) })
