import { buildGuaClassics } from './guaClassicsI18n'
import { type GuaDetailView, buildGuaDetailView } from './guaDetailI18n'
import { type HexagramMeta, describeHexagram } from './hexagramMeta'
import { type HexagramFigure, hexagramByCode, hexagramByName } from './hexagramTable'

export { textsOfHexagram } from './guaTexts'

/** All that a page tells of a hexagram, in the language in use; the words of `HexagramMeta` stay Chinese terms. */
export interface HexagramDetail extends HexagramMeta, Omit<GuaDetailView, 'code'> {
  guaCi: string
  tuanYue: string
  xiangYue: string
  /** Bottom line first; 乾 and 坤 have a seventh. */
  yaoCi: { name: string; content: string }[]
}

function detailOf(figure: HexagramFigure | undefined): HexagramDetail | null {
  const classics = figure && buildGuaClassics(figure)
  const reading = figure && buildGuaDetailView(figure)
  if (!classics || !reading) return null
  const { guaCi, tuan: tuanYue, xiang: xiangYue, yao: yaoCi } = classics
  const { zongGang, zhanDuan, dongYao } = reading
  return { ...describeHexagram(figure), guaCi, tuanYue, xiangYue, yaoCi, zongGang, zhanDuan, dongYao }
}

/** Null for an unknown code, and while the texts of `textsOfHexagram` are not loaded. */
export const getGuaDetail = (guaCode: string) => detailOf(hexagramByCode(guaCode))

/** By the full Chinese name, with the hexagram's code. */
export function getGuaDetailByName(name: string): (HexagramDetail & { code: string }) | null {
  const figure = hexagramByName(name)
  const detail = detailOf(figure)
  return figure && detail ? { code: figure.guaCode, ...detail } : null
}
