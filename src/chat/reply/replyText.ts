import { t } from '@/core/i18n'
import { containsPhrase } from './phrases'

/** What the AI only says when it tells of its own instructions. */
const LEAKED_PHRASES = [
  '根据系统提示', '根据我的设定', '我的角色是', '我被设定为', '作为ai', '作为一个人工智能', '我的指令是', '系统要求我',
  '系统提示', '角色设定', '指令内容', 'prompt', 'ai身份', '人工智能',
]
const LEAKED_HEADING = /(?:role|profile|skills|rules|workflows|initialization)\s*[:：]/i
const LEAKED_INTRODUCTION = /我是(?:梅花易数|六爻纳甲)占卜师.*我的任务是/

const isLeak = (reply: string) => LEAKED_HEADING.test(reply) || LEAKED_INTRODUCTION.test(reply) || containsPhrase(reply, LEAKED_PHRASES)

/** A reply, or a fixed statement in place of one that gives the AI's instructions away. */
export const withoutLeak = (reply: string) => (isLeak(reply) ? t('aiChat.security.leakFallback') : reply)

/** Markdown as plain text. The order matters: each step works on what the steps before it left. */
const STEPS: readonly (readonly [RegExp, string])[] = [
  [/```[\w-]*\s*/g, ''],
  [/\[([^\]]+)\]\([^)]+\)/g, '$1'],
  [/^\s{0,3}#{1,6}\s+/gm, ''],
  [/(\*\*|__)(.+?)\1/g, '$2'],
  [/`([^`]+)`/g, '$1'],
  [/^\s*[-*+]\s+/gm, '• '],
  [/^\s*>\s?/gm, ''],
]

export function stripMarkdown(text: string): string {
  return STEPS.reduce((plain, [mark, rest]) => plain.replace(mark, rest), text).trim()
}
