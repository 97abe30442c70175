import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/** In pixels from the window's upper left corner. */
export interface Place {
  x: number
  y: number
}

function readPlace(stored: unknown): Place | undefined {
  if (!isRecord(stored)) return undefined
  const { x, y } = stored
  return Number.isFinite(x) && Number.isFinite(y) ? { x: x as number, y: y as number } : undefined
}

/** Where the user has left the pet, for all pages. */
export const mascotPosition = storedRecord('mascotPosition', { owner: 'device', replaceable: true, read: readPlace })
