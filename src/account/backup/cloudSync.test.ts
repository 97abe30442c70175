/*
 * Plays several phones, accounts and versions of the app against a faked network, and checks that
 * all end up with the same purse, readings, favourites and choices. One process stands for every
 * phone: changePhone swaps the whole storage and hands back the old one, which a test can put in
 * again later. Changes are made through the app's own records, carried by an exchange, and then
 * judged by what lies on the phone and by what the service holds. The order of steps is the point
 * of most tests, as what was earned, sent or refused before an exchange decides what that exchange
 * has to join.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import * as allRecords from '@/app/allRecords'
import { personaAddress } from '@/chat/chatRecords'
import { readPersonaPrefs, savePersonaPrefs } from '@/chat/persona/personaPrefs'
import { addHistoryRecord, deleteHistoryRecord, getFavorites, getHistory, toggleFavorite } from '@/core/historyStore'
import { recordsOf, registerRecords } from '@/core/records'
import { getSettings, saveSettings } from '@/core/settings'
import { meihuaDraft } from '@/meihua/meihuaDraftRecords'
import { grow } from '@/pets/feeding/levels'
import { mascotData, mascotStats, newPet, withPet } from '@/pets/pet/petRecords'
import { giveStarterPet } from '@/pets/pet/starterPet'
import { buy, earn } from '@/pets/wallet/wallet'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { useService } from '../fakeNetwork'
import { login, logout, register } from '../unifiedAuth'
import { countUnsent, exchanges, isOnTheWay, isUnsent, PARTS } from './cloudState'
import { autoSync, fullSync, sync, syncFromCloud } from './cloudSync'
import { type Backup, type Game, type Habit, HABITS, OtherVersion } from './otherVersion'

const DATA = '/api/apps/data'
const TOKYO = { mode: 'manual', tz: 'Asia/Tokyo' } as const

// Here at once, however busy the machine.
registerRecords(async () => allRecords)

let service: ReturnType<typeof useService>
let anna: Awaited<ReturnType<typeof service.register>>
let bert: typeof anna

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  useFakeStorage()
  service = useService()
  ;[anna, bert] = await Promise.all([service.register('anna'), service.register('bert')])
})

/**
 * The default is looked up at each call, so it is the Anna whom beforeEach has registered for the
 * running test.
 */
const signIn = ({ username, password } = anna) => login(username, password)
const uploads = async () => (await service.calls({ path: `POST ${DATA}` })).map(({ body }) => body as { key: string; data: Record<string, unknown> })
/**
 * Asks with Anna's token and not through the app, so it shows her copy whoever is signed in on the
 * phone.
 */
const inCloud = async (key: string) => ((await service.call(`GET ${DATA}`, { app_id: 'vlmq', key }, anna.token)).data as { data: Record<string, unknown> }).data
const earnSome = (amount: number) => mascotData.change((game) => earn(game, amount))

function cast(question: string) {
  addHistoryRecord({ question })
  // Relies on the newest reading standing first in the list.
  return getHistory().list[0]!.id
}

/** Puts this phone away and takes another one, new or known. */
function changePhone(other: Record<string, string> = {}) {
  // The copy must be made before the storage is replaced. It can be handed back as `other`, and
  // the phone then goes on where it was, without signing in again.
  const before = { ...localStorage }
  useFakeStorage(other)
  return before
}

test('what one phone has is on the other, and what was taken away there goes here as well', async () => {
  await signIn()
  const [first, second] = [cast('one'), cast('two')]
  toggleFavorite(first)
  toggleFavorite(second)
  saveSettings({ timeZone: TOKYO })
  personaAddress.change(() => '小友')
  expect(await fullSync()).toEqual({ success: true })

  const phone = changePhone()
  await signIn()
  await fullSync()
  expect(getHistory().list.map(({ question }) => question).sort()).toEqual(['one', 'two'])
  expect(getFavorites().total).toBe(2)
  expect([getSettings().timeZone, personaAddress.get()]).toEqual([TOKYO, '小友'])
  toggleFavorite(first)
  personaAddress.change(() => '')
  await fullSync()

  changePhone(phone)
  await fullSync()
  // The first phone still had both stars and the address. A removal has to win over the older
  // state here, and an emptied address counts as a choice like any other.
  expect([getFavorites().list.map(({ id }) => id), personaAddress.get()]).toEqual([[second], ''])
  const sent = await uploads()
  await fullSync()
  // With nothing new on either side the take yields no news, and exchange then ends without a
  // POST. Phones that kept answering each other would show up here as further uploads.
  expect(await uploads()).toEqual(sent)
})

