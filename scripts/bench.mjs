import { spawnSync } from 'node:child_process'
import { chromium } from '@playwright/test'
import { preview } from 'vite'
import { measureTaps } from './bench-taps.mjs'
import { findChromium } from './chromium.mjs'

const RUNS = 15
const TAP_RUNS = 7
const SLOWER = 4

const median = (numbers) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)]

/** Runs in the page, and says when the frame that first shows the element has been painted. */
function watchFor(selector) {
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = () => console.log('usable', performance.now())
  const look = () => (document.querySelector(selector) ? port2.postMessage('painted') : requestAnimationFrame(look))
  requestAnimationFrame(look)
}

/** Opens a page in a fresh profile; answers the time to its first usable view and the bytes that this waits for: the page, and what it names itself. */
async function open(browser, url, usable, files = []) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'zh-CN' })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  let bytes = 0
  const awaited = new Set()
  session.on('Network.responseReceived', ({ requestId, response }) => files.some((file) => response.url.endsWith(file)) && awaited.add(requestId))
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => awaited.has(requestId) && (bytes += encodedDataLength))
  await session.send('Network.enable')
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  await page.addInitScript(watchFor, usable)
  // The page is asked nothing while it starts, for every question would hold it up.
  const answer = page.waitForEvent('console', (message) => message.text().startsWith('usable'))
  await page.goto(url)
  const time = Number((await answer).text().split(' ')[1])
  await context.close()
  return { time, bytes }
}

/** From the address alone, as somebody comes for the first time. */
async function measureStart(browser, url, name, usable) {
  const files = (await (await fetch(url)).text()).match(/assets\/[\w.-]+/g)
  const starts = []
  const empties = []
  for (let run = 0; run < RUNS; run++) {
    empties.push((await open(browser, 'data:text/html,<p>', 'p')).time)
    starts.push(await open(browser, url, usable, [url, ...files]))
  }
  const time = median(starts.map((start) => start.time)) - median(empties)
  console.log(`\n${name} usable after ${Math.round(time)} ms over an empty page, processor slowed ${SLOWER} times (at most 400)`)
  console.log(`Page, code, styles and words that it waits for, compressed: ${Math.round(median(starts.map((start) => start.bytes)) / 1000)} KB (at most 80)`)
}

/** An app with accounts starts at the sign-in page, one without them at the home page. */
async function serve(name, service) {
  const outDir = `node_modules/.cache/bench-${name}`
  spawnSync('npx', ['vite', 'build', '--outDir', outDir, '--logLevel', 'warn'], { stdio: 'inherit', env: { ...process.env, VITE_SERVICE_URL: service } })
  const server = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'silent' })
  return server.resolvedUrls.local[0]
}

spawnSync('npx', ['vitest', 'bench', '--run'], { stdio: 'inherit' })
const browser = await chromium.launch({ executablePath: findChromium({ whole: true }), args: ['--no-sandbox'] })
await measureStart(browser, await serve('home', ''), 'Home page', '.tabbar')
const url = await serve('accounts', 'http://localhost:1/')
await measureStart(browser, url, 'Sign-in page', '.view form')
console.log(`\nFrom the finger's lift, processor slowed ${SLOWER} times, in ms: to the first sign of the answer (at most 100), and until its first screen stands (at most 200)`)
for await (const [name, times] of measureTaps(browser, url, { runs: TAP_RUNS, slower: SLOWER })) {
  const middle = (part) => String(Math.round(median(times.map((time) => time[part])))).padStart(5)
  console.log(name.padEnd(28), middle('sign'), middle('whole'))
}
process.exit(0)
