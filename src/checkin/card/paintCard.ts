/*
 * Lays out and paints the day's card as a column of blocks. One table pairs each painter with its
 * height: the card's height is summed from it, and painting walks down the same table, so words
 * stay apart only while each painter keeps within the height beside its name. A painter gets the
 * brush, its top and the shared inputs, and places everything from that top. The height is needed
 * before there is a canvas to measure on, so it rests on counted characters.
 */
import { getRaw, t } from '@/core/i18n'
import type { LoadedPicture } from '@/platform/canvas'
import { type DailyFortune, OUTFIT_KEYS } from '../fortune/fortuneGenerator'
import { type Brush, EMOJI, TONE } from './brush'
import { paintOrnaments } from './ornaments'

/**
 * The numbers below hang together: 30 + 690 + 30 = 750, and the two half boxes run from 30 to 365
 * and from 385 to 720, with 20 between them. Painters and ornaments also use plain numbers made
 * for this width, so it can't be changed alone.
 */
export const CARD_WIDTH = 750
const MARGIN = 30
const TOP = 30
const CONTENT = 690
const HALF = 335
const SECOND = 385
const CENTER = 375
const GAP = 32

/** Rows that tell for each module whether it is dark. */
export type QrModules = readonly (readonly boolean[])[]

export interface ShareCardUserInfo {
  continuousDays: number
  checkInDays: number
  /** What today's check-in brought. */
  checkInSum: number
  qiYunQuote: string
}

interface CardInputs {
  fortune: DailyFortune
  user: ShareCardUserInfo
  pet?: LoadedPicture
  qr?: QrModules
}

// ---------- What grows with its words ----------

/** So many characters of 26 units stand on a line; letters and digits take half the room. */
const PER_LINE = 24

/**
 * Estimates what `paintAvoid` will wrap at size 26 in a width of 630; 24 full characters take 624.
 * Thirty of them give ceil(30 / 24) = 2 lines, thirty Latin letters 16.5 / 24 and so one. Even an
 * empty text counts as one line.
 */
function avoidLines(text: string) {
  const room = [...text].reduce((sum, character) => sum + (character < '\u1100' ? 0.55 : 1), 0)
  return Math.max(1, Math.ceil(room / PER_LINE))
}

/**
 * Of the 72, 32 lie above the words and the rest below; 38 is the leading with which `paintAvoid`
 * wraps. The table and the painted box both take their height from here.
 */
const avoidHeight = ({ hasPit, text }: DailyFortune['avoid']) => (hasPit ? 72 + 38 * avoidLines(text) : 100)
/**
 * Rows of 110 as in `paintOutfit`, with 20 above the first and 20 below the last.
 */
const OUTFIT_HEIGHT = 110 * OUTFIT_KEYS.length + 40

// ---------- The blocks, each at its top ----------

const heading = ({ write }: Brush, key: string, y: number, most = CONTENT) =>
  write(t(`shareCard.${key}`), MARGIN, y + 36, 32, TONE.title, { weight: 500, most })

/** The pet in a circle, with what the day has brought. */
function paintPet({ canvas, disc, blend, apart, box, write, widthOf }: Brush, y: number, { source, width, height }: LoadedPicture, sum: number) {
  const [x, middle, size] = [655, y + 80, 130]
  disc(x, middle, size / 2, blend({ x: 590, y: y + 15, color: '#FBF4F6' }, { x: 720, y: y + 145, color: '#E6D9EA' }))
  apart(() => {
    canvas.beginPath()
    canvas.arc(x, middle, size / 2, 0, 2 * Math.PI)
    canvas.clip()
    // The longer side fills the circle's width, so nothing is stretched: a picture of 260 by 130
    // is scaled by 0.5 to 130 by 65 and centred. The clip cuts off what reaches beyond the circle.
    const scale = size / Math.max(width, height)
    canvas.drawImage(source, x - (width * scale) / 2, middle - (height * scale) / 2, width * scale, height * scale)
  })
  if (sum <= 0) return
  const badge = t('shareCard.qiYunBadge', { n: sum })
  // The badge keeps its right edge at 732 and grows to the left, with 16 on either side of the
  // words. Size and weight must be those of the `write` below, or the words won't sit in it as
  // measured.
  const wide = widthOf(badge, 20, { weight: 700 }) + 32
  box(732 - wide, y + 7, wide, 42, 21, blend({ x: 732 - wide, y: y + 7, color: '#CF5640' }, { x: 732, y: y + 49, color: '#A93A2A' }))
  write(badge, 732 - wide / 2, y + 28, 20, TONE.paper, { weight: 700, align: 'center', base: 'middle' })
}

