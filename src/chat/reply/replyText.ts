import { t } from '@/core/i18n'
import { ITS_PROMPT } from './itsPrompt'

/**
 * What the AI only says when it tells of its own instructions. That it is an AI is no secret, and many ask about a job with one:
 * whoever has paid for an answer doesn't lose it for a word.
 */
const LEAKED_PHRASES = /根据系统提示|根据我的设定|我的角色(?:是(?!什么)|设定)|我被设定为|我的(?:指令|系统提示)|系统提示词|系统要求我(?!们)/
const LEAKED_INTRODUCTION = /我是(?:梅花易数|六爻纳甲)占卜师.*我的任务是/
/** Its instructions begin like this, or have several such headings. One or two stand in many an answer about work. */
const LEAKED_BEGINNING = /^[\s#>*_-]*role[\s*_]*[:：]/i
const LEAKED_HEADINGS = /^[\s#>*_-]*(role|profile|skills|rules|workflows|initialization)[\s*_]*[:：]/gim
const MANY = 3

const countHeadings = (reply: string) => new Set(Array.from(reply.matchAll(LEAKED_HEADINGS), ([, heading]) => heading!.toLowerCase())).size

const isLeak = (reply: string) =>
  [LEAKED_PHRASES, LEAKED_INTRODUCTION, LEAKED_BEGINNING, ITS_PROMPT].some((leak) => leak.test(reply)) || countHeadings(reply) >= MANY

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
