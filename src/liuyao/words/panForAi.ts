import { isChinese } from '@/core/i18n'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { matterLabel } from './boardTexts'
import { buildAiContextText } from './liuyaoPrompt'

/** The whole board for any AI. */
export const buildCopyText = (pan: LiuyaoPan, meta: Partial<LiuyaoCastMeta>) => buildAiContextText(pan, { ...meta, categoryName: matterLabel(meta) })

interface AskedReading {
  pan: LiuyaoPan
  meta: Partial<LiuyaoCastMeta>
  historyId: string
}

/** What the AI chat takes over. `aiConversation` is what was said about the reading before. */
export function buildAiChatGuaInfo({ pan, meta, historyId }: AskedReading, aiConversation: unknown) {
  const { benGua, bianGua, hasMoving, movingPos } = pan
  return {
    system: 'liuyao',
    question: meta.question || matterLabel(meta),
    divinationTypeName: isChinese() ? '六爻' : 'Liu Yao',
    benGua: { name: benGua.name },
    bianGua: hasMoving ? { name: bianGua.name } : null,
    dongYao: hasMoving ? movingPos : [],
    aiContextText: buildCopyText(pan, meta),
    historyId,
    aiConversation,
  }
}
