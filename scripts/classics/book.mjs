import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { inScript, SCRIPTS } from './characters.mjs'

const here = (path) => new URL(path, import.meta.url)

/** The plum-blossom classic: five volumes of chapters, each with its sections in reading order. */
export const VOLUMES = [1, 2, 3, 4, 5].map((volume) => JSON.parse(readFileSync(here(`book${volume}.json`), 'utf8')))

/** One pack for each volume and language: the passages by section id. */
export function writeBook() {
  const folder = here('../../src/learn/texts/')
  mkdirSync(folder, { recursive: true })
  VOLUMES.forEach((chapters, index) => {
    const passages = Object.fromEntries(chapters.flatMap(({ sections }) => sections.map(({ id, original }) => [id, original])))
    for (const [locale, convert] of Object.entries(SCRIPTS)) {
      const pack = new URL(`meihuaOriginal${index + 1}.${locale}.json`, folder)
      writeFileSync(pack, `${JSON.stringify(inScript(passages, convert), null, 2)}\n`)
    }
  })
}
