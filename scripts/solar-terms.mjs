// Reckons the solar terms of 1900 to 2100 and writes src/calendar/solarTermData.ts. Run: node scripts/solar-terms.mjs
import { writeFileSync } from 'node:fs'
import { SearchSunLongitude } from 'astronomy-engine'

const [FIRST_YEAR, LAST_YEAR] = [1900, 2100]
const TERMS = 24
/**
 * In minutes: 365 days, 5 hours and 49 minutes.
 */
const MEAN_YEAR = 525949

/** The minute in which the sun reaches a term, counted from 1970. Term 0 is 小寒, in early January, at 285°. */
function termMinute(year, term) {
  // The search runs forward for 20 days, so it must start shortly before the term. Term 5 is (285
  // + 75) % 360 = 0°, the spring equinox: it is sought from day 77 of the year, in mid-March.
  const daysBefore = new Date(Date.UTC(year, 0, 1 + term * 15.2))
  const { date } = SearchSunLongitude((285 + term * 15) % 360, daysBefore, 20)
  return Math.round(date.getTime() / 60000)
}

const minutes = []
for (let year = FIRST_YEAR; year <= LAST_YEAR; year++) {
  for (let term = 0; term < TERMS; term++) minutes.push(termMinute(year, term))
}

const firstYear = minutes.slice(0, TERMS)
/**
 * `i` counts from the start of the full list, so minutes[i] is the same term one year earlier. A
 * gap of 525950 gives 64 + 1 = 65, "A".
 */
const letters = minutes.slice(TERMS).map((minute, i) => String.fromCharCode(64 + minute - minutes[i] - MEAN_YEAR))
// Allows "(" to "[", from 24 minutes less to 27 more. The quote and the backslash, which would
// spoil the written string, lie just outside.
if (letters.some((letter) => !/[(-[]/.test(letter))) throw new Error('A year is too long or too short for its letter')

const inRows = (items, length) => Array.from({ length: Math.ceil(items.length / length) }, (_, i) => items.slice(i * length, (i + 1) * length))

writeFileSync(
  new URL('../src/calendar/solarTermData.ts', import.meta.url),
  `// Written by scripts/solar-terms.mjs.

/** When the 24 terms of ${FIRST_YEAR} begin, from 小寒 on, in minutes from 1970. */
export const FIRST_YEAR_TERMS = [
${inRows(firstYear, 8)
  .map((row) => `  ${row.join(', ')},`)
  .join('\n')}
]

/** Minutes in a year of mean length. */
export const MEAN_YEAR = ${MEAN_YEAR}

/** One letter for each later term: how long after its forerunner of the year before. "@" is a mean year, "A" a minute more, "?" one less. */
export const YEAR_LENGTHS = [
${inRows(letters, TERMS * 5)
  .map((row) => `  '${row.join('')}',`)
  .join('\n')}
].join('')
`,
)
