import { describe, expect, test } from 'vitest'
import { getHighFrequencyTypes, getLowFrequencyTypes } from '@/matters/divinationTypeTable'
import { DIVINATION_TYPES, generateInterpretation, getDivinationTypeById } from './divinationTypes'
import { performDivination } from './meihuaEngine'

const RELATIONS = ['体用比和', '用生体', '体克用', '体生用', '用克体']

/** The reading of a cast from an upper and a lower trigram, one line moving. */
function read(type: string, shangGua: number, xiaGua: number, line: number) {
  const cast = performDivination('custom', { shangGua, xiaGua, dongYao: [line] })
  return generateInterpretation(type, cast.tiYong, cast)
}

describe('the catalogue', () => {
  test('lists the types as the casting pages show them', () => {
    const ids = (types: { id: string }[]) => types.map(({ id }) => id).join(' ')
    expect(ids(getHighFrequencyTypes())).toBe('qiucai hunyin qiuming qiumou jibing zhufang chouka manghe zhuixing')
    expect(ids(getLowFrequencyTypes())).toBe('jiaoyi yejian renshi guansong shengchan shiwu chuxing xingren wushe yinshi tianshi fenmu')
    expect(DIVINATION_TYPES).toHaveLength(21)
  })

  test.each(['constructor', '', undefined])('takes %o for a question about people', (id) => {
    expect(getDivinationTypeById(id).name).toBe('人际关系盘')
  })

  test.each(DIVINATION_TYPES.map((type) => [type.name, type] as const))('%s has rules for every relation, with stops only where none is added', (_, { id, rules }) => {
    const { overview, relations, interpretation } = rules
    expect(overview).toMatch(/^.{12,34}。$/)
    if (id !== 'tianshi') expect(Object.keys(interpretation)).toEqual(RELATIONS)
    if (relations) expect(Object.keys(relations)).toEqual(id === 'zhufang' ? RELATIONS.slice(1) : RELATIONS)
    for (const text of Object.values({ ...relations, ...interpretation })) expect(text).toMatch(/[^。]$/)
  })
})

describe('the reading', () => {
  test.each([
    ['wealth', 'qiucai', 8, 1, 4, '【吉】 财来就我，有进账之喜。常有奖金、回款或别人介绍的机会，来时大方接住，不必多疑。得财之日看生体卦气，破财之日看克体卦气。财在西南，宜田产日用。'],
    ['an illness with a remedy', 'jibing', 6, 4, 4, '医药方面：宜服冷药。病在肾脏、耳部与血液。'],
    ['an illness that nothing heals', 'jibing', 3, 1, 4, '请尽快去看医生。病在心脏、眼睛与小肠。'],
    ['a home in harmony, by the words of the cast', 'zhufang', 1, 1, 1, '【大吉】 大吉，内外和谐，百事顺遂。人和房子气息相投'],
    ['a journey, by the lower trigram', 'chuxing', 1, 7, 4, '宜步行，遇阻便停。'],
    ['someone away', 'xingren', 1, 7, 4, '在外情况：奔波忙碌，处境体面。'],
    ['the weather, where two trigrams are even', 'tianshi', 1, 2, 4, '【大吉】 主不雨亦阴。'],
  ])('tells of %s', (_, type, upper, lower, line, expected) => {
    expect(read(type, upper, lower, line)).toContain(expected)
  })

  test('of an incomplete record is empty or leaves out what is missing', () => {
    const cast = performDivination('number', { num1: 1, num2: 2 })
    const type = getDivinationTypeById('tianshi')
    expect(generateInterpretation(type, cast.tiYong, { ...cast, bianGua: undefined })).toBe('【大吉】 天气变化多端，需再占以决。')
    expect(generateInterpretation('fenmu', { relationType: '用生体', relationDesc: '' }, {})).toMatch(/^【吉】 先人安稳，福荫后代。.+踏实。$/)
    expect(generateInterpretation(type, null, cast)).toBe('')
    expect(generateInterpretation(type, cast.tiYong, null)).toBe('')
    expect(generateInterpretation({ id: 'qiucai' } as typeof type, cast.tiYong, cast)).toBe('')
  })
})
