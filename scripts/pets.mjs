/**
 * Makes the pictures of the pets in public/ from Fluent Emoji: a head, the body of the teddy bear in the head's colours, and what has grown.
 * Run it after a change: npm install --no-save @lobehub/fluent-emoji-3d && node scripts/pets.mjs
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.mjs'

const assets = new URL('../node_modules/@lobehub/fluent-emoji-3d/assets/', import.meta.url)

/** The picture of each form, where src/pets/figure/forms.ts looks for it. */
const FORMS = [(pet) => `lv0/${pet}_duo`, (pet) => `lv1/${pet}`, (pet) => `lv2/${pet}2`, (pet) => `lv3/${pet}3`, (pet) => `lv4/${pet}4`, (pet) => `lv99/${pet}_special`]

const EMOJI = {
  panda: '1f43c', parrot: '1f99c', cat: '1f431', mouse: '1f42d', dog: '1f436', fox: '1f98a',
  teddy: '1f9f8', egg: '1f423', sprout: '1f331', blossom: '1f338', cloud: '2601-fe0f', lotus: '1fab7',
}

const pictures = {}
for (const [name, code] of Object.entries(EMOJI)) {
  pictures[name] = `data:image/webp;base64,${(await readFile(new URL(`${code}.webp`, assets))).toString('base64')}`
}

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
const page = await browser.newPage()
const made = await page.evaluate(draw, pictures)
await browser.close()

function placeOf(name) {
  if (name === 'peek') return new URL('../src/account/pages/peek.webp', import.meta.url)
  const [, pet, form] = /^(\D+)(\d)$/.exec(name)
  return new URL(`../public/static/package-mascot/happy/${FORMS[form](pet)}.webp`, import.meta.url)
}

for (const [name, url] of Object.entries(made)) {
  const file = placeOf(name)
  await mkdir(new URL('./', file), { recursive: true })
  await writeFile(file, Buffer.from(url.split(',')[1], 'base64'))
}

