/** How an answer that isn't complete is stored: what there is of it, and why there is no more. Other versions of the app read it, too. */
const BREAK = '\n\n---\n'
const WARNING = '⚠️ '

export const brokenOff = (text: string, fault: string) => (text ? text + BREAK : '') + WARNING + fault

/** What there is of an answer, and the fault if it has broken off. */
export function readBrokenOff(content: string): { text: string; fault?: string } {
  const [text, fault] = content.split(BREAK + WARNING)
  if (fault !== undefined) return { text: text!, fault }
  return content.startsWith(WARNING) ? { text: '', fault: content.slice(WARNING.length) } : { text: content }
}

