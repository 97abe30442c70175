import { t } from '@/core/i18n'
import type { MascotRecord } from '../pet/petRecords'

interface LevelTitle {
  level: number
  title: string
  /** Experience that leads here from the level before. */
  need: number
}

const LEVEL_TITLES: readonly LevelTitle[] = [
  { level: 1, title: '灵胚', need: 0 },
  { level: 2, title: '灵芽', need: 20 },
  { level: 3, title: '灵苗', need: 40 },
  { level: 4, title: '灵株', need: 70 },
  { level: 5, title: '灵华', need: 110 },
  { level: 6, title: '灵秀', need: 160 },
  { level: 7, title: '灵韵', need: 220 },
  { level: 8, title: '灵姿', need: 300 },
  { level: 9, title: '灵慧', need: 400 },
  { level: 10, title: '灵真', need: 520 },
  { level: 11, title: '灵玄', need: 660 },
  { level: 12, title: '灵妙', need: 820 },
  { level: 13, title: '灵圣', need: 1000 },
  { level: 14, title: '灵尊', need: 1200 },
  { level: 15, title: '圣灵', need: 1500 },
]

export const MAX_LEVEL = LEVEL_TITLES.length

/** Reaching one of them is celebrated more. */
export const GREAT_LEVELS: readonly number[] = [5, 7, 9, 11, 13, 15]

const getLevelInfo = (level: number): LevelTitle => LEVEL_TITLES[level - 1] ?? LEVEL_TITLES[0]!

/** In the user's language. */
export const getLevelTitle = (level: number) => t(`mascot.levelTitle.${level}`, null, getLevelInfo(level).title)

/** Experience that leads out of a level; out of the last one none does. */
export const getLevelUpNeed = (level: number): number => (level >= MAX_LEVEL ? 999_999 : getLevelInfo(level + 1).need)

type Progress = Pick<MascotRecord, 'level' | 'qiYun'>

/** How far it has come to the next level, from 0 to 1. A grown pet has come all the way. */
export const partOfLevel = ({ level, qiYun }: Progress): number => (level >= MAX_LEVEL ? 1 : Math.min(1, qiYun / getLevelUpNeed(level)))

/** All that a pet has ever eaten. */
export const totalExperience = ({ level, qiYun }: Progress): number => LEVEL_TITLES.slice(0, level).reduce((total, { need }) => total + need, qiYun)

export function progressAt(experience: number): Progress {
  let level = 1
  let qiYun = experience
  for (; level < MAX_LEVEL && qiYun >= getLevelUpNeed(level); level++) qiYun -= getLevelUpNeed(level)
  return { level, qiYun }
}

/** A pet with so much more experience, and the levels that this brings. */
export function grow(pet: MascotRecord, gained: number) {
  const experience = totalExperience(pet) + gained
  const progress = progressAt(experience)
  const levelUps = LEVEL_TITLES.slice(pet.level, progress.level).map(({ level, title }) => ({ level, title }))
  return { pet: { ...pet, ...progress, experience }, levelUps }
}
