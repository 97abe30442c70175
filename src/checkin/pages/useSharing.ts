/*
 * Lets the user pass on an invitation or a picture of the day, each by a path of its own. The
 * invitation asks for its reward, then shares a text with a link. The picture is painted first,
 * then handed to the way that the user picks; sending falls back to saving, and saving to the
 * large preview, so that a painted picture isn't lost when a step fails. The page shows whatever
 * `preview` holds.
 */
import { shallowRef } from 'vue'
import { getLocalUser } from '@/account/session'
import { showActionSheet, showLoading, showToast } from '@/core/dialogs'
import { logError } from '@/core/errors'
import { t } from '@/core/i18n'
import { buildInviteUrl, shareText } from '@/core/shareText'
import { recordShare } from '@/pets/achievements/achievementTracker'
import { usePet } from '@/pets/figure/usePet'
import { shareForQiYun } from '@/pets/sharing/shareReward'
import { canSharePictures, savePicture, sharePicture } from '@/platform/share'
import type { ShareCardUserInfo } from '../card/paintCard'
import type { DailyFortune } from '../fortune/fortuneGenerator'

interface Day {
  fortune: DailyFortune
  user: ShareCardUserInfo
}

/** The invitation, which is rewarded three times a day, and the picture of the day. */
export function useSharing(day: () => Day) {
  /** What the user looks at in large. */
  const preview = shallowRef<Blob>()
  const isDrawing = shallowRef(false)
  const { picture: petPicture } = usePet()

  /** Gives what was told of it. */
  function reward(): string {
    const outcome = shareForQiYun()
    const news = outcome.success ? t('attract.rewarded', { reward: outcome.reward }) : outcome.error
    // Spreading `false` adds nothing, so a refusal is shown without the icon.
    showToast(news, { duration: 2000, ...(outcome.success && { icon: 'success' }) })
    if (outcome.success) recordShare()
    return news
  }

  async function invite() {
    const { continuousDays, checkInSum } = day().user
    const user = getLocalUser()
    // Comes before the sharing, because the message for a copied text repeats this news.
    const news = reward()
    const url = buildInviteUrl({ code: user?.userNo || user?.id })
    const outcome = await shareText({ text: t('attract.inviteText', { days: continuousDays, sum: checkInSum }), url })
    // In place of the first message, not after it: both can be read.
    if (outcome === 'copied') showToast(`${news}\n${t('attract.copied')}`, { duration: 3000 })
  }

  async function draw(): Promise<Blob | undefined> {
    const close = await showLoading(t('attract.generating'))
    try {
      // Loaded inside the `try`, so that a module that can't be fetched ends like a failed
      // drawing: logged, and `undefined` for the caller.
      const { drawShareCard } = await import('../card/shareCardGenerator')
      const { fortune, user } = day()
      // The `await` matters: without it `finally` would close the loading message while the card
      // is still being painted, and `catch` would miss a rejection.
      return await drawShareCard(fortune, user, petPicture.value)
    } catch (error) {
      logError(error, 'shareCard')
      return undefined
    } finally {
      close()
    }
  }

  function look(picture: Blob) {
    preview.value = picture
    showToast(t('attract.longPress'), { duration: 3000 })
  }

  async function save(picture: Blob, name: string, message: string) {
    if (await savePicture(picture, name)) showToast(message, { icon: 'success', duration: 2500 })
    else look(picture)
  }

  async function shareImage() {
    // Ignores further taps during the painting; the flag is down again before the choice of ways
    // opens.
    if (isDrawing.value) return
    isDrawing.value = true
    const picture = await draw()
    isDrawing.value = false
    if (!picture) return showToast(t('attract.drawFailed'))
    const name = `velmora_checkin_${Date.now()}.png`
    const ways = [
      ...(canSharePictures() ? [{ text: t('attract.toFriend'), go: () => send(picture, name) }] : []),
      { text: t('attract.toAlbum'), go: () => save(picture, name, t('attract.saved')) },
      { text: t('attract.preview'), go: () => void (preview.value = picture) },
    ]
    // The labels come from `ways` itself, so the index fits whether or not sending is offered: 0
    // means sending where it is, saving where it isn't. As 0 is a valid choice, only `null` counts
    // as none.
    const chosen = await showActionSheet(t('attract.shareImage'), ways.map(({ text }) => text), t('common.cancel'))
    if (chosen !== null) await ways[chosen]!.go()
  }

  async function send(picture: Blob, name: string) {
    // Only 'failed' leads on to saving; after any other outcome nothing more happens.
    if ((await sharePicture(picture, name, t('app.name'))) === 'failed') await save(picture, name, t('attract.savedInstead'))
  }

  return { preview, invite, shareImage }
}
