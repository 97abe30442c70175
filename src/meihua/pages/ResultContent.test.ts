/*
 * Damages a finished reading at random and checks that the rest of the chain copes. A real cast is
 * made once; each run clones it, overwrites one to six values and passes it to the validator. What
 * the validator lets through must then survive interpretation, server rendering and the copy text.
 */
import fc from 'fast-check'
import { beforeAll, expect, test, vi } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { AppError } from '@/core/errors'
import { init } from '@/core/i18n'
import { setLogLevel } from '@/core/logger'
import { useFakeStorage } from '@/platform/fakeStorage'
import { castMeihua } from '../castMeihua'
import { interpretReading } from '../readings'
import { type StoredReading, validateResult } from '../resultValidator'
import { buildCopyText } from '../words/readingForAi'
import ResultContent from './ResultContent.vue'

beforeAll(async () => {
  setLogLevel('ERROR', false)
  useFakeStorage()
  vi.stubGlobal('navigator', { language: 'en-US' })
  await init()
})

/** Every value in a record has its number. */
function replaceAt(record: object, number: number, value: unknown) {
  // Places are gathered anew on each call, so a later damage can land inside an object that an
  // earlier one put in. The remainder makes every number valid: with 40 places, 85 hits place 5.
  const places: [Record<string, unknown>, string][] = []
  const visit = (node: unknown) => {
    if (typeof node !== 'object' || node === null) return
    for (const key of Object.keys(node)) {
      places.push([node as Record<string, unknown>, key])
      visit((node as Record<string, unknown>)[key])
    }
  }
  visit(record)
  const [parent, key] = places[number % places.length]!
  parent[key] = value
}

function readOrRefuse(record: unknown): StoredReading | undefined {
  try {
    return validateResult(record)
  } catch (error) {
    // Only an `AppError` counts as a refusal. Another kind of error fails the expectation, and so
    // the run.
    expect(error).toBeInstanceOf(AppError)
    return undefined
  }
}

/**
 * Besides arbitrary values these are picked on purpose: 'constructor' is found on plain objects by
 * inheritance, and NaN and 1e300 still have the type of a number.
 */
const damages = fc.array(fc.record({ at: fc.nat(), value: fc.oneof(fc.anything(), fc.constantFrom('constructor', '<b>', NaN, 1e300, -1)) }), { minLength: 1, maxLength: 6 })

test('whatever has happened to a reading, it is refused or shown', async () => {
  const inputs = { method: 'number', num1: '12', num2: '35', date: '', time: '', shangGua: 0, xiaGua: 0, dongYao: 0 } as const
  const cast = castMeihua(inputs, { question: 'When?', matter: 'qiuming', defaultQuestion: '' }, { timeZone: { mode: 'auto', tz: '' }, userSeed: '' })
  await fc.assert(
    fc.asyncProperty(damages, async (found) => {
      // Without a fresh clone the damages of one run would leak into the next, and a failing case
      // couldn't be replayed or shrunk.
      const record = structuredClone(cast)
      for (const { at, value } of found) replaceAt(record, at, value)
      const reading = readOrRefuse(record)
      if (!reading) return
      const interpretation = interpretReading(reading)
      expect(await renderToString(createSSRApp(ResultContent, { reading, interpretation }))).toContain('result.page.askAi')
      expect(buildCopyText(reading, interpretation)).toContain('之')
    }),
  )
})