test.each([
  { who: 'a guest who signs in', before: undefined, stays: ['ai_chat_gua_info', 'meihua_draft', 'velmora_favorites', 'velmora_history', 'velmora_star_changes'] },
  { who: 'somebody else', before: 'bert' as const, stays: [] },
])('what stays when $who leaves his data to Anna', async ({ before, stays }) => {
  if (before) await signIn(bert)
  toggleFavorite(cast('Whose is it?'))
  meihuaDraft.change((draft) => ({ ...draft, question: 'And then?' }))
  localStorage.setItem('ai_chat_gua_info', '{"question":"Who asks?"}')
  giveStarterPet()
  if (before) {
    await fullSync()
    await logout()
    // Written after Bert has logged out, so that Anna's sign-in has to clear it: the check below
    // takes in whatever begins with bizCloud, not just the records of an account.
    localStorage.setItem(`bizCloudRestored_${bert.user.id}`, 'true')
  }
  await signIn()
  await service.failNext(DATA, 'offline', { times: 0 })
  await fullSync()
  const records = (await recordsOf('account')).map(({ key }) => key)
  // A guest's readings, stars and draft stay when he signs in to an account that exists, but his
  // pet record is not among the keys. Of somebody else's data nothing may stay.
  expect(Object.keys({ ...localStorage }).filter((key) => records.includes(key) || key.startsWith('bizCloud')).sort()).toEqual(['bizCloudActiveAccount', ...stays].sort())
})

test('what the cloud has not got yet waits on the phone for its owner, whoever uses it meanwhile', async () => {
  await signIn()
  const [sent, starred] = [cast('sent'), cast('starred')]
  earnSome(10)
  await fullSync()
  // Kept until the function it returns is called further down, so both accounts work offline in
  // between.
  const offline = service.write(DATA, () => Promise.reject(new Error('offline')))
  toggleFavorite(starred)
  deleteHistoryRecord(sent)
  cast('offline')
  earnSome(5)
  // One star, one removal, one new reading and a changed purse wait at this point, yet the count
  // to show is 1.
  expect(countUnsent()).toBe(1)
  await logout()

  await signIn(bert)
  expect([getHistory().total, getFavorites().total, mascotData.get().qiYun.balance]).toEqual([0, 0, 0])
  cast('of Bert')
  earnSome(700)
  await logout()

  await signIn()
  offline()
  await fullSync()
  // The removed reading must not come back from the cloud, which still had it. The purse is 10
  // that were sent and 5 that waited: 15.
  expect(getHistory().list.map(({ question }) => question)).toEqual(['offline', 'starred'])
  expect([getFavorites().total, mascotData.get().qiYun.balance]).toEqual([1, 15])
  await logout()
  await signIn(bert)
  await fullSync()
  // Bert did all of this while the cloud could not be reached, so the 700 can only have come from
  // what the phone had put by for him.
  expect([getHistory().list.map(({ question }) => question), mascotData.get().qiYun.balance]).toEqual([['of Bert'], 700])
  // Once both owners have delivered, nothing put by may remain, or it could be brought in a second
  // time.
  expect(Object.keys({ ...localStorage }).filter((key) => key.startsWith('velmora_unsent'))).toEqual([])
})

