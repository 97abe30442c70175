/*
 * Runs the update check against a faked server answer and counts how often the dialog opens.
 * Configuration, dialogs, network and offline storage are mocked, so the comparison of versions,
 * the consent and the once-a-run rule are what decides.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'

/**
 * Vitest lifts `vi.mock` above the imports, so what the factories use has to be hoisted with it.
 */
const { answer, showDialog } = vi.hoisted(() => ({ answer: { version: '' }, showDialog: vi.fn(async () => 'cancelled') }))
vi.mock('@/core/config', async (original) => ({ ...(await original<object>()), VERSION: '1.2.9' }))
vi.mock('@/core/dialogs', () => ({ showDialog }))
vi.mock('@/platform/http', () => ({ request: async () => ({ ok: true, body: answer }) }))
vi.mock('@/platform/offline', () => ({ keepNewest: async () => true }))

beforeEach(() => {
  // `checked` lives in the module; without a fresh copy for each case, the first offer would
  // silence the later ones.
  vi.resetModules()
  vi.useFakeTimers()
  showDialog.mockClear()
})

/** How often an app of version 1.2.9 offers this one. */
async function offersOf(version: string, agreed = true) {
  useFakeStorage({ privacyAgreed: String(agreed) })
  answer.version = version
  const { checkForUpdate } = await import('./updateCheck')
  // Asked twice, so that a count of 1 also proves the second call idle.
  for (let times = 0; times < 2; times++) checkForUpdate()
  await vi.runAllTimersAsync()
  return showDialog.mock.calls.length
}

test.each(['1.2.10', '1.3.0', '1.10', '2.0.0', '1.2.9.1'])('%s offers itself, once a run', async (version) => {
  expect(await offersOf(version)).toBe(1)
})

test.each(['1.2.9', '1.2.8', '1.1.10', '0.9.9', '1.2', 'soon'])('%s is no newer version', async (version) => {
  expect(await offersOf(version)).toBe(0)
})

test('who hasn’t agreed to the privacy policy is offered nothing', async () => {
  expect(await offersOf('2.0.0', false)).toBe(0)
})
