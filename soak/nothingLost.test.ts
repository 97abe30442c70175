import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { openWorld, type Step, type World } from './world'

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
  ...often(4, 'other'),
  ...often(3, 'anna empty closeSoon'),
  ...often(1, 'clear signOut bert close fill turnClock day setUp'),
]

/** Days on which the service refuses much, while the other version is in use. */
const BAD_DAYS = [
  ...often(2, 'earn spend feed win reach wear name paint choose travel'),
  ...often(5, 'sendPets sendAll checkIn'),
  ...often(40, 'deliver'),
  ...often(8, 'refuse'),
  ...often(6, 'other'),
  ...often(2, 'day lose'),
]

const historiesOf = (steps: readonly string[]) =>
  fc.array(fc.record({ side: fc.nat(1), what: fc.constantFrom(...steps), n: fc.nat(999) }), { minLength: 5, maxLength: 120, size: 'max' })
const histories = fc.oneof(historiesOf(STEPS), historiesOf(BAD_DAYS))

const SIGN_IN = [0, 1].map((side) => ({ side, what: 'anna', n: 0 }))

/** What no phone can mend. A history that goes wrong must go well in a world without it, all else being the same. */
const CAUSES: readonly { what: string; world: World }[] = [
  { what: 'an upload that was made from an older copy wrote over a newer one, which only the service could refuse', world: { refusesLate: true } },
  { what: 'another version of the app had put two purses together, and nothing tells to which of them it added', world: { refusesLate: true, keepsPursesApart: true } },
  { what: 'another version of the app dropped all by which its copy could be known again', world: { refusesLate: true, keepsPursesApart: true, handsOnMarks: true } },
]

test('whatever two phones, another version of the app and their owner go through, all agree in the end, and nothing is lost', async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  const play = await openWorld()
  const tell = (history: readonly Step[], world?: World) => play(history, world).then(() => undefined, (error: Error) => error)
  let played = 0
  const counts = new Map<string, number>()

  async function findCause(history: readonly Step[]) {
    for (const { what, world } of CAUSES) if (!(await tell(history, world))) return what
  }

  const keepsAll = fc.asyncProperty(fc.boolean(), histories, async (isSignedIn, steps) => {
    const history = isSignedIn ? [...SIGN_IN, ...steps] : steps
    const fault = await tell(history)
    const cause = fault && (await findCause(history))
    if (fault && !cause) throw fault
    if (cause) counts.set(cause, (counts.get(cause) ?? 0) + 1)
    played++
  })
  await fc.assert(keepsAll, { numRuns: HISTORIES, seed: SEED ? Number(SEED) : undefined })
  expect(played).toBe(HISTORIES)
  if (SOAK) process.stdout.write([`${played} histories played`, ...[...counts].map(([cause, count]) => `${count} hurt: ${cause}`), ''].join('\n'))
}, 3_600_000)
