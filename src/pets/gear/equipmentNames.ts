/*
 * Gives the words shown for gear and its places. Shop names are gathered from SHOP_ITEMS when the
 * module loads, so a new item needs no second entry here; the realm and action names are written
 * out by hand.
 */
import { t } from '@/core/i18n'
import type { SlotType } from '../pet/petRecords'
import { SHOP_ITEMS, type ShopItem } from './shopItems'

export const SLOT_NAMES: Readonly<Record<SlotType, string>> = { lingguang: '灵光', ruixiang: '瑞象', jieyu: '界域', faxiang: '法相' }

/** Of all gear, and of what comes with realms and levels. */
const EQUIPMENT_NAMES: Readonly<Record<string, string>> = {
  ...Object.fromEntries(Object.values(SHOP_ITEMS).flatMap((items) => items.map(({ id, name }) => [id, name]))),
  realm_gold_core: '金丹道韵',
  realm_nascent: '元婴灵胎',
  realm_spirit: '化神元神',
  realm_tribulation: '渡劫雷霆',
  realm_mahayana: '大乘圆满',
  realm_celestial: '天仙仙气',
  realm_true: '真仙道韵',
  realm_mystic: '玄仙玄机',
  realm_golden: '金仙金身',
  realm_daluo: '大罗天境',
  realm_quasi_sage: '准圣威压',
  realm_sage: '圣境至尊',
  action_jump: '欢快',
  action_elegant: '优雅',
  action_lively: '灵动',
  action_mighty: '威武',
}

/** In the user's language. */
export const getEquipmentName = (id: string) => t(`dataShop.aura.${id}.name`, null, EQUIPMENT_NAMES[id] ?? id)
/**
 * Takes the whole item, not just its id, because the text to fall back on stands in the item
 * itself.
 */
export const getEquipmentDesc = ({ id, desc }: ShopItem) => t(`dataShop.aura.${id}.desc`, null, desc)
