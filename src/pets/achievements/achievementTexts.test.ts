/*
 * Registers the achievement, title and shop texts found as JSON files, then checks in each locale
 * that every achievement, visible or hidden, has a title, a description and a reward line in the
 * right language. The packs are registered while the module loads, before any test switches the
 * locale.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { useFakeStorage } from '@/platform/fakeStorage'
import { HIDDEN_ACHIEVEMENTS, VISIBLE_ACHIEVEMENTS } from './achievementTable'
import { getAchievementTexts } from './achievementTexts'

const packs = import.meta.glob('../texts/{achievements,titles,dataShop}.*.json', { eager: true, import: 'default' })

for (const [path, pack] of Object.entries(packs)) {
  // `../texts/titles.ja-JP.json` gives the namespace `titles` and the locale `ja-JP`.
  const [, namespace, locale] = /(\w+)\.([\w-]+)\.json$/.exec(path)!
  registerParts({ [locale!]: { [namespace!]: pack } })
}

const LONGEST = {
  'zh-CN': '500气运+「周年达人」称号+特殊用户头像框',
  'en-US': '500 Fortune + “Once Around the Sun” title + special avatar frame',
  'ja-JP': '気運500＋「太陽ひとめぐり」の称号＋特別なアイコン枠',
  'ko-KR': '기운 500 + 「해 한 바퀴」 칭호 + 특별 아바타 프레임',
}

beforeAll(() => void useFakeStorage())

test.each(LOCALE_CODES)('in %s every achievement says what it is and what it brings', async (locale) => {
  await init('zh-CN')
  await setLocale(locale)
  const written = [...VISIBLE_ACHIEVEMENTS, ...HIDDEN_ACHIEVEMENTS].flatMap(({ id }) => Object.values(getAchievementTexts(id)))
  // A text that nobody has written is shown by its key, a thing without a name by its Chinese one.
  const faults = written.filter((text) => !text || text.includes('achievements.') || (locale !== 'zh-CN' && locale !== 'ja-JP' && /[\u4e00-\u9fff]/.test(text)))
  expect(faults).toEqual([])
  // Two joining signs with only space between them, as in `A + + B`, must not be left in a line.
  expect(written.filter((text) => /[+＋]\s*[+＋]/.test(text))).toEqual([])
  expect(getAchievementTexts('checkin_365').reward).toBe(LONGEST[locale])
})
