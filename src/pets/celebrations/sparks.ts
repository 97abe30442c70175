/** Where it is, and how far its points reach. */
export type Spark = readonly [x: number, y: number, reach: number]

/** The outline of a four-pointed spark. */
export const sparkPath = ([x, y, r]: Spark) =>
  `M${x} ${y - r}q${r / 7} ${r * 0.86} ${r} ${r}q${-r * 0.86} ${r / 7} ${-r} ${r}q${-r / 7} ${-r * 0.86} ${-r} ${-r}q${r * 0.86} ${-r / 7} ${r} ${-r}Z`
