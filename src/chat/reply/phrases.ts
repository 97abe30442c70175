/** Words of everyday English that only look like the word "prompt". */
const ONLY_ALIKE = /prompt(?:ly|ed|ing|ness)/g

/** Whether a text holds one of the phrases, which are written in lower case. */
export function containsPhrase(text: unknown, phrases: readonly string[]): boolean {
  if (typeof text !== 'string') return false
  const compared = text.toLowerCase().replace(ONLY_ALIKE, ' ')
  return phrases.some((phrase) => compared.includes(phrase))
}
