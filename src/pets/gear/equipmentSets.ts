import { t } from '@/core/i18n'
import { getCurrentPet, type GameData, mascotData } from '../pet/petRecords'
import type { GearId } from './shopItems'

interface EquipmentSet {
  /** Id of the set, and of what is drawn around a pet that wears it whole. */
  setBonus: string
  name: string
  items: readonly GearId[]
}

export const EQUIPMENT_SETS: readonly EquipmentSet[] = [
  { setBonus: 'nature_bloom', name: '自然绽放特效', items: ['lingguang_yuehua', 'ruixiang_yinghuo'] },
  { setBonus: 'cosmic_shimmer', name: '星河闪烁特效', items: ['lingguang_caihong', 'ruixiang_xingchen', 'jieyu_menghuan'] },
  { setBonus: 'mystic_glow', name: '神秘光晕特效', items: ['lingguang_wuxing', 'ruixiang_fuwen', 'jieyu_honghuang', 'faxiang_jinyan'] },
  { setBonus: 'dragon_spiral', name: '龙腾九天特效', items: ['lingguang_shenlong', 'ruixiang_longfeng', 'jieyu_tianque', 'faxiang_longwen'] },
  { setBonus: 'chaos_combine', name: '混沌万象特效', items: ['lingguang_xiantian', 'ruixiang_shenglin', 'jieyu_jiuyou', 'faxiang_hundun'] },
]

/** The sets whose state is no longer what a pet wears. */
function findChanges({ mascots, activatedSets }: GameData, pet: string): EquipmentSet[] {
  const worn = Object.values(mascots[pet]?.slots ?? {})
  return EQUIPMENT_SETS.filter(({ setBonus, items }) => items.every((id) => worn.includes(id)) !== (activatedSets[setBonus] ?? false))
}

/** Notes which sets the pet that is out wears whole, in the order in which it first did. */
export function withActiveSets(game: GameData, pet: string): GameData {
  const changes = findChanges(game, pet)
  if (!changes.length) return game
  const changed = changes.map(({ setBonus }) => [setBonus, !game.activatedSets[setBonus]])
  return { ...game, activatedSets: { ...game.activatedSets, ...Object.fromEntries(changed) } }
}

/** Reactive: ids of the sets that it wears now. */
export function getActiveSetBonuses(): string[] {
  const { activatedSets } = withActiveSets(mascotData.get(), getCurrentPet())
  return Object.keys(activatedSets).filter((id) => activatedSets[id])
}

/** After every change of gear, or of the pet that is out. Gives the names of the sets that have just become whole. */
export function checkAllSetBonuses(): string[] {
  const pet = getCurrentPet()
  let found: EquipmentSet[] = []
  const done = mascotData.change((game) => {
    found = findChanges(game, pet).filter(({ setBonus }) => !game.activatedSets[setBonus])
    return withActiveSets(game, pet)
  })
  return done ? found.map(({ setBonus, name }) => t(`mascot.setEffect.${setBonus}`, null, name)) : []
}
