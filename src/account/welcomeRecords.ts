import { storedRecord } from '@/core/records'

const flag = { owner: 'device', replaceable: true, read: (stored: unknown) => stored === true } as const

/** The home page greets whoever has just signed in, and then forgets both. */
export const welcomeDue = storedRecord<boolean>('should_show_welcome', flag)
export const welcomeNewUser = storedRecord<boolean>('welcome_is_new_user', flag)
