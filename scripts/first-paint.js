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
      const names = Object.keys(bundle ?? {}).map((file) => [/first\.([\w-]+)-.{8}\.js$/.exec(file)?.[1], `./${file}`])
      const files = Object.fromEntries(names.filter(([locale]) => locale))
      return bundle && [{ tag: 'script', children: `(${FETCH_WORDS})(${JSON.stringify(files)})`, injectTo: 'head-prepend' }]
    },
  },
}