function paintHeader(brush: Brush, y: number, { pet, user }: CardInputs) {
  const subtitles = getRaw<string[]>('shareCard.subtitles', [])
  // With a pet the words end at 530 at the latest, well before its circle, which begins at 590.
  const most = pet ? 500 : CONTENT
  brush.write(t('shareCard.headerTitle'), MARGIN, y + 65, 52, TONE.title, { weight: 500, most })
  // Drawn anew at each painting, so the same day can show another subtitle. An empty list gives
  // index 0, which holds nothing, and an empty line is written.
  brush.write(subtitles[Math.floor(Math.random() * subtitles.length)] ?? '', MARGIN, y + 108, 26, TONE.muted, { most })
  if (pet) paintPet(brush, y, pet, user.checkInSum)
}

function paintDate({ box, write }: Brush, y: number, { fortune: { date, ganZhi, dayCard } }: CardInputs) {
  box(MARGIN, y, CONTENT, 180, 24, TONE.paper)
  write(t('shareCard.ganzhiLine', { ...ganZhi, hourGZ: date.hourGZ }), 60, y + 40, 24, TONE.muted, { most: 630 })
  const year = write(t('shareCard.yearText', { year: date.year }), 60, y + 92, 48, TONE.title, { weight: 500 })
  // `write` gives the width that it used, so the date follows the year at a distance of 20 and the
  // weekday follows the date at 24, however long they are in a language.
  const day = write(t('shareCard.dateText', { month: date.month, day: date.day }), 80 + year, y + 92, 48, TONE.title, { weight: 500 })
  write(date.weekDay, 104 + year + day, y + 92, 28, TONE.secondary)
  write(dayCard.naYin, 60, y + 136, 22, TONE.muted)
  write('Have a nice day ♡', 690, y + 136, 22, TONE.faint, { align: 'right', italic: true })
}

function paintFaces({ box, write, wrap }: Brush, y: number, { fortune: { monthFace, dayFace } }: CardInputs) {
  const faces = [['faceMonthLabel', monthFace, MARGIN], ['faceDayLabel', dayFace, SECOND]] as const
  for (const [label, { emoji, name, text }, x] of faces) {
    box(x, y, HALF, 170, 20, TONE.paper)
    write(t(`shareCard.${label}`), x + 20, y + 38, 22, TONE.muted, { most: 295 })
    write(emoji, x + 24, y + 100, 48, TONE.title, { base: 'middle', font: EMOJI })
    write(name, x + 100, y + 76, 28, TONE.title, { weight: 500, most: 215 })
    // Three baselines, at 106, 134 and 162, fit into the box of 170. The 3 only lets the text
    // break between words if that takes no more lines; it doesn't cut a longer text.
    wrap(text, x + 100, y + 106, 215, 28, 20, TONE.body, { lines: 3 })
  }
}

