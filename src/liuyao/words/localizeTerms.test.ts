/*
 * Checks localizeTerms on short Chinese texts in four languages, then on the full list of phrases,
 * and the lookups for relations and beasts. Just the term and phrase files are loaded. The outer
 * beforeAll registers them and runs init before each group switches to its own locale.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import { getRaw, init, setLocale, t } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { beastLabel, liuqinLabel, localizeTerms } from './localizeTerms'

const files = import.meta.glob<Record<string, unknown>>('../texts/liuyao{Terms,Phrases}.*.json', { eager: true, import: 'default' })

beforeAll(async () => {
  registerFiles(files)
  await init('zh-CN')
})

// Longer words must win over the characters in them: 子 is Rat, but 子孙 is Offspring and 申子辰水局 a
// single phrase. JiaRat shows that no blank is put between stem and branch here; engineText does
// that beforehand.
describe.each([
  {
    locale: 'zh-CN',
    said: { '': '', 官鬼: '官鬼', '用神（旺）。': '用神（旺）。' },
  },
  {
    locale: 'en-US',
    said: {
      官鬼子: 'Officials Rat',
      世爻官鬼: 'Self line Officials',
      世爻官鬼子: 'Self line Officials Rat',
      甲子: 'JiaRat',
      子月: 'Rat month',
      子: 'Rat',
      子孙: 'Offspring',
      申子辰水局: 'Monkey, Rat and Dragon (Water)',
      离: 'Fire',
      '用神（旺）': 'Focus God (flourishing)',
      '用神。': 'Focus God. ',
      发: 'hair',
      上爻: 'line 6',
    },
  },
  {
    locale: 'ja-JP',
    said: { 离: '離', '，': '、', 子孙: '子孫', '用神（旺）；世爻': '用神（旺）、世爻', 用神偏旺: '用神やや旺', 变卦: '変卦', 龙: '竜' },
  },
  {
    locale: 'ko-KR',
    said: { '（旺）': '(왕)', 离: '리', 乾: '하늘(乾)', 用神偏旺: '용신이 다소 강함', 休囚: '휴수' },
  },
])('terms in $locale', ({ locale, said }) => {
  beforeAll(() => setLocale(locale))

  test.each(Object.entries(said))('%s is %s', (text, expected) => {
    expect(localizeTerms(text)).toBe(expected)
  })

  test('no later step spoils the words of an earlier one', () => {
    const phrases = Object.entries(getRaw<Record<string, string>>('liuyaoPhrases.phrases', {}))
    // Each phrase given alone must come out exactly as its rendering. Chinese is left out of the
    // comparison.
    const spoilt = phrases.filter(([source, rendering]) => locale !== 'zh-CN' && localizeTerms(source) !== rendering)
    expect(spoilt).toEqual([])
  })

  test('the names of relations and spirits come from the terms', () => {
    expect(liuqinLabel('妻财')).toBe(t('liuyaoTerms.liuqin.妻财'))
    expect(beastLabel('腾蛇')).toBe(t('liuyaoTerms.beast.腾蛇'))
    // A beast without a term comes back unchanged.
    expect(beastLabel('麒麟')).toBe('麒麟')
  })
})
