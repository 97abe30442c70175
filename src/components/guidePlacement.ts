export type GuideSide = 'top' | 'bottom' | 'left' | 'right' | 'center'

export interface Box {
  left: number
  top: number
  width: number
  height: number
}

/** Where the card may stand, and whether it stands at the lower end of that place. */
interface GuidePlace extends Box {
  atEnd: boolean
}

const SIDE_EDGE = 16
const END_EDGE = 10
/** A side has room for the card when this much is left over; above and below, the card then stands a little farther off. */
const MARGIN = 15
const DISTANCE = { x: MARGIN, y: MARGIN + 10 }
/** What a card usually takes. */
const CARD = { width: 280, height: 340 }

/** So much of an element must be seen for a guide to point at it. */
const SEEN = 240

const within = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)

/** The wanted side, unless the card has no room there. "center" means below, come what may. */
function chooseSide(wanted: GuideSide, fits: Record<Exclude<GuideSide, 'center'>, boolean>) {
  if (wanted === 'top') return fits.top ? 'top' : 'bottom'
  if (wanted === 'bottom') return fits.bottom ? 'bottom' : 'top'
  if (wanted === 'center') return 'bottom'
  return fits.left || fits.right ? wanted : 'bottom'
}

/** Finds the place of a guide's card beside an element. `screen` is what bars and notches leave free. */
export function placeGuideCard(element: Box, screen: Box, wanted: GuideSide = 'bottom'): GuidePlace {
  const least = { x: screen.left + SIDE_EDGE, y: screen.top + END_EDGE }
  const most = { x: screen.left + screen.width - SIDE_EDGE, y: screen.top + screen.height - END_EDGE }
  const width = Math.min(CARD.width, most.x - least.x)
  const height = Math.min(CARD.height, Math.max(0, most.y - least.y - 40))
  const end = { x: element.left + element.width, y: element.top + element.height }

  const fits = {
    top: element.top - least.y >= height + MARGIN,
    bottom: most.y - end.y >= height + MARGIN,
    left: element.left - least.x >= width + MARGIN,
    right: most.x - end.x >= width + MARGIN,
  }
  const side = chooseSide(wanted, fits)
  const middle = { x: element.left + (element.width - width) / 2, y: element.top + (element.height - height) / 2 }
  const corner = {
    top: { x: middle.x, y: element.top - height - DISTANCE.y },
    bottom: { x: middle.x, y: end.y + DISTANCE.y },
    left: { x: element.left - width - DISTANCE.x, y: middle.y },
    right: { x: end.x + DISTANCE.x, y: middle.y },
  }[side]

  const left = Math.round(within(corner.x, least.x, most.x - width))
  const top = Math.round(within(corner.y, least.y, most.y - height))
  const atEnd = side === 'top' && fits.top
  return atEnd ? { left, width, top: least.y, height: top + height - least.y, atEnd } : { left, width, top, height: most.y - top, atEnd }
}

/** How low an element lies best, so that a card of this height stands above it and covers nothing. Undefined where too little of the element would be seen. */
export function findTopUnderCard(cardHeight: number, screen: Box): number | undefined {
  const top = screen.top + END_EDGE + Math.max(cardHeight, CARD.height) + DISTANCE.y
  return screen.top + screen.height - top < SEEN ? undefined : top
}
