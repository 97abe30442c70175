import { readFileSync, writeFileSync } from 'node:fs'
import { createServer } from 'vite'

/**
 * Learns anew what questions are about, from the words and sentences of `src/matters`: `npm run listen`. To add a matter or mend
 * a mistake, add the sentence under its matter, and the word that matters under its meaning.
 */
const server = await createServer({ server: { middlewareMode: true, ws: false }, appType: 'custom', logLevel: 'error' })
const { LOCALE_CODES } = await server.ssrLoadModule('/src/core/locales.ts')
const { learn } = await server.ssrLoadModule('/src/matters/hearing/learning.ts')

const path = (name) => new URL(`../src/matters/${name}.json`, import.meta.url)
const read = (name) => Object.fromEntries(LOCALE_CODES.map((locale) => [locale, JSON.parse(readFileSync(path(`${name}${locale}`), 'utf8'))]))
const write = (name, value) => writeFileSync(path(name), `${JSON.stringify(value, null, 2)}\n`)

const { learned, ears } = learn(read('hearing/words/'), read('hearing/sentences/'))
await server.close()

write('hearing/learned', learned)
for (const locale of LOCALE_CODES) write(`texts/hearing.${locale}`, ears[locale])
