import { getLocale } from '@/core/i18n'
import { guaNameOf, lineNameOf, lineStatementOf } from './guaClassicsI18n'
import { GUA_FORMS } from './guaForms'
import { textOfHexagram } from './guaTexts'
import { HEXAGRAMS, type HexagramFigure, hexagramLines } from './hexagramTable'

/** Wealth, career, marriage, studies, travel, health, lawsuits, home: in the order of display. */
export const ZHAN_DUAN_TOPICS = ['caiYun', 'shiYe', 'hunYin', 'xueYe', 'chuXing', 'jianKang', 'guanSi', 'jiaZhai'] as const
type ZhanDuanTopic = (typeof ZHAN_DUAN_TOPICS)[number]

/** The Meihua reading of a hexagram as it is stored; what can be reckoned is left out. */
export interface HexagramReading {
  zongGang: string
  zhanDuan: Record<ZhanDuanTopic, string>
  /** One for each line, bottom line first. */
  dongYao: { plain: string; essence: string }[]
}

/** The Meihua reading of a hexagram as it is shown. */
export interface GuaDetailView {
  code: string
  zongGang: string
  zhanDuan: Record<ZhanDuanTopic, string>
  dongYao: { name: string; content: string }[]
}

const BY_LINES = new Map(HEXAGRAMS.map((figure) => [hexagramLines(figure).join(''), figure]))

/** The hexagram that a hexagram becomes when one line turns into its opposite; 0 is the bottom line. */
function hexagramWithLineTurned(figure: HexagramFigure, index: number): HexagramFigure {
  const lines = hexagramLines(figure).map((line, place) => (place === index ? 1 - line : line))
  return BY_LINES.get(lines.join(''))!
}

/** The reading in the language in use, or null while it is not loaded. */
export function buildGuaDetailView(figure: HexagramFigure): GuaDetailView | null {
  const { guaCode } = figure
  const reading = textOfHexagram<HexagramReading>('gua64DetailData', guaCode)
  if (!reading) return null
  const forms = GUA_FORMS[getLocale()]
  const contentOf = ({ plain, essence }: HexagramReading['dongYao'][number], index: number) => [
    forms.changed(guaNameOf(hexagramWithLineTurned(figure, index))),
    forms.statement(lineStatementOf(guaCode, index) ?? ''),
    forms.plain + plain,
    forms.essence + essence,
  ]
  return {
    code: guaCode,
    zongGang: reading.zongGang,
    zhanDuan: { ...reading.zhanDuan, chuXing: `${forms.overdue}\n${reading.zhanDuan.chuXing}` },
    dongYao: reading.dongYao.map((line, index) => ({
      name: forms.moves(lineNameOf(figure, index)),
      content: contentOf(line, index).join('\n\n'),
    })),
  }
}
