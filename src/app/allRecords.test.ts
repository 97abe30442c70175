import { expect, test } from 'vitest'
import { recordsOf, registerRecords } from '@/core/records'

/** All but core, which comes with the app itself. */
const sources = import.meta.glob<string>(['../*/**/*.ts', '!../core/*.ts'], { eager: true, query: '?raw', import: 'default' })

test('whoever asks for all records gets those of every room', async () => {
  registerRecords(() => import('./allRecords'))
  const found = [...(await recordsOf('account')), ...(await recordsOf('device'))].map(({ key }) => key)
  const declared = Object.values(sources).flatMap((source) => [...source.matchAll(/storedRecord(?:<.+>)?\('(\w+)'/g)].map(([, key]) => key!))
  expect(declared.length).toBeGreaterThan(4)
  expect(found).toEqual(expect.arrayContaining(declared))
})
