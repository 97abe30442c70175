import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { loadEnv, type Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import app from './package.json' with { type: 'json' }
import { earlyCode, earlyWords } from './scripts/first-paint.js'
import { icons } from './scripts/icons.js'
import { offlineWorker } from './scripts/offline-worker.js'
import { pageHead } from './scripts/page-head.js'
import { accountService } from './service/vitePlugin.ts'
import { HOME_TEXTS, SHELL_TEXTS, SIGN_IN_TEXTS } from './src/app/firstTexts.ts'

/** What the running app compares itself with, to offer a newer build. */
const versionFile: Plugin = {
  name: 'version-file',
  generateBundle() {
    this.emitFile({ type: 'asset', fileName: 'version.json', source: JSON.stringify({ version: app.version }) })
  },
}

/** Browsers would begin a line with the particle that belongs to a quoted word, and with a comma of the old Chinese texts, whose clauses have no spaces between them. */
const koreanBreaks: Plugin = {
  name: 'korean-breaks',
  apply: 'build',
  enforce: 'pre',
  transform: {
    filter: { id: /\.ko-KR\.json$/ },
    handler: (texts) => texts.replace(/[’”」』》](?=[가-힣])/g, '$&\u2060').replace(/[，。；：、！？](?=\p{Script=Han})/gu, '$&\u200B'),
  },
}

const LICENSES = 'licenses.txt'

/** Vite knows the licences of the code that is shipped, not those of the pictures. */
const pictureLicense: Plugin = {
  name: 'picture-license',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const list = bundle[LICENSES]
      if (list?.type !== 'asset') throw new Error(`The build lacks ${LICENSES}.`)
      list.source = `${list.source}\n${readFileSync('public/static/package-mascot/license.txt', 'utf8')}`
    },
  },
}

/** Every request costs a phone time: the start needs the app with its first page, and one file of words. Where there are accounts, newcomers begin at the sign-in page. */
function chunksFor(hasService: boolean) {
  const texts = [...SHELL_TEXTS, ...HOME_TEXTS, ...(hasService ? SIGN_IN_TEXTS : [])]
  /** The words of the first page, and where a language has its others. */
  const firstTexts = new RegExp(String.raw`[\\/](?:(?:${texts.join('|')})\.|languages[\\/])([\w-]+)\.(?:json|ts)$`)
  return [
    // What both the app and the words are built on, so that neither waits for the other.
    { name: 'base', test: /vite\/preload-helper|rolldown\/runtime/, priority: 1 },
    // Japanese needs it at once, Chinese a moment later, and others never.
    { name: 'phrases', test: /phraseBreaks/, priority: 1 },
    { name: 'app', tags: ['$initial' as const] },
    ...(hasService ? [{ name: 'entrance', test: /[\\/]LoginPage\.vue/ }] : []),
    // The home page draws its plum branch with both.
    { name: 'plum', test: /[\\/](?:PlumBlossoms\.vue|SvgPart\.ts)/ },
    { debugName: 'first', test: firstTexts, name: (id: string) => `first.${firstTexts.exec(id)![1]}` },
  ]
}

export default defineConfig(({ mode }) => ({
  base: './',
  plugins: [vue(), icons, pageHead, earlyWords, earlyCode, versionFile, koreanBreaks, pictureLicense, offlineWorker, accountService({ doors: process.env.SERVICE_DOORS === 'open' })],
  // No component is written in the older way.
  define: { __VUE_OPTIONS_API__: false },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: {
    target: 'es2022',
    // Browsers that can't fetch modules ahead get them a moment later.
    modulePreload: { polyfill: false },
    license: { fileName: LICENSES },
    rolldownOptions: {
      output: {
        codeSplitting: { groups: chunksFor(Boolean(loadEnv(mode, '.').VITE_SERVICE_URL)) },
      },
    },
  },
  test: {
    include: ['{src,service,soak,scripts}/**/*.test.ts'],
    environment: 'node',
    silent: 'passed-only',
    // A busy machine takes its time; a test that fails for it says nothing.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 60_000 } },
    env: { VITE_SERVICE_URL: 'http://service.test/' },
  },
}))
