/*
 * Runs the menus behind the user's avatar and holds what they lead to. `open` offers the picture
 * or the frame; a picked picture waits in `picked` until `keep` receives the address of the
 * finished one, and `isChoosingFrame` tells that the frames were asked for.
 */
import { shallowRef } from 'vue'
import { updateProfile } from '@/account/session'
import { showActionSheet, showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { pickPicture } from '@/platform/pickPicture'

/** The user's own picture, from the album or the camera. It stays on this device. */
export function useAvatar() {
  /** Waits to be cut. */
  const picked = shallowRef<Blob>()
  const isChoosingFrame = shallowRef(false)

  // Null takes the user's own picture away again. The result tells `keep` whether it may let go of
  // the picked one.
  function store(customAvatarUrl: string | null, message: string) {
    const outcome = updateProfile({ customAvatarUrl })
    if (outcome.success) showToast(t(message), { icon: 'success' })
    else showToast(t('profile.toast.uploadFail', { msg: outcome.error }), { duration: 2000 })
    return outcome.success
  }

  async function choose(actions: readonly (readonly [text: string, go: () => unknown])[]) {
    const chosen = await showActionSheet(t('profile.toast.avatarMenuReplace'), actions.map(([text]) => t(`profile.toast.${text}`)), t('profile.toast.cancel'))
    // The sheet answers with an index into the labels, which were made from `actions` in the same
    // order. Awaiting the action lets one menu open another, as `open` does with `choosePicture`.
    if (chosen !== null) await actions[chosen]![1]()
  }

  const pick = async (from: 'album' | 'camera') => void (picked.value = await pickPicture(from))

  const choosePicture = () =>
    choose([
      ['chooseAvatar', () => pick('album')],
      ['takePhoto', () => pick('camera')],
      ['resetDefaultAvatar', () => store(null, 'profile.toast.avatarResetDone')],
    ])

  const open = () =>
    choose([
      ['avatarMenuReplace', choosePicture],
      ['avatarMenuFrame', () => (isChoosingFrame.value = true)],
    ])

  /** A picture that can't be stored stays in sight, to be tried again. */
  function keep(address: string) {
    if (store(address, 'profile.toast.avatarUpdated')) picked.value = undefined
  }

  return { picked, isChoosingFrame, open, keep }
}
