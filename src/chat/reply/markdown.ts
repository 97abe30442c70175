/** What an answer is made of. It is shown as parts of the page, and never as HTML that somebody else has written. */
export type Inline = string | { kind: 'strong' | 'em' | 'code'; parts: readonly Inline[] } | { kind: 'link'; parts: readonly Inline[]; address: string; host: string }

export type Block =
  | { kind: 'heading'; level: number; parts: readonly Inline[] }
  | { kind: 'text'; parts: readonly Inline[] }
  | { kind: 'list'; start?: number; items: readonly (readonly Block[])[] }
  | { kind: 'quote'; blocks: readonly Block[] }
  | { kind: 'table'; rows: readonly (readonly (readonly Inline[])[])[] }
  | { kind: 'code'; text: string }
  | { kind: 'rule' }

// ---------- Within a line ----------

/** Code, bold, slanted, a link. Bold words may still be on their way, and begin before they end. */
const MARKED = /`([^`\n]+)`|(?:\*\*|__)(\S(?:.*?\S)??)(?:\*\*|__|$)|\*([^\s*](?:[^*\n]*[^\s*])?)\*|\[([^\]\n]+)\]\(((?:[^()\s]|\([^()\s]*\))+)\)/m

/** The address of a site, which is all that a link may open. */
function siteOf(address: string): URL | undefined {
  try {
    const url = new URL(address)
    return /^https?:$/.test(url.protocol) ? url : undefined
  } catch {
    return undefined
  }
}

function marked([, code, strong, em, label, address]: RegExpExecArray): Inline[] {
  if (code) return [{ kind: 'code', parts: [code] }]
  if (strong) return [{ kind: 'strong', parts: parseInline(strong) }]
  if (em) return [{ kind: 'em', parts: parseInline(em) }]
  const site = siteOf(address!)
  return site ? [{ kind: 'link', parts: parseInline(label!), address: site.href, host: site.host }] : parseInline(label!)
}

function parseInline(text: string): Inline[] {
  const parts: Inline[] = []
  let rest = text
  for (let found = MARKED.exec(rest); found; found = MARKED.exec(rest)) {
    if (found.index) parts.push(rest.slice(0, found.index))
    parts.push(...marked(found))
    rest = rest.slice(found.index + found[0].length)
  }
  return rest ? [...parts, rest] : parts
}

// ---------- Line by line ----------

const FENCE = /^\s*```/
const HEADING = /^\s{0,3}(#{1,6})\s+(.*)/
const RULE = /^\s*(?:-{3,}|\*{3,}|_{3,})\s*$/
const QUOTE = /^\s{0,3}>\s?/
const ITEM = /^(\s*)(?:[-*+•]|(\d{1,9})[.)])\s+/
const ROW = /^\s*\|(.*)\|\s*$/
const TABLE_RULE = /^[\s|:-]+$/

/** A model that loops may write thousands of marks in a row. What lies deeper is shown as it was written. */
const DEEPEST = 12

type Lines = readonly string[]
type Taken = [block: Block, end: number]

/** Where the lines end that belong together from the given one on. */
function endOf(lines: Lines, from: number, belongs: (line: string, at: number) => boolean): number {
  let at = from
  while (at < lines.length && belongs(lines[at]!, at)) at++
  return at
}

const isAlone = (line: string) => HEADING.test(line) || RULE.test(line)
const isTable = (lines: Lines, at: number) => ROW.test(lines[at]!) && ROW.test(lines[at + 1] ?? '') && TABLE_RULE.test(lines[at + 1]!)

/** Whether something begins here that is no plain text. */
const isStart = (lines: Lines, at: number, depth: number) =>
  FENCE.test(lines[at]!) || isAlone(lines[at]!) || isTable(lines, at) || (depth < DEEPEST && (QUOTE.test(lines[at]!) || ITEM.test(lines[at]!)))

function takeFence(lines: Lines, from: number): Taken {
  const end = endOf(lines, from + 1, (line) => !FENCE.test(line))
  return [{ kind: 'code', text: lines.slice(from + 1, end).join('\n') }, end + 1]
}

