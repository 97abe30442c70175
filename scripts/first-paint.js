// What the build does so that the first page shows early.
import { LOCALE_CODES } from '../src/core/locales.ts'

/** Runs in the page's head: fetches the words of the first page while the app itself is still on its way. */
const FETCH_WORDS = `(files) => {
  let code
  try { code = JSON.parse(localStorage.getItem('app_locale')) } catch {}
  code ||= Object.keys(files).find((code) => code.slice(0, 2) === navigator.language.slice(0, 2))
  for (const file of files[code] ?? files['zh-CN']) import(file).catch(() => {})
}`

/** A language's words in the build. The mark at the end of the name may have a "-" in it. */
const WORDS = /first\.([\w-]+)-.{8}\.js$/

/** @type {import('vite').Plugin} */
export const earlyWords = {
  name: 'early-words',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }) {
      if (!bundle) return undefined
      const words = Object.values(bundle).filter(({ fileName }) => WORDS.test(fileName))
      // What the words themselves import must not wait for them.
      const imported = [...new Set(words.flatMap(({ imports }) => imports))]
      const shared = imported.filter((file) => words.every(({ imports }) => imports.includes(file)))
      const filesOf = ({ fileName, imports }) => [fileName, ...imports.filter((file) => !shared.includes(file))].map((file) => `./${file}`)
      const files = Object.fromEntries(words.map((chunk) => [WORDS.exec(chunk.fileName)[1], filesOf(chunk)]))
      const silent = LOCALE_CODES.filter((code) => !files[code])
      if (silent.length) throw new Error(`The first page has no words in ${silent.join(', ')}.`)
      const next = shared.map((file) => ({ tag: 'link', attrs: { rel: 'modulepreload', crossorigin: true, href: `./${file}` } }))
      return [{ tag: 'script', children: `(${FETCH_WORDS})(${JSON.stringify(files)})`, injectTo: 'head-prepend' }, ...next]
    },
  },
}

/**
 * Has the browser compile a page behind the scenes when it is fetched, not at the tap that opens it. It heeds a file's first line alone.
 * @type {import('vite').Plugin}
 */
export const earlyCode = {
  name: 'early-code',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      for (const file of Object.values(bundle)) if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}
