/**
 * Makes pictures of badges in public/ from Fluent Emoji, under the names by which src/pets/badgePictures.ts looks for them.
 * For a new sign: npm install --no-save @lobehub/fluent-emoji-3d && node scripts/badges.mjs 🦉 🍀
 */
import { readdir, readFile, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.mjs'

const SIZE = 128
const assets = new URL('../node_modules/@lobehub/fluent-emoji-3d/assets/', import.meta.url)
const badges = new URL('../public/static/package-mascot/badges/', import.meta.url)

/** Some files say that a sign wants to be coloured, others don't. */
const withoutStyle = (name) => name.replaceAll('-fe0f', '')
const codeOf = (sign) => withoutStyle([...sign].map((part) => part.codePointAt(0).toString(16)).join('-'))

const files = await readdir(assets)
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
const page = await browser.newPage()
for (const sign of process.argv.slice(2)) {
  const name = `${codeOf(sign)}.webp`
  const source = await readFile(new URL(files.find((file) => withoutStyle(file) === name), assets), 'base64')
  const url = await page.evaluate(shrink, [`data:image/webp;base64,${source}`, SIZE])
  await writeFile(new URL(name, badges), Buffer.from(url.split(',')[1], 'base64'))
}
await browser.close()

/** Runs in the browser. */
async function shrink([source, size]) {
  const image = new Image()
  image.src = source
  await image.decode()
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = size
  const brush = canvas.getContext('2d')
  brush.imageSmoothingQuality = 'high'
  brush.drawImage(image, 0, 0, size, size)
  return canvas.toDataURL('image/webp', 0.82)
}
