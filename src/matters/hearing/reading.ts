import type { Locale } from '@/core/locales'

/** Words by what they mean, each list as one text: "chest, heart". A question mark stands for the question's end, in English a star for any ending. */
export type Words = Readonly<Record<string, string>>

const plain = (text: string) => text.normalize('NFKC').toLowerCase().replace(/[’‘`´]/g, "'")
const isSpaced = (locale: Locale) => locale === 'en-US'

/** The question as it is read: word by word, or sign by sign with a mark where one asks or draws breath. A sign keeps the space before it. */
function unitsOf(question: string, locale: Locale): string[] {
  const text = plain(question)
  if (isSpaced(locale)) return text.replace(/(\w)'(\w)/g, '$1$2').match(/[a-z0-9]+(\.\d+)*|[^a-z0-9\s]/g) ?? []
  return ` ${text}`.replace(/\s*[^\p{L}\p{N}.\s]+\s*/gu, (signs) => (signs.includes('?') ? '? ' : '| ')).replace(/\s+/g, ' ').match(/ ?\S/gu) ?? []
}

/** As the lists have it, whether people put spaces into it or not. */
const wordOf = (units: readonly string[], locale: Locale) => (isSpaced(locale) ? units.join(' ') : units.join('').replaceAll(' ', ''))
/** No word begins inside another: "눈밑이 자꾸" speaks of no "이자". */
const beginsInside = (units: readonly string[]) => !units[0]!.startsWith(' ') && units.some((unit) => unit.startsWith(' '))

// ---------- What the words mean ----------

const listOf = (words: string) => words.split(', ').filter(Boolean)

/** The words as they are found in a question. */
export const readyWords = (words: Words, locale: Locale): Words =>
  Object.fromEntries(Object.entries(words).map(([meaning, list]) => [meaning, listOf(list).map((word) => wordOf(unitsOf(word.replace('*', ''), locale), locale) + (word.endsWith('*') ? '*' : '')).join(', ')]))

/** From this length on hardly anybody says a word that no sentence has. */
const LONG: Readonly<Record<Locale, number>> = { 'zh-CN': 4, 'en-US': 3, 'ja-JP': 5, 'ko-KR': 4 }

/**
 * Without the words that say the same as their parts: who knows "snow" needs no "heavy snow". And without long ones that nobody
 * says, but where each counts.
 */
export function leanWords(words: Words, locale: Locale, said: readonly string[], counts: (meaning: string) => boolean): Words {
  const read = readerOf(words, locale)
  const gap = isSpaced(locale) ? ' ' : ''
  const textOf = (text: string) => gap + wordOf(unitsOf(text, locale), locale) + gap
  const all = said.map(textOf).join('?')
  const saysMore = (word: string) => String(read(word).sort()) !== String(read(word, unitsOf(word, locale).length - 1).sort())
  const isSaid = (word: string) => unitsOf(word, locale).length < LONG[locale] || all.includes(textOf(word))
  const isNeeded = (word: string, meaning: string) => word.endsWith('*') || (saysMore(word) && (counts(meaning) || isSaid(word)))
  return Object.fromEntries(Object.entries(words).map(([meaning, list]) => [meaning, listOf(list).filter((word) => isNeeded(word, meaning)).join(', ')]))
}

/**
 * Makes the function that tells what a question says, from words that are ready. The longest word counts, so that "打车" is no
 * blow: an idiom that is taken for something else needs only a place among the idioms.
 */
export function readerOf(words: Words, locale: Locale): (question: string, most?: number) => string[] {
  const meanings = new Map<string, string[]>()
  let longest = 1
  for (const [meaning, list] of Object.entries(words)) {
    for (const word of listOf(list)) {
      const others = meanings.get(word)
      if (others) others.push(meaning)
      else meanings.set(word, [meaning])
      longest = Math.max(longest, isSpaced(locale) ? word.split(' ').length : word.length)
    }
  }

  function meaningsOf(units: readonly string[]): string[] | undefined {
    const word = wordOf(units, locale)
    const known = meanings.get(word)
    if (!isSpaced(locale)) return beginsInside(units) ? undefined : known
    if (known) return known
    const last = units.at(-1)!
    for (let cut = 0; cut < last.length - 2; cut++) {
      const stem = meanings.get(`${word.slice(0, word.length - cut)}*`)
      if (stem) return stem
    }
    return last.length > 3 && last.endsWith('s') ? meanings.get(word.slice(0, -1)) : undefined
  }

  return (question, most = longest) => {
    // Few type the sign at the end: "吃药了没?" is heard without it, too, but not in "吃药了没反应".
    const units = [...unitsOf(question, locale), '?']
    const found = new Set<string>()
    for (let at = 0; at < units.length; ) {
      let size = Math.min(most, units.length - at)
      let meant: string[] | undefined
      while (size && !(meant = meaningsOf(units.slice(at, at + size)))) size--
      for (const meaning of meant ?? []) found.add(meaning)
      at += size || 1
    }
    return [...found]
  }
}

// ---------- What sounds through between the words ----------

export const PIECES = 65536

function hashOf(text: string): number {
  let hash = 2166136261
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619)
  hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d)
  return (hash ^ (hash >>> 12)) >>> 0
}

/** Changes with every letter of the text. */
export const markOf = (text: string) => hashOf(text).toString(36)

/** Pieces of one to three signs; in English words, pairs of words, and pieces of three and four letters. Each as a number. */
export function piecesOf(question: string, locale: Locale): number[] {
  const text = plain(question).replace(/(\w)'(\w)/g, '$1$2').replace(/\d+/g, '0').replace(/[^\p{L}\p{N}]+/gu, ' ').trim()
  const pieces = new Set<string>()
  const cut = (part: string, least: number, most: number) => {
    for (let size = least; size <= most; size++) for (let at = 0; at + size <= part.length; at++) pieces.add(part.slice(at, at + size))
  }
  if (isSpaced(locale)) {
    text.split(' ').forEach((word, i, all) => {
      pieces.add(`=${word}`)
      if (i) pieces.add(`=${all[i - 1]} ${word}`)
      cut(` ${word} `, 3, 4)
    })
  } else cut(locale === 'ko-KR' ? ` ${text} ` : ` ${text.replaceAll(' ', '')} `, 1, 3)
  pieces.delete(' ')
  return [...new Set([...pieces].map((piece) => hashOf(piece) % PIECES))]
}

// ---------- What is told in one breath ----------

/** How long it is, in signs. */
const BREATH: Readonly<Record<Locale, number>> = { 'zh-CN': 48, 'en-US': 144, 'ja-JP': 56, 'ko-KR': 62 }

/** A long story as one hears it, breath by breath, each beginning with the next clause. A short question is one breath. */
export function breathsOf(question: string, locale: Locale): string[] {
  const most = BREATH[locale]
  const clauses = (question.match(/[^,.!?;，。！？；、…\n]+[,.!?;，。！？；、…\n]*/g) ?? [question]).flatMap((clause) =>
    clause.length < 1.1 * most ? clause : clause.split(/(?<=\s)/).reduce<string[]>((parts, word) => ((parts.at(-1) + word).length > most ? [...parts, word] : [...parts.slice(0, -1), parts.at(-1) + word]), ['']),
  )
  const breaths: string[] = []
  for (let first = 0, end = 0; end < clauses.length; first++) {
    let breath = clauses[first]!
    for (end = first + 1; end < clauses.length && breath.length < 0.75 * most; end++) breath += clauses[end]
    breaths.push(breath)
  }
  return breaths
}

// ---------- Small numbers as letters ----------

/** From "]" to "}" no letter needs a second sign in the file. */
const ZERO = 'm'
const MOST = 16

export const lettersOf = (numbers: Iterable<number>) =>
  [...numbers].map((n) => String.fromCharCode(ZERO.charCodeAt(0) + Math.max(-MOST, Math.min(MOST, Math.round(n))))).join('')
export const numberAt = (letters: string, i: number) => letters.charCodeAt(i) - ZERO.charCodeAt(0)

/** Where most numbers are zero, they are counted. */
export const packed = (letters: string) => letters.replace(/m+/g, (zeros) => `${zeros.length}`)

/** Tells the numbers that aren't zero, each with its place. */
export function readPacked(letters: string, tell: (number: number, place: number) => void) {
  let zeros = 0
  for (let i = 0, place = 0; i < letters.length; i++) {
    const digit = letters.charCodeAt(i) - 48
    if (digit < 10) zeros = 10 * zeros + digit
    else {
      tell(numberAt(letters, i), (place += zeros))
      place++
      zeros = 0
    }
  }
}
