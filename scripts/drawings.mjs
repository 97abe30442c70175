import { readFile } from 'node:fs/promises'

const read = (file) => readFile(new URL(`../src/${file}`, import.meta.url), 'utf8')
const DRAWINGS = ['plum', 'ink/stamp', 'ink/enso', 'ink/brush', 'ink/brush-half']
const [tokens, plum, stamp, enso, brush, halfBrush] = await Promise.all(['app/styles/tokens.css', ...DRAWINGS.map((name) => `icons/${name}.svg`)].map(read))

export const color = (name) => new RegExp(`--${name}: (#\\w+);`).exec(tokens)[1]
const inside = (drawing) => drawing.trim().replace(/^<svg[^>]*>|<\/svg>$/g, '')

const blossom = (size) => `<svg x="${50 - size / 2}" y="${50 - size / 2}" width="${size}" height="${size}" viewBox="0 0 24 24" fill="${color('on-seal')}">${inside(plum)}</svg>`
const svg = (content) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${content}</svg>`

/** The stamp as it stands on the pages. */
export const seal = svg(`<g fill="${color('seal')}">${inside(stamp)}</g>${blossom(84)}`)
const square = (size) => svg(`<path fill="${color('seal')}" d="M0 0h100v100H0z"/>${blossom(size)}`)
/** Fills its square, so that phones can cut it to their own shape and avatars to a circle. */
export const tile = square(84)
/** The front layer of Android's icons, of which every shape shows only the middle. */
export const frontLayer = square(70)

const placed = (drawing, { x, y, width, height }) => drawing.replace('<svg ', `<svg x="${x}" y="${y}" width="${width}" height="${height}" `)
/** 水火既济, from the top. */
const LINES = ['broken', 'whole', 'broken', 'whole', 'broken', 'whole']
function line(kind, index) {
  const place = { x: 490, y: 192 + 44 * index, width: 220, height: 22 }
  if (kind === 'whole') return placed(brush, place)
  return [490, 620].map((x) => placed(halfBrush, { ...place, x, width: 90 })).join('')
}
/** What a chat shows beside an invitation: wide, and whole in its middle square, too. */
export const invitation = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1200 630"><g fill="${color('theme-text-primary')}">
  ${placed(enso, { x: 330, y: 45, width: 540, height: 540 })}${LINES.map(line).join('')}</g>
  ${placed(seal, { x: 756, y: 446, width: 104, height: 104 })}</svg>`
