/*
 * Holds the tables of pets, gear, frames, badges and foods against the pictures on disk, then pins
 * the rules for forms and tricks. Ids from each table go through the same functions that build
 * picture paths for the app, and the paths without a file must come out as an empty list, so a
 * failure names what lacks its picture.
 */
import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { HIDDEN_ACHIEVEMENTS, VISIBLE_ACHIEVEMENTS } from '../achievements/achievementTable'
import { pictureOfBadge } from '../badgePictures'
import { FOODS, pictureOfFood } from '../feeding/foods'
import { ACHIEVEMENT_AVATAR_FRAMES, USER_AVATAR_FRAMES } from '../frames/userAvatarFrames'
import { EQUIPMENT_SETS } from '../gear/equipmentSets'
import { SHOP_ITEMS } from '../gear/shopItems'
import { MONTHLY_CONFIG } from '../gifts/monthlyConfig'
import { SIGNIN_CONFIG } from '../gifts/signinConfig'
import { MASCOT_LIST } from '../pet/petTable'
import { TITLE_CONFIG } from '../titles/titleTable'
import { formShown, pictureOf } from './forms'
import { FRAME_LOOKS } from './frameLooks'
import { findLook, pictureOfLook } from './gearLooks'
import { tricksOf } from './tricks'

/**
 * The path is relative to the working directory: run from anywhere but the folder that holds
 * public, every picture counts as missing.
 */
const isMissing = (picture: string) => !existsSync(`public/${picture}`)

test('all that a pet can be and wear has been drawn, and so have all frames', () => {
  const pets = MASCOT_LIST.flatMap(({ id }) => [0, 1, 2, 3, 4].map((form) => pictureOf(id, form)))
  expect(new Set(pets).size).toBe(pets.length)
  expect([...pets, pictureOf('tuan', 5), pictureOf('dragon', 3)].filter(isMissing)).toEqual([])

  const gear = [...Object.values(SHOP_ITEMS).flat().map(({ id }) => id), 'ruixiang_ziqi', ...EQUIPMENT_SETS.map(({ setBonus }) => setBonus)]
  const pictures = gear.map((id) => pictureOfLook(findLook(id)))
  // Ids may share a picture, since findLook redirects some halos, as lingguang_caihong to
  // halo-nishang. A new piece with a picture of its own raises this number.
  expect(new Set(pictures).size).toBe(44)
  expect(pictures.filter(isMissing)).toEqual([])

  const frames = [...USER_AVATAR_FRAMES, ...ACHIEVEMENT_AVATAR_FRAMES].map(({ id }) => id)
  // Order counts too: the looks must stand as the frames do in their two lists, those of
  // achievements last.
  expect(Object.keys(FRAME_LOOKS)).toEqual(frames)
  expect(frames.filter((id) => isMissing(`static/package-mascot/frames/${id}.svg`))).toEqual([])
})

test('every badge and food that a table names has its picture', () => {
  const icons = [...SIGNIN_CONFIG.rewards, ...MONTHLY_CONFIG.rewards, ...Object.values(TITLE_CONFIG)].map(({ icon }) => icon)
  const badges = [...VISIBLE_ACHIEVEMENTS, ...HIDDEN_ACHIEVEMENTS].map(({ badge }) => badge)
  expect([...new Set([...icons, ...badges])].filter((sign) => isMissing(pictureOfBadge(sign)))).toEqual([])
  expect(FOODS.filter(({ id }) => isMissing(pictureOfFood(id)))).toEqual([])
})

// Each row holds pet, level, chosen form and, in some, the gift of the true form. A choice too
// high for the level falls back, as 4 to 2 at level 7, while the true form needs the gift but no
// level.
test.each([
  ['a form that is still closed', ['jiu', 2, 3], 0],
  ['one that is closed at a higher level', ['jiu', 7, 4], 2],
  ['a lower one than allowed', ['jiu', 15, 1], 1],
  ['the true form of another pet', ['jiu', 12, 5, true], 3],
  ['the true form without the gift', ['tuan', 15, 5, false], 4],
  ['the true form', ['tuan', 1, 5, true], 5],
] as const)('the user chooses %s', (_, [pet, level, chosen, hasTrueForm], form) => {
  expect(formShown(pet, level, chosen, hasTrueForm)).toBe(form)
})

test('a pet learns to answer in nine ways', () => {
  // Level 9 teaches nothing: flip comes at 8 and spin at 10.
  expect([1, 8, 9, 10].map((level) => tricksOf(level).length)).toEqual([1, 8, 8, 9])
  // The order is that of TRICKS, not of the skin's own list.
  expect([tricksOf(4, 'action_dance'), tricksOf(10, 'action_dance')]).toEqual([['bounce'], ['bounce', 'wiggle', 'spin']])
  // Spin is not yet known at level 4, so nothing of the skin is left and all known tricks serve.
  expect(tricksOf(4, 'action_spin')).toEqual(tricksOf(4))
})
