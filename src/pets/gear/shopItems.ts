/*
 * Holds the catalogue of gear, one shelf for each place on the pet. The entries are written
 * without their place; shelf adds it, and SHELVES keeps the exact ids so that GearId can be
 * derived from them. Other modules read the same data through the wider SHOP_ITEMS: the shop sorts
 * it, buying looks up ids and prices in it, and the wardrobe matches owned ids against it. Nothing
 * here changes while the program runs; what a user owns or wears is stored elsewhere as ids.
 */
import type { SlotType } from '../pet/petRecords'

/**
 * Id is a plain string for code that handles some item or other, and the union of known ids for
 * the catalogue itself.
 */
export interface ShopItem<Id = string> {
  /**
   * Kept in ownedItems and in the slots of pets, and part of the translation keys, so renaming one
   * cuts off stored gear: findOwnedGear skips ids it can't find. It must be unique across all
   * shelves, since buying takes the first match over all of them.
   */
  id: Id
  /**
   * Handed to the translation as the text to fall back on.
   */
  name: string
  /**
   * An emoji, unlike the icon of a gear slot, which names a drawing.
   */
  icon: string
  /** What it looks like. */
  desc: string
  /** In qiYun; 0 for a gift. */
  price: number
  /** Struck through beside the price. */
  originalPrice?: number
  /** Where a pet wears it. */
  type: SlotType
  /**
   * Orders the waiting and the owned items of a shelf; what can be bought is ordered by price
   * instead. It doesn't follow from the price: at 880, jieyu_honghuang is epic and ruixiang_huayan
   * legend.
   */
  rarity: 'rare' | 'epic' | 'legend' | 'mythical'
  /** Level of the pet from which it is sold. */
  unlockLevel?: number
  /** Never sold, only won. */
  achievementOnly?: true
}

/**
 * Id is inferred from the entries, so each id keeps its literal type. Were it widened to string,
 * GearId would be string too, and a misspelt id in a set would compile.
 */
const shelf = <Id extends string>(type: SlotType, items: readonly Omit<ShopItem<Id>, 'type'>[]): readonly ShopItem<Id>[] => items.map((item) => ({ ...item, type }))

/**
 * With satisfies, a missing place is a type error while the literal ids survive; a type annotation
 * would widen them. Gear that is only won has a price too, but buyEquipment refuses it before any
 * payment. The two items with an unlockLevel, 5 and 7, match the levels at which GEAR_SLOTS opens
 * their places. A new or repriced item also changes the counts and the total of 41,470 that the
 * tests expect.
 */