/** Runs in the browser. Returns the pictures by `<pet><form>`: the forms 0 to 4 of all, and 5, the true form, of `tuan`; and `peek`. */
async function draw(pictures) {
  const SIZE = 400
  const MIDDLE = SIZE / 2

  // ---------- Colours ----------

  const mix = (a, b, share) => a.map((value, i) => value + (b[i] - value) * share)
  /** From ink to paper: the colours of the panda. */
  const INK = [[0, [26, 18, 17]], [0.25, [54, 43, 42]], [0.5, [112, 100, 98]], [0.75, [205, 196, 190]], [0.92, [250, 245, 240]], [1, [255, 254, 252]]]
  const SHELL = [[0, [150, 120, 105]], [0.7, [226, 208, 194]], [0.86, [247, 238, 228]], [1, [255, 253, 249]]]

  function tone(stops, light) {
    const i = Math.max(1, stops.findIndex(([at]) => light <= at))
    const [[from, a], [to, b]] = light > 1 ? stops.slice(-2) : [stops[i - 1], stops[i]]
    return mix(a, b, Math.min(1, Math.max(0, (light - from) / (to - from))))
  }

  /** Turns the hue by a share of the circle; multiplies saturation and light. */
  function shift([r, g, b], turn, more, lighter) {
    const [max, min] = [Math.max(r, g, b), Math.min(r, g, b)]
    const span = max - min
    const light = (max + min) / 510
    const saturation = span && span / (light > 0.5 ? 510 - max - min : max + min)
    const hue = span && (max === r ? (g - b) / span + 6 : max === g ? (b - r) / span + 2 : (r - g) / span + 4) / 6
    const l = Math.min(1, light * lighter)
    const s = Math.min(1, saturation * more)
    const q = l < 0.5 ? l * (1 + s) : l + s - l * s
    const channel = (at) => {
      const t = (at + 2) % 1
      const p = 2 * l - q
      return 255 * (t < 1 / 6 ? p + (q - p) * 6 * t : t < 1 / 2 ? q : t < 2 / 3 ? p + (q - p) * (4 - 6 * t) : p)
    }
    return [channel(hue + turn + 1 / 3), channel(hue + turn), channel(hue + turn - 1 / 3)]
  }

  const canvas = (size = SIZE) => {
    const element = document.createElement('canvas')
    element.width = element.height = size
    const brush = element.getContext('2d')
    brush.imageSmoothingQuality = 'high'
    return brush
  }

  /** `paint(rgb, light, x, y)` gives each pixel its new colour; x and y run from 0 to 1. */
  function recolor(image, paint) {
    const brush = canvas(256)
    brush.drawImage(image, 0, 0, 256, 256)
    const picture = brush.getImageData(0, 0, 256, 256)
    for (let i = 0; i < picture.data.length; i += 4) {
      const [r, g, b] = picture.data.slice(i, i + 3)
      const at = i / 4
      picture.data.set(paint([r, g, b], (0.3 * r + 0.59 * g + 0.11 * b) / 255, (at % 256) / 256, Math.floor(at / 256) / 256), i)
    }
    brush.putImageData(picture, 0, 0)
    return brush.canvas
  }

  // ---------- The six ----------

  /** Below 1 inside the ellipse. */
  const reach = (x, y, cx, cy, rx, ry, turn = 0) => {
    const [c, s, dx, dy] = [Math.cos(turn), Math.sin(turn), x - cx, y - cy]
    return ((dx * c + dy * s) / rx) ** 2 + ((dy * c - dx * s) / ry) ** 2
  }

  /** Dark arms and legs, a light trunk. The teddy's belly and soles are its light parts. */
  function pandaBody(rgb, light, x, y) {
    const isPatch = light > 0.7
    const dark = mix(tone(INK, 0.1 + (light - 0.5) * 0.62), rgb, 0.06)
    const isLeg = Math.min(reach(x, y, 0.281, 0.813, 0.105, 0.132, -0.42), reach(x, y, 0.719, 0.813, 0.105, 0.132, 0.42)) < 1.02
    if (isLeg) return isPatch ? [206, 190, 184] : dark
    const trunk = Math.min(1, Math.max(0, (1.05 - reach(x, y, 0.5, 0.67, 0.252, 0.237)) / 0.1))
    return mix(dark, tone(INK, Math.min(1, 0.9 + (light - (isPatch ? 0.74 : 0.6)) * 0.55)), trunk)
  }

  /** The parrot belongs to metal: red feathers turn to gold, yellow ones to cream. */
  function gold(rgb, light) {
    const [r, g, b] = rgb
    if (Math.max(r, g, b) - Math.min(r, g, b) < 40) return rgb
    if (b > r) return shift(rgb, -0.08, 0.5, 0.95)
    if (g > b * 1.2 && g > r * 0.45) return light > 0.55 ? shift(rgb, 0, 0.75, 1.16) : rgb
    return shift(rgb, b > g ? 0.175 : 0.09, 0.82, 1.12)
  }

  const greyBody = (_, light) => mix([0, 0, 0], [248, 244, 255], Math.min(1, light > 0.7 ? light + 0.18 : 0.2 + light * 0.9))
  const same = (rgb) => rgb

  /** top: where something grows on the head; side: where a blossom sits; rise: how far the head looks out of the egg. */
  const PETS = {
    tuan: { head: 'panda', top: [128, 38], side: [196, 52], paint: (rgb, light) => mix(tone(INK, Math.min(1, light * 1.06)), rgb, 0.16), body: pandaBody },
    jiu: { head: 'parrot', top: [92, 22], side: [112, 44], paint: gold },
    mi: { head: 'cat', rise: 0.46, top: [128, 72], side: [190, 58], paint: same, body: (rgb) => shift(rgb, 0.045, 1.15, 1.02) },
    shu: { head: 'mouse', rise: 0.42, top: [128, 80], side: [176, 62], paint: (rgb) => shift(rgb, 0, 0.8, 1), body: greyBody },
    wang: { head: 'dog', rise: 0.46, top: [128, 54], side: [176, 44], paint: same, body: (rgb, light) => (light > 0.7 ? shift(rgb, 0, 0.9, 1.08) : shift(rgb, 0.01, 0.72, 1.08)) },
    li: { head: 'fox', top: [128, 62], side: [182, 70], paint: same, body: (rgb, light) => (light > 0.7 ? shift(rgb, 0, 0.95, 1.1) : shift(rgb, -0.005, 1.35, 0.98)) },
  }

  // ---------- Putting them together ----------

  const images = {}
  for (const [name, source] of Object.entries(pictures)) {
    images[name] = new Image()
    images[name].src = source
    await images[name].decode()
  }
  const leaf = recolor(images.sprout, (rgb) => shift(rgb, 0.015, 0.72, 0.94))
  const blossom = recolor(images.blossom, (rgb) => shift(rgb, 0.035, 0.8, 0.98))
  const lotus = recolor(images.lotus, (rgb) => shift(rgb, 0.035, 0.8, 0.98))
  const cloud = recolor(images.cloud, (rgb, light) => mix(tone(INK, Math.min(1, light * 1.02)), rgb, 0.3))
  const shell = recolor(images.egg, (rgb, light) => mix(tone(SHELL, light), rgb, 0.08))
  /** The broken edge of the shell, as shares of its picture. */
  const SHELL_EDGE = [[0.05, 0.6], [0.09, 0.566], [0.218, 0.438], [0.31, 0.529], [0.495, 0.378], [0.68, 0.529], [0.774, 0.438], [0.9, 0.563], [0.95, 0.6], [0.95, 1], [0.05, 1]]

  function put(brush, picture, x, y, width, { turn = 0, upTo = 1 } = {}) {
    brush.save()
    brush.translate(x, y)
    brush.rotate(turn)
    brush.beginPath()
    brush.rect(-width / 2, -width / 2, width, width * upTo)
    brush.clip()
    brush.drawImage(picture, -width / 2, -width / 2, width, width)
    brush.restore()
  }

  /** A sitting pet, its feet on the lower edge, and where a place of its head has come to lie. */
  function sit(id) {
    const pet = PETS[id]
    const brush = canvas()
    const head = recolor(images[pet.head], pet.paint)
    const place = (x, y, width) => ({ picture: brush.canvas, at: ([a, b]) => [x + (a / 256) * width, y + (b / 256) * width] })
    if (!pet.body) {
      brush.drawImage(head, 20, SIZE - 356, 372, 372)
      return place(20, SIZE - 356, 372)
    }
    const width = 300
    const top = SIZE - width * 0.945
    const body = canvas()
    body.beginPath()
    body.rect(0, top + width * 0.42, SIZE, SIZE)
    body.clip()
    body.drawImage(recolor(images.teddy, pet.body), MIDDLE - width / 2, top, width, width)
    // The head throws a shadow on the body, and on nothing else.
    body.globalCompositeOperation = 'source-atop'
    body.filter = 'blur(9px)'
    body.fillStyle = 'rgb(40 16 20 / 38%)'
    body.beginPath()
    body.ellipse(MIDDLE, top + width * 0.43, 84, 28, 0, 0, 7)
    body.fill()
    brush.drawImage(body.canvas, 0, 0)
    brush.drawImage(head, MIDDLE - 129, top + width * 0.49 - 227, 258, 258)
    return place(MIDDLE - 129, top + width * 0.49 - 227, 258)
  }

  function hatch(id) {
    const pet = PETS[id]
    const brush = canvas()
    const width = 300
    const [x, y] = [MIDDLE - width / 2, SIZE - width * 0.945]
    const head = recolor(images[pet.head], pet.paint)
    if (pet.body) brush.drawImage(head, MIDDLE - 109, y + width * (pet.rise ?? 0.49) - 187, 218, 218)
    else {
      brush.save()
      brush.beginPath()
      brush.rect(0, 0, 296, y + width * 0.62)
      brush.clip()
      brush.drawImage(head, 78, y - 66, 330, 330)
      brush.restore()
    }
    const half = canvas()
    half.beginPath()
    for (const [a, b] of SHELL_EDGE) half.lineTo(x + a * width, y + b * width)
    half.clip()
    half.drawImage(shell, x, y, width, width)
    Object.assign(brush, { shadowColor: 'rgb(60 30 30 / 30%)', shadowBlur: 10, shadowOffsetY: -3 })
    brush.drawImage(half.canvas, 0, 0)
    return brush.canvas
  }

  /** Yin and yang as one wheel of ink. */
  function wheel(brush, x, y, r) {
    const shade = (from, to) => {
      const fill = brush.createLinearGradient(0, -r, 0, r)
      fill.addColorStop(0, from)
      fill.addColorStop(1, to)
      return fill
    }
    const [dark, light] = [shade('#4A3B38', '#1F1615'), shade('#FFFDF9', '#E9DDD0')]
    const disc = (fill, cy, radius) => {
      brush.fillStyle = fill
      brush.beginPath()
      brush.arc(0, cy, radius, 0, 7)
      brush.fill()
    }
    brush.save()
    brush.translate(x, y)
    brush.rotate(-0.5)
    Object.assign(brush, { shadowColor: 'rgb(214 160 60 / 70%)', shadowBlur: 18 })
    disc(light, 0, r)
    brush.shadowBlur = 0
    brush.fillStyle = dark
    brush.beginPath()
    brush.arc(0, 0, r, -Math.PI / 2, Math.PI / 2)
    brush.arc(0, r / 2, r / 2, Math.PI / 2, -Math.PI / 2)
    brush.arc(0, -r / 2, r / 2, Math.PI / 2, -Math.PI / 2, true)
    brush.fill()
    disc(light, r / 2, r / 7)
    disc(dark, -r / 2, r / 7)
    Object.assign(brush, { lineWidth: r * 0.05, strokeStyle: '#DCAE54' })
    brush.beginPath()
    brush.arc(0, 0, r, 0, 7)
    brush.stroke()
    brush.restore()
  }

  /** 1 a sprout on the head, 2 a blossom, 3 on a cloud, 4 on a lotus, 5 before the wheel. */
  function grow(id, form) {
    if (!form) return hatch(id)
    const { picture, at } = sit(id)
    const pet = canvas()
    const [x, y] = at(PETS[id].top)
    if (form === 1) put(pet, leaf, x, y - 16, 124, { upTo: 0.665 })
    pet.drawImage(picture, 0, 0)
    if (form > 1) put(pet, blossom, ...at(PETS[id].side), 84, { turn: 0.3 })

    const brush = canvas()
    const [width, lift] = [[], [336, 0], [376, 0], [336, 60], [344, 52], [320, 62]][form]
    if (form === 5) wheel(brush, MIDDLE, 176, 164)
    if (form > 3) {
      brush.save()
      brush.translate(MIDDLE, SIZE - 70)
      brush.scale(1, 0.5)
      brush.drawImage(lotus, -150, -150, 300, 300)
      brush.restore()
    }
    brush.drawImage(pet.canvas, MIDDLE - width / 2, SIZE - width - lift, width, width)
    if (form === 3) {
      Object.assign(brush, { shadowColor: 'rgb(60 30 30 / 22%)', shadowBlur: 12, shadowOffsetY: -2 })
      put(brush, cloud, MIDDLE - 72, SIZE - 66, 206)
      put(brush, cloud, MIDDLE + 78, SIZE - 72, 200)
    }
    return brush.canvas
  }

  /** Looks over the edge of a card, which runs at four fifths of the height, and holds on with two paws. */
  function peek() {
    const brush = canvas()
    const { picture, at } = sit('tuan')
    put(brush, leaf, MIDDLE, at(PETS.tuan.top)[1] + 48, 124, { upTo: 0.665 })
    brush.save()
    brush.beginPath()
    brush.rect(0, 0, SIZE, 322)
    brush.clip()
    brush.drawImage(picture, 0, 64)
    brush.restore()
    for (const side of [-1, 1]) {
      brush.save()
      brush.translate(MIDDLE + 108 * side, 326)
      brush.rotate(0.1 * side)
      const fur = brush.createRadialGradient(-8, -16, 4, 0, 0, 44)
      for (const [i, color] of ['#6D5B58', '#3B2C2A', '#1F1514'].entries()) fur.addColorStop(i / 2, color)
      Object.assign(brush, { fillStyle: fur, shadowColor: 'rgb(40 16 20 / 30%)', shadowBlur: 8, shadowOffsetY: 4 })
      brush.beginPath()
      brush.ellipse(0, 0, 33, 28, 0, 0, 7)
      brush.fill()
      brush.restore()
    }
    return brush.canvas
  }

  const out = { peek: peek(), tuan5: grow('tuan', 5) }
  for (const id of Object.keys(PETS)) for (let form = 0; form < 5; form++) out[id + form] = grow(id, form)
  return Object.fromEntries(Object.entries(out).map(([name, picture]) => [name, picture.toDataURL('image/webp', 0.84)]))
}
