import { t } from '@/core/i18n'
import { unite } from '@/core/merges'
import { carryOut, refuse } from '../carryOut'
import { mascotData } from '../pet/petRecords'
import { byRarity } from '../rarity'
import { TITLE_CONFIG, type TitleId } from './titleTable'

/** One that only another version knows looks like this. */
const UNKNOWN: TitleId = '传奇'

const getTitleConfig = (name: string) => TITLE_CONFIG[Object.hasOwn(TITLE_CONFIG, name) ? (name as TitleId) : UNKNOWN]

/** In the user's language; the Chinese name is what is stored. */
export const getTitleName = (name: string) => t(`titles.${name}.name`, null, name)
export const getTitleDesc = (name: string) => t(`titles.${name}.desc`, null, getTitleConfig(name).desc)

/** All titles of the user: the one he shows, then the rarest. Reactive. */
export function getOwnedTitlesWithInfo() {
  const { titles, ownedTitles, equippedTitle } = mascotData.get()
  return unite(titles, ownedTitles)
    .map((name) => ({ name, ...getTitleConfig(name), isEquipped: name === equippedTitle }))
    .toSorted((a, b) => Number(b.isEquipped) - Number(a.isEquipped) || byRarity(a, b))
}

/** Null when he shows none. Reactive. */
export function getEquippedTitleInfo() {
  const { equippedTitle: name } = mascotData.get()
  return name ? { name, ...getTitleConfig(name) } : null
}

export const equipTitle = (title: string) =>
  carryOut({ game: mascotData }, ({ game }) => {
    if (!unite(game.titles, game.ownedTitles).includes(title)) return refuse('mascot.titleNotOwned')
    return { change: { game: { ...game, equippedTitle: title } }, result: { title } }
  })

export const unequipTitle = () =>
  carryOut({ game: mascotData }, ({ game }) => ({ change: { game: { ...game, equippedTitle: '' } }, result: { previousTitle: game.equippedTitle } }))
