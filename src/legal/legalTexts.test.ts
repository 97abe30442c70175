/*
 * Compares the legal documents across languages by structure alone, and checks that their
 * placeholders and links can be resolved. All packs are loaded at once, keyed by path, with
 * Chinese as the measure.
 */
import { expect, test } from 'vitest'
import { OPERATOR } from '@/core/operator'
import { PAGES } from '@/core/pages'

const packs = import.meta.glob<object>('./texts/*.json', { eager: true, import: 'default' })
const namespaces = ['about', 'agreement', 'disclaimer', 'legal', 'privacy']

/** All but the words: what kinds of blocks follow each other, how lists are marked, where rows lead. */
const FORM = ['t', 'marker', 'key', 'icon']
/**
 * Blanks every string except those under the FORM keys, so wording may differ while an added, lost
 * or reordered block still changes the result.
 */
const formOf = (pack?: object) => JSON.stringify(pack, (key, value) => (typeof value !== 'string' || FORM.includes(key) ? value : ''))

test.each(namespaces)('%s has the same form in every language', (namespace) => {
  for (const locale of ['en-US', 'ja-JP', 'ko-KR']) {
    expect(formOf(packs[`./texts/${namespace}.${locale}.json`]), locale).toBe(formOf(packs[`./texts/${namespace}.zh-CN.json`]))
  }
})

test.each(Object.entries(packs))('in %s every name is known and every link leads somewhere', (_path, pack) => {
  const text = JSON.stringify(pack)
  const names = [...text.matchAll(/\{(\w+)\}/g)].map(([, name]) => name)
  const targets = [...text.matchAll(/\]\((\w+)\)/g)].map(([, target]) => target!)
  const sections = 'sections' in pack ? (pack.sections as unknown[]).length : 0
  expect(names.filter((name) => !['app', ...Object.keys(OPERATOR['en-US'])].includes(name!))).toEqual([])
  // A number has to be a section of the same document, counted from 1; a pack without sections can
  // link to pages only.
  expect(targets.filter((target) => !(target in PAGES || (Number(target) >= 1 && Number(target) <= sections)))).toEqual([])
})
