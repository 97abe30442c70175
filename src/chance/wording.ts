import { hashString } from './userSeed'

/** Mixes the bits of a hash twice: after one time, names that differ in their last letter still come out in a row. */
function mixed(hash: number) {
  const once = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b)
  const twice = Math.imul(once ^ (once >>> 13), 0xc2b2ae35)
  return (twice ^ (twice >>> 16)) >>> 0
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
