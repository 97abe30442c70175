import type { Locale } from '@/core/locales'

/** All characters of Japanese print; what is written only in China is not among them. */
const japanese = new Set(
  Array.from({ length: 0xffff - 0x8140 }, (_, i) => new TextDecoder('shift_jis').decode(Uint8Array.of((0x8140 + i) >> 8, (0x8140 + i) & 255))).join(''),
)

/** For tests: whether a text in this language has words of another. */
export const hasForeignWords: Readonly<Record<Exclude<Locale, 'zh-CN'>, (text: string) => boolean>> = {
  'en-US': (text) => /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Hangul}]/u.test(text),
  'ja-JP': (text) =>
    /[a-z\p{Script=Hangul}]/iu.test(text.replace(/AI|BOX/g, '')) || (text.match(/\p{Script=Han}/gu) ?? []).some((char) => !japanese.has(char)),
  // A trigram's name brings its character along.
  'ko-KR': (text) => /[a-z\p{Script=Han}\p{Script=Hiragana}]/iu.test(text.replace('AI', '').replace(/\([乾兌離震巽坎艮坤]\)/g, '')),
}
