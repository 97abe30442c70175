/*
 * Holds the records declared all over the app against what the backup and other versions of the
 * app rely on. The first test compares the loaded records with the source text itself, so that a
 * record which `allRecords` doesn't reach is noticed. The others look at what the records say of
 * themselves: their place in the backup, how they read a flag, and which amounts are added up
 * across devices.
 */
import { expect, test } from 'vitest'
import { recordsOf, registerRecords } from '@/core/records'

/** All but core: what is of the device there comes with the app itself. */
const sources = import.meta.glob<string>(['../*/**/*.ts', '!../core/*.ts', '!../**/*.test.ts'], { eager: true, query: '?raw', import: 'default' })

registerRecords(() => import('./allRecords'))

test('whoever asks for all records gets those of every room, and no two rooms declare the same', async () => {
  const found = [...(await recordsOf('account')), ...(await recordsOf('device'))].map(({ key }) => key)
  // Reads the keys out of the raw text: `storedRecord<boolean>('isLoggedIn', ...)` yields
  // `isLoggedIn`. A key is found only if it stands in single quotes right after the bracket and
  // consists of word characters.
  const declared = Object.values(sources).flatMap((source) => [...source.matchAll(/storedRecord(?:<.+>)?\('(\w+)'/g)].map(([, key]) => key!))
  // Were the glob or the pattern to match nothing, the two comparisons below would pass with an
  // empty list.
  expect(declared.length).toBeGreaterThan(30)
  // `found` may hold more, since the sources leave out core.
  expect(found).toEqual(expect.arrayContaining(declared))
  expect(declared).toEqual([...new Set(declared)])
})

/** Everything that belongs to one person, by the keys and the places in the backup that other versions know. Without a place it is not carried. */
const OF_THE_ACCOUNT: Readonly<Record<string, string>> = {
  app_theme: 'settings.theme',
  velmora_settings: 'settings.fullSettings',
  velmora_history: 'velmora_history',
  velmora_favorites: 'velmora_favorites',
  ad_system_status: '',
  userSeed: 'userSeed',
  registerDate: 'registerDate',
  divination_guide_completed: 'divinationGuideCompleted',
  result_guide_completed: 'settings.resultGuideCompleted',
  meihua_result_guide_v2: 'settings.meihuaResultGuideV2',
  meihua_result_guide_v3: 'settings.meihuaResultGuideV3',
  liuyao_guide_v1: 'settings.liuyaoGuideV1',
  liuyao_guide_v2: 'settings.liuyaoGuideV2',
  liuyao_guide_v3: 'settings.liuyaoGuideV3',
  liuyao_result_guide_v1: 'settings.liuyaoResultGuideV1',
  liuyao_result_guide_v2: 'settings.liuyaoResultGuideV2',
  liuyao_result_guide_v3: 'settings.liuyaoResultGuideV3',
  velmora_guides_skipped: 'settings.guidesSkipped',
  index_guide_completed: 'settings.guideCompleted',
  all_guide_completed: 'settings.allGuideCompleted',
  onboarding_overview_v2: 'settings.onboardingOverviewV2',
  onboarding_overview_v3: 'settings.onboardingOverviewV3',
  onboarding_overview_v4: 'settings.onboardingOverviewV4',
  guide_in_progress: '',
  guideCompleted: 'settings.guideCompleted',
  mascotData: 'mascotData',
  checkInData: 'checkInData',
  mascotStats: 'mascotStats',
  purchaseLimit: 'purchaseLimit',
  unlockedAchievements: 'unlockedAchievements',
  hidden_achievement_tracker: 'hiddenAchievementTracker',
  claimedAchievementRewards: 'claimedAchievementRewards',
  signin_7day_data: 'signin7Data',
  monthly_skin_data: 'monthlySkinData',
  returnGiftData: 'returnGiftData',
  newbieGiftClaimed: 'newbieGiftClaimed',
  hasSelectedMascot: 'settings.hasSelectedMascot',
  hasEnteredMascotHouse: '',
  userMascot: 'userMascot',
  currentMascot: 'currentMascot',
  lastCheckInDate: 'lastCheckInDate',
  todayRandomNum: 'todayRandomNum',
  todayCheckInResult: 'todayCheckInResult',
  ai_chat_reply_lang: 'aiReplyLang',
  ai_persona: 'aiPersona.id',
  ai_persona_custom: 'aiPersona.custom',
  ai_persona_address: 'aiPersona.address',
  ai_persona_updated: 'aiPersona.updatedAt',
  lastBizCloudSync: '',
  lastCloudSync: '',
  historyPendingLocalIds: '',
  favoritesPendingLocal: '',
  bizPendingLocalChanges: '',
  completedAchievements: '',
  userInfo: '',
}

test('the account takes along what other versions know of it, and the backup finds its place', async () => {
  // A record without a place of its own lies under its key, and one without `merge` is shown as ''
  // because it isn't carried. Further records of the account may exist, but each one listed must
  // be there with exactly this place.
  const places = (await recordsOf('account')).map(({ key, place = key, merge }) => [key, merge ? place : ''])
  expect(Object.fromEntries(places)).toMatchObject(OF_THE_ACCOUNT)
})

test('what has happened once is known by the word for it, and by nothing else', async () => {
  const all = [...(await recordsOf('account')), ...(await recordsOf('device'))]
  // Flags are recognised by their reading of a missing value as false; a number that reads as 0 is
  // not among them.
  const flags = all.filter(({ read }) => read(undefined) === false)
  expect(flags.length).toBeGreaterThan(20)
  // Comparing keys instead of a count lets a failure name the record.
  expect(flags.filter(({ read }) => read(true) !== true || read(false) !== false).map(({ key }) => key)).toEqual([])
})

test('what is earned and spent on several devices is counted together', async () => {
  const counted = (await recordsOf('account')).map(({ key, sums = [], tallies = [] }) => [key, [...sums, ...tallies].join(' ')] as const)
  // The comparison is exact, so a record that starts or stops counting an amount has to be changed
  // here too. Sums come before tallies, each in the order of its declaration.
  expect(Object.fromEntries(counted.filter(([, amounts]) => amounts))).toEqual({
    mascotData: 'qiYun.balance qiYun.checkInTotal qiYun.totalEarned mascots.*.experience purchaseCount',
    mascotStats: 'feedCount totalCrits totalClicks',
  })
})
