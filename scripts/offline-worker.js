import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { LOCALE_CODES, fallbackChain } from '../src/core/locales.ts'

const SOURCE = new URL('../src/platform/worker.js', import.meta.url)
const LANGUAGE = /[\\/]languages[\\/]([\w-]+)\.ts$/
const PHONE = /phoneBridge\.ts$/
const TEXTS = /[\\/]([\w-]+)\.[\w-]+\.json$/

/** All files that can be reached from some, without being led into another language or a phone. */
function reach(files, chunks, isLeftOut) {
  const found = new Set(files)
  for (const file of found) {
    const { imports = [], dynamicImports = [] } = chunks[file]
    for (const next of [...imports, ...dynamicImports.filter((file) => !isLeftOut(file))]) if (chunks[next]) found.add(next)
  }
  return found
}

/** What the worker keeps: the code, and for each language its texts, with those of another one where it has none of its own. */
function listFiles(bundle) {
  const outputs = Object.values(bundle)
  const chunks = Object.fromEntries(outputs.filter(({ type }) => type === 'chunk').map((chunk) => [chunk.fileName, chunk]))
  const languages = Object.fromEntries(
    Object.values(chunks).flatMap(({ fileName, moduleIds }) => moduleIds.flatMap((id) => (LANGUAGE.test(id) ? [[LANGUAGE.exec(id)[1], fileName]] : []))),
  )
  const isLeftOut = (file) => Object.values(languages).includes(file) || PHONE.test(chunks[file]?.facadeModuleId)
  const entry = Object.values(chunks).find(({ isEntry }) => isEntry).fileName
  const code = reach([entry], chunks, isLeftOut)
  const namesIn = (file) => chunks[file].moduleIds.flatMap((id) => TEXTS.exec(id)?.[1] ?? [])

  function textsOf(locale) {
    const names = new Set()
    const files = new Set()
    for (const other of fallbackChain(locale)) {
      const theirs = [...reach([languages[other]], chunks, isLeftOut)]
      const wanted = theirs.filter((file) => other === locale || namesIn(file).some((name) => !names.has(name)))
      if (wanted.length) [languages[other], ...wanted].forEach((file) => code.has(file) || files.add(file))
      theirs.flatMap(namesIn).forEach((name) => names.add(name))
    }
    return [...files]
  }

  const assets = outputs.filter(({ type, fileName }) => type === 'asset' && fileName.startsWith('assets/')).map(({ fileName }) => fileName)
  return { entry, code: [...code, ...assets], texts: Object.fromEntries(LOCALE_CODES.map((locale) => [locale, textsOf(locale)])) }
}

/**
 * Writes the worker that keeps the app for times without a network, with the list of this build's files.
 * @type {import('vite').Plugin}
 */
export const offlineWorker = {
  name: 'offline-worker',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const files = listFiles(bundle)
      const version = createHash('sha256').update(JSON.stringify(files)).update(bundle['index.html'].source).digest('hex').slice(0, 8)
      this.emitFile({ type: 'asset', fileName: 'worker.js', source: `const FILES = ${JSON.stringify({ version, ...files })}\n${readFileSync(SOURCE, 'utf8')}` })
    },
  },
}
