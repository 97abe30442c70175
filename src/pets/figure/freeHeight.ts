/** In pixels from the window's upper edge. */
interface Span {
  top: number
  bottom: number
}

/** In pixels. The pet touches nothing. */
const GAP = 8

/** Where something so high lies free: as near to the wanted place as can be, between the limits. Undefined where there is no room. */
export function findFreeHeight(wanted: number, height: number, limits: Span, taken: readonly Span[]): number | undefined {
  const isFree = (y: number) => y >= limits.top && y + height <= limits.bottom && taken.every(({ top, bottom }) => y >= bottom || y + height <= top)
  const edges = taken.flatMap(({ top, bottom }) => [top - height - GAP, bottom + GAP])
  return [wanted, ...edges].filter(isFree).toSorted((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted))[0]
}
