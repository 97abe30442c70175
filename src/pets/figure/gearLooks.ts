type Kind = 'halo' | 'particle' | 'realm' | 'frame' | 'set'

/** How a piece of gear or a whole set is drawn. */
export interface GearLook {
  kind: Kind
  /** Of its picture. */
  name: string
  /** Layers, or things that float. */
  parts: number
  /** The picture holds so many drawings, one below the other; the parts take turns with them. */
  drawings: number
}

const SLOTS: Readonly<Record<string, Kind>> = { lingguang: 'halo', ruixiang: 'particle', jieyu: 'realm', faxiang: 'frame' }

/** Gear that is drawn as another piece. */
const SAME: Readonly<Record<string, string>> = {
  lingguang_caihong: 'lingguang_nishang',
  lingguang_shenlong: 'lingguang_shenglong',
  lingguang_longyin: 'lingguang_shenglong',
  lingguang_xiantian: 'lingguang_hundun',
  lingguang_shengong: 'lingguang_tiandao',
}

/** Layers of the halos, drawings of what floats. */
const DRAWINGS: Readonly<Record<string, number>> = {
  lingguang_ziqi: 3,
  lingguang_jinwu: 3,
  lingguang_fenghuang: 3,
  lingguang_nishang: 4,
  lingguang_wuxing: 4,
  lingguang_shenglong: 4,
  lingguang_hundun: 4,
  lingguang_tiandao: 5,
  ruixiang_qingfeng: 3,
  ruixiang_yinghuo: 2,
  ruixiang_xingchen: 2,
  ruixiang_fuwen: 3,
  ruixiang_huayan: 3,
  ruixiang_longfeng: 2,
  ruixiang_shenglin: 3,
  ruixiang_qinglian: 2,
  ruixiang_ziqi: 2,
}

export function findLook(id: string): GearLook {
  const drawn = SAME[id] ?? id
  const [slot = '', name = ''] = drawn.split('_')
  const kind = SLOTS[slot]
  if (!kind) return { kind: 'set', name: id, parts: 1, drawings: 1 }
  const drawings = DRAWINGS[drawn] ?? (kind === 'realm' ? 2 : 1)
  const floating = drawn === 'ruixiang_qinglian' ? 12 : 5
  return { kind, name, parts: kind === 'particle' ? floating : drawings, drawings }
}

export const pictureOfLook = ({ kind, name }: GearLook) => `static/package-mascot/gear/${kind}-${name}.svg`

/** For the part at this place, counted from 1: its drawing out of the picture. */
export const styleOfPart = (look: GearLook, place: number) => ({
  '--place': place,
  backgroundImage: `url("${encodeURI(pictureOfLook(look))}")`,
  backgroundSize: `100% ${look.drawings * 100}%`,
  backgroundPositionY: `${(((place - 1) % look.drawings) * 100) / Math.max(1, look.drawings - 1)}%`,
})
