import { TYPE_ROWS, type TypeRow } from '@/matters/divinationTypeTable'

const FALLBACK_TYPE = TYPE_ROWS.find(({ id }) => id === 'renshi')!

/** The matter of an id, else the one on dealings with people, which fits any question. */
export const getDivinationTypeById = (id?: string): TypeRow => TYPE_ROWS.find((type) => type.id === id) ?? FALLBACK_TYPE