/** White words would vanish on it. */
function isPaleCloth(color: string) {
  // Only the form #rrggbb is read. Anything else leaves all three parts at 0 and so counts as
  // dark, which gets white words with a shadow. Yellow, #FFFF00, comes to about 227 and is pale.
  const [red = 0, green = 0, blue = 0] = (/^#(..)(..)(..)$/.exec(color) ?? []).slice(1).map((part) => parseInt(part, 16))
  return 0.3 * red + 0.59 * green + 0.11 * blue > 190
}

function paintSwatch({ canvas, box, write, apart }: Brush, x: number, y: number, color: string, name: string) {
  box(x, y, 56, 68, 12, color)
  // The shadow is set inside `apart`, or the boxes and words painted afterwards would cast one as
  // well.
  apart(() => {
    const isPale = isPaleCloth(color)
    if (!isPale) {
      canvas.shadowColor = 'rgb(40 30 40 / 70%)'
      canvas.shadowBlur = 5
    }
    // Keeps what stands before the first blank, without the ending for a group of colours. Names
    // wholly in Han characters are cut to two, so 红色系 becomes 红色; others stay whole and are set
    // smaller until they fit into 50.
    const word = name.split(' ')[0]!.replace(/系$|カラー$/, '')
    write(/^\p{Script=Han}+$/u.test(word) ? word.slice(0, 2) : word, x + 28, y + 34, 16, isPale ? TONE.title : TONE.paper, { weight: 700, align: 'center', base: 'middle', most: 50 })
  })
}

function paintOutfit(brush: Brush, y: number, { fortune: { outfit } }: CardInputs) {
  const { box, write, wrap } = brush
  heading(brush, 'outfitTitle', y, 290)
  write('✨', 330, y + 36, 28, TONE.title, { font: EMOJI })
  box(MARGIN, y + 56, CONTENT, OUTFIT_HEIGHT, 20, TONE.paper)
  OUTFIT_KEYS.forEach((key, index) => {
    const { familyColors, families, label } = outfit[key]
    const isYi = key === 'lucky' || key === 'benming'
    const row = y + 76 + 110 * index
    familyColors.forEach((color, place) => paintSwatch(brush, 54 + 64 * place, row + 6, color, families[place] ?? ''))
    // The swatches stand 64 apart, and the tag follows the last one. With three colours it begins
    // at 250 and the words at 306.
    const tag = 58 + 64 * familyColors.length
    box(tag, row + 22, 44, 30, 8, isYi ? TONE.yi : TONE.ji)
    write(t(isYi ? 'shareCard.yi' : 'shareCard.ji'), tag + 22, row + 37, 18, TONE.paper, { weight: 700, align: 'center', base: 'middle', most: 38 })
    // Makes the words end at 696, which is 24 before the box's right edge, wherever the tag
    // stands: with three colours 690 − 276 − 24 = 390, and 306 + 390 = 696.
    const most = CONTENT - (tag + 26) - 24
    write(label.name, tag + 56, row + 32, 24, TONE.title, { weight: 500, most })
    wrap(label.desc, tag + 56, row + 60, most, 26, 20, TONE.body)
  })
}

function paintTips(brush: Brush, y: number, { fortune: { tips } }: CardInputs) {
  const { box, disc, write } = brush
  heading(brush, 'tipsTitle', y)
  const top = y + 56
  for (const [key, sign, color, x] of [['yi', '☯', TONE.yi, MARGIN], ['ji', '\u26a0\ufe0f', TONE.ji, SECOND]] as const) {
    box(x, top, HALF, 170, 20, TONE.paper)
    disc(x + 42, top + 40, 18, color)
    write(sign, x + 42, top + 40, 20, TONE.paper, { weight: 700, align: 'center', base: 'middle', font: EMOJI })
    write(t(`shareCard.${key}`), x + 70, top + 40, 30, TONE.title, { weight: 600, base: 'middle', most: 240 })
    // The tips go down by 32 from 110. The box has a fixed height and doesn't grow with their
    // number.
    tips[key].forEach((tip, index) => write(`• ${tip}`, x + 24, top + 110 + 32 * index, 21, TONE.body, { most: 290 }))
  }
}

function paintAvoid(brush: Brush, y: number, { fortune: { avoid } }: CardInputs) {
  const top = y + 56
  heading(brush, 'avoidTitle', y)
  brush.box(MARGIN, top, CONTENT, avoidHeight(avoid), 20, avoid.hasPit ? TONE.pit : TONE.safe)
  // Written from the top edge of the letters, since the box is sized by lines; a day without a
  // clash has one line, centred and shrunk where it is too long.
  if (avoid.hasPit) brush.wrap(avoid.text, 62, top + 32, 630, 38, 26, TONE.title, { base: 'top' })
  else brush.write(avoid.text, CENTER, top + 50, 26, TONE.title, { align: 'center', base: 'middle', most: 630 })
}

function paintWeek(brush: Brush, y: number, { fortune: { weekOutfit } }: CardInputs) {
  const { box, disc, write } = brush
  const top = y + 56
  // Six days get 115 each, the first centred at 87.5. That first one alone stands out in colour
  // and weight.
  const column = CONTENT / weekOutfit.length
  heading(brush, 'weekTitle', y)
  box(MARGIN, top, CONTENT, 170, 20, TONE.paper)
  weekOutfit.forEach(({ label, lucky, benming }, index) => {
    const x = MARGIN + column * (index + 0.5)
    write(label, x, top + 42, 24, index ? TONE.body : TONE.accent, { weight: index ? 400 : 500, align: 'center', most: column - 10 })
    disc(x - 18, top + 100, 13, lucky)
    disc(x + 18, top + 100, 13, benming)
  })
}

const daysText = (n: number) => t(n === 1 ? 'shareCard.oneDayValue' : 'shareCard.daysValue', { n })

function paintStats({ box, write }: Brush, y: number, { user }: CardInputs) {
  box(MARGIN, y, CONTENT, 160, 20, TONE.paper)
  const stats = [
    ['statQiYun', `+${user.checkInSum}`, 48, TONE.accent, 700],
    ['statContinuous', daysText(user.continuousDays), 36, TONE.title, 500],
    ['statCumulative', daysText(user.checkInDays), 36, TONE.title, 500],
  ] as const
  stats.forEach(([label, value, size, color, weight], index) => {
    // The middles of three equal columns: 30 + 115 = 145, then 230 further each time. The limit of
    // 215 keeps neighbours apart.
    const x = 145 + 230 * index
    write(t(`shareCard.${label}`), x, y + 50, 22, TONE.muted, { align: 'center', most: 215 })
    write(value, x, y + 110, size, color, { weight, align: 'center', most: 215 })
  })
}

function paintQuote({ box, write }: Brush, y: number, { user }: CardInputs) {
  box(MARGIN, y, CONTENT, 100, 20, TONE.paper)
  write(`"${user.qiYunQuote || t('shareCard.quoteFallback')}"`, CENTER, y + 50, 24, TONE.secondary, { align: 'center', base: 'middle', most: 650 })
}

function paintQr({ canvas }: Brush, y: number, qr: QrModules) {
  const [x, size] = [305, 140]
  // Two empty cells are added on each side, so 25 modules make 29 cells of about 4.8 units.
  const cell = size / (qr.length + 4)
  canvas.fillStyle = '#FFFFFF'
  canvas.fillRect(x, y, size, size)
  canvas.fillStyle = '#000000'
  // Rounding the size up, but not the place, lets neighbouring dark cells overlap by less than one
  // unit, so no light seams show between them.
  qr.forEach((row, r) => row.forEach((dark, k) => dark && canvas.fillRect(x + (k + 2) * cell, y + (r + 2) * cell, Math.ceil(cell), Math.ceil(cell))))
}

/** Where there is no code, there is no place for one either. */
const brandHeight = (qr?: QrModules) => (qr ? 280 : 96)

function paintBrand(brush: Brush, y: number, { qr }: CardInputs) {
  brush.box(MARGIN, y, CONTENT, brandHeight(qr), 20, TONE.paper)
  brush.write(t('shareCard.brandName'), CENTER, y + 30, 32, TONE.title, { weight: 700, align: 'center', base: 'top', most: 650 })
  if (!qr) return
  brush.write(t('shareCard.scanSubtitle'), CENTER, y + 72, 26, TONE.secondary, { align: 'center', base: 'top', most: 650 })
  paintQr(brush, y + 110, qr)
}

function paintFooter({ write }: Brush, y: number) {
  // The top given here is the baseline of the first line, so its letters rise into the gap above.
  write(t('shareCard.footerLine1'), CENTER, y, 22, TONE.secondary, { align: 'center', most: CONTENT })
  write(t('shareCard.footerLine2'), CENTER, y + 40, 20, TONE.faint, { align: 'center', most: CONTENT })
  write(t('shareCard.footerLine3'), CENTER, y + 68, 20, TONE.faint, { align: 'center', most: CONTENT })
}

// ---------- The card ----------

type Paint = (brush: Brush, y: number, inputs: CardInputs) => void

/** From the top down, each with its height. */
const blocksOf = ({ avoid }: Pick<DailyFortune, 'avoid'>, qr?: QrModules): readonly (readonly [Paint, height: number])[] => [
  [paintHeader, 180],
  [paintDate, 180],
  [paintFaces, 170],
  [paintOutfit, 56 + OUTFIT_HEIGHT],
  [paintTips, 226],
  [paintAvoid, 56 + avoidHeight(avoid)],
  [paintWeek, 226],
  [paintStats, 160],
  // The brand stands a little apart from what is the user's.
  [paintQuote, 120],
  [paintBrand, brandHeight(qr)],
  [paintFooter, 78],
]

/**
 * The gap after the last block is counted too and serves as the lower margin. The canvas must be
 * made with the same fortune and code that are painted later, or the card is cut off or ends too
 * soon.
 */
export const calculateCardHeight = (fortune: Pick<DailyFortune, 'avoid'>, qr?: QrModules): number => blocksOf(fortune, qr).reduce((y, [, height]) => y + height + GAP, TOP)

/** Paints the whole card. Needs the texts `shareCard`. */
export function paintCard(brush: Brush, inputs: CardInputs) {
  const height = calculateCardHeight(inputs.fortune, inputs.qr)
  // The order is that of the layers: the background covers everything, the ornaments lie on it,
  // and the blocks come last.
  brush.canvas.fillStyle = brush.blend({ x: 0, y: 0, color: TONE.top }, { x: 0, y: height, color: TONE.bottom })
  brush.canvas.fillRect(0, 0, CARD_WIDTH, height)
  paintOrnaments(brush, height)

  let y = TOP
  for (const [paint, tall] of blocksOf(inputs.fortune, inputs.qr)) {
    paint(brush, y, inputs)
    y += tall + GAP
  }
}
