import { spawnSync } from 'node:child_process'
import { findChromium } from './chromium.mjs'

/** Every check of the project, in the order in which they fail fastest. The journeys build the app themselves. */
const STEPS = [
  ['eslint', '.'],
  ['vue-tsc', '--noEmit'],
  ['vitest', 'run'],
  ['playwright', 'test'],
]

findChromium()
for (const [tool, ...options] of STEPS) {
  console.log(`\n> ${tool} ${options.join(' ')}`)
  const { status } = spawnSync('npx', [tool, ...options], { stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}
