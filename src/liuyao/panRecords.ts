import { setStorage, takeStorage } from '@/core/storage'
import type { LiuyaoCastMeta, LiuyaoPan } from './types'

const HAND_OVER = 'liuyao_pan_result'

/** The result page takes one board each time it opens. */
export const PAN_PAGE = '/package-result/pages/liuyao-result/liuyao-result'

/** A board on its way to the result page: a fresh cast, or a reading of the history, which is not stored again. */
export type LiuyaoPanHandoff =
  | { pan: LiuyaoPan; meta: LiuyaoCastMeta; ts: number }
  | { pan: LiuyaoPan; meta: Partial<LiuyaoCastMeta>; replay: true; historyId: string; aiConversation: unknown }

export const handOverPan = (handoff: LiuyaoPanHandoff): boolean => setStorage(HAND_OVER, handoff)

/** For the result page: what was handed over, once. It can come from an older version of the app. */
export const takePan = (): unknown => takeStorage(HAND_OVER)
