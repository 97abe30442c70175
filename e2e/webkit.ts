/*
 * Opens a phone-sized WebKit window and gives journeys a few actions in it. Debian's browser is
 * driven through WebDriver, and Playwright's own takes its place where there is none. Both fulfil
 * `Window` with scripts as plain strings, so waiting, finding and tapping are written once, in
 * `openWebKit`. Its actions rest on `until`, which repeats a script, and on `LAST_SEEN`, which
 * goes before a script and leaves the element in `found`. Whoever opens a window has to close it,
 * which also ends the helper processes.
 */
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import { type ElementHandle, webkit } from '@playwright/test'
import { debianWebKit } from '../scripts/webkit.mjs'

/** One page in WebKit. Scripts are bodies of functions that get their arguments as `arguments`. */
interface Window {
  goto: (address: string) => Promise<void>
  /**
   * Arguments travel as JSON, so only plain data can be handed over.
   */
  run: (script: string, ...args: unknown[]) => Promise<unknown>
  /** Real clicks and keys, on the element that the script returns. */
  click: (script: string, ...args: unknown[]) => Promise<void>
  type: (text: string, script: string, ...args: unknown[]) => Promise<void>
  screenshot: () => Promise<Buffer>
  close: () => Promise<void>
}

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/**
 * Port 0 lets the system choose. The address is known only once the server listens, and the server
 * closes so that the driver can take the port.
 */
async function freePort() {
  const server = createServer().listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** Debian's, on a screen that nobody sees. */
async function openDebian(binary: string): Promise<Window> {
  const port = await freePort()
  // Derived from the port, so that windows side by side get screens of their own: port 53210 gives
  // `:3210`, port 41000 gives `:41000`.
  const display = `:${port % 50_000}`
  // Twice 390x844 each way, because `GDK_SCALE` draws every point as two pixels.
  const helpers: ChildProcess[] = [spawn('Xvfb', [display, '-screen', '0', '780x1688x24'])]
  const env = { ...process.env, DISPLAY: display, GDK_SCALE: '2', LANGUAGE: 'zh_CN', WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' }
  await wait(500)
  helpers.push(spawn('WebKitWebDriver', ['-p', String(port)], { env }))

  // Stands before each path in `call`. It is set only after `begin`, whose request has to go to
  // `/session` itself.
  let session = ''
  async function call(method: string, path: string, body?: object): Promise<unknown> {
    const answer = await fetch(`http://127.0.0.1:${port}${session}${path}`, { method, body: body && JSON.stringify(body) })
    const { value } = (await answer.json()) as { value: { error?: string; message?: string } | null }
    // The driver reports failures inside `value`, while a plain null is the answer of a command
    // that has nothing to say.
    if (value?.error) throw new Error(`${path}: ${value.error} ${value.message}`)
    return value
  }
  const run = (script: string, ...args: unknown[]) => call('POST', '/execute/sync', { script, args })
  // WebDriver describes an element as an object with a single entry whose value is the id. A
  // script that returns null makes this throw.
  const elementOf = async (script: string, args: unknown[]) => `/element/${String(Object.values((await run(script, ...args)) as object)[0])}`
  const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': { binary, args: ['--automation', '--full-screen'] } } }

  async function begin() {
    // Tries 51 times with 100 ms between, so about five seconds. Any error but a failed connection
    // is thrown at once.
    for (let tries = 50; ; tries--) {
      try {
        return (await call('POST', '/session', { capabilities })) as { sessionId: string }
      } catch (error) {
        // The driver needs a moment until it listens.
        if (!tries || !String(error).includes('fetch failed')) throw error
        await wait(100)
      }
    }
  }
  session = `/session/${(await begin()).sessionId}`
  await call('POST', '/window/rect', { x: 0, y: 0, width: 390, height: 844 })

  return {
    run,
    goto: async (url) => void (await call('POST', '/url', { url })),
    click: async (script, ...args) => void (await call('POST', `${await elementOf(script, args)}/click`, {})),
    type: async (text, script, ...args) => void (await call('POST', `${await elementOf(script, args)}/value`, { text })),
    screenshot: async () => Buffer.from((await call('GET', '/screenshot')) as string, 'base64'),
    async close() {
      // The session ends while its driver still runs. An error here is dropped, so that the
      // helpers are stopped all the same.
      await call('DELETE', '').catch(() => {})
      for (const helper of helpers) helper.kill()
    },
  }
}

/** Playwright's own, for machines without Debian's. */
async function openPlaywright(): Promise<Window> {
  const browser = await webkit.launch()
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, locale: 'zh-CN' })
  // Wrapped so that `return` and `arguments` work as they do in WebDriver: `return arguments[0]`
  // with `[2]` becomes `(function () { return arguments[0] }).apply(null, [2])`.
  const called = (script: string, args: unknown[]) => `(function () { ${script} }).apply(null, ${JSON.stringify(args)})`
  const elementOf = async (script: string, args: unknown[]) => (await page.evaluateHandle(called(script, args))) as ElementHandle
  return {
    run: (script, ...args) => page.evaluate(called(script, args)),
    goto: async (url) => void (await page.goto(url)),
    click: async (script, ...args) => (await elementOf(script, args)).click(),
    type: async (text, script, ...args) => (await elementOf(script, args)).type(text),
    screenshot: () => page.screenshot(),
    close: () => browser.close(),
  }
}

