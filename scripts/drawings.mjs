import { readFile } from 'node:fs/promises'

const read = (file) => readFile(new URL(`../src/${file}`, import.meta.url), 'utf8')
const [tokens, plum, stamp] = await Promise.all(['app/styles/tokens.css', 'icons/plum.svg', 'icons/ink/stamp.svg'].map(read))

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
