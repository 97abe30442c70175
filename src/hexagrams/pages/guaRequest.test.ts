/*
 * Runs page options through `readGuaRequest` and compares the whole answer, errors included.
 */
import { expect, test } from 'vitest'
import { hexagramByName } from '../hexagramTable'
import { readGuaRequest } from './guaRequest'

// "12abc" parses to 12 and takes entry 11 of the table; "0" looks up index -1 and finds nothing.
// An empty id counts as missing before it is parsed.
test.each([
  [{ id: '1' }, { hexagram: hexagramByName('乾为天') }],
  [{ id: '12abc' }, { hexagram: hexagramByName('天地否') }],
  [{ id: '64', type: 'other' }, { hexagram: hexagramByName('火水未济') }],
  [{ type: 'bagua', name: '乾', id: '3' }, { trigram: '乾' }],
  [{ id: '0' }, { error: 'idInvalid' }],
  [{ id: '65' }, { error: 'idInvalid' }],
  [{ id: 'abc' }, { error: 'idInvalid' }],
  [{ id: '' }, { error: 'optionsMissing' }],
  [{}, { error: 'optionsMissing' }],
  [{ type: 'bagua', id: '3' }, { error: 'nameMissing' }],
  [{ type: 'bagua', name: '離' }, { error: 'notFound' }],
])('%j asks for %j', (options, request) => {
  expect(readGuaRequest(options)).toEqual(request)
})
