/*
 * Paints the decoration that lies over the card's background and under its words, at fixed places
 * on a width of 750. Only the lower corner lines move with the height, and spots too near the
 * lower edge are left out. The helpers change alpha, colour and line settings on the shared
 * canvas, so that happens inside `apart`, which puts them back for whatever is painted next.
 */
import { type Brush, TONE } from './brush'

/** From the inside out. */
const RAINBOW = ['#C96A58', '#D79A5B', '#D9BE6A', '#7FAE86', '#7D9DBE', '#A48FC0']

type Spot = readonly [x: number, y: number, size: number]

const STARS: readonly (readonly [...Spot, opacity: number])[] = [
  [50, 70, 4, 0.6], [140, 180, 3, 0.45], [700, 120, 4.5, 0.55], [710, 380, 3, 0.4], [40, 480, 3.5, 0.5], [725, 620, 3, 0.45],
  [70, 780, 3, 0.4], [695, 890, 4, 0.5], [35, 1080, 3.5, 0.4], [720, 1180, 3, 0.45], [90, 1380, 4, 0.5], [680, 1520, 3, 0.4],
]
const SPARKLES: readonly Spot[] = [
  [170, 50, 8], [540, 100, 7], [340, 30, 6], [660, 280, 7], [80, 320, 6], [570, 520, 8], [140, 680, 7], [630, 820, 6], [190, 980, 7], [590, 1120, 6],
]
const DOTS: readonly Spot[] = [
  [25, 260, 2.5], [730, 450, 2], [30, 600, 2], [725, 750, 2.5], [20, 920, 2], [730, 1050, 2.5], [35, 1220, 2], [720, 1380, 2],
]

/**
 * Steps of 144 degrees from the top visit every second tip, so the five lines cross to a star, and
 * `fill` closes the last one. The first `lineTo` on an empty path only sets the starting point.
 * Colour and alpha are the caller's.
 */
function star({ canvas }: Brush, x: number, y: number, radius: number) {
  canvas.beginPath()
  for (let point = 0; point < 5; point++) {
    const angle = ((-90 + 144 * point) * Math.PI) / 180
    canvas.lineTo(x + radius * Math.cos(angle), y + radius * Math.sin(angle))
  }
  canvas.fill()
}

function sparkle({ canvas, apart, disc }: Brush, [x, y, size]: Spot) {
  apart(() => {
    canvas.globalAlpha = 0.5
    canvas.fillStyle = TONE.ornament
    for (const turn of [Math.PI / 4, -Math.PI / 4]) {
      canvas.beginPath()
      canvas.ellipse(x, y, size, 0.3 * size, turn, 0, 2 * Math.PI)
      canvas.fill()
    }
  })
  // Stands outside `apart`, or the bright middle would be painted at half strength too.
  disc(x, y, 0.2 * size, TONE.paper)
}

function rainbow({ canvas }: Brush) {
  canvas.globalAlpha = 0.2
  canvas.lineWidth = 14
  canvas.lineCap = 'round'
  RAINBOW.forEach((color, ring) => {
    canvas.strokeStyle = color
    canvas.beginPath()
    canvas.arc(850, -80, 300 + 16 * ring, 0.55 * Math.PI, 1.18 * Math.PI)
    canvas.stroke()
  })
}

/** Two lines in each corner, one inside the other. */
function corners({ canvas }: Brush, height: number) {
  canvas.globalAlpha = 0.2
  canvas.strokeStyle = '#8F76A0'
  canvas.lineWidth = 2
  // The signs point into the card: at the upper left the inner line runs from (40, 26) by (26, 26)
  // to (26, 40).
  for (const [x, y, right, down] of [[16, 16, 1, 1], [734, 16, -1, 1], [16, height - 16, 1, -1], [734, height - 16, -1, -1]] as const) {
    for (const [inset, arm] of [[0, 36], [10, 24]] as const) {
      canvas.beginPath()
      canvas.moveTo(x + right * arm, y + down * inset)
      canvas.lineTo(x + right * inset, y + down * inset)
      canvas.lineTo(x + right * inset, y + down * arm)
      canvas.stroke()
    }
  }
}

/** Stars and light behind the words. */
export function paintOrnaments(brush: Brush, height: number) {
  const { canvas, apart, disc } = brush
  // With a height of 1500 the limit is 1450: the star at 1520 would be dropped, the one at 1380
  // kept.
  const onCard = ([, y]: Spot | (typeof STARS)[number]) => y <= height - 50
  apart(() => {
    canvas.fillStyle = TONE.ornament
    canvas.shadowColor = TONE.ornament
    canvas.shadowBlur = 6
    for (const [x, y, radius, opacity] of STARS.filter(onCard)) {
      canvas.globalAlpha = opacity
      star(brush, x, y, radius)
    }
  })
  apart(() => rainbow(brush))
  SPARKLES.filter(onCard).forEach((spot) => sparkle(brush, spot))
  apart(() => corners(brush, height))
  for (const [x, y, radius] of DOTS.filter(onCard)) disc(x, y, radius, '#EADFF0')
}
