/**
 * Makes the pictures of the house in public/ from the seal and the plum blossom of src/icons/.
 * Run it after one of them has changed: node scripts/pictures.mjs
 */
import { mkdir, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.mjs'
import { seal, tile } from './drawings.mjs'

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
