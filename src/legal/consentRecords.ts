import { storedRecord } from '@/core/records'

/** The user has agreed to the privacy policy and the user agreement, on this device. */
export const privacyAgreed = storedRecord<boolean>('privacyAgreed', { owner: 'device', replaceable: true, read: Boolean })
