import { type TrigramName, trigramByName } from './baguaTable'
import { type HexagramFigure, LINE_NAMES, WORLD_LINES } from './hexagramTable'
import { PHASES, type Phase } from './phases'

/** What the tables tell of a hexagram, in words. */
export interface HexagramMeta {
  guaXu: string
  shangXiaGua: string
  xianTianGuaShu: string
  wuXing: string
  guaGong: string
  guaQiWangShuai: string
}

const NUMBERS = ['一', '二', '三', '四', '五', '六', '七', '八'] as const
/** Each phase has its season. */
const SEASONS = ['春', '夏', '四季月', '秋', '冬'] as const
/** A phase's strength by how far its season lies behind the present one. */
const STRENGTHS = [
  ['旺', 0],
  ['相', 4],
  ['休', 1],
  ['囚', 2],
  ['死', 3],
] as const

const numbered = (name: TrigramName) => name + NUMBERS[trigramByName(name).id - 1]

function strengthThroughTheYear(phase: Phase) {
  const own = PHASES.indexOf(phase)
  return STRENGTHS.map(([strength, later]) => `${strength}于${SEASONS[(own + later) % 5]}`).join('，')
}

/** The words are a closed vocabulary: each has its translation under `ganzhiData`. */
export function describeHexagram({ id, name, upper, lower, palace, palaceKind }: HexagramFigure): HexagramMeta {
  const world = WORLD_LINES[palaceKind]
  const palacePhase = trigramByName(palace).wuxing
  return {
    guaXu: `第${id}卦`,
    shangXiaGua: `上${upper}下${lower}，${name}`,
    xianTianGuaShu: `${numbered(upper)}，${numbered(lower)}`,
    wuXing: `上卦${upper}属${trigramByName(upper).wuxing}，下卦${lower}属${trigramByName(lower).wuxing}`,
    guaGong: `${palace}宫${palaceKind === '本宫纯卦' ? '八纯卦' : palaceKind}，世在${LINE_NAMES[world - 1]}，应在${LINE_NAMES[(world + 2) % 6]}`,
    guaQiWangShuai: `${palace}宫属${palacePhase}，${strengthThroughTheYear(palacePhase)}`,
  }
}
