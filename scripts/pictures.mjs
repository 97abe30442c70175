/**
 * Makes the app's signs in public/ from the plum blossom of src/icons/, in the colour of the seal.
 * Run it after one of them has changed: node scripts/pictures.mjs
 */
import { mkdir, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.mjs'
import { color, invitation, tile } from './drawings.mjs'

const PICTURES = {
  'logo.png': { width: 256, drawing: tile },
  'icons/icon-192.png': { width: 192, drawing: tile },
  'icons/icon-512.png': { width: 512, drawing: tile },
  'invitation.png': { width: 1200, height: 630, drawing: invitation },
}

const folder = new URL('../public/static/', import.meta.url)
await mkdir(new URL('icons/', folder), { recursive: true })

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
for (const [file, { width, height = width, drawing }] of Object.entries(PICTURES)) {
  const page = await browser.newPage({ viewport: { width, height } })
  await page.setContent(`<style>body { margin: 0; background: ${color('theme-bg-page')} } svg { display: block }</style>${drawing}`)
  await writeFile(new URL(file, folder), await page.screenshot())
  await page.close()
}
await browser.close()
