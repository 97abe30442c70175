/*
 * Pins the order in which the casting pages list the matters, and the matter that stands in for an
 * unknown id.
 */
import { describe, expect, test } from 'vitest'
import { getHighFrequencyTypes, getLowFrequencyTypes } from '@/matters/divinationTypeTable'
import { DIVINATION_TYPES, getDivinationTypeById } from './divinationTypes'

describe('the catalogue', () => {
  test('lists the types as the casting pages show them', () => {
    const ids = (types: { id: string }[]) => types.map(({ id }) => id).join(' ')
    expect(ids(getHighFrequencyTypes())).toBe('qiucai hunyin qiuming qiumou jibing zhufang chouka manghe zhuixing')
    expect(ids(getLowFrequencyTypes())).toBe('jiaoyi yejian renshi guansong shengchan shiwu chuxing xingren wushe yinshi tianshi fenmu')
    expect(DIVINATION_TYPES).toHaveLength(21)
  })

  test.each(['constructor', '', undefined])('takes %o for a question about people', (id) => {
    // Ids are compared one by one, so "constructor" finds no inherited property and ends at the
    // fallback like an empty or missing id.
    expect(getDivinationTypeById(id).name).toBe('人际关系盘')
  })
})
