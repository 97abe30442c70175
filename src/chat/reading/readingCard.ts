/*
 * Describes a reading for display in the language in use. describeAsked gathers the hexagrams, the
 * position of the trigrams, the moving lines and the labelled facts, and joins the title from the
 * names. Fields are read through helpers that turn a wrong shape into an empty value, so a reading
 * with gaps gives a shorter description. Lines and phases come from the hexagram table, by name,
 * and not from the reading.
 */
import { isChinese, t } from '@/core/i18n'
import { isRecord, textOf } from '@/core/storage'
import { localizedGuaName } from '@/hexagrams/guaClassicsI18n'
import { hexagramByName, hexagramLines, hexagramPhases } from '@/hexagrams/hexagramTable'
import { termText } from '@/meihua/words/resultI18n'
import type { AiChatGuaInfo } from './askedReading'

const say = (key: string, params?: Record<string, string>) => t(`aiChat.${key}`, params)
const fieldsOf = (value: unknown) => (isRecord(value) ? value : {})
const nameOf = (value: unknown) => textOf(fieldsOf(value).name)

/** A label with its colon, where the language sets one, and what stands behind it. */
interface Fact {
  label: string
  value: string
}

/** Main, mutual and changed hexagram, as far as the reading has them. */
function hexagramsOf(info: AiChatGuaInfo) {
  return (['benGua', 'huGua', 'bianGua'] as const).flatMap((field) => {
    const own = nameOf(info[field])
    const figure = hexagramByName(own)
    if (!own) return []
    // A name that the table doesn't know is shown as it stands, without lines and phases.
    return [{ field, label: say(`guaInfo.${field}`), name: localizedGuaName(figure) || own, lines: figure && hexagramLines(figure), phases: figure && hexagramPhases(figure) }]
  })
}

/** "（上震下离）" */
function positionOf({ benGua }: AiChatGuaInfo): string {
  const [upper, lower] = [nameOf(fieldsOf(benGua).shangGua), nameOf(fieldsOf(benGua).xiaGua)]
  // One trigram alone tells no position, so both names are needed.
  return upper && lower ? say('guaInfo.position', { shang: termText('trigram', upper), xia: termText('trigram', lower) }) : ''
}

/** Body, function, and how they stand to each other. */
function formatTiYongText(tiYong: unknown): string[] {
  const { tiGua, yongGua, relationType } = fieldsOf(tiYong)
  function trigram(value: unknown): string {
    const phase = termText('terms', textOf(fieldsOf(value).wuxing))
    // The name decides: without it the result is empty even if a phase is known.
    return nameOf(value) && termText('trigram', nameOf(value)) + (phase && say('tiYongText.phase', { phase }))
  }
  const parts = { ti: trigram(tiGua), yong: trigram(yongGua), relation: termText('terms', textOf(relationType)) }
  // The parts keep the order in which they are written above, and empty ones leave no line.
  return Object.entries(parts).flatMap(([name, text]) => (text ? [say(`tiYongText.${name}`) + text] : []))
}

/** What the page tells of the reading that it is about, in the language in use. */
export function describeAsked(info: AiChatGuaInfo) {
  const hexagrams = hexagramsOf(info)
  // Only the list is checked here, not what is in it.
  const moving = Array.isArray(info.dongYao) ? (info.dongYao as number[]) : []
  const facts: Fact[] = []
  if (moving.length) facts.push({ label: say('guaInfo.dongYao'), value: say(`guaInfo.dongYaoValue${moving.length > 1 ? 's' : ''}`, { n: moving.join(say('listSep')) }) })
  const tiYong = formatTiYongText(info.tiYong)
  if (tiYong.length) facts.push({ label: say('guaInfo.tiYong'), value: tiYong.join('\n') })

  // Searched by field and not by place, since hexagramsOf leaves out those without a name.
  const [main, changed] = ['benGua', 'bianGua'].map((field) => hexagrams.find((hexagram) => hexagram.field === field)?.name)
  // A single name stands without a joiner; two give "雷火丰之泽火革" in Chinese and an arrow between them
  // elsewhere.
  return { hexagrams, position: positionOf(info), moving, facts, title: [main, changed].filter(Boolean).join(isChinese() ? '之' : ' → ') }
}
