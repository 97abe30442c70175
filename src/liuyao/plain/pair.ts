/** The same text in Chinese and English, or the same row of texts (title, sentence …). Side by side they can't drift apart. */
export interface Pair<T extends string | readonly string[]> {
  readonly zh: T
  readonly en: T
}

/** A short title and the sentence that makes it concrete. */
export type Titled = Pair<readonly [title: string, text: string]>

const isPair = (value: object): value is Pair<string | readonly string[]> => 'zh' in value && 'en' in value
const listed = (texts: string | readonly string[]) => (typeof texts === 'string' ? [texts] : texts)

/** Every pair in a table, however deep it lies: Chinese text to English text. */
export function phrasesOf(table: object, phrases = new Map<string, string>()): Map<string, string> {
  if (isPair(table)) {
    const english = listed(table.en)
    listed(table.zh).forEach((chinese, index) => phrases.set(chinese, english[index]!))
    return phrases
  }
  for (const part of Object.values(table)) {
    if (typeof part === 'object' && part !== null) phrasesOf(part, phrases)
  }
  return phrases
}
