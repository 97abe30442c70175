import type { OtherVersion } from '@/account/backup/otherVersion'
import type { MascotRecord } from '@/pets/pet/petRecords'
import type { App } from './app'

type Deed = (app: App, n: number, name: string) => unknown

export const pick = <Entry>(list: readonly Entry[], n: number): Entry | undefined => list[n % (list.length || 1)]

/** Each sum leaves its trace among the things that the user owns, so that it can be seen which of them must have been counted. */
function pay(app: App, amount: number, name: string) {
  return app.mascotData.change((game) => {
    const paid = amount < 0 ? app.pay(game, -amount) : app.earn(game, amount)
    return paid && { ...paid, ownedItems: [...paid.ownedItems, `${amount} ${name}`] }
  })
}

function talk(app: App, n: number, name: string) {
  const reading = pick(app.getHistory().list, n)
  if (!reading) return
  const { visibleMessages = [] } = (reading.aiConversation ?? {}) as { visibleMessages?: object[] }
  const messages = [...visibleMessages, { role: 'user', content: `What about ${name}?` }, { role: 'assistant', content: `Wait for ${name}.` }]
  app.updateHistoryRecord(reading.id, { aiConversation: { updatedAt: Date.now(), conversationHistory: messages, visibleMessages: messages } })
}

/** What a user does at once. */
export const DEEDS: Readonly<Record<string, Deed>> = {
  cast: (app, _n, name) => app.addHistoryRecord({ question: name }),
  talk,
  star: (app, n) => app.toggleFavorite(pick(app.getHistory().list, n)?.id ?? ''),
  remove: (app, n) => app.deleteHistoryRecord(pick(app.getHistory().list, n)?.id ?? ''),
  earn: (app, n, name) => pay(app, 1 + (n % 90), name),
  spend: (app, n, name) => pay(app, -1 - (n % 90), name),
  /** A meal leaves its trace as well. */
  feed: (app, n, name) =>
    app.mascotData.change((game) => {
      const id = n % 2 ? 'tuan' : 'jiu'
      const { pet } = app.grow(game.mascots[id] ?? app.newPet(), 1 + (n % 60))
      return { ...game, mascots: { ...game.mascots, [id]: pet }, titles: [...game.titles, `${1 + (n % 60)} eaten by ${id} ${name}`] }
    }),
  /** One of three things, which both phones may buy. */
  buy: (app, n, name) =>
    app.mascotData.change((game) => {
      const price = 20 + (n % 3)
      const thing = `-${price} ring`
      const paid = name.includes('early') || game.ownedItems.includes(thing) ? undefined : app.buy(game, thing, price)
      return paid && { ...paid, ownedItems: [...paid.ownedItems, thing] }
    }),
  win: (app, n, name) => app.mascotData.change((game) => (n % 2 ? { ...game, titles: [...game.titles, name] } : { ...game, ownedAvatarFrames: [...game.ownedAvatarFrames, name] })),
  reach: (app, _n, name) => app.unlockedAchievements.change((ids) => [...ids, name]),
  wear: (app, _n, name) => app.mascotData.change((game) => ({ ...game, equippedTitle: name })),
  name: (app, _n, name) =>
    app.mascotData.change((game) => ({ ...game, mascots: { ...game.mascots, tuan: { ...(game.mascots.tuan ?? app.newPet()), customName: name } } })),
  paint: (app, _n, name) => app.shared.find(({ key }) => key === 'app_theme')!.change(() => name),
  choose: (app, _n, name) => app.setCurrentPet(name),
  travel: (app, _n, name) => app.saveSettings({ timeZone: { mode: 'manual', tz: name } }),
}

/** What begins with asking the cloud. */
export const ASKS: Readonly<Record<string, (app: App, n: number, act: (deed: (name: string) => unknown) => void) => Promise<unknown>>> = {
  sendPets: (app) => app.sync('biz'),
  sendReadings: (app) => app.sync('history'),
  sendStars: (app) => app.sync('favorites'),
  sendAll: (app) => app.fullSync(),
  async checkIn(app, n, act) {
    if (!(await app.syncFromCloud()).success) return
    let sum = 0
    const number = 1 + (n % 8)
    const checkIn = () => {
      const outcome = app.doCheckIn(number)
      if (outcome.success) sum = outcome.rewards.sum
      return outcome.success
    }
    const trace = (name: string) => app.mascotData.change((game) => ({ ...game, ownedItems: [...game.ownedItems, `${sum} ${name}`] }))
    act((name) => app.changeTogether(checkIn, () => trace(name)))
  },
}

function payByOther(other: OtherVersion, amount: number, name: string, time: number) {
  if (!amount) return
  other.pay(amount, time)
  other.changeGame(({ ownedItems }) => ({ ownedItems: [...ownedItems, `${amount} ${name}`] }))
}

/** What the user does with another version of the app. */
export const OTHER_DEEDS: readonly ((other: OtherVersion, n: number, name: string, time: number, app: App) => void)[] = [
  () => {},
  (other, n, name, time) => payByOther(other, 1 + (n % 50), name, time),
  (other, n, name, time) => payByOther(other, -Math.min(other.own.mascotData!.qiYun.balance, 1 + (n % 50)), name, time),
  (other, _n, name) => (other.own = { ...other.own, settings: { ...other.own.settings, theme: name } }),
  (other, _n, name) => other.changeGame(() => ({ equippedTitle: name })),
  (other, _n, name) => other.changeGame(({ mascots }) => (mascots.tuan ? { mascots: { ...mascots, tuan: { ...mascots.tuan, customName: name } } } : {})),
  (other, n, name, _time, app) =>
    other.changeGame(({ mascots, titles }) => {
      if (!mascots.tuan) return {}
      const { level, qiYun } = app.grow(mascots.tuan as unknown as MascotRecord, 1 + (n % 60)).pet
      return { mascots: { ...mascots, tuan: { ...mascots.tuan, level, qiYun } }, titles: [...titles, `${1 + (n % 60)} eaten by tuan ${name}`] }
    }),
]
