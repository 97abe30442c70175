import { storedRecord } from '@/core/records'

/** When the home page was last seen. */
export const lastVisit = storedRecord('velmora_last_visit', { owner: 'device', replaceable: true, read: Number })
