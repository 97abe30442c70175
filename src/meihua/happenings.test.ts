/*
 * Looks up what a trigram brings when it nourishes or overcomes the body, and keeps the phrases in
 * step with their translation file.
 */
import { describe, expect, it } from 'vitest'
import { KETI_XIANG, SHENGTI_XIANG, getKeTiXiang, getShengTiXiang } from './happenings'
import phrases from './texts/shengkeYingyan.zh-CN.json'
import { getShengKeDetail } from './theoryIntegration'

describe('what a use trigram brings', () => {
  it('is found by the name of the trigram', () => {
    expect(getShengTiXiang('坎')).toMatchObject({ name: '坎', description: '坎卦生体' })
    expect(getKeTiXiang('离')).toMatchObject({ name: '离', description: '离卦克体' })
    // Three names in two tables make six nulls. 天 is the image of 乾 and not its name, so it finds
    // nothing either.
    expect(['', '天', 'constructor'].flatMap((name) => [getShengTiXiang(name), getKeTiXiang(name)])).toEqual(Array(6).fill(null))
  })

  it('has a translation for every phrase, and none to spare', () => {
    const brought = [SHENGTI_XIANG, KETI_XIANG].flatMap((table) => Object.values(table).flatMap(({ yingyan }) => yingyan))
    // In these three relations the phrases are asked for by the relation alone; in the other two
    // they hang on the trigram and come from the tables above.
    const fixed = (['体克用', '体生用', '体用比和'] as const).flatMap((relationType) => getShengKeDetail({ relationType }).yingyan)
    // Equal sets fail both on a phrase without a translation and on a translation without a
    // phrase; repeated phrases count once.
    expect(new Set([...brought, ...fixed])).toEqual(new Set(Object.keys(phrases.yingyan)))
  })
})
