/*
 * Tests the service worker of the built site against a small host that can go down or change its
 * version. The server asks answer for each request, and answer uses read to serve the built files
 * under names of the current version. Both depend on the shared host object, which a test changes
 * midway and which is reset before each test. visit has to come first, as it waits for the worker
 * that later stands in for the host.
 */
import { readFileSync } from 'node:fs'
import { type Server, createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { BUILT, castByNumbers, skipGuides, view } from './steps'

test.use({ serviceWorkers: 'allow' })

/**
 * Browsers refuse module scripts and service workers that don't come with a JavaScript type.
 */
const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css', '.json': 'application/json', '.png': 'image/png' }

/** A host of the built site. It can go down, and put another version in place; then the files of the one before are gone. */
const host = { isDown: false, version: 1 }
let server: Server
let site: string

/** As a build does it, every file that has changed gets another name, and the page and the worker speak of that. */
function read(file: string, version: number): string | Buffer {
  // For version 2, index-AbCd1234.js becomes index-AbCd1234.v2.js wherever it is mentioned, and a
  // text that begins with {"version":"x goes on as {"version":"2x. Files of other kinds pass
  // through as bytes, since turning an image into a string would spoil it.
  const content = readFileSync(path.join(BUILT, file))
  if (!/\.(html|js|css)$/.test(file)) return content
  return content
    .toString()
    .replace(/-[\w-]{8}(?=\.(js|css)\b)/g, `$&.v${version}`)
    .replace('<html', `<html data-version="${version}"`)
    .replace('{"version":"', `$&${version}`)
}

function answer(asked: string): { status: number; body?: string | Buffer; type?: string } {
  if (host.isDown) return { status: 503, body: 'Down' }
  if (asked === '/api/me') return { status: 200, body: 'somebody' }
  // A name with a version asks for just that one: with version 2 in place, a .v1. file is a 404.
  // Names without one, such as the page itself, get the current version.
  const version = Number(/\.v(\d+)\./.exec(asked)?.[1] ?? host.version)
  const file = asked === '/' ? '/index.html' : asked.replace(/\.v\d+/, '')
  try {
    return version === host.version ? { status: 200, body: read(file, version), type: TYPES[path.extname(file)] } : { status: 404 }
  } catch {
    // A file that can't be read ends here as well, as readFileSync throws.
    return { status: 404 }
  }
}

test.beforeEach(async ({ page }) => {
  Object.assign(host, { isDown: false, version: 1 })
  server = createServer((asked, response) => {
    // The base serves just to parse the relative address; nothing but the path is used.
    const { status, body, type = 'text/plain' } = answer(new URL(asked.url!, 'http://host').pathname)
    response.writeHead(status, { 'content-type': type }).end(body)
  })
  // Port 0 lets the system choose a free one, so parallel workers don't collide.
  await new Promise<void>((resolve) => server.listen(0, resolve))
  site = `http://localhost:${(server.address() as AddressInfo).port}`
  await skipGuides(page)
  await page.addInitScript(() => localStorage.setItem('privacyAgreed', 'true'))
})

test.afterEach(() => {
  // close alone would wait for connections that the browser keeps open.
  server.closeAllConnections()
  server.close()
})

/** The first visit, until the app is at rest. */
async function visit(page: Page) {
  await page.goto(`${site}/#/${PAGES.home}`)
  // ready resolves once a worker is active. void drops the registration, which can't be passed out
  // of the page.
  await page.evaluate(async () => void (await navigator.serviceWorker.ready))
}

test('after the first visit everything that one needs to cast and read works while the host is down', async ({ page }) => {
  await visit(page)
  // Asked once while the host is up, so that a worker that wrongly kept the answer would be found
  // out by the 503 at the end.
  expect(await page.evaluate(async () => (await fetch('api/me')).text())).toBe('somebody')
  host.isDown = true
  await page.reload()

  await page.getByRole('button', { name: '快速数字排盘按钮' }).click()
  await castByNumbers(page)
  await expect(page).toHaveTitle('排盘结果')

  await page.goto(`${site}/#/${PAGES.liuyao}?manual=1`)
  // Six yang lines make 乾为天.
  for (const line of ['初爻', '二爻', '三爻', '四爻', '五爻', '上爻']) await page.getByRole('radiogroup', { name: line }).getByRole('radio', { name: '少阳' }).click()
  await page.getByRole('button', { name: '成 卦' }).click()
  await expect(page.getByText('乾为天').first()).toBeVisible()

  // Neither page was opened while the host was up. Hexagram 55 is 丰, whose judgement holds these
  // words.
  for (const [address, text] of [
    [PAGES.history, '能换工作吗'],
    [`${PAGES.guaDetail}?id=55`, '宜日中'],
  ]) {
    await page.goto(`${site}/#/${address}`)
    await expect(view(page).getByText(text!).first()).toBeVisible()
  }
  expect(await page.evaluate(async () => (await fetch('api/me')).status)).toBe(503)
})

test('a new version comes whole, and pages of the one before stay complete', async ({ page }) => {
  await visit(page)
  // From here on the host answers 404 for files named for version 1, so the next page has to come
  // from what the worker stored.
  host.version = 2
  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveTitle('我的')
  // This visit still shows the version that is there, and fetches the new one behind it.
  await page.reload()
  // Fires when the new worker takes over; the reload after it is then served by that worker.
  await page.evaluate(() => new Promise((resolve) => navigator.serviceWorker.addEventListener('controllerchange', resolve)))
  await page.reload()
  await expect(page.locator('html')).toHaveAttribute('data-version', '2')
  host.isDown = true
  await page.getByRole('link', { name: '工具' }).click()
  await page.getByRole('button', { name: '快速数字排盘按钮' }).click()
  await expect(page.getByLabel('第一个数字')).toBeVisible()
})

test('a first visit whose app does not arrive says so, and tries again', async ({ page }) => {
  await page.route(/assets\/index-.*\.js/, (route) => route.abort())
  await page.goto(`${site}/#/${PAGES.home}`)
  await expect(page.getByRole('alert')).toContainText('没能载入')
  // The test doesn't reload, so the app has to try again by itself.
  await page.unroute(/assets\/index-.*\.js/)
  await expect(page.getByRole('link', { name: '我的' })).toBeVisible()
})
