/**
 * Makes the pictures of the house in public/ from the seal and the plum blossom of src/icons/.
 * Run it after one of them has changed: node scripts/pictures.mjs
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.mjs'

const read = (file) => readFile(new URL(`../src/${file}`, import.meta.url), 'utf8')
const [tokens, plum, stamp] = await Promise.all(['app/styles/tokens.css', 'icons/plum.svg', 'icons/ink/stamp.svg'].map(read))

const color = (name) => new RegExp(`--${name}: (#\\w+);`).exec(tokens)[1]
const inside = (drawing) => drawing.trim().replace(/^<svg[^>]*>|<\/svg>$/g, '')

const blossom = (size) => `<svg x="${50 - size / 2}" y="${50 - size / 2}" width="${size}" height="${size}" viewBox="0 0 24 24" fill="${color('on-seal')}">${inside(plum)}</svg>`
const svg = (content) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${content}</svg>`

/** The stamp as it stands on the pages. */
const seal = svg(`<g fill="${color('seal')}">${inside(stamp)}</g>${blossom(84)}`)
/** Fills its square, so that phones can cut it to their own shape and avatars to a circle. */
const tile = svg(`<path fill="${color('seal')}" d="M0 0h100v100H0z"/>${blossom(84)}`)

const PICTURES = [
  { file: 'static/logo.png', size: 256, picture: tile },
  { file: 'static/images/velmoralogo.png', size: 256, picture: seal },
  { file: 'static/icons/icon-192.png', size: 192, picture: tile },
  { file: 'static/icons/icon-512.png', size: 512, picture: tile },
]

const target = (file) => new URL(`../public/${file}`, import.meta.url)
await Promise.all(['static/images/', 'static/icons/'].map((folder) => mkdir(target(folder), { recursive: true })))

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
for (const { file, size, picture } of PICTURES) {
  const page = await browser.newPage({ viewport: { width: size, height: size } })
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${picture}`)
  await writeFile(target(file), await page.screenshot({ omitBackground: true }))
  await page.close()
}
await browser.close()
