/** A phone at one moment: what the user has gained, and what he has chosen. */
export interface Sight {
  facts: ReadonlySet<string>
  choices: readonly string[]
}

/** What a reading told went with the reading. */
const readingOf = (fact: string) => `reading ${fact.split(' ')[1]}`

/** Writes down whatever the user gains and gives up, and finds fault with whatever takes more from him. */
export class Ledger {
  private readonly gained = new Set<string>()
  private readonly givenUp = new Set<string>()
  /** It lay in one place alone when that was cleared, so nobody could save it. */
  private readonly gone = new Set<string>()
  /** For each choice those that it has replaced. They never come back. */
  private readonly replaced = new Map<string, ReadonlySet<string>>()

  /** `isElsewhere`: whether another phone or the cloud has something as well. */
  constructor(private readonly isElsewhere: (fact: string) => boolean) {}

  /** What the second lacks, though the user hasn't given it up. */
  missing = (before: Iterable<string>, now: ReadonlySet<string>) =>
    [...before].filter((fact) => !now.has(fact) && !this.givenUp.has(fact) && !this.givenUp.has(readingOf(fact)))

  private replace(before: string, now: string) {
    if (now !== before) this.replaced.set(now, new Set([before, ...(this.replaced.get(before) ?? []), ...(this.replaced.get(now) ?? [])]))
  }

  /** The user has done something. */
  deed(before: Sight, now: Sight) {
    for (const fact of before.facts) if (!now.facts.has(fact)) this.givenUp.add(fact)
    for (const fact of now.facts) {
      if (before.facts.has(fact)) continue
      this.gained.add(fact)
      this.gone.delete(fact)
    }
    now.choices.forEach((choice, at) => this.replace(before.choices[at]!, choice))
  }

  /** A phone or the cloud has been cleared or written over. */
  cleared(before: ReadonlySet<string>, now: ReadonlySet<string>) {
    for (const fact of this.missing(before, now)) if (!this.isElsewhere(fact)) this.gone.add(fact)
  }

  /** The phone has taken something from the cloud. */
  exchange(before: Sight, now: Sight) {
    const lost = this.missing(before.facts, now.facts)
    if (lost.length) throw new Error(`An exchange took from a phone: ${lost.join(', ')}`)
    now.choices.forEach((choice, at) => {
      const old = before.choices[at]!
      if (choice !== old && this.replaced.get(old)?.has(choice)) throw new Error(`An exchange undid the choice "${old}" for "${choice}"`)
      this.replace(old, choice)
    })
  }

  /** All that must still be there, and isn't. */
  lost = (now: ReadonlySet<string>) => this.missing(this.gained, now).filter((fact) => !this.gone.has(fact))
}