test('a new account keeps what a guest has set, done and reached, but begins with a purse of its own', async () => {
  saveSettings({ timeZone: TOKYO })
  mascotStats.change((stats) => ({ ...stats, feedCount: 2 }))
  earnSome(60)
  cast('one')
  await service.call('POST /api/auth/email/send-code', { email: 'carla@example.com', purpose: 'register' })
  await register('carla', 'plum-blossom', '', { email: 'carla@example.com', emailCode: await service.codeOf('carla@example.com') })
  await fullSync()
  // The 60 that the guest earned are left behind, while his settings, the pet's statistics and the
  // reading go along into the new account.
  expect([getSettings().timeZone, mascotStats.get().feedCount, mascotData.get().qiYun.balance, getHistory().total]).toEqual([TOKYO, 2, 0, 1])
})

test('a phone that was set up from the backup of another one has a purse of its own', async () => {
  await signIn()
  earnSome(100)
  await fullSync()
  // Taken between the exchange and the next 10, so the copied phone starts at 100 while the first
  // one goes on to 110.
  const first = { ...localStorage }
  earnSome(10)
  await fullSync()
  const old = changePhone(first)
  earnSome(20)
  await fullSync()
  earnSome(5)
  await fullSync()
  // The copied phone has 120, learns of the other's 10 and earns 5 more: 135. Were both phones to
  // count under one name, their 110 and 120 would pass for the same share, and the 10 would be
  // lost.
  expect(mascotData.get().qiYun.balance).toBe(135)
  changePhone(old)
  earnSome(1)
  await fullSync()
  expect(mascotData.get().qiYun.balance).toBe(136)
})

test('a new phone brings no second gift, and what it earns from then on counts', async () => {
  await signIn()
  earnSome(5000)
  await fullSync()
  changePhone()
  await signIn()
  giveStarterPet()
  // The first exchange fails, so the starter pet lies on the phone before anything of the account
  // has arrived. The exchange after it must still treat the phone as a newcomer.
  await service.failNext(DATA, 'offline', { for: anna.username })
  expect(await sync('biz')).toMatchObject({ success: false })
  await sync('biz')
  earnSome(7)
  await sync('biz')
  // A newcomer's purse is taken whole from the account, so nothing he got beforehand is added to
  // the 5000. The 7 come after that and count. The pet is kept, as the account had none.
  expect(mascotData.get().qiYun.balance).toBe(5007)
  expect(await inCloud('biz')).toMatchObject({ mascotData: { qiYun: { balance: 5007 }, mascots: { tuan: { unlocked: true } } } })
})

test('other versions of the app and this one take what the other has changed, and keep what they do not know', async () => {
  const send = (data: object) => service.call(`POST ${DATA}`, { app_id: 'vlmq', key: 'biz', data }, anna.token)
  // Mixes fields that this version knows with unknown ones (news, newer, other), values that say
  // nothing, and one of the wrong kind. None of them may stop the rest from being taken.
  const old = {
    updateTime: 5,
    achievements: ['a1'],
    news: { read: 3 },
    settings: { theme: 'muMint', guideCompleted: true, onboardingOverviewV3: '', newer: 1, fullSettings: { timeZone: TOKYO, updatedAt: 4 } },
    mascotData: { qiYun: { balance: 100, updatedAt: 3 }, ownedItems: ['ring'], mascots: { tuan: { level: 4, unlocked: true } }, other: 'kept' },
    userMascot: '',
    purchaseLimit: 'broken',
  }
  await send(old)
  await signIn()
  await fullSync()
  expect(getSettings().timeZone).toEqual(TOKYO)
  // The theme is stored as JSON, hence the quotes within the string.
  expect([localStorage.getItem('app_theme'), localStorage.getItem('index_guide_completed')]).toEqual(['"muMint"', 'true'])
  earnSome(10)
  await fullSync()
  const sent = await inCloud('biz')
  // Unknown fields must go back up unchanged, or this version would delete them for the others.
  // The time zone now lies directly in settings, and the ring beside the pets' record.
  expect(sent).toMatchObject({
    achievements: ['a1'],
    news: { read: 3 },
    ownedItems: ['ring'],
    settings: { theme: 'muMint', guideCompleted: true, newer: 1, timeZone: TOKYO },
    mascotData: { qiYun: { balance: 110 }, other: 'kept' },
  })

  // It leaves out the marks, and has earned and chosen something of its own.
  await send({ ...sent, marks: undefined, settings: { ...(sent.settings as object), theme: 'jinLight' }, mascotData: { ...old.mascotData, qiYun: { balance: 130, updatedAt: 9 }, mascots: {} } })
  earnSome(1)
  await fullSync()
  // The 130 contain the 10 sent from here earlier, so only the 1 earned since is added: 131. That
  // the other copy lists no pets takes none away.
  expect(mascotData.get()).toMatchObject({ qiYun: { balance: 131 }, mascots: { tuan: { level: 4 } } })
  expect(localStorage.getItem('app_theme')).toBe('"jinLight"')
})

