import { spawn } from 'node:child_process'
import { availableParallelism } from 'node:os'

/**
 * Plays random histories of two phones with one account and another version of the app beside them, reads random Liuyao boards, and
 * tells what it found: `npm run soak`, or `npm run soak -- 50000`. What no phone can mend is counted by its cause.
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

const hurt = new Map()
for (const [, count, cause] of runs.map(({ output }) => output).join('\n').matchAll(/(\d+) hurt: (.*)/g)) hurt.set(cause, (hurt.get(cause) ?? 0) + Number(count))

console.log(`${played} histories without a loss that a phone could prevent, in ${Math.round((Date.now() - began) / 1000)} s (seed ${first})`)
for (const [cause, count] of hurt) console.log(`${count} of them hurt, because ${cause}`)
// What is no history's fault stands somewhere in the output.
for (const { output } of failed) console.log(`\n${/Error: Property failed(?:.*\n){12}/.exec(output)?.[0] ?? output}`)
process.exit(failed.length ? 1 : 0)
