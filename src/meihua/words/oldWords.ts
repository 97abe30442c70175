import type { TiYong, TiYongRelation } from '../meihuaFigures'

/** With what older versions of the app show of a reading, in the Chinese in which they look for it. */
export interface OldTiYong extends TiYong {
  relationDesc: string
  isJi: boolean
}

const OLD_WORDS: Readonly<Record<TiYongRelation, Omit<OldTiYong, keyof TiYong>>> = {
  用生体: { relationDesc: '吉，外部助力，有进益之喜', isJi: true },
  体克用: { relationDesc: '吉，主动掌控，可成但缓', isJi: true },
  体生用: { relationDesc: '凶，付出消耗，劳心费力', isJi: false },
  用克体: { relationDesc: '凶，外部压力，阻碍重重', isJi: false },
  体用比和: { relationDesc: '大吉，内外和谐，百事顺遂', isJi: true },
}

export const withOldWords = (tiYong: TiYong): OldTiYong => ({ ...tiYong, ...OLD_WORDS[tiYong.relationType] })