/** Anna has 100 here, in step with the cloud, where another version of the app has written last. */
async function beginWithOther(habit: Habit) {
  await signIn()
  giveStarterPet()
  // Sets the purse to a round 100 after the starter pet, so that the balances below don't depend
  // on what came with it.
  mascotData.change((game) => ({ ...game, qiYun: { balance: 100, totalEarned: 100, checkInTotal: 0, updatedAt: 1 } }))
  await fullSync()
  const other = new OtherVersion(habit)
  const use = async (earned = 0, { isFresh = true } = {}) => {
    const cloud = (await inCloud('biz')) as Backup
    // Without this step the other version pays out of the purse it took earlier, and its upload
    // knows nothing of what has come in since.
    if (isFresh) other.take(cloud)
    if (earned) other.pay(earned)
    await service.call(`POST ${DATA}`, { app_id: 'vlmq', key: 'biz', data: other.send(cloud) }, anna.token)
  }
  // Sends once without earning, so that the cloud's copy is already one written by the other
  // version when a test begins.
  await use()
  return use
}

type Use = Awaited<ReturnType<typeof beginWithOther>>

/**
 * Only uploads are hit, so reading still works. Neither way of failing is a code from 400 to 499,
 * so exchange notes no answer and has to reckon with the upload having arrived.
 */
const refuse = (how: 503 | 'lost' = 503) => service.failNext(`POST ${DATA}`, how, { for: anna.username })

// Each case starts from 100 + 5 - 80 = 25, to which comes what the others did: 25 + 7 = 32, 25 + 7
// - 3 = 29, 25 + 10 = 35.
test.each(HABITS.flatMap((habit) => [
  { habit, what: 'an upload is refused', balance: 25, happens: async () => void (await refuse()) },
  { habit, what: 'the answer to an upload is lost, and the other earns 7', balance: 32, happens: async (use: Use) => { await refuse('lost'); await fullSync(); await use(7) } },
  { habit, what: 'uploads are refused while the other earns 7 and pays 3', balance: 29, happens: async (use: Use) => { await refuse(); await fullSync(); await use(7); await refuse(); await fullSync(); await use(-3) } },
  {
    habit,
    what: 'an upload is refused, and the phone has no room for the 7 that the other earns',
    balance: 32,
    // What could not be stored must not pass for arrived: exchange skips noteArrival and reports
    // the failure, and a later exchange has to bring the 7. Restoring the mocks gives the phone
    // its room back.
    async happens(use: Use) {
      await refuse()
      await fullSync()
      await use(7)
      refuseToStore(mascotData.key)
      await fullSync()
      vi.restoreAllMocks()
    },
  },
  { habit, what: 'the cloud is only asked, as for a check-in', balance: 25, happens: async () => void (await syncFromCloud()) },
  {
    habit,
    what: 'a new phone has read what the other has sent, and earned 10',
    balance: 35,
    // The new phone knows only the 100, as the 5 and the 80 still wait on the first one. Its own
    // 10 have to be added to them when the first phone returns.
    async happens() {
      const phone = changePhone()
      await signIn()
      await fullSync()
      earnSome(10)
      await fullSync()
      changePhone(phone)
    },
  },
]))('what was earned and paid counts once, and choices stay, beside a version that hands on $habit, when $what', async ({ habit, balance, happens }) => {
  const use = await beginWithOther(habit)
  earnSome(5)
  mascotData.change((game) => buy({ ...game, equippedTitle: 'A', mascots: { tuan: { ...game.mascots.tuan!, customName: 'B' } } }, 'ring', 80))
  await happens(use)
  // Repeated, as an amount counted twice may show only once the phone has read back its own
  // upload.
  for (let again = 0; again < 3; again++) await fullSync()
  expect(mascotData.get()).toMatchObject({ qiYun: { balance }, equippedTitle: 'A', mascots: { tuan: { customName: 'B' } } })
  expect(await inCloud('biz')).toMatchObject({ mascotData: { qiYun: { balance } } })
})

