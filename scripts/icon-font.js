// Makes a font of drawings, for a browser paints a letter much sooner than a picture.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import startPaths from 'pathkit-wasm/bin/pathkit.js'
import svg2ttf from 'svg2ttf'
import svgpath from 'svgpath'
import { compress } from 'wawoff2'

/** The side of a letter, in the font's own units, and how far it reaches below its line. */
const EM = 960
const BELOW = 160

/** Its program would also like to hear of every error of this process. */
async function loadPaths() {
  const events = ['uncaughtException', 'unhandledRejection']
  const known = events.map((event) => process.listeners(event))
  const paths = await startPaths({ wasmBinary: readFileSync(createRequire(import.meta.url).resolve('pathkit-wasm/bin/pathkit.wasm')) })
  events.forEach((event, i) => process.listeners(event).forEach((listener) => known[i].includes(listener) || process.off(event, listener)))
  return paths
}

let loading

// ---------- What a drawing covers ----------

const attributesOf = (tag) => Object.fromEntries(Array.from(tag.matchAll(/([\w-]+)="([^"]*)"/g), ([, name, value]) => [name, value]))

/** A shape of SVG as the way round it. */
const WAYS = {
  path: ({ d }) => d,
  circle: ({ cx, cy, r }) => WAYS.ellipse({ cx, cy, rx: r, ry: r }),
  ellipse: ({ cx, cy, rx, ry }) => `M${cx - rx} ${cy}a${rx} ${ry} 0 1 1 ${2 * rx} 0a${rx} ${ry} 0 1 1 ${-2 * rx} 0z`,
  rect({ x, y, width, height, rx }) {
    const corner = (toX, toY) => `a${rx} ${rx} 0 0 1 ${toX} ${toY}`
    const [across, down] = [width - 2 * rx, height - 2 * rx]
    return `M${+x + +rx} ${y}h${across}${corner(rx, rx)}v${down}${corner(-rx, rx)}h${-across}${corner(-rx, -rx)}v${-down}${corner(rx, -rx)}z`
  },
}

/** All that is filled or drawn with a round pen, as one shape. A group gives its looks to what lies in it. */
function coverOf(paths, svg) {
  const cover = paths.NewPath()
  let group = {}
  for (const [tag, kind] of svg.matchAll(/<(\/?\w+)[^>]*>/g)) {
    if (kind === 'g' || kind === '/g') group = attributesOf(tag)
    if (!Object.hasOwn(WAYS, kind)) continue
    const looks = { ...group, ...attributesOf(tag) }
    const shape = paths.FromSVGString(svgpath(WAYS[kind](looks)).unarc().toString())
    if (looks.stroke) {
      const line = shape.copy()
      if (looks['stroke-dasharray']) line.dash(...looks['stroke-dasharray'].split(' ').map(Number), 0)
      cover.op(line.stroke({ width: Number(looks['stroke-width']), cap: paths.StrokeCap.ROUND, join: paths.StrokeJoin.ROUND }), paths.PathOp.UNION)
    }
    if (looks['fill-rule'] === 'evenodd') shape.setFillType(paths.FillType.EVENODD)
    if (looks.fill !== 'none') cover.op(shape, paths.PathOp.UNION)
  }
  return cover.simplify().toSVGString()
}

// ---------- Its outlines, as a font wants them: a hole runs the other way round ----------

/** Each as its points in order, with the handles of the curves between them. */
function outlinesOf(cover) {
  const pointsOf = (places) => {
    const numbers = places.match(/-?[\d.]+(e-?\d+)?/g).map(Number)
    return numbers.flatMap((x, i) => (i % 2 ? [] : { x, y: numbers[i + 1], isHandle: i < numbers.length - 2 }))
  }
  return cover.split(/(?=M)/).map((outline) => Array.from(outline.matchAll(/[MLQC]([^A-Z]+)/g)).flatMap(([, places]) => pointsOf(places)))
}

/** Two straight lines follow a curve closely enough to tell what lies inside. */
function polygonOf(outline) {
  const corners = []
  let bend = []
  for (const point of [...outline, outline[0]]) {
    bend.push(point)
    if (point.isHandle) continue
    const weights = [[], [], [], [1, 2, 1], [1, 3, 3, 1]][bend.length]
    const middle = (axis) => bend.reduce((sum, near, i) => sum + near[axis] * weights[i], 0) / 2 ** (bend.length - 1)
    if (weights.length) corners.push({ x: middle('x'), y: middle('y') })
    corners.push(point)
    bend = [point]
  }
  return corners
}

const sidesOf = (polygon) => polygon.slice(1).map((to, i) => [polygon[i], to])
const runsRight = (polygon) => sidesOf(polygon).reduce((area, [from, to]) => area + from.x * to.y - to.x * from.y, 0) > 0
const holds = (polygon, { x, y }) => sidesOf(polygon).filter(([from, to]) => from.y > y !== to.y > y && x < ((to.x - from.x) * (y - from.y)) / (to.y - from.y) + from.x).length % 2 === 1

/** The letter's shape. Fonts count upwards, drawings downwards. */
function letterOf(paths, svg) {
  const scale = EM / Number(/viewBox="0 0 (\d+)/.exec(svg)[1])
  const place = ({ x, y }) => `${Math.round(x * scale)} ${Math.round(EM - BELOW - y * scale)}`

  function pathAlong([start, ...others]) {
    let path = `M${place(start)}`
    let places = []
    for (const point of [...others, start]) {
      places.push(place(point))
      if (point.isHandle) continue
      path += 'LQC'[places.length - 1] + places.join(' ')
      places = []
    }
    return `${path}Z`
  }

  const outlines = outlinesOf(coverOf(paths, svg))
  const polygons = outlines.map(polygonOf)
  const letter = outlines.map((outline, i) => {
    const isHole = polygons.filter((other, j) => j !== i && holds(other, outline[0])).length % 2 === 1
    return pathAlong(runsRight(polygons[i]) === isHole ? [outline[0], ...outline.slice(1).reverse()] : outline)
  })
  return letter.join('')
}

/** A font as a URL, with the drawings in its letters from the code on. */
export async function fontOf(drawings, code) {
  const paths = await (loading ??= loadPaths())
  const letters = drawings.map((svg, i) => `<glyph unicode="&#${code + i};" d="${letterOf(paths, svg)}"/>`)
  const face = `<font-face font-family="icons" units-per-em="${EM}" ascent="${EM - BELOW}" descent="${-BELOW}"/><missing-glyph/>`
  const font = svg2ttf(`<svg><defs><font id="icons" horiz-adv-x="${EM}">${face}${letters.join('')}</font></defs></svg>`, { ts: 0 })
  return `data:font/woff2;base64,${Buffer.from(await compress(font.buffer)).toString('base64')}`
}
