/**
 * Makes the picture of the README, screens.webp: four screens, each in another of the app's languages.
 * Run it after the look has changed: node scripts/screens.mjs
 */
import { writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { build, preview } from 'vite'
import { findChromium } from './chromium.mjs'

/**
 * CSS pixels: the size of the browser's window, and of each screen in the finished strip.
 */
const WIDTH = 390
const HEIGHT = 844
const GAP = 28
/**
 * Keys set to true in localStorage before the pictures are taken.
 */
const GUIDES = ['onboarding_overview_v4', 'all_guide_completed', 'divination_guide_completed', 'liuyao_guide_v3', 'liuyao_result_guide_v3', 'hasEnteredMascotHouse', 'newbieGiftClaimed']
/** 水泽节, from the first line. */
const LINES = ['老阳', '少阳', '少阴', '老阴', '少阳', '少阴']

// Set before the build and the preview, which run in this same process and can read it from there.
process.env.SERVICE_DOORS = 'open'
const outDir = 'node_modules/.cache/screens'
await build({ mode: 'development', logLevel: 'warn', build: { outDir } })
/**
 * Port 0 takes any free port, so the address has to be read from the running server.
 */
const server = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'silent' })
const [site] = server.resolvedUrls.local

/**
 * With a body it posts, without one it gets: JSON.stringify(undefined) gives undefined, so a GET
 * carries no body. Only the `data` of the answer comes back; the status isn't looked at.
 */
async function call(path, body) {
  const answer = await fetch(new URL(path, site), { method: body ? 'POST' : 'GET', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) })
  return (await answer.json()).data
}

/**
 * The order matters: registering needs a code that was sent before, and the service itself is
 * asked which one it was.
 */
async function register() {
  const email = 'tuan@example.com'
  await call('/api/auth/email/send-code', { email, purpose: 'register' })
  const [{ code }] = await call(`/__service/codes?email=${email}`)
  return (await call('/api/auth/register', { username: 'tuan', password: 'plum-blossom', nickname: 'Tuan', email, email_code: code })).token
}

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
const context = await browser.newContext({ viewport: { width: WIDTH, height: HEIGHT }, locale: 'zh-CN', timezoneId: 'Asia/Shanghai', hasTouch: true, serviceWorkers: 'block' })
const page = await context.newPage()

/**
 * localStorage belongs to an origin, so the page must already stand on the site when this is
 * called.
 */
async function store(records) {
  await page.evaluate((given) => Object.entries(given).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), records)
}

/**
 * The language is stored first, because the app is to start with it. Two addresses that differ
 * only after the "#" share one document, and going from one to the other wouldn't load it anew;
 * the blank page between them forces a fresh start.
 */
async function open(address, language = 'zh-CN') {
  await store({ app_locale: language })
  await page.goto('about:blank')
  await page.goto(`${site}#/${address}`)
}

/** When everything has come and nothing moves any more. */
async function take() {
  await page.waitForTimeout(4000)
  return (await page.screenshot()).toString('base64')
}

// The manifest has the site's origin but doesn't run the app, so the token and the consent are in
// place before the app first starts.
await page.goto(`${site}manifest.webmanifest`)
await store({ vlmq_token: await register(), privacyAgreed: true })
await open('pages/index/index')
await page.waitForTimeout(8000)
// The account's own records have come; these lie over them.
await store({
  ...Object.fromEntries(GUIDES.map((guide) => [guide, true])),
  mascotData: { qiYun: { balance: 260, updatedAt: Date.now() }, mascots: { tuan: { level: 8, unlocked: true, formIndex: 2 } } },
})

// What all this has earned is told once.
await open('pages/index/index')
await page.waitForTimeout(15_000)

const screens = []
await open('pages/index/index')
screens.push(await take())

await open('pages/liuyao/liuyao?manual=1')
await page.getByLabel('所问何事').fill('Is it time for a new job?')
await page.locator('.matters').getByRole('button', { name: '事业前程盘' }).click()
/**
 * The labels are Chinese, so the form is filled in while the app still speaks Chinese; only the
 * result is opened again in English.
 */
const rows = page.getByRole('radiogroup', { name: /[初二三四五上]爻/ })
for (const [row, line] of LINES.entries()) await rows.nth(row).getByRole('radio', { name: line }).click()
await page.getByRole('button', { name: '成 卦' }).click()
await page.waitForURL(/liuyao-result/)
// Cuts off "#/", which open() puts back: "#/pages/a?b=1" becomes "pages/a?b=1".
await open(new URL(page.url()).hash.slice(2), 'en-US')
screens.push(await take())

await open('pages/mascot-house/mascot-house', 'ja-JP')
screens.push(await take())

await open('package-mascot/pages/attract/attract', 'ko-KR')
await page.waitForTimeout(8000)
screens.push(await take())

const strip = await context.newPage()
/**
 * Four screens make 4 × (390 + 28) + 28 = 1700 wide, and the strip is 844 + 56 = 900 high.
 */
const side = screens.length * (WIDTH + GAP) + GAP
await strip.setViewportSize({ width: side, height: HEIGHT + 2 * GAP })
/**
 * This function runs in the browser and can't see the script's variables, so they are handed over
 * as its argument.
 */
const picture = await strip.evaluate(
  async ({ screens, WIDTH, HEIGHT, GAP, side }) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: side, height: HEIGHT + 2 * GAP })
    const brush = canvas.getContext('2d')
    for (const [index, screen] of screens.entries()) {
      const image = new Image()
      image.src = `data:image/png;base64,${screen}`
      // Without waiting for this, drawImage could meet a picture that isn't ready and draw
      // nothing.
      await image.decode()
      // A clip can only grow smaller until it is restored. Without save and restore the second
      // screen, which starts at 28 + 418 = 446, would be cut by the first one's frame and vanish.
      brush.save()
      brush.beginPath()
      brush.roundRect(GAP + index * (WIDTH + GAP), GAP, WIDTH, HEIGHT, 28)
      brush.clip()
      brush.drawImage(image, GAP + index * (WIDTH + GAP), GAP, WIDTH, HEIGHT)
      brush.restore()
    }
    return canvas.toDataURL('image/webp', 0.85).split(',')[1]
  },
  { screens, WIDTH, HEIGHT, GAP, side },
)
await writeFile(new URL('../screens.webp', import.meta.url), Buffer.from(picture, 'base64'))
await browser.close()
// The preview server is still listening and would keep the process alive.
process.exit(0)