// The other version still has 100 when it pays 20, and sends 80, over a cloud that says 110.
// Taking the 80 as it stands would lose the 10; right is 100 + 10 - 20 = 90. A new phone has no
// memory of its own to tell this by, only the cloud's copy.
test.each(['this phone', 'a new one'])('what another version has paid out of an old purse is paid, and what came in here meanwhile stays, when %s hears of it', async (who) => {
  const use = await beginWithOther('pets')
  earnSome(10)
  await fullSync()
  await use(-20, { isFresh: false })
  if (who === 'a new one') {
    changePhone()
    await signIn()
  }
  await fullSync()
  expect(mascotData.get().qiYun.balance).toBe(90)
})

test('what a pet has eaten counts, though another version has sent a copy that knows nothing of the pet', async () => {
  await signIn()
  await fullSync()
  const other = new OtherVersion('pets')
  // Taken before the pet exists, so what the other version sends later comes from a state without
  // it.
  other.take((await inCloud('biz')) as Backup)
  const phone = changePhone()
  await signIn()
  mascotData.change((game) => withPet(game, 'tuan', grow(newPet(), 14).pet))
  await fullSync()
  await service.call(`POST ${DATA}`, { app_id: 'vlmq', key: 'biz', data: other.send((await inCloud('biz')) as Backup) }, anna.token)

  changePhone(phone)
  // This phone's own pet has eaten nothing, so the 14 must be found through the exchange.
  mascotData.change((game) => withPet(game, 'tuan', newPet()))
  await fullSync()
  expect(mascotData.get().mascots.tuan).toMatchObject({ experience: 14 })
})

// With no updatedAt there is no time to order this purse by. It must still count once: 959 + 10 =
// 969, and not be dropped or added again by the next phone.
test('a purse without its time is brought whole to a new phone, and counts on', async () => {
  await service.call(`POST ${DATA}`, { app_id: 'vlmq', key: 'biz', data: { mascotData: { qiYun: { balance: 959 } } } }, anna.token)
  await signIn()
  await fullSync()
  earnSome(10)
  await fullSync()
  changePhone()
  await signIn()
  await fullSync()
  expect(mascotData.get().qiYun.balance).toBe(969)
})

/**
 * Far beyond LIMIT, so `amount` reads it as 0. Were it believed, the sum would be so large that
 * 100 or 5 would vanish in rounding.
 */
const ABSURD = { count: 1, choices: {}, shares: { x: { '-mascotData.qiYun.balance': 1e300 } } }

// The first damage puts values of the wrong kind in place of whole records. The second leaves the
// balance as it is and spoils just the fields whose names begin with marks.
test.each([
  { what: 'a record that can not be read', damage: () => ({ mascotData: 'x', userSeed: 7, settings: 3, checkInData: [] }) },
  { what: 'marks that can not be true', damage: ({ mascotData: game = {} as Game }: Backup) => ({ mascotData: Object.fromEntries(Object.entries(game).map(([name, value]) => [name, name.startsWith('marks') ? ABSURD : value])) }) },
])('the purse stays whole beside $what', async ({ damage }) => {
  await signIn()
  earnSome(100)
  await fullSync()
  await service.call(`POST ${DATA}`, { app_id: 'vlmq', key: 'biz', data: damage((await inCloud('biz')) as Backup) }, anna.token)
  await fullSync()
  earnSome(5)
  await fullSync()
  expect([mascotData.get().qiYun.balance, await inCloud('biz')]).toMatchObject([105, { mascotData: { qiYun: { balance: 105 } } }])
})

