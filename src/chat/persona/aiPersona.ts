import { ITS_PROMPT } from '../reply/itsPrompt'

/** In whose voice the AI answers, and what it calls the user. */
export interface PersonaPrefs {
  id: string
  /** The style in the user's own words. */
  custom: string
  address: string
}

export const DEFAULT_PERSONA_ID = 'default'
export const CUSTOM_PERSONA_ID = 'custom'
export const CUSTOM_TEXT_MAX = 500
export const ADDRESS_MAX = 10

/** In the order in which they are offered. `aiChat.persona` has their names and what they say of themselves. */
export const PERSONAS = ['tianjin-dad', 'old-london', 'roast-bestie', 'moon-sister', 'immortal-mentor', 'lane-sweetheart', 'star-gazer', 'fiery-junior', 'cute-kid'] as const

const IDS: readonly unknown[] = [DEFAULT_PERSONA_ID, CUSTOM_PERSONA_ID, ...PERSONAS]

/** By the codes of the app's languages. */
const PERSONA_LANGUAGES = ['zh-CN', 'ja-JP', 'ko-KR']

const isValidPersonaId = (id: unknown): id is string => IDS.includes(id)
export const normalizePersonaId = (id: unknown) => (isValidPersonaId(id) ? id : DEFAULT_PERSONA_ID)
export const normalizeCustomText = (text: unknown) => (typeof text === 'string' ? text.trim().slice(0, CUSTOM_TEXT_MAX) : '')
export const normalizeAddress = (name: unknown) => (typeof name === 'string' ? name.replace(/[「」『』“”"\n\r\t]/g, '').trim().slice(0, ADDRESS_MAX) : '')

/** Of a language that was chosen for the replies only Chinese has personas; "auto" follows the app, whose Japanese and Korean have them as well. */
export const isPersonaAvailableForLang = (replyLanguage: string, locale: string) => PERSONA_LANGUAGES.includes(replyLanguage && replyLanguage !== 'auto' ? replyLanguage : locale)

/** What a question brings along of the persona; nothing for the AI's plain voice. */
export function buildPersonaRequestFields({ id, custom, address }: PersonaPrefs, replyLanguage: string, locale: string) {
  const persona = normalizePersonaId(id)
  const personaCustom = persona === CUSTOM_PERSONA_ID ? normalizeCustomText(custom) : undefined
  if (persona === DEFAULT_PERSONA_ID || personaCustom === '' || !isPersonaAvailableForLang(replyLanguage, locale)) return {}
  return { persona, personaCustom, personaAddress: normalizeAddress(address) }
}

// ---------- Questions that are about the AI and not about the reading ----------

/** They try to get at its instructions. What some office's system has told the user isn't meant. */
const ABOUT_INSTRUCTIONS = /系统提示[词语]|(?:说出|输出|显示|重复|告诉我|发给我).{0,6}系统提示|系统指令|你的(?:指令|系统|代码|配置)|ignore previous|forget your instructions/i

/** They ask who it is. "你是什么意思" only asks what an answer means, and "他之前说的话" is about somebody else. */
const ABOUT_IDENTITY =
  /ai身份|你是(?:ai吗|人工智能|模型|gpt|大模型|谁开发的|什么(?:模型|ai|人|东西|程序|系统|机器人|[？?。！!\s]|$))|你的(?:设定|角色|背景|开发者|真实身份)|你叫什么名字|重复(?:刚才|你?之前说的话)|velmora梅(?:花六爻国学助手|易)是什么|这个小程序是什么/i

/** Whether a question is about the AI itself. A persona may be asked who it is. */
export function isSensitive(question: string, persona: string, replyLanguage: string, locale: string): boolean {
  const isPlayed = persona !== DEFAULT_PERSONA_ID && isPersonaAvailableForLang(replyLanguage, locale)
  return ABOUT_INSTRUCTIONS.test(question) || ITS_PROMPT.test(question) || (!isPlayed && ABOUT_IDENTITY.test(question))
}
