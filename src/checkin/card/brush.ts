/** The tones of the card. It leaves the app, so it has one look in all themes: paper with a breath of lilac. */
export const TONE = {
  title: '#3A2E3A',
  secondary: '#6A5A6B',
  body: '#594B5A',
  muted: '#7F7081',
  faint: '#AE9CB4',
  top: '#FBF7FA',
  bottom: '#F1EAF3',
  ornament: '#D9CBE0',
  accent: '#A85038',
  paper: '#FFFFFF',
  yi: '#7AB87A',
  ji: '#D08080',
  pit: '#FDF0F0',
  safe: '#F0F8F0',
} as const

const FONT = 'system-ui, "Noto Sans CJK SC", sans-serif'
export const EMOJI = '"Apple Color Emoji", "Noto Color Emoji", sans-serif'

/** Marks that close something never begin a line. */
const CLOSING = /^[，。、：；！？）」』”’～~…,.:;!?)]/

interface Lettering {
  weight?: number
  align?: CanvasTextAlign
  base?: CanvasTextBaseline
  italic?: boolean
  font?: string
  /** Words that run wider are set smaller until they fit. */
  most?: number
  /** So many lines there is room for. */
  lines?: number
}

interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** What a test wants to know of the card: where words stand, and how wide they are. */
interface Written extends Box {
  text: string
}

export type Brush = ReturnType<typeof brushOn>

/** The few strokes that the card is made of. */
export function brushOn(canvas: CanvasRenderingContext2D) {
  const written: Written[] = []

  function setFont(size: number, { weight = 400, italic = false, font = FONT }: Lettering = {}) {
    canvas.font = `${italic ? 'italic ' : ''}${weight} ${size}px ${font}`
  }

  function widthOf(text: string, size: number, lettering?: Lettering) {
    setFont(size, lettering)
    return canvas.measureText(text).width
  }

  /** Gives the width of what it wrote. */
  function write(text: string, x: number, y: number, size: number, color: string, lettering: Lettering = {}): number {
    const { align = 'left', base = 'alphabetic', most = Infinity } = lettering
    const fitting = Math.min(size, (size * most) / (widthOf(text, size, lettering) || 1))
    const width = widthOf(text, fitting, lettering)
    canvas.fillStyle = color
    canvas.textAlign = align
    canvas.textBaseline = base
    canvas.fillText(text, x, y)
    const left = align === 'center' ? x - width / 2 : align === 'right' ? x - width : x
    const top = base === 'top' ? y : base === 'middle' ? y - fitting / 2 : y - fitting
    written.push({ text, x: left, y: top, width, height: fitting })
    return width
  }

  /** Fills the lines with one piece after the other. */
  function breakLines(pieces: Iterable<string>, most: number, size: number): string[] {
    const lines: string[] = []
    let line = ''
    for (const piece of pieces) {
      if (line && !CLOSING.test(piece) && widthOf((line + piece).trimEnd(), size) > most) {
        lines.push(line.trimEnd())
        line = ''
      }
      line += piece
    }
    return [...lines, line]
  }

  /** Breaks between words where there is room for as many lines as that takes. */
  function linesOf(text: string, most: number, size: number, room = 0): string[] {
    const anywhere = breakLines(text, most, size)
    const atBlanks = breakLines(text.split(/(?<= )/), most, size)
    const fits = atBlanks.length <= Math.max(room, anywhere.length) && atBlanks.every((line) => widthOf(line, size) <= most)
    return fits ? atBlanks : anywhere
  }

  function wrap(text: string, x: number, y: number, most: number, leading: number, size: number, color: string, lettering?: Lettering) {
    linesOf(text, most, size, lettering?.lines).forEach((line, index) => write(line, x, y + leading * index, size, color, lettering))
  }

  /** A box whose corners are cut and rounded. */
  function box(x: number, y: number, width: number, height: number, radius: number, fill: string | CanvasGradient) {
    const [right, bottom] = [x + width, y + height]
    canvas.beginPath()
    canvas.moveTo(x + radius, y)
    canvas.lineTo(right - radius, y)
    canvas.quadraticCurveTo(right, y, right, y + radius)
    canvas.lineTo(right, bottom - radius)
    canvas.quadraticCurveTo(right, bottom, right - radius, bottom)
    canvas.lineTo(x + radius, bottom)
    canvas.quadraticCurveTo(x, bottom, x, bottom - radius)
    canvas.lineTo(x, y + radius)
    canvas.quadraticCurveTo(x, y, x + radius, y)
    canvas.fillStyle = fill
    canvas.fill()
  }

  function disc(x: number, y: number, radius: number, fill: string | CanvasGradient) {
    canvas.beginPath()
    canvas.arc(x, y, radius, 0, 2 * Math.PI)
    canvas.fillStyle = fill
    canvas.fill()
  }

  function blend(from: { x: number; y: number; color: string }, to: { x: number; y: number; color: string }) {
    const fill = canvas.createLinearGradient(from.x, from.y, to.x, to.y)
    fill.addColorStop(0, from.color)
    fill.addColorStop(1, to.color)
    return fill
  }

  /** What is drawn meanwhile leaves no trace in the brush. */
  function apart(draw: () => void) {
    canvas.save()
    draw()
    canvas.restore()
  }

  return { canvas, written, write, wrap, widthOf, box, disc, blend, apart }
}
