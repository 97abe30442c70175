import { spawn } from 'node:child_process'
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, dirname, join } from 'node:path'
import { findDoubts } from './doubts.js'

/**
 * Breaks fifty rules, each in another file, and lists those that neither a test nor the type checker has noticed: `npm run doubt`.
 * `SEED=… npm run doubt` breaks the same ones again, `npm run doubt -- 200 liuyao/judgement` as many as there are in one place.
 * It works on copies, and says nothing where the tests fail anyway.
 */
const [count = 50, place = ''] = process.argv.slice(2)
const seed = Number(process.env.SEED) || Date.now() % 1e9
const WORKERS = 3
/** In ms. A broken rule may never come to an end. */
const PATIENCE = 600_000

/** The shell, pages, pictures, words and what a script has reckoned have tests of their own kind. */
const NO_RULES = /Data\.ts$|(^|\/)(app|components|platform|pages|texts|words|sentences|languages|figure|card|celebrations)\//
/** What stands around a screen or the browser is held by journeys. */
const AROUND_SCREEN = /from '(vue|@vueuse\/\w+|@\/platform\/(?!store'|http)\w+)'/

const NOT_COPIED = ['node_modules', '.git', 'dist', 'android', 'ios', 'test-results', 'playwright-report']

// ---------- What is broken ----------

let state = seed
function random(below) {
  state = (Math.imul(state, 1103515245) + 12345) & 0x7fffffff
  return Math.floor((state / 0x80000000) * below)
}
const draw = (list) => list.splice(random(list.length), 1)[0]

function drawDoubt(doubts) {
  const kinds = [...new Set(doubts.map(({ kind }) => kind))]
  const kind = kinds[random(kinds.length)]
  return draw(doubts.filter((doubt) => doubt.kind === kind))
}

/** What only tests use is no part of the app. */
function findRules() {
  const names = readdirSync('src', { recursive: true }).filter((name) => /\.(ts|vue)$/.test(name) && !/\.(test|bench|d)\.ts$/.test(name))
  const files = names.sort().map((name) => ({ name, file: join('src', name), source: readFileSync(join('src', name), 'utf8') }))
  const isUsed = ({ name }) => files.some(({ source }) => source.includes(`/${basename(name, '.ts')}'`))
  return files.filter((file) => file.name.endsWith('.ts') && file.name.startsWith(place) && !NO_RULES.test(file.name) && !AROUND_SCREEN.test(file.source) && isUsed(file))
}

function choose() {
  const rules = findRules().map((rule) => ({ ...rule, doubts: findDoubts(rule.source) }))
  const chosen = []
  let open = []
  while (chosen.length < count) {
    if (!open.length) open = rules.filter(({ doubts }) => doubts.length)
    if (!open.length) break
    const { file, source, doubts } = draw(open)
    const doubt = drawDoubt(doubts)
    doubts.splice(doubts.indexOf(doubt), 1)
    chosen.push({ file, source, ...doubt })
  }
  return chosen
}

// ---------- Who notices ----------

/** What a check has to say, and whether all is well for it. */
function check(cwd, command) {
  const [name, ...options] = command.split(' ')
  return new Promise((done) => {
    const run = spawn(name, options, { cwd, detached: true, env: { ...process.env, NO_COLOR: '1', CI: '1' } })
    let output = ''
    for (const stream of [run.stdout, run.stderr]) stream.on('data', (text) => (output += text))
    const stop = () => process.kill(-run.pid, 'SIGKILL')
    const limit = setTimeout(stop, PATIENCE)
    process.prependOnceListener('exit', stop)
    run.on('close', (status) => {
      clearTimeout(limit)
      process.off('exit', stop)
      done({ isGood: status === 0, output })
    })
  })
}

/** The nearest tests come first, for they mostly know. */
async function findWitness(copy, { file, source, start, end, text }) {
  const tests = `npx vitest related ${file} --run --bail 1 --maxWorkers 1 --passWithNoTests`
  writeFileSync(join(copy, file), source.slice(0, start) + text + source.slice(end))
  let witness
  for (const command of [`${tests} --dir ${dirname(file)}`, tests, 'npx vue-tsc --noEmit']) {
    const { isGood, output } = await check(copy, command)
    if (isGood) continue
    witness = /FAIL +(.*)/.exec(output)?.[1] ?? (command === tests ? 'a test that never ended' : 'the type checker')
    break
  }
  writeFileSync(join(copy, file), source)
  return witness
}

function tell({ file, source, start, end, text }) {
  const line = source.slice(0, start).split('\n').length
  return `${file}:${line}\n    ${source.slice(start, end).replace(/\s+/g, ' ')}  →  ${text.replace(/\s+/g, ' ')}\n    in: ${source.split('\n')[line - 1].trim()}`
}

const doubts = choose()
const waiting = [...doubts]
const unnoticed = []

const copies = []
const clean = () => copies.forEach((copy) => rmSync(copy, { recursive: true, force: true }))
process.on('exit', clean)
process.on('SIGINT', () => process.exit(1))

async function work() {
  const copy = mkdtempSync(join(tmpdir(), 'doubt-'))
  copies.push(copy)
  cpSync('.', copy, { recursive: true, filter: (path) => !NOT_COPIED.includes(basename(path)) })
  symlinkSync(join(process.cwd(), 'node_modules'), join(copy, 'node_modules'))
  for (let doubt = waiting.shift(); doubt; doubt = waiting.shift()) {
    const witness = await findWitness(copy, doubt)
    if (!witness) unnoticed.push(doubt)
    console.log(`${witness ? 'noticed  ' : 'UNNOTICED'} ${tell(doubt)}${witness ? `\n    by: ${witness}` : ''}`)
  }
}

await Promise.all(Array.from({ length: WORKERS }, work))
console.log(`\n${unnoticed.length} of ${doubts.length} broken rules were noticed by nobody (seed ${seed}):\n`)
for (const doubt of unnoticed) console.log(tell(doubt))
