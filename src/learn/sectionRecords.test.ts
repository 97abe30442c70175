/*
 * Checks that a stored passage is read leniently: tags that are empty or no text drop out, lacking
 * fields become empty, and what is no record gives undefined.
 */
import { expect, test } from 'vitest'
import { handedSection } from './sectionRecords'

test.each([
  ['a passage', { id: 's1', title: '体用', content: '体为主', tags: ['体用', '', 5, '五行'] }, { id: 's1', title: '体用', content: '体为主', tags: ['体用', '五行'] }],
  ['one that lacks all but its title', { title: '体用', tags: '体用' }, { id: '', title: '体用', content: '', tags: [] }],
  ['nothing', undefined, undefined],
  ['a word', '体用', undefined],
])('a page of the book is handed %s', (_, stored, section) => {
  expect(handedSection.read(stored)).toEqual(section)
})
