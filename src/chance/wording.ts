import { hashString } from './userSeed'

/** Mixes the bits of a hash twice: after one time, names that differ in their last letter still come out in a row. */
function mixed(hash: number) {
  const once = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b)
  const twice = Math.imul(once ^ (once >>> 13), 0xc2b2ae35)
  return (twice ^ (twice >>> 16)) >>> 0
}

/**
 * With what readings have begun, each as the name of its texts, the number of the way, and a mark of the sentence, which other
 * texts may share. So it is the same way in any language.
 */
export interface Begun {
  /** This reading, when it was read before. */
  own?: string
  /** Those before it, the newest first. */
  before?: readonly string[]
}

export type Wording = ReturnType<typeof wordingOf>

/** Where a thing can be said in several ways, the cast chooses: the same one always says the same, and two seldom do. */
export function wordingOf(cast: string, { own = '', before = [] }: Begun = {}) {
  const drawn = (what: string) => mixed(hashString(`${cast} ${what}`))

  return {
    one: <T>(what: string, ways: readonly T[]): T => ways[drawn(what) % ways.length]!,

    /** So many of them, in their order. */
    some<T>(what: string, ways: readonly T[], count: number): T[] {
      const places = ways.map((_, place) => place).sort((a, b) => drawn(`${what} ${a}`) - drawn(`${what} ${b}`))
      return places.slice(0, count).sort((a, b) => a - b).map((place) => ways[place]!)
    },

    /** The sentence to begin with, by its place: none that was read lately while there is another, else the one that was read longest ago. */
    first(name: string, sentences: readonly string[]): { place: number; begun: string } {
      const ways = sentences.map((_, step) => {
        const place = (drawn('answer') + step) % sentences.length
        const [start, end] = [`${name} ${place} `, ` ${mixed(hashString(sentences[place]!)).toString(36)}`]
        const readings = before.findIndex((begun) => begun.startsWith(start) || begun.endsWith(end))
        return { place, begun: name + ` ${place}` + end, isOwn: own.startsWith(start), age: readings < 0 ? Infinity : readings }
      })
      return ways.find(({ isOwn }) => isOwn) ?? ways.reduce((best, way) => (way.age > best.age ? way : best))
    },
  }
}