function takeLine(line: string): Block {
  const [, marks, words] = HEADING.exec(line) ?? []
  return marks ? { kind: 'heading', level: marks.length, parts: parseInline(words!.replace(/\s+#+\s*$/, '')) } : { kind: 'rule' }
}

function takeQuote(lines: Lines, from: number, depth: number): Taken {
  const end = endOf(lines, from, (line) => QUOTE.test(line))
  return [{ kind: 'quote', blocks: parseLines(lines.slice(from, end).map((line) => line.replace(QUOTE, '')), depth + 1) }, end]
}

function takeTable(lines: Lines, from: number): Taken {
  const end = endOf(lines, from, (line) => ROW.test(line))
  const rows = lines.slice(from, end).filter((_, at) => at !== 1)
  return [{ kind: 'table', rows: rows.map((row) => ROW.exec(row)![1]!.split('|').map((cell) => parseInline(cell.trim()))) }, end]
}

function takeList(lines: Lines, from: number, depth: number): Taken {
  const [, indent, number] = ITEM.exec(lines[from]!)!
  const margin = indent!.length
  const isNext = (line: string) => {
    const item = ITEM.exec(line)
    return item !== null && item[1]!.length <= margin + 1 && Boolean(item[2]) === Boolean(number)
  }
  const items: string[][] = []
  const end = endOf(lines, from, (line) => {
    if (isNext(line)) return items.push([line.replace(ITEM, '')]) > 0
    if (!line.trim() || isAlone(line) || FENCE.test(line)) return false
    return items.at(-1)!.push(line) > 0
  })
  return [{ kind: 'list', ...(number && { start: Number(number) }), items: items.map((item) => parseLines(item, depth + 1)) }, end]
}

function takeText(lines: Lines, from: number, depth: number): Taken {
  const end = endOf(lines, from + 1, (line, at) => line.trim() !== '' && !isStart(lines, at, depth))
  return [{ kind: 'text', parts: parseInline(lines.slice(from, end).join('\n')) }, end]
}

function takeBlock(lines: Lines, at: number, depth: number): Taken {
  const line = lines[at]!
  if (FENCE.test(line)) return takeFence(lines, at)
  if (isAlone(line)) return [takeLine(line), at + 1]
  if (isTable(lines, at)) return takeTable(lines, at)
  if (!isStart(lines, at, depth)) return takeText(lines, at, depth)
  return (QUOTE.test(line) ? takeQuote : takeList)(lines, at, depth)
}

function parseLines(lines: Lines, depth = 0): Block[] {
  const blocks: Block[] = []
  for (let at = 0; at < lines.length; ) {
    if (!lines[at]!.trim()) {
      at++
      continue
    }
    const [block, end] = takeBlock(lines, at, depth)
    blocks.push(block)
    at = end
  }
  return blocks
}

// ---------- While it arrives ----------

/** The blocks of a text as far as it has come. Those of `closed` stay as they are, whatever comes. */
interface Parsed {
  closed: readonly Block[]
  /** The text of them. */
  text: string
  open: readonly Block[]
}

export const NOTHING: Parsed = { closed: [], text: '', open: [] }

/** Where the last empty line ends that isn't inside of code. Nothing before it changes any more. */
function closedLength(text: string): number {
  let length = 0
  let end = 0
  let isCode = false
  for (const line of text.split(/(?<=\n)/)) {
    length += line.length
    if (FENCE.test(line)) isCode = !isCode
    if (!isCode && line.trim() === '' && line.endsWith('\n')) end = length
  }
  return end
}

/** Parses only what is new since the last time. */
export function parseMore(before: Parsed, text: string): Parsed {
  const known = text.startsWith(before.text) ? before : NOTHING
  const news = text.slice(known.text.length)
  const end = closedLength(news)
  const closed = end ? [...known.closed, ...parseLines(news.slice(0, end).split('\n'))] : known.closed
  return { closed, text: known.text + news.slice(0, end), open: parseLines(news.slice(end).split('\n')) }
}
