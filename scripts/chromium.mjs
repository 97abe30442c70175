import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'

/** Debian's build without a window. It paints so fast that journeys take half the time, and that measurements would praise the app too much. */
const LIGHT = '/usr/bin/chromium-headless-shell'
const WHOLE = ['/usr/bin/chromium', '/usr/bin/chromium-browser', '/usr/bin/google-chrome', '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome']

/** From Debian where this user may install, else from Playwright. False when it can't be had. */
export function installBrowser(name, packages) {
  const run = (command, options) => spawnSync(command, options, { stdio: 'inherit' }).status === 0
  const isDebian = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  if (!isDebian) return run('npx', ['playwright', 'install', name])
  return run('apt-get', ['update', '-qq']) && run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages])
}

/** The browser for journeys and drawings, or the whole one for measurements; undefined leaves the choice to Playwright. */
export function findChromium({ whole = false } = {}) {
  const installed = () => process.env.CHROMIUM ?? (whole ? WHOLE : [LIGHT, ...WHOLE]).find((place) => existsSync(place))
  if (!installed()) installBrowser('chromium', [whole ? 'chromium' : 'chromium-headless-shell', 'fonts-noto-cjk'])
  return installed()
}
