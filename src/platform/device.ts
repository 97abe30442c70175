/** The language that the phone or the browser is set to, as it names it. */
export function systemLanguage(): string {
  return navigator.language || ''
}
