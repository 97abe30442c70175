import { existsSync, readdirSync } from 'node:fs'
import { webkit } from '@playwright/test'
import { installBrowser } from './chromium.mjs'

const LIB = '/usr/lib'
const TOOLS = ['/usr/bin/WebKitWebDriver', '/usr/bin/Xvfb']

/** Debian's small browser around WebKit, which its driver steers; undefined where one of them is missing. */
export function debianWebKit() {
  if (!TOOLS.every(existsSync)) return undefined
  const folders = readdirSync(LIB, { withFileTypes: true }).filter((entry) => entry.isDirectory() && entry.name.includes('-linux-'))
  const browsers = folders.flatMap(({ name }) => readdirSync(`${LIB}/${name}`).filter((other) => other.startsWith('webkit2gtk-4')).map((other) => `${LIB}/${name}/${other}/MiniBrowser`))
  return browsers.find(existsSync)
}

const playwrightWebKit = () => existsSync(webkit.executablePath())

/** Whether journeys can see the app in the engine of all browsers on iPhones. */
export const hasWebKit = () => Boolean(debianWebKit()) || playwrightWebKit()

export function findWebKit() {
  return hasWebKit() || (installBrowser('webkit', ['webkit2gtk-driver', 'xvfb']) && hasWebKit())
}
