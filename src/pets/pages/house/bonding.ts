/*
 * Handles a choice of pet in the house: one pet is brought out, or a bond is asked for.
 * `askToBond` checks the condition first, and its status decides between an offer that can end in
 * `unlockMascot` and a dialog that only explains. Outcomes are reported as toasts.
 */
import { showDialog, showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { checkUnlockCondition, getProspect, unlockMascot } from '../../bonding/unlockMascot'
import type { MascotUnlockStatus } from '../../bonding/unlockStatus'
import { checkInData } from '../../checkIn/checkInRecords'
import { getFirstName } from '../../pet/petNames'
import { setCurrentPet } from '../../pet/petRecords'
import { tell } from './tell'

/** Another pet of the user's comes into the room. */
export function bringOut(id: string) {
  if (setCurrentPet(id)) showToast(t('mascotHouse.toast.switchTo', { name: getFirstName(id) }))
  else showToast(t('utilsAuth.storageFailed'))
}

/**
 * Nothing is unlocked before the dialog is answered, and any answer but `confirmed` leaves all as
 * it was.
 */
async function offer(id: string, name: string, { isFree, price = 0, tierDesc }: MascotUnlockStatus) {
  const cost = isFree ? t('mascotHouse.bond.freePrice') : t('mascotHouse.foodPriceUnit', { price })
  const tier = tierDesc ? t('mascotHouse.bond.tierNote', { tier: tierDesc }) : ''
  // Without a prospect the count is 0, so the note that only one can be chosen is left out. It
  // needs a free bond and a count of at least 2.
  const count = getProspect()?.count ?? 0
  const only = isFree && count > 1 ? t('mascotHouse.bond.onlyOne', { count }) : ''
  const answer = await showDialog({
    title: t('mascotHouse.bond.title', { name }),
    content: t('mascotHouse.bond.content1', { name, price: cost }) + tier + only,
    confirmText: t('mascotHouse.bond.confirmText'),
    cancelText: t('mascotHouse.cancel'),
  })
  if (answer === 'confirmed') tell(unlockMascot(id), 'bondToast', { name })
}

/** Tells why a pet doesn't come yet. */
function explain(name: string, { alreadyUnlocked, needRealmName: realm, needDays, reason }: MascotUnlockStatus) {
  const confirmText = t('mascotHouse.toast.know')
  if (alreadyUnlocked) return showDialog({ title: name, content: t('mascotHouse.bond.boughtContent'), confirmText })
  // A missing realm, missing days or 0 days can't fill the text about waiting, so the status's own
  // reason is shown, or a general one where that is empty.
  if (!realm || !needDays) return showDialog({ title: name, content: reason || t('mascotHouse.bond.notSatisfied'), confirmText })
  const content = t('mascotHouse.bond.pendingContent1', { realm, needDays, days: checkInData.get().totalDays })
  return showDialog({ title: t('mascotHouse.bond.pendingTitle', { name }), content, confirmText })
}

/** Brings a pet to the user for its price, or tells what it waits for. */
export async function askToBond(id: string) {
  const name = getFirstName(id)
  const status = checkUnlockCondition(id)
  if (status.canUnlock) await offer(id, name, status)
  else await explain(name, status)
}
