import { spawn } from 'node:child_process'
import { availableParallelism } from 'node:os'

/**
 * Plays random histories of two phones with one account, reads random Liuyao boards, and tells what it found: `npm run soak`, or `npm run soak -- 50000`.
 * A history that fails is printed in its shortest form; `SEED=… npm run soak` plays the same ones again.
 */
const histories = Number(process.argv[2]) || 10_000
const workers = Math.ceil(availableParallelism() / 2)
const first = Number(process.env.SEED) || Date.now() % 1e9
const began = Date.now()

const play = (seed) =>
  new Promise((resolve) => {
    const env = { ...process.env, SOAK: String(Math.ceil(histories / workers)), SEED: String(seed) }
    const run = spawn('npx', ['vitest', 'run', 'soak', 'liuyaoAnalyzer', '--no-color'], { env })
    let output = ''
    run.stdout.on('data', (text) => (output += text))
    run.stderr.on('data', (text) => (output += text))
    run.on('close', (status) => resolve({ output, isGood: status === 0 }))
  })

const runs = await Promise.all(Array.from({ length: workers }, (_, worker) => play(first + worker)))
const played = runs.reduce((sum, { output }) => sum + Number(/(\d+) histories played/.exec(output)?.[1] ?? 0), 0)
const failed = runs.filter(({ isGood }) => !isGood)

console.log(`${played} histories without a loss, in ${Math.round((Date.now() - began) / 1000)} s (seed ${first})`)
// What is no history's fault stands somewhere in the output.
for (const { output } of failed) console.log(`\n${/Error: Property failed(?:.*\n){12}/.exec(output)?.[0] ?? output}`)
process.exit(failed.length ? 1 : 0)
