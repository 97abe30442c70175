import { spawn, spawnSync } from 'node:child_process'
import { findChromium } from './chromium.mjs'
import { findWebKit } from './webkit.mjs'

/** Every check of the project. These run side by side; the journeys want the machine for themselves. */
const CHECKS = ['npx eslint .', 'npx vue-tsc --noEmit', 'node scripts/check-phones.mjs', 'npx vitest run']
const JOURNEYS = 'npx playwright test'

/** What a check has to say stays in one piece, however many talk at once. */
function start(step) {
  const [command, ...options] = step.split(' ')
  const check = spawn(command, options, { env: { ...process.env, ...(process.stdout.isTTY && { FORCE_COLOR: '1' }) } })
  const pieces = []
  for (const stream of [check.stdout, check.stderr]) stream.on('data', (piece) => pieces.push(piece))
  return new Promise((resolve) => check.on('close', (status) => resolve({ step, isGood: status === 0, output: Buffer.concat(pieces) })))
}

function print({ step, output }) {
  console.log(`\n> ${step}`)
  process.stdout.write(output)
}

findChromium()
if (!findWebKit()) console.log('\nWebKit, the engine of iPhones, can’t be had here: its journeys are left out.')

console.log(`\nSide by side: ${CHECKS.join(', ')}`)
const failed = []
for (const check of CHECKS.map(start)) {
  const done = await check
  if (done.isGood) print(done)
  else failed.push(done)
}
// Last, where they are read. The journeys wait until they are mended.
failed.forEach(print)
if (failed.length) process.exit(1)

console.log(`\n> ${JOURNEYS}`)
const [command, ...options] = JOURNEYS.split(' ')
process.exit(spawnSync(command, options, { stdio: 'inherit' }).status ?? 1)
