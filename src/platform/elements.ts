/** What lies on the screen, wherever it belongs. */
export const findAll = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]

/** What a finger would meet on its way down the window at this x, every `step` pixels. It passes through what `except` selects. */
export function findDown(x: number, step: number, except: string): Element[] {
  const heights = Array.from({ length: Math.floor(innerHeight / step) }, (_, at) => (at + 0.5) * step)
  return heights.flatMap((y) => document.elementsFromPoint(x, y).find((element) => !element.closest(except)) ?? [])
}
