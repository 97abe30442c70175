/*
 * Checks, without a browser, the functions that decide what a step through the history makes of
 * the open pages. `pageOf` and `opened` build pages and stacks from short texts, and `told` turns
 * the frames back into such a text, so that before and after compare as plain lines. The later
 * tests use bare entries to check where the app goes and how an open layer changes the answer.
 */
import { expect, test } from 'vitest'
import { answerTo, type Arrival, hasWayBack, holdOf, type OpenPage, type OpenPages, prepare, show, wayTo } from './openPages'

/** As `list 1`: a page with its place in the history. A tab page begins with a capital. */
function pageOf(text: string): OpenPage {
  const [path = '', index] = text.split(' ')
  // The whole text is the key: `list 1` before and after is one history entry and gets uncovered,
  // while `result 1` in the place of `cast 1` is a new page.
  return { path, index: Number(index), key: text, tab: /^[A-Z]/.test(path) }
}

/** Pages that lie open, the last of them on top. */
function opened(text: string): OpenPages {
  // Splitting an empty text would give one page with an empty path and NaN as its index.
  const frames = text ? text.split(', ').map(pageOf) : []
  return { frames, top: frames.at(-1), index: frames.at(-1)?.index ?? 0, move: 'start' }
}
const told = ({ frames }: OpenPages) => frames.map(({ key }) => key).join(', ')

test.each<[what: string, before: string, next: string, after: string, move: string, arrival?: Arrival]>([
  ['the first page', '', 'Home 0', 'Home 0', 'start'],
  ['the first page after a reload, deep in the history', '', 'list 3', 'list 3', 'start'],
  ['a page opens', 'Home 0', 'list 1', 'Home 0, list 1', 'push'],
  ['back', 'Home 0, list 1, gua 2', 'list 1', 'Home 0, list 1', 'back'],
  ['two pages back', 'Home 0, list 1, gua 2', 'Home 0', 'Home 0', 'back'],
  ['back to a page from before the reload', 'gua 2', 'list 1', 'list 1', 'back'],
  ['forward, over one that was never opened again', 'Home 0', 'gua 2', 'Home 0, gua 2', 'push'],
  ['one page in place of another', 'Home 0, cast 1', 'result 1', 'Home 0, result 1', 'replace'],
  ['the same after a ceremony', 'Home 0, cast 1', 'result 1', 'Home 0, result 1', 'reveal', { isRevealed: true }],
  ['another tab', 'Home 0', 'Learn 0', 'Home 0, Learn 0', 'tab'],
  ['a tab that lies open', 'Home 0, Learn 0', 'Home 0', 'Home 0, Learn 0', 'tab'],
  ['a tab that lies open, from an entry of its own', 'Learn 0, Home 0, list 1', 'Learn 1', 'Learn 0, Home 0', 'tab'],
  ['everything begins anew', 'Home 0, Learn 0, list 1', 'Home 0', 'Home 0', 'back', { closesAll: true }],
  ['a page that the finger has drawn', 'Home 0, list 1', 'Home 0', 'Home 0', 'swipe', { isSwipe: true }],
  ['a link in place of the page, with a finger on it', 'Home 0, list 1', 'gua 1', 'Home 0, gua 1', 'replace', { isSwipe: true }],
])('%s', (_, before, next, after, move, arrival) => {
  const pages = show(opened(before), pageOf(next), arrival)
  expect([told(pages), pages.move, pages.index]).toEqual([after, move, pageOf(next).index])
  // Looked up by path, since an open tab keeps its old key: `Learn 1` uncovers the frame `Learn
  // 0`, while the index of the stack becomes 1.
  expect(pages.top).toBe(pages.frames.find(({ path }) => path === pageOf(next).path))
})

test('twelve covered pages stay alive, and the tabs', () => {
  const way = ['Home 0', ...Array.from({ length: 15 }, (_, place) => `gua${place + 1} ${place + 1}`)]
  const pages = way.map(pageOf).reduce<OpenPages>((before, next) => show(before, next), opened(''))
  // At index 15 the covered pages from 15 - 12 = 3 up to 14 stay, so `gua1` and `gua2` are gone.
  // `Home` stays as a tab.
  expect(told(pages)).toBe(['Home 0', ...way.slice(3)].join(', '))
})

test('a tab gets ready once, beneath the others', () => {
  const pages = prepare(opened('Home 0'), pageOf('Learn 0'))
  expect([told(pages), pages.top?.path]).toEqual(['Home 0, Learn 0', 'Home'])
  expect(prepare(pages, pageOf('Learn 0'))).toBe(pages)
})

// ---------- The history ----------

const entry = (index: number, holds?: true) => ({ key: 'any', index, holds })

// `steps` is the move to make before the new entry is written. From the held entry at 1 a
// replacement needs 0 - 1 = -1, or it would land one place above the first page.
test.each([
  ['push', entry(2), { steps: 0, index: 3 }],
  ['replace', entry(2), { steps: 0, index: 2 }],
  ['replace', entry(0), { steps: 0, index: 0 }],
  // Something lies over the first page.
  ['replace', entry(1, true), { steps: -1, index: 0 }],
  ['restart', entry(3), { steps: -3, index: 0 }],
  ['restart', entry(0), { steps: 0, index: 0 }],
] as const)('%s from %j: %j', (what, from, way) => {
  expect(wayTo(what, from)).toEqual(way)
})

test('the way back leads on from every page but the first', () => {
  expect([entry(0), entry(1), entry(1, true), entry(2)].map(hasWayBack)).toEqual([false, true, false, true])
})

// The number is the index of the page that is seen. With a sheet over the first page it is 1, the
// place of the sheet's own entry, so arriving at 0 counts as a step back.
test.each([
  ['back', 2, entry(1), false, 'open'],
  ['back, with a sheet open', 2, entry(1), true, 'dismiss'],
  ['forward, with a sheet open', 1, entry(2), true, 'open'],
  ['a link within a sheet', 1, entry(1), true, 'open'],
  ['back, with a sheet open on the first page', 1, entry(0), true, 'dismiss'],
  ['forward to where a sheet was open', 0, entry(1, true), false, 'go beneath'],
  ['back to where a sheet was open', 2, entry(1, true), false, 'go beneath'],
] as const)('%s', (_, index, arrivedAt, hasLayer, answer) => {
  expect(answerTo({ ...opened(''), index }, arrivedAt, hasLayer)).toBe(answer)
})

// An entry is taken only while the history and the page that is seen both stand at 0, so a second
// sheet adds none.
test.each([
  ['a sheet opens on the first page', 0, entry(0), true, 'take'],
  ['another one opens over it', 1, entry(1, true), true, undefined],
  ['both are closed', 1, entry(1, true), false, 'leave'],
  ['a sheet opens on another page', 1, entry(1), true, undefined],
  ['it is closed', 1, entry(1), false, undefined],
  // The history is already at the first page, and the one before is still seen.
  ['a sheet opens while the first page comes back', 1, entry(0), true, undefined],
] as const)('%s', (_, index, at, hasLayer, hold) => {
  expect(holdOf({ ...opened(''), index }, at, hasLayer)).toBe(hold)
})
