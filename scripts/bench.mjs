import { spawnSync } from 'node:child_process'
import { chromium } from '@playwright/test'
import { preview } from 'vite'
import { findChromium } from './chromium.mjs'

const RUNS = 7
const SLOWER = 4

const median = (numbers) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)]

/** Opens a page in a fresh profile; answers the time to its first usable view and the bytes that came before. */
async function open(browser, url, usable) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  let bytes = 0
  session.on('Network.loadingFinished', (event) => (bytes += event.encodedDataLength))
  await session.send('Network.enable')
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  await page.addInitScript((selector) => {
    const look = () => (document.querySelector(selector) ? requestAnimationFrame(() => (window.usableAt = performance.now())) : requestAnimationFrame(look))
    look()
  }, usable)
  await page.goto(url)
  const time = await page.waitForFunction(() => window.usableAt).then((handle) => handle.jsonValue())
  await context.close()
  return { time, bytes }
}

async function measureStart() {
  const server = await preview({ preview: { port: 4179, strictPort: true }, logLevel: 'silent' })
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
  const url = 'http://localhost:4179/'
  const starts = []
  const empties = []
  for (let run = 0; run < RUNS; run++) {
    empties.push((await open(browser, 'data:text/html,<p>', 'p')).time)
    starts.push(await open(browser, url, '.tabbar'))
  }
  await browser.close()
  await server.close()
  const time = median(starts.map((start) => start.time)) - median(empties)
  console.log(`\nFirst page usable after ${Math.round(time)} ms over an empty page, processor slowed ${SLOWER} times (at most 400)`)
  console.log(`Downloaded until then: ${Math.round(median(starts.map((start) => start.bytes)) / 1000)} KB (at most 100)`)
}

spawnSync('npx', ['vitest', 'bench', '--run'], { stdio: 'inherit' })
spawnSync('npx', ['vite', 'build', '--logLevel', 'warn'], { stdio: 'inherit' })
await measureStart()
process.exit(0)
