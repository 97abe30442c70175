import { type TextParams, getRaw, isHanziTermsLocale, t } from '@/core/i18n'
import type { BianRelation, ChangeKind } from '../board/changeRelation'
import type { LiuyaoConclusion } from '../judgement/conclusion'
import type { DetailedFinding, LiuyaoFinding } from '../judgement/findings/finding'
import { HEXAGRAM_XIANG_EN } from '../judgement/hexagramImageTable'
import type { CardLine, LineCard } from '../judgement/liuyaoAnalyzer'
import type { FaultPart, FaultSite, SiteNote } from '../judgement/sites'
import { capitalized, engineParams, engineText } from './engineText'
import { beastLabel, isChinese, localizeTerms } from './localizeTerms'

// The analysis speaks Chinese. Each function here says one of its records in the language in use.

/** The sentence of a key; in Chinese, and where there is none, the analysis's own. */
function keyed(key: string, params: TextParams | undefined, own: string): string {
  if (isChinese()) return t(key, params, own)
  const text = t(key, engineParams(params))
  return text === key ? engineText(own) : capitalized(text).trimEnd()
}

// ---------- Cards, findings, conclusion ----------

export const cardText = ({ main }: LineCard): string => capitalized(engineText(main))

export const stateText = (item: CardLine): string => keyed(`liuyaoJudge.${item.key}`, item.params, item.text)

export const conclusionText = ({ key, params, text }: LiuyaoConclusion): string => keyed(`liuyaoJudge.${key}`, params, text)

export function findText(finding: LiuyaoFinding, part: 'title' | 'body'): string {
  if (part === 'title' && finding.key === 'faultSite') return faultTitle(finding.faultSites)
  const sentence = keyed(`liuyaoJudge.${finding.key}.${part}`, sentenceParams(finding), finding[part])
  return part === 'body' ? sentence + noteOnOpponent(finding) : sentence
}

/** Why a change that looks bad is good news, and the other way round. The analysis's own sentence says it already. */
function noteOnOpponent({ key, params, tendency }: LiuyaoFinding): string {
  if (key !== 'yaoBian' || !params?.role || tendency === 'neutral' || isChinese()) return ''
  return (isHanziTermsLocale() ? '' : ' ') + t(`liuyaoPhrases.opponent.${tendency}`)
}

/** The defects of the world line stand behind its sentence as one of their own. */
function sentenceParams({ key, params }: LiuyaoFinding): TextParams | undefined {
  if (key !== 'shiYaoState' || !params?.defects || isChinese()) return params
  return { ...params, defects: capitalized(engineText(`${params.defects}。`)) }
}

function faultTitle(sites: readonly FaultSite[]): string {
  const places = sites.map((site) => site.posName).join('、')
  return t('liuyaoTerms.fault.title') + (places && `（${engineText(places)}）`)
}

export function bodyText(finding: LiuyaoFinding): string {
  switch (finding.key) {
    case 'liuShen':
      return composeLiuShen(finding)
    case 'faultSite':
      return joinPieces(bodyParagraphs(finding))
    case 'guaXiang':
      return composeGuaXiang(finding)
    case 'fangWei':
      return composeFangWei(finding)
    default:
      return findText(finding, 'body')
  }
}

/** The same with room to breathe: every site, part and note of a fault for itself. */
export function bodyParagraphs(finding: LiuyaoFinding): string[] {
  return finding.key === 'faultSite' ? faultPieces(finding) : [bodyText(finding)]
}

// ---------- What a moving line changes into ----------

const CHANGES: Readonly<Record<ChangeKind, string>> = {
  回头生: 'bianRelReturnGen',
  回头克: 'bianRelReturnAtk',
  化进神: 'bianRelAdvance',
  化退神: 'bianRelRetreat',
  化泄: 'bianRelDrain',
  化墓: 'bianRelTomb',
  化绝: 'bianRelExtinct',
  变爻受制: 'bianRelChecked',
  伏吟: 'bianRelEcho',
}

export function bianRelationDescription({ kind, isVoid, text }: BianRelation): string {
  if (isChinese()) return text
  const keys = [CHANGES[kind], ...(isVoid ? ['bianRelVoidSuffix'] : [])]
  return keys.map((key) => t(`liuyaoResult.${key}`)).join(' ')
}

// ---------- Spirits, names, directions ----------

function composeLiuShen({ beastList }: DetailedFinding<'liuShen'>): string {
  const points = beastList.map(
    ({ what, beast }) => `${t(`liuyaoTerms.focus.${what}`)} ${beastLabel(beast)} (${t(`liuyaoTerms.beastXiang.${beast}`)})`,
  )
  const tail = isChinese() ? '' : t('liuyaoJudge.liuShenTail')
  return points.join('; ') + (isHanziTermsLocale() ? '。' : '.') + tail
}

