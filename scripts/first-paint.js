// What the build does so that the first page shows early.

const ICON = /--icon: url\("data:image\/svg\+xml,%3Csvg.*?%3E(.*?)%3C\/svg%3E"\);/g
const CELL = 24

/**
 * A browser makes a document of its own for every picture. So the signs of a style sheet, each written down by itself,
 * come to it on one picture, one below the other.
 * @type {import('vite').Plugin}
 */
export const iconSheets = {
  name: 'icon-sheets',
  enforce: 'pre',
  transform(code, id) {
    if (!id.endsWith('.css') || !code.includes('--icon: url(')) return
    const sheet = `--icons-${/(\w+)\.css$/.exec(id)[1]}`
    let signs = ''
    let count = 0
    const joined = code.replace(ICON, (_, sign) => {
      // A sign may have names for what it refers to.
      const named = sign.replaceAll("id='", `id='s${count}`).replaceAll('url(%23', `url(%23s${count}`)
      signs += `%3Cg transform='translate(0 ${CELL * count})'%3E${named}%3C/g%3E`
      return `--icon: var(${sheet}); --icon-place: 0 ${-count++}em; --icon-size: 1em;`
    })
    const svg = `%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 ${CELL} ${CELL * count}'%3E${signs}%3C/svg%3E`
    return `${joined}\n:root { ${sheet}: url("data:image/svg+xml,${svg}"); }\n`
  },
}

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
