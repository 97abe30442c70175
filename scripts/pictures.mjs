/**
 * Makes the app's signs in public/ from the plum blossom of src/icons/, in the colour of the seal.
 * Run it after one of them has changed: node scripts/pictures.mjs
 */
import { mkdir, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.mjs'
import { tile } from './drawings.mjs'

const SIZES = { 'logo.png': 256, 'icons/icon-192.png': 192, 'icons/icon-512.png': 512 }

const folder = new URL('../public/static/', import.meta.url)
await mkdir(new URL('icons/', folder), { recursive: true })

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
for (const [file, size] of Object.entries(SIZES)) {
  const page = await browser.newPage({ viewport: { width: size, height: size } })
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${tile}`)
  await writeFile(new URL(file, folder), await page.screenshot())
  await page.close()
}
await browser.close()
