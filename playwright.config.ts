import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { BUILT } from './e2e/steps.ts'
import { findChromium } from './scripts/chromium.mjs'

/** One for each run, so that two on one machine don't meet. The runs' own helpers hear of it through the environment. */
process.env.PORT ??= String(4200 + (process.pid % 10_000))
const port = Number(process.env.PORT)

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // One for each core, as far as memory surely lasts.
  workers: Math.min(availableParallelism(), 8),
  reporter: 'list',
  // A busy machine takes its time, and may miss a moment that a journey waits for.
  retries: 1,
  // With more than that something is broken for all of them, and nobody need wait for the rest.
  maxFailures: 10,
  timeout: 300_000,
  expect: { timeout: 60_000 },
  use: {
    actionTimeout: 60_000,
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    hasTouch: true,
    serviceWorkers: 'block',
    // Whoever journeys here has agreed to the privacy policy.
    storageState: { cookies: [], origins: [{ origin: `http://localhost:${port}`, localStorage: [{ name: 'privacyAgreed', value: 'true' }] }] },
    launchOptions: { executablePath: findChromium(), args: ['--no-sandbox'] },
  },
  // The journeys always see the app as it stands now, with an account service that does what they tell it (service/README.md).
  webServer: {
    command: `npx vite build --mode development --outDir ${BUILT} --logLevel warn && npx vite preview --outDir ${BUILT} --port ${port} --strictPort --bypass-lock`,
    port,
    env: { SERVICE_DOORS: 'open' },
  },
})
