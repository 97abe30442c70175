import { type TrigramName, trigramByName } from './baguaTable'
import { type HexagramFigure, LINE_NAMES, SHI_LINES } from './hexagramTable'
import { PHASES, type Phase, SEASONAL_STRENGTHS, relationOf } from './phases'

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
/** The season in which each phase rules. */
const SEASONS: Readonly<Record<Phase, string>> = { 木: '春', 火: '夏', 土: '四季月', 金: '秋', 水: '冬' }

const numbered = (name: TrigramName) => name + NUMBERS[trigramByName(name).id - 1]

function strengthThroughTheYear(phase: Phase) {
  const rulerFor = (relation: string) => PHASES.find((ruler) => relationOf(ruler, phase) === relation)!
  return Object.entries(SEASONAL_STRENGTHS).map(([relation, strength]) => `${strength}于${SEASONS[rulerFor(relation)]}`).join('，')
}

/** The words are a closed vocabulary: each has its translation under `ganzhiData`, the hexagram's name under `gua64Names`. */
export function describeHexagram({ id, name, upper, lower, palace, palaceKind }: HexagramFigure): HexagramMeta {
  const shi = SHI_LINES[palaceKind]
  const palacePhase = trigramByName(palace).wuxing
  return {
    guaXu: `第${id}卦`,
    shangXiaGua: `上${upper}下${lower}，${name}`,
    xianTianGuaShu: `${numbered(upper)}，${numbered(lower)}`,
    wuXing: `上卦${upper}属${trigramByName(upper).wuxing}，下卦${lower}属${trigramByName(lower).wuxing}`,
    guaGong: `${palace}宫${palaceKind === '本宫纯卦' ? '八纯卦' : palaceKind}，世在${LINE_NAMES[shi - 1]}，应在${LINE_NAMES[(shi + 2) % 6]}`,
    guaQiWangShuai: `${palace}宫属${palacePhase}，${strengthThroughTheYear(palacePhase)}`,
  }
}
