import { storedRecord } from './records'

/** What pages hand to each other, once, and by which key. Whoever has this device next finds nothing that was left on the way. */
export const HAND_OVERS = { meihua: 'current_divination_result', liuyao: 'liuyao_pan_result', aiChat: 'ai_chat_gua_info' } as const

for (const key of Object.values(HAND_OVERS)) storedRecord(key, { owner: 'account', ofGuests: 'any', read: (stored) => stored })
