/** The ways in which a pet answers a tap, each from a level on. */
const TRICKS = { jump: 1, blink: 2, pulse: 3, bounce: 4, tilt: 5, wiggle: 6, shake: 7, flip: 8, spin: 10 }

export type Trick = keyof typeof TRICKS

/** What a pet does that has learned a way of its own. */
const ACTION_SKINS: Readonly<Record<string, readonly Trick[]>> = {
  action_jump: ['jump', 'bounce'],
  action_spin: ['spin'],
  action_dance: ['wiggle', 'spin', 'bounce'],
  action_fly: ['jump', 'spin'],
}

export function tricksOf(level: number, actionSkin = ''): readonly Trick[] {
  const known = (Object.keys(TRICKS) as Trick[]).filter((trick) => level >= TRICKS[trick])
  const own = known.filter((trick) => ACTION_SKINS[actionSkin]?.includes(trick))
  return own.length ? own : known
}