function composeGuaXiang({ guaXiang, body }: DetailedFinding<'guaXiang'>): string {
  if (isChinese()) return body
  const images = getRaw<Readonly<Record<string, string>>>('liuyaoImages', HEXAGRAM_XIANG_EN)
  const ben = t('liuyaoResult.guaXiangBen', { xiang: images[guaXiang.ben]! })
  const bian = images[guaXiang.bian]
  const end = bian ? t('liuyaoResult.guaXiangBian', { xiang: bian }) : t('liuyaoResult.guaXiangStill')
  const sentences = [ben, end, t('liuyaoResult.guaXiangNote')].map((sentence) => sentence.trim())
  return sentences.join(isHanziTermsLocale() ? '' : ' ')
}

/** Stands for the trigram until the rest is said: its name has a trigram's character in it again. */
const TRIGRAM_MARK = '{trigram}'

function composeFangWei({ fangWei }: DetailedFinding<'fangWei'>): string {
  const { pos, posName, half, trigram, guaDirection, branchDirection, elem, elemDirection, hidden } = fangWei
  const word = (key: string) => t(`liuyaoTerms.fangWei.${key}`)
  const readings = [
    `${word('gua')}：${TRIGRAM_MARK} → ${word(`dirs.${guaDirection}`)}（${word('primary')}）`,
    `${word('branch')}：${word(`dirs.${branchDirection}`)}`,
    `${word('elem')}：${elem} → ${word(`dirs.${elemDirection}`)}`,
  ].join('；')
  const place = word(half === '上卦' ? 'upper' : 'lower') + (hidden ? `、${t('liuyaoResult.fuSource')}` : '')
  const text =
    `${word('yongAt')}${posName}（${place}）——${readings}。` +
    `${posName}${word('distanceLead')}${word(`distance.${pos}`)}。${word(hidden ? 'hidden' : 'visible')}${word('caveat')}`
  const said = localizeTerms(text).replace(TRIGRAM_MARK, t(`liuyaoTerms.trigram.${trigram}`))
  return isHanziTermsLocale() ? said : said.replace('——', ' — ').replace(/(?<=\. )\p{Ll}/gu, (letter) => letter.toUpperCase())
}

// ---------- Where a fault sits ----------

/** Only the last piece keeps its full stop. */
const joinPieces = (pieces: readonly string[]) => pieces.map((piece, i) => (i < pieces.length - 1 ? piece.replace(/[.。]$/, '') : piece)).join('；')

const notesOf = (notes: readonly SiteNote[]) => notes.map(({ key, params, text }) => keyed(`liuyaoTerms.fault.notes.${key}`, params, text))

const faultWord = (key: string) => t(`liuyaoTerms.fault.${key}`)
const faultOfBeast = (beast: string) => `${faultWord('beast')} ${beastLabel(beast)}：${faultWord(`beastFault.${beast}`)}`

function faultPieces({ faultSites, faultParts, faultNotes }: DetailedFinding<'faultSite'>): string[] {
  return [...faultSites.map(faultText), ...faultParts.map(partText), ...notesOf(faultNotes)]
}

function sourceOfFault(source: FaultSite['source']): string {
  if (source === '本卦') return faultWord('primary')
  return source === '伏神（飞神部位）' ? t('liuyaoResult.fuSource') : faultWord('changed')
}

function faultText({ pos, posName, source, half, gua, elem, beast }: FaultSite): string {
  return [
    `${faultWord('site')}：${engineText(posName)}（${sourceOfFault(source)}·${faultWord(half === '外卦' ? 'outer' : 'inner')}）——` +
      `${faultWord('elem')} ${engineText(elem)}：${faultWord(`elemFault.${elem}`)}`,
    `${faultWord('system')} ${t(`liuyaoTerms.trigram.${gua}`)}：${faultWord(`guaFault.${gua}`)}`,
    `${faultWord('position')} ${faultWord(`posFault.${pos}`)}`,
    faultOfBeast(beast),
  ].join('；')
}

function partText({ posName, liuqin, zhi, moving, bianTo, bianRelation, beast }: FaultPart): string {
  const change = (bianTo && `→${engineText(bianTo)}`) + (bianRelation && `·${engineText(bianRelation)}`)
  const holder = `${engineText(posName)} ${engineText(liuqin + zhi)}${moving ? `（${faultWord('move')}${change}）` : ''}`
  return `${faultWord('related')}：${holder}——${faultWord(`partOf.${liuqin}`)}；${faultOfBeast(beast)}`
}
