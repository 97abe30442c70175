/*
 * Builds tiny pages in memory with the plugin, to show that it stops a build which reaches into
 * the service folder.
 */
import { type Plugin, build } from 'vite'
import { expect, test } from 'vitest'
import { accountService } from './vitePlugin.ts'

/**
 * A module without a file; null leaves other ids to Vite.
 */
const page = (code: string): Plugin => ({ name: 'page', resolveId: (id) => (id === 'page' ? id : null), load: (id) => (id === 'page' ? code : null) })

const bundle = (code: string) =>
  build({ configFile: false, logLevel: 'silent', plugins: [page(code), accountService()], build: { write: false, rolldownOptions: { input: 'page' } } })

test('the service never gets into the built site', async () => {
  await expect(bundle(`import { createService } from '${import.meta.dirname}/service.ts'; createService()`)).rejects.toThrow('must not get into the built site')
  // A harmless page must still build, or a plugin that refuses everything would pass.
  await expect(bundle('document.title = "page"')).resolves.toBeTruthy()
})
