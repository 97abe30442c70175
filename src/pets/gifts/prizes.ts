import { t } from '@/core/i18n'
import { unite } from '@/core/merges'
import { isTheme } from '@/core/themeManager'
import { themeName } from '@/core/themeNames'
import { type FrameId, getFrameName } from '../frames/userAvatarFrames'
import { type GameData, newPet } from '../pet/petRecords'
import { findPet, type PetId } from '../pet/petTable'
import { getTitleName } from '../titles/titleSystem'
import type { TitleId } from '../titles/titleTable'
import { earn } from '../wallet/wallet'
import type { CollectedSkin, NamedSkin } from './skinPool'

/** What a day of a gift may hold, with Chinese names. */
export interface Prize {
  readonly qiYun?: number
  readonly avatarFrame?: { readonly id: FrameId; readonly name: string }
  readonly titleName?: TitleId
  /** Id of the pet whose true form comes with it. */
  readonly mascotSpecialForm?: PetId
}

/** Called as where it is worn, for the user will look for it there. */
export const nameSkin = (skin: CollectedSkin): NamedSkin => ({ ...skin, name: isTheme(skin.key) ? themeName(skin.key) : String(skin.name ?? skin.key) })

/** One text for each thing, in the user's language. */
function nameItems({ qiYun, avatarFrame, titleName, mascotSpecialForm }: Prize, skin?: CollectedSkin): string[] {
  const items: string[] = []
  if (qiYun) items.push(t('utilsMisc.checkin.qiYunReward', { n: qiYun }))
  if (skin) items.push(t('utilsMisc.checkin.skinReward', { name: nameSkin(skin).name }))
  if (avatarFrame) items.push(t('utilsMisc.checkin.avatarFrameReward', { name: getFrameName(avatarFrame) }))
  if (titleName) items.push(t('utilsMisc.checkin.titleReward', { name: getTitleName(titleName) }))
  if (mascotSpecialForm) items.push(t('utilsMisc.checkin.tuanTrueForm'))
  return items
}

const findNews = ({ ownedAvatarFrames, ownedTitles }: GameData, { avatarFrame, titleName, ...prize }: Prize): Prize => ({
  ...prize,
  avatarFrame: avatarFrame && !ownedAvatarFrames.includes(avatarFrame.id) ? avatarFrame : undefined,
  titleName: titleName && !ownedTitles.includes(titleName) ? titleName : undefined,
})

const add = (list: readonly string[], entry?: string) => (entry ? unite(list, [entry]) : list)

/** Whoever lacks the pet gets it whole, not its form alone. */
const withTrueForm = ({ mascots }: GameData, id: string) => ({
  ...mascots,
  [id]: newPet({ ...mascots[id], name: findPet(id)!.name, unlocked: true, specialForm: true }),
})

/** Puts a prize with the user's things, and tells what of it he didn't have yet. */
export function award(game: GameData, prize: Prize, skin?: CollectedSkin) {
  const news = findNews(game, prize)
  const { qiYun, avatarFrame, titleName, mascotSpecialForm } = news
  return {
    game: {
      ...(qiYun ? earn(game, qiYun) : game),
      ownedAvatarFrames: add(game.ownedAvatarFrames, avatarFrame?.id),
      ownedTitles: add(game.ownedTitles, titleName),
      unlockedThemes: add(game.unlockedThemes, skin?.key),
      mascots: mascotSpecialForm ? withTrueForm(game, mascotSpecialForm) : game.mascots,
    },
    granted: { grantedItems: nameItems(news, skin), grantedTitle: titleName ?? null, grantedAvatarFrame: avatarFrame?.name ?? null },
  }
}
