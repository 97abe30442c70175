import { storedRecord } from '@/core/records'

export type Method = 'meihua' | 'liuyao'

const isMethod = (value: unknown): value is Method => value === 'meihua' || value === 'liuyao'

/** The way of reading that the home page offers first: the one that the user chose, or was led to, last. */
export const lastMethod = storedRecord('liuyao_last_system', { owner: 'device', replaceable: true, read: (stored) => (isMethod(stored) ? stored : undefined) })
