import { spawnSync } from 'node:child_process'
import { findChromium } from './chromium.mjs'
import { findWebKit } from './webkit.mjs'

/** Every check of the project, in the order in which they fail fastest. The journeys and the phones build the app themselves. */
const STEPS = [
  'npx eslint .',
  'npx vue-tsc --noEmit',
  'npx vitest run',
  'npx playwright test',
  'node scripts/check-phones.mjs',
]

findChromium()
if (!findWebKit()) console.log('\nWebKit, the engine of iPhones, can’t be had here: its journeys are left out.')
for (const step of STEPS) {
  console.log(`\n> ${step}`)
  const [command, ...options] = step.split(' ')
  const { status } = spawnSync(command, options, { stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}
