import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'

const PLACES = ['/usr/bin/chromium', '/usr/bin/chromium-browser', '/usr/bin/google-chrome', '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome']

const installed = () => process.env.CHROMIUM ?? PLACES.find((place) => existsSync(place))

/** From Debian where this user may install, else from Playwright. False when it can't be had. */
export function installBrowser(name, packages) {
  const run = (command, options) => spawnSync(command, options, { stdio: 'inherit' }).status === 0
  const isDebian = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  if (!isDebian) return run('npx', ['playwright', 'install', name])
  return run('apt-get', ['update', '-qq']) && run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages])
}

/** The browser for journeys and measurements; undefined leaves the choice to Playwright. */
export function findChromium() {
  if (!installed()) installBrowser('chromium', ['chromium', 'fonts-noto-cjk'])
  return installed()
}
