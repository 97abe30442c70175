import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { openWorld } from './world'

/** `npm run soak` plays thousands. */
const { SOAK, SEED } = process.env
const HISTORIES = Number(SOAK) || 50

const often = (times: number, names: string) => Array.from({ length: times }, () => names.split(' ')).flat()

const STEPS = [
  ...often(2, 'cast talk star remove earn spend feed buy win reach wear name paint choose travel'),
  ...often(5, 'sendPets sendReadings sendStars sendAll checkIn'),
  ...often(50, 'deliver'),
  ...often(6, 'arrive lose'),
  ...often(3, 'refuse'),
  ...often(3, 'anna empty closeSoon'),
  ...often(1, 'clear signOut bert close fill turnClock day setUp'),
]

const histories = fc.array(fc.record({ side: fc.nat(1), what: fc.constantFrom(...STEPS), n: fc.nat(999) }), { minLength: 5, maxLength: 120, size: 'max' })

const SIGN_IN = [0, 1].map((side) => ({ side, what: 'anna', n: 0 }))

test('whatever two phones and their owner go through, they agree in the end, and nothing is lost', async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  const play = await openWorld()
  let played = 0
  const keepsAll = fc.asyncProperty(fc.boolean(), histories, async (isSignedIn, history) => {
    await play(isSignedIn ? [...SIGN_IN, ...history] : history)
    played++
  })
  await fc.assert(keepsAll, { numRuns: HISTORIES, seed: SEED ? Number(SEED) : undefined })
  expect(played).toBe(HISTORIES)
  if (SOAK) process.stdout.write(`${played} histories played\n`)
}, 3_600_000)
