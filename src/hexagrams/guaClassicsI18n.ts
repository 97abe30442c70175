import { getLocale, getRaw, getRawLocal, isHanziTermsLocale } from '@/core/i18n'
import { GUA_FORMS, type GuaName, type LineText } from './guaForms'
import { GUA_NAMES_NAMESPACE, textOfHexagram } from './guaTexts'
import { type HexagramFigure, hexagramByName, hexagramLines } from './hexagramTable'

/** The classic texts of a hexagram as they are stored. */
export interface HexagramClassics {
  guaCi: string
  tuan: string
  xiang: string
  /** Bottom line first; a seventh for 乾 and 坤. */
  yao: LineText[]
}

/** The classic texts of a hexagram as they are shown. */
interface GuaClassicsView extends GuaName {
  code: string
  guaCi: string
  tuan: string
  xiang: string
  yao: { name: string; content: string }[]
}

export function guaNameOf({ guaCode, name }: Pick<HexagramFigure, 'guaCode' | 'name'>): GuaName {
  return getRaw(`${GUA_NAMES_NAMESPACE}.${guaCode}`, { name, nameShort: name })
}

/** The name for lists and titles: whole where Chinese characters are read, else short. */
export function localizedGuaName(record?: Pick<HexagramFigure, 'guaCode' | 'name'> | null): string {
  if (!record) return ''
  const field = isHanziTermsLocale() ? 'name' : 'nameShort'
  return getRawLocal<string>(`${GUA_NAMES_NAMESPACE}.${record.guaCode}.${field}`, '') || record.name
}

/** "Return (24) → The Receptive (2)". Translated names differ from book to book; the number tells which one is meant. */
export const changeInShort = (...names: readonly (string | undefined)[]) =>
  names
    .flatMap((name) => hexagramByName(name ?? '') ?? [])
    .map((figure) => localizedGuaName(figure) + (isHanziTermsLocale() ? '' : ` (${figure.id})`))
    .join(' → ')

/** The name of a line by its place, 0 the bottom one; 6 stands for all lines, as they are in 乾 and 坤. */
export function lineNameOf(figure: HexagramFigure, index: number): string {
  const forms = GUA_FORMS[getLocale()]
  const lines = hexagramLines(figure)
  return (lines[index] ?? lines[0]) ? forms.yang[index]! : forms.yin[index]!
}

/** The statement of a line as a reading quotes it: the original where its characters are read, else translated. */
export function lineStatementOf(guaCode: string, index: number): string | undefined {
  const classics = textOfHexagram<HexagramClassics>('gua64Original', guaCode) ?? textOfHexagram<HexagramClassics>('gua64Classics', guaCode)
  return classics?.yao[index]?.text
}

/** The classic texts in the language in use, or null while they are not loaded. */
export function buildGuaClassics(figure: HexagramFigure): GuaClassicsView | null {
  const { guaCode } = figure
  const own = textOfHexagram<HexagramClassics>('gua64Classics', guaCode)
  if (!own) return null
  const original = textOfHexagram<HexagramClassics>('gua64Original', guaCode) ?? own
  const forms = GUA_FORMS[getLocale()]
  return {
    code: guaCode,
    ...guaNameOf(figure),
    guaCi: forms.classic(own.guaCi, original.guaCi),
    tuan: forms.classic(own.tuan, original.tuan),
    xiang: forms.classic(own.xiang, original.xiang),
    yao: own.yao.map((line, index) => ({
      name: lineNameOf(figure, index),
      content: forms.classicLine(line, original.yao[index] ?? line),
    })),
  }
}