const SHELVES = {
  lingguang: shelf('lingguang', [
    { id: 'lingguang_cuiyu', name: '翠玉光晕', icon: '💚', desc: '温润青玉为盘，谷纹细密如新粟', price: 0, rarity: 'rare', unlockLevel: 5 },
    { id: 'lingguang_yuehua', name: '月华清辉', icon: '🌙', desc: '清冷蓝色光环，如月光流淌环绕', price: 280, originalPrice: 380, rarity: 'rare' },
    { id: 'lingguang_ziqi', name: '紫气东来', icon: '💜', desc: '淡紫云气自东而来，绕足成环', price: 350, rarity: 'epic', achievementOnly: true },
    { id: 'lingguang_jinwu', name: '金乌曜日', icon: '☀️', desc: '金色日轮铺地，三只金乌绕日而飞', price: 550, rarity: 'epic', achievementOnly: true },
    { id: 'lingguang_caihong', name: '彩虹霓裳', icon: '🌈', desc: '七色霞带交错回旋，如霓裳起舞', price: 1100, rarity: 'legend', achievementOnly: true },
    { id: 'lingguang_wuxing', name: '五行轮转', icon: '☯️', desc: '五色灵珠依次相生，循环不息', price: 1480, originalPrice: 1980, rarity: 'legend' },
    { id: 'lingguang_shenlong', name: '神龙耀世', icon: '🐉', desc: '青鳞神龙盘成一环，追着火珠游走', price: 1850, originalPrice: 2480, rarity: 'legend' },
    { id: 'lingguang_fenghuang', name: '凤凰涅槃', icon: '🔥', desc: '九支凤羽自火中舒展，余烬明灭', price: 2100, originalPrice: 2800, rarity: 'mythical' },
    { id: 'lingguang_xiantian', name: '先天混沌', icon: '⚡', desc: '黑白二气未分，八卦隐现其间', price: 2400, originalPrice: 3200, rarity: 'mythical' },
    { id: 'lingguang_tiandao', name: '天道法则', icon: '📜', desc: '金色罗盘层层相转，刻着天地的次序', price: 2600, originalPrice: 3500, rarity: 'mythical' },
  ]),
  ruixiang: shelf('ruixiang', [
    { id: 'ruixiang_qingfeng', name: '清风徐来', icon: '🍃', desc: '竹叶随清风飘过，留下一缕凉意', price: 280, rarity: 'rare', achievementOnly: true },
    { id: 'ruixiang_yinghuo', name: '萤火之森', icon: '✨', desc: '萤火在身边忽明忽暗', price: 280, originalPrice: 380, rarity: 'rare' },
    { id: 'ruixiang_xingchen', name: '星辰流转', icon: '⭐', desc: '星子绕身流转，一明一暗如呼吸', price: 420, rarity: 'epic', achievementOnly: true },
    { id: 'ruixiang_fuwen', name: '符文显影', icon: '🔮', desc: '卦象符文缓缓浮现，又悄悄隐去', price: 650, originalPrice: 880, rarity: 'epic' },
    { id: 'ruixiang_huayan', name: '繁花似锦', icon: '🌺', desc: '各色繁花自头顶飘落', price: 880, originalPrice: 1180, rarity: 'legend' },
    { id: 'ruixiang_longfeng', name: '龙凤呈祥', icon: '🦚', desc: '龙珠与凤羽相伴飞舞，成双成对', price: 1480, originalPrice: 1980, rarity: 'legend' },
    { id: 'ruixiang_shenglin', name: '圣林降临', icon: '🌲', desc: '银杏与新芽飘落，灵光点点', price: 2100, originalPrice: 2800, rarity: 'mythical' },
    { id: 'ruixiang_wanjian', name: '万剑归宗', icon: '⚔️', desc: '五柄灵剑环护左右，剑尖向心', price: 2100, originalPrice: 2800, rarity: 'mythical' },
    { id: 'ruixiang_qinglian', name: '混沌青莲', icon: '🔯', desc: '十二瓣青莲环身而立，次第明灭', price: 2400, originalPrice: 3200, rarity: 'mythical' },
  ]),
  jieyu: shelf('jieyu', [
    { id: 'jieyu_penglai', name: '蓬莱仙境', icon: '🏔️', desc: '青绿仙山浮在云海，白鹤往来其间', price: 0, rarity: 'rare', unlockLevel: 7 },
    { id: 'jieyu_danxia', name: '丹霞流火', icon: '🌋', desc: '赤色山峦层层叠叠，火星漫天', price: 420, originalPrice: 560, rarity: 'epic' },
    { id: 'jieyu_menghuan', name: '梦幻瑶池', icon: '💫', desc: '瑶池莲开，两岸桃花落入水中', price: 650, rarity: 'epic', achievementOnly: true },
    { id: 'jieyu_honghuang', name: '远古洪荒', icon: '🏛️', desc: '巨日低垂，古木与荒岩遥遥相对', price: 880, originalPrice: 1180, rarity: 'epic' },
    { id: 'jieyu_saiabo', name: '赛博仙域', icon: '🤖', desc: '霓虹塔影立在光格之上，流光掠空', price: 1150, originalPrice: 1550, rarity: 'legend' },
    { id: 'jieyu_tianque', name: '天宫宝阙', icon: '🏯', desc: '金殿朱阙立于祥云，霞光万道', price: 1480, rarity: 'legend', achievementOnly: true },
    { id: 'jieyu_jiuyou', name: '九幽冥界', icon: '💀', desc: '冥河幽蓝，彼岸花开，灵火引路', price: 1850, originalPrice: 2480, rarity: 'legend' },
    { id: 'jieyu_hongmeng', name: '鸿蒙初辟', icon: '🌌', desc: '混沌旋开，第一道光分出天地', price: 2400, originalPrice: 3200, rarity: 'mythical' },
    { id: 'jieyu_wuliang', name: '无量光域', icon: '🔆', desc: '光轮重重展开，无边无际', price: 2600, originalPrice: 3500, rarity: 'mythical' },
  ]),
  faxiang: shelf('faxiang', [
    { id: 'faxiang_cuilv', name: '翠绿光环', icon: '🟢', desc: '嫩绿柳枝编成一环，生机盎然', price: 280, originalPrice: 380, rarity: 'rare' },
    { id: 'faxiang_lanjing', name: '蓝晶法相', icon: '💎', desc: '蓝色晶石连成一圈，棱角映光', price: 280, originalPrice: 380, rarity: 'rare' },
    { id: 'faxiang_jinyan', name: '金焰法相', icon: '🔶', desc: '金色火焰绕身升腾，明亮而不灼', price: 420, rarity: 'epic', achievementOnly: true },
    { id: 'faxiang_zidian', name: '紫电法相', icon: '🟣', desc: '紫色电光沿环游走，时隐时现', price: 650, originalPrice: 880, rarity: 'epic' },
    { id: 'faxiang_chaoxi', name: '潮汐法相', icon: '🌊', desc: '浪头一个追着一个，绕身不息', price: 880, originalPrice: 1180, rarity: 'epic' },
    { id: 'faxiang_longwen', name: '龙纹法相', icon: '🐲', desc: '青龙首尾相逐，护住一身', price: 1150, originalPrice: 1550, rarity: 'legend' },
    { id: 'faxiang_fengyu', name: '凤羽法相', icon: '🦅', desc: '翠金凤羽层层展开，眼纹如星', price: 1480, originalPrice: 1980, rarity: 'legend' },
    { id: 'faxiang_hundun', name: '混沌法相', icon: '🌀', desc: '一浓一淡两笔水墨，首尾相逐', price: 1850, originalPrice: 2480, rarity: 'legend' },
    { id: 'faxiang_tiandao', name: '天道法相', icon: '👑', desc: '金环刻着八卦，缓缓推移', price: 2400, originalPrice: 3200, rarity: 'mythical' },
    { id: 'faxiang_wuliang', name: '无量法相', icon: '🌟', desc: '金芒与莲瓣重重放光', price: 2600, originalPrice: 3500, rarity: 'mythical' },
  ]),
} satisfies Record<SlotType, readonly ShopItem[]>

/**
 * Any id from any shelf, 10 + 9 + 9 + 10 = 38 in all. Sets are typed with it, so they can name
 * only gear that exists.
 */
export type GearId = (typeof SHELVES)[SlotType][number]['id']

/** All gear by the place where it is worn, in rising price. */
export const SHOP_ITEMS: Readonly<Record<SlotType, readonly ShopItem<GearId>[]>> = SHELVES
