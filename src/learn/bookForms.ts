import type { Locale } from '@/core/locales'
import type { OPERATOR } from '@/core/operator'

/** A passage of the book as it is stored. English has no original, and only Chinese explains. */
export interface Passage {
  original?: string
  translation?: string
  explanation?: string
}

/** One of the texts that a passage is shown as. */
export interface Block {
  /** Stands over the text; begins with a sign. */
  heading?: string
  /** Stands at the beginning of the text. */
  label?: string
  text: string
  isClassic?: boolean
}

/** A paragraph of one line that ends without a stop. */
export const isHeading = (paragraph: string) => !paragraph.includes('\n') && /\P{P}$/u.test(paragraph)

type Maker = (typeof OPERATOR)['en-US']

/** How a language numbers things and puts a passage together. */
interface BookForms {
  number: (number: number) => string
  chapter: (number: number, title: string) => string
  blocks: (passage: Passage) => Block[]
  /** The last line of the editorial note: who hands the teaching on. */
  credit: (maker: Maker) => Passage
}

// ---------- Numerals, from 0 to 99 ----------

const HANZI = [...'零一二三四五六七八九十']
const HANGUL = [...'영일이삼사오육칠팔구십']
const ROMAN = ['', 'I', 'II', 'III', 'IV', 'V', 'VI', 'VII', 'VIII', 'IX']
const ROMAN_TENS = ['', 'X', 'XX', 'XXX', 'XL', 'L', 'LX', 'LXX', 'LXXX', 'XC']

function inDigits(number: number, digits: readonly string[]): string {
  const tens = Math.floor(number / 10)
  const ones = number % 10
  if (!tens) return digits[number]!
  return (tens > 1 ? digits[tens]! : '') + digits[10]! + (ones ? digits[ones]! : '')
}

const inHanzi = (number: number) => inDigits(number, HANZI)
const inRoman = (number: number) => ROMAN_TENS[Math.floor(number / 10)]! + ROMAN[number % 10]! || '0'

// ---------- Languages ----------

export const BOOK_FORMS: Readonly<Record<Locale, BookForms>> = {
  'zh-CN': {
    number: inHanzi,
    chapter: (number, title) => `${inHanzi(number)}、${title}`,
    blocks: ({ original = '', translation = '', explanation = '' }) => [
      { heading: '📜 原文', text: original, isClassic: true },
      { heading: '💬 白话译文', text: translation },
      { heading: '💡 核心解释', text: explanation },
    ],
    credit: ({ brand, studio1 }) => ({ original: `${brand}、${studio1}传习。` }),
  },
  'en-US': {
    number: String,
    chapter: (number, title) => `${inRoman(number)}. ${title}`,
    blocks: ({ translation = '' }) => [{ text: translation, isClassic: true }],
    credit: ({ brand, studio1 }) => ({ translation: `Handed on by ${brand} & ${studio1}.` }),
  },
  'ja-JP': {
    number: inHanzi,
    chapter: (number, title) => `${inHanzi(number)}、${title}`,
    blocks: ({ original = '', translation = '' }) => [
      { text: original, isClassic: true },
      { label: '【現代語訳】', text: translation },
    ],
    credit: ({ brand, studio1 }) => ({ original: `${brand}、${studio1}伝習。`, translation: `この教えを${brand}と${studio1}が伝える。` }),
  },
  'ko-KR': {
    number: String,
    chapter: (number, title) => `${inDigits(number, HANGUL)}(${inHanzi(number)})·${title}`,
    blocks: ({ original = '', translation = '' }) => [
      { text: original, isClassic: true },
      { label: '역문(譯文): ', text: translation },
    ],
    credit: ({ brand, studio1 }) => ({ original: `${brand}、${studio1}傳習。`, translation: `이 배움을 전하는 곳은 ${brand}, ${studio1}이다.` }),
  },
}
