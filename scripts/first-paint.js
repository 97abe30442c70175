// What the build does so that the first page shows early.

/** Runs in the page's head: fetches the words of the first page while the app itself is still on its way. */
const FETCH_WORDS = `(files) => {
  let code
  try { code = JSON.parse(localStorage.getItem('app_locale')) } catch {}
  code ||= Object.keys(files).find((code) => code.slice(0, 2) === navigator.language.slice(0, 2))
  import(files[code] ?? files['zh-CN']).catch(() => {})
}`

/** @type {import('vite').Plugin} */
export const earlyWords = {
  name: 'early-words',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }) {
      const words = Object.values(bundle ?? {}).filter(({ fileName }) => /first\.[\w-]+-.{8}\.js$/.test(fileName))
      const files = Object.fromEntries(words.map(({ fileName }) => [/first\.([\w-]+)-/.exec(fileName)[1], `./${fileName}`]))
      // What the words themselves import must not wait for them.
      const next = [...new Set(words.flatMap(({ imports }) => imports))].map((file) => ({ tag: 'link', attrs: { rel: 'modulepreload', crossorigin: true, href: `./${file}` } }))
      return bundle && [{ tag: 'script', children: `(${FETCH_WORDS})(${JSON.stringify(files)})`, injectTo: 'head-prepend' }, ...next]
    },
  },
}
