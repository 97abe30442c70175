/**
 * Makes the packs of the classic texts and of the names: node scripts/classics/build.mjs
 *
 * received1.json to received8.json hold the received text of the hexagrams, eight each, and book1.json
 * to book5.json the plum-blossom classic, a volume each, in the traditional forms that Korean prints
 * (爲, 旣, 敎). Mend a text there, never in a pack.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'
import { VOLUMES, writeBook } from './book.mjs'
import { inScript, SCRIPTS, toJapanese, toSimplified, unknownIn } from './characters.mjs'
import { READINGS } from './readings.mjs'

const BATCH = 8
const here = (path) => new URL(path, import.meta.url)
const { module: { HEXAGRAMS, hexagramLines } } = await runnerImport(fileURLToPath(here('../../src/hexagrams/hexagramTable.ts')), { configFile: false })

const received = Array.from({ length: HEXAGRAMS.length / BATCH }, (_, batch) => JSON.parse(readFileSync(here(`received${batch + 1}.json`), 'utf8'))).flat()
check()

const PACKS = { 'zh-CN': 'gua64Classics', 'ja-JP': 'gua64Original', 'ko-KR': 'gua64Original' }
for (let batch = 0; batch * BATCH < HEXAGRAMS.length; batch++) {
  const texts = (convert) => HEXAGRAMS.slice(batch * BATCH, (batch + 1) * BATCH).map(({ id, guaCode }) => {
    const { guaCi, tuan, xiang, yao } = received[id - 1]
    return [guaCode, inScript({ guaCi, tuan, xiang, yao }, convert)]
  })
  for (const [locale, convert] of Object.entries(SCRIPTS)) write(`${PACKS[locale]}${batch + 1}.${locale}`, texts(convert))
}

const NAMES = {
  'zh-CN': ({ name, nameShort }) => inScript({ name, nameShort }, toSimplified),
  'ja-JP': ({ name, nameShort }) => inScript({ name, nameShort }, toJapanese),
  'ko-KR': ({ name, nameShort, id }) => ({ name: `${READINGS[id - 1][0]}(${name})`, nameShort: `${READINGS[id - 1][1]}(${nameShort})` }),
  'en-US': ({ nameEn, id }) => ({ name: `${nameEn} (${READINGS[id - 1][2]})`, nameShort: nameEn }),
}
for (const [locale, namesOf] of Object.entries(NAMES)) {
  write(`gua64Names.${locale}`, HEXAGRAMS.map(({ id, guaCode, nameEn }) => [guaCode, namesOf({ ...received[id - 1], id, nameEn })]))
}

writeBook()

/** Written entry by entry: an object would put codes without a leading zero first. */
function write(pack, entries) {
  const lines = entries.map(([guaCode, entry]) => `  "${guaCode}": ${JSON.stringify(entry, null, 2).replaceAll('\n', '\n  ')}`)
  writeFileSync(here(`../../src/hexagrams/texts/${pack}.json`), `{\n${lines.join(',\n')}\n}\n`)
}

function check() {
  const faults = []
  for (const hexagram of HEXAGRAMS) {
    const { name, nameShort, yao } = received[hexagram.id - 1]
    if (toSimplified(name) !== hexagram.name) faults.push(`${name} stands where ${hexagram.name} belongs`)
    if (yao.length !== (new Set(hexagramLines(hexagram)).size === 1 ? 7 : 6)) faults.push(`${name} has ${yao.length} lines`)
    const [korean, koreanShort] = READINGS[hexagram.id - 1]
    if (korean.length !== name.length || koreanShort.length !== nameShort.length) faults.push(`${korean} is no reading of ${name}`)
  }
  const unknown = unknownIn(JSON.stringify([received, VOLUMES]))
  if (unknown) faults.push(`characters.mjs doesn't know: ${unknown}`)
  if (faults.length) throw new Error(faults.join('\n'))
}
