import type { Locale } from './locales'

/** All characters of Japanese print, and those that only the names of three hexagrams bring. What is written only in China is not among them. */
const japanese = new Set(
  '睽嗑姤' + Array.from({ length: 0xffff - 0x8140 }, (_, i) => new TextDecoder('shift_jis').decode(Uint8Array.of((0x8140 + i) >> 8, (0x8140 + i) & 255))).join(''),
)

/** What is written alike in every language. */
const own = (text: string) => text.replace(/AI|BOX/g, '')

/** For tests: whether a text in this language has words of another. */
export const speaksAnotherLanguage: Readonly<Record<Locale, (text: string) => boolean>> = {
  'zh-CN': (text) => /[a-z\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/iu.test(own(text)),
  'en-US': (text) => /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Hangul}]/u.test(text),
  'ja-JP': (text) => /[a-z\p{Script=Hangul}]/iu.test(own(text)) || (text.match(/\p{Script=Han}/gu) ?? []).some((char) => !japanese.has(char)),
  // The name of a trigram or a hexagram brings its characters along: 못(兌).
  'ko-KR': (text) => /[a-z\p{Script=Han}\p{Script=Hiragana}]/iu.test(own(text).replace(/(?<=\p{Script=Hangul})\(\p{Script=Han}+\)/gu, '')),
}