/**
 * Takes a name and a selector. An exact name wins over one that merely contains it, so "问道" finds
 * its own button though "继续问道" comes later. Among equals the last in the document is taken, and
 * without a name the last one visible.
 */
const LAST_SEEN = `
  const seen = [...document.querySelectorAll(arguments[1])].filter((e) => !e.closest('.covered, :disabled') && e.checkVisibility({ visibilityProperty: true }))
  const named = (fits) => seen.filter((e) => fits(e.ariaLabel ?? '') || fits(e.innerText.replaceAll('\u200B', '').trim())).at(-1)
  const found = arguments[0] ? (named((name) => name === arguments[0]) ?? named((name) => name.includes(arguments[0]))) : seen.at(-1)`

/** What a journey does in WebKit, with the app at this address. */
export async function openWebKit(site: string) {
  const binary = debianWebKit()
  const window = await (binary ? openDebian(binary) : openPlaywright())

  // Returns the first truthy result. After a minute it throws with the last 700 characters of the
  // page's text, while an error in the script ends the wait at once.
  async function until(what: string, script: string, ...args: unknown[]): Promise<unknown> {
    for (const end = Date.now() + 60_000; Date.now() < end; await wait(100)) {
      const found = await window.run(script, ...args)
      if (found) return found
    }
    throw new Error(`${what} never came. There was: ${String(await window.run('return document.body.innerText')).slice(-700)}`)
  }

  return {
    run: window.run,
    screenshot: window.screenshot,
    close: window.close,
    until,
    async open(address: string) {
      // Addresses that differ only after the `#` don't load the page again. The blank page between
      // them makes the app start afresh and read localStorage anew.
      await window.goto('about:blank')
      await window.goto(`${site}/#/${address}`)
    },
    sees: (text: string) => until(text, `return document.body.innerText.replaceAll('\u200B', '').includes(arguments[0])`, text),
    /** Taps what bears this name, in the page that is seen, once it has come to rest and nothing lies over it. */
    async tap(name: string, kind = 'button, a, label') {
      // The place is kept on `window` from one look to the next, and two in a row must agree: with
      // y at 300, 280 and 280, the third look lets the tap go ahead. Endless animations don't
      // count as moving, or a tap beneath one would wait in vain.
      await until(name, `${LAST_SEEN}
        const isMoving = document.getAnimations().some(({ playState, effect }) => playState === 'running' && effect.getTiming().iterations !== Infinity && effect.target?.contains(found))
        // A sheet that still rises would be scrolled out of its place.
        if (!isMoving) found?.scrollIntoView({ block: 'center' })
        const { x, y, width, height } = found?.getBoundingClientRect() ?? {}
        const isOnTop = found?.contains(document.elementFromPoint(x + width / 2, y + height / 2))
        const rests = isOnTop && !isMoving && window.lastPlace === x + ' ' + y
        window.lastPlace = x + ' ' + y
        return Boolean(rests)`, name, kind)
      // Found once more, since `until` brought back only true and not the element.
      await window.click(`${LAST_SEEN}; return found`, name, kind)
      // The next tap is one of its own, not the second half of a double one.
      await wait(600)
    },
    async write(field: string, text: string) {
      // The name stays empty, so `field` alone decides.
      await until(field, `${LAST_SEEN}; return Boolean(found)`, '', field)
      await window.type(text, `${LAST_SEEN}; return found`, '', field)
    },
  }
}
