/**
 * Turns an emoji into the path of its picture, without the style mark, so ☀️ gives 2600.webp.
 */
const EMOJI_STYLE = 0xfe0f

/** The picture of a sign, as 🌿. */
export function pictureOfBadge(sign: string): string {
  // Spreading splits by code points, not UTF-16 halves: 🌿 gives 1f33f.
  const code = [...sign]
    .map((part) => part.codePointAt(0)!)
    .filter((part) => part !== EMOJI_STYLE)
    .map((part) => part.toString(16))
    .join('-')
  return `static/package-mascot/badges/${code}.webp`
}
