import { showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { setUser } from '../authStore'
import { getLocalUser } from '../session'
import { welcomeDue, welcomeNewUser } from '../welcomeRecords'

/** Tells the whole app who has signed in. Whatever page is open by now stays, but for the sign-in page. */
export function arrive({ isNew }: { isNew: boolean }) {
  welcomeDue.change(() => true)
  welcomeNewUser.change(() => isNew)
  setUser(getLocalUser())
  showToast(t(`login.arrived.${isNew ? 'new' : 'back'}`), { icon: 'success', duration: 1200 })
}
