import { hashString } from './userSeed'

/** Mixes the bits of a hash, so that its remainders don't follow the last letter alone. */
function mixed(hash: number) {
  const once = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d)
  return (once ^ (once >>> 12)) >>> 0
}

export type Wording = ReturnType<typeof wordingOf>

/** Where a thing can be said in several ways, the cast chooses: the same one always says the same, and two seldom do. */
export function wordingOf(cast: string) {
  const drawn = (what: string) => mixed(hashString(`${cast} ${what}`))

  return {
    one: <T>(what: string, ways: readonly T[]): T => ways[drawn(what) % ways.length]!,

    /** So many of them, in their order. */
    some<T>(what: string, ways: readonly T[], count: number): T[] {
      const places = ways.map((_, place) => place).sort((a, b) => drawn(`${what} ${a}`) - drawn(`${what} ${b}`))
      return places.slice(0, count).sort((a, b) => a - b).map((place) => ways[place]!)
    },
  }
}