test('what has arrived is shown, also while the cloud takes nothing', async () => {
  await signIn()
  earnSome(100)
  cast('one')
  await fullSync()
  changePhone()
  await signIn()
  saveSettings({ timeZone: TOKYO })
  toggleFavorite(cast('two'))
  // Three refusals, one for the upload of each part. Reading is left alone.
  await service.failNext(`POST ${DATA}`, 413, { for: anna.username, times: 3 })
  expect(await fullSync()).toMatchObject({ success: false })
  // Arrival is noted before the upload is tried, so nothing is on the way any more, though all
  // three parts remain unsent. The two readings are one from the cloud and one cast here.
  expect([PARTS.filter(isOnTheWay), mascotData.get().qiYun.balance, getHistory().total, PARTS.map(isUnsent)]).toEqual([[], 100, 2, [true, true, true]])
})

test('the persona that was chosen last stays, whatever an older version sends, and a later one comes', async () => {
  await signIn()
  savePersonaPrefs({ id: 'star-gazer', address: '小友' })
  await fullSync()
  const sendOf = async (persona: object) => service.call(`POST ${DATA}`, { app_id: 'vlmq', key: 'biz', data: { ...(await inCloud('biz')), marks: undefined, aiPersona: persona } }, anna.token)
  // The time that the phone gave its choice. The uploads below are placed just before it and a day
  // after it.
  const { updatedAt } = (await inCloud('biz')).aiPersona as { updatedAt: number }

  await sendOf({ id: 'cute-kid', custom: '', address: '', updatedAt: updatedAt - 1 })
  await fullSync()
  // The older choice changes nothing here, and the cloud gets the later one back with its time
  // unchanged, as nobody has chosen anew.
  expect([readPersonaPrefs(), (await inCloud('biz')).aiPersona]).toEqual([{ id: 'star-gazer', custom: '', address: '小友' }, { id: 'star-gazer', custom: '', address: '小友', updatedAt }])

  // By a clock that is a day ahead; what is chosen here afterwards is later all the same.
  await sendOf({ id: 'moon-sister', custom: '', address: '', updatedAt: updatedAt + 86_400_000 })
  await fullSync()
  expect(readPersonaPrefs()).toEqual({ id: 'moon-sister', custom: '', address: '' })
  savePersonaPrefs({ id: 'old-london' })
  await fullSync()
  // One more than the latest time known, although the phone's own clock is a day behind it. By the
  // clock alone the new choice would lose against the one before.
  expect((await inCloud('biz')).aiPersona).toMatchObject({ id: 'old-london', updatedAt: updatedAt + 86_400_001 })
})

test.each(['offline', 503, 'portal'] as const)('nothing is sent when the cloud could not be read: %s', async (how) => {
  await signIn()
  await fullSync()
  cast('one')
  earnSome(3)
  const before = (await uploads()).length
  // Six refusals for six readings: three by fullSync, which goes on after a part has failed, and
  // one by each of the other three asks.
  await service.failNext(`GET ${DATA}`, how, { times: 6 })
  for (const ask of [fullSync, () => sync('biz'), syncFromCloud, () => sync('history')]) expect(await ask()).toMatchObject({ success: false, error: expect.any(String) })
  // An upload is built from the cloud's copy joined with the phone's, so without a reading there
  // must be none, or it would write over what other phones have sent.
  expect(await uploads()).toHaveLength(before)
  await fullSync()
  expect(await inCloud('history')).toMatchObject([{ question: 'one' }])
})

test('one refused request keeps nothing else waiting, and nobody is told that there is nothing', async () => {
  await signIn()
  cast('one')
  earnSome(3)
  await fullSync()
  changePhone()
  await signIn()
  // Before the first exchange an empty list doesn't mean that there is nothing, and the app can
  // tell the two apart by this.
  expect(PARTS.map(isOnTheWay)).toEqual([true, true, true])
  // Hits the first part to be asked for, which is biz. The other two must arrive all the same.
  await service.failNext(`GET ${DATA}`, 503)
  expect(await fullSync()).toMatchObject({ success: false })
  expect([...PARTS.map(isOnTheWay), getHistory().total]).toEqual([true, false, false, 1])
  // Only biz is due: it has never been exchanged, while the others just were. That `skipped` is
  // absent shows that something was asked for.
  expect(await autoSync()).toEqual({ success: true })
  expect([isOnTheWay('biz'), mascotData.get().qiYun.balance]).toEqual([false, 3])
})

