export interface FoodItem {
  id: string
  name: string
  icon: string
  /** Experience. */
  effect: number
  price: number
  /** Times a day. */
  limit: number
  desc: string
  /** What it adds to the chance of a critical meal. */
  critBonus: number
}

export const FOODS: readonly FoodItem[] = [
  { id: 'dew', name: '灵气露珠', icon: '💧', effect: 5, price: 3, limit: Infinity, desc: '基础食物，性价比最高', critBonus: 0 },
  { id: 'essence', name: '五行精华', icon: '✨', effect: 12, price: 9, limit: Infinity, desc: '平衡之选', critBonus: 0.02 },
  { id: 'pill', name: '八卦灵丹', icon: '💊', effect: 30, price: 16, limit: 3, desc: '高效进阶，每日限3次', critBonus: 0.05 },
  { id: 'liquid', name: '天地灵液', icon: '🧪', effect: 80, price: 38, limit: 1, desc: '极致体验，每日限1次', critBonus: 0.03 },
]

export const pictureOfFood = (id: string) => `static/package-mascot/food/${id}.webp`

// ---------- Critical meals ----------

const MAX_CRIT_RATE = 0.25

/** From the lowest multiplier of each band, how many in a hundred fall into it or below. */
const CRIT_BANDS = [
  { from: 1.5, below: 50 },
  { from: 2, below: 80 },
  { from: 2.5, below: 100 },
]

/** The chance of a meal that counts for more. It grows with the realm, and with every critical meal in a row. */
export function getCritRate(realmBonus: number, critsInARow: number, foodBonus = 0): number {
  return Math.min(MAX_CRIT_RATE, 0.05 + 0.01 * realmBonus + Math.min(0.005 * critsInARow, 0.075) + foodBonus)
}

/** By how much a meal counts: 1, or from 1.5 to below 3. */
export function drawMultiplier(critRate: number, random: () => number): number {
  if (random() >= critRate) return 1
  const draw = random() * 100
  return CRIT_BANDS.find(({ below }) => draw < below)!.from + 0.5 * random()
}