test('who is back before his upload has been answered still waits for his readings', async () => {
  await signIn()
  cast('one')
  const arrive = service.holdNext(DATA)
  const late = sync('history')
  // The reading must have reached the service before the next hold is set, so that this one
  // catches the upload.
  await expect.poll(() => service.calls({ path: `GET ${DATA}` })).toHaveLength(1)
  const answer = service.holdNext(DATA)
  arrive()
  await expect.poll(uploads).toHaveLength(1)
  await logout()
  await signIn(bert)
  await signIn()
  answer()
  await late
  // Anna is signed in again, so comparing accounts alone would find nothing amiss. But her records
  // left the phone in between, and the count of owner changes tells the late exchange not to note
  // itself as done.
  expect(isOnTheWay('history')).toBe(true)
})

test('who asks before the records are read shares the exchange, who asks later gets another', async () => {
  await signIn()
  await fullSync()
  const answer = service.holdNext(DATA)
  // The second call finds the first exchange still open and gets the same promise. The line closes
  // only when the records are about to be read, so the 1 earned while the answer is held goes
  // along.
  const [first, second] = [sync('biz'), sync('biz')]
  earnSome(1)
  answer()
  await Promise.all([first, second])
  const read = () => service.calls({ path: `GET ${DATA}` })
  const before = (await read()).length
  earnSome(2)
  await sync('biz')
  expect(await read()).toHaveLength(before + 1)
  // One upload by fullSync, one by the shared exchange and one by the last.
  expect((await uploads()).filter(({ key }) => key === 'biz')).toHaveLength(3)
})

test.each([
  ['200 s ago', -200_000, true],
  ['301 s ago', -301_000, false],
  ['at a time that is still to come', 86_400_000, false],
])('the app asks the cloud when it is shown, unless it has done so lately: last %s', async (_when, since, skipped) => {
  await signIn()
  // Writes the times directly, so no clock has to be faked. 200 s lie within the five minutes, 301
  // s beyond them, and a time ahead makes the difference negative, which counts as due.
  exchanges.change(() => Object.fromEntries(PARTS.map((part) => [part, { at: Date.now() + since, isBehind: false }])))
  expect(await autoSync()).toEqual({ success: true, ...(skipped && { skipped }) })
})

test('a damaged record heals from the copy in the cloud, and its text is put aside', async () => {
  await signIn()
  cast('one')
  earnSome(58)
  await fullSync()
  const damaged = { mascotData: '{"qiYun":{"bal', velmora_history: '[{"id":"div_1' }
  for (const [key, text] of Object.entries(damaged)) localStorage.setItem(key, text)
  // A damaged purse reads as empty, and a damaged history refuses new readings instead of starting
  // afresh over the old text.
  expect([mascotData.now().qiYun.balance, addHistoryRecord({})]).toEqual([0, false])
  await fullSync()
  expect([mascotData.get().qiYun.balance, getHistory().total]).toEqual([58, 1])
  expect(localStorage).toMatchObject({ velmora_damaged_mascotData: damaged.mascotData, velmora_damaged_velmora_history: damaged.velmora_history })
  // The 0 read from the damaged purse must not pass for 58 spent, or the loss would spread to the
  // cloud and from there to other phones.
  expect(await inCloud('biz')).toMatchObject({ mascotData: { qiYun: { balance: 58 } } })
})

// Without an account settleOwner yields nobody to work for, so forAccount answers with a failure
// before any request is made.
test('guests are sent nowhere', async () => {
  cast('one')
  for (const ask of [fullSync, syncFromCloud, () => sync('history')]) expect(await ask()).toMatchObject({ success: false })
  expect(await service.calls({ path: `GET ${DATA}` })).toEqual([])
})
