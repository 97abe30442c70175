import { localizeLunarInfo } from '@/calendar/ganzhiLocalizer'
import { getRaw, isChinese, t } from '@/core/i18n'
import { entryOf } from '@/core/storage'
import { guaNameOf } from '@/hexagrams/guaClassicsI18n'
import { hexagramByName } from '@/hexagrams/hexagramTable'
import type { SeasonalStrength } from '@/hexagrams/phases'
import type { MeihuaTimeInfo } from '../meihuaEngine'
import type { MeihuaHexagram, TiYong } from '../meihuaFigures'

// The words of a reading in the language in use. The reading itself stays Chinese, and so does a word that no language has.

type TermTable = 'trigram' | 'season' | 'wangShuai' | 'terms' | 'tiangan' | 'dizhi'

export const termText = (table: TermTable, word: string) => entryOf(getRaw<Record<string, string>>(`ganzhiData.${table}`, {}), word) || word

/** Both may stand for a person or an animal, and nobody is called dead. */
export const strengthText = (state: SeasonalStrength) => (state === '死' ? t('result.page.weakest') : termText('wangShuai', state))

export function hexagramText({ name }: Pick<MeihuaHexagram, 'name'>): string {
  const figure = isChinese() ? undefined : hexagramByName(name)
  return (figure && guaNameOf(figure).nameShort) || name
}

// ---------- Body and function ----------

export const relationDescText = ({ relationType }: TiYong) => t(`shengkeYingyan.relationDesc.${relationType}`)

/** One sentence on what the two trigrams do to each other. */
export const shengKeText = ({ tiGua, yongGua, relationType }: TiYong) =>
  t(`shengkeYingyan.desc.${relationType}`, { ti: termText('trigram', tiGua.name), yong: termText('trigram', yongGua.name) })

/** What the old books list under a relation. Where the function acts on the body, each trigram brings its own. */
export function happeningTexts({ relationType, yongGua }: TiYong): readonly string[] {
  const texts = getRaw<Readonly<Record<string, readonly string[]>>>(`shengkeYingyan.yingyan.${relationType}`, {})
  return texts[yongGua.name] ?? texts.any ?? []
}

// ---------- The moment ----------

export function lunarTimeText({ lunarYear, lunarMonth, lunarDay, shiChen }: MeihuaTimeInfo): string {
  const { monthName = '', dayName = '', shiChen: hour = '' } = localizeLunarInfo({ monthName: lunarMonth, dayName: lunarDay, shiChen })
  return t('result.page.lunarTime', { year: lunarYear, month: monthName, day: dayName, hour })
}

/** "春季", but "辰土月": the last month of a season, in which earth rules, is named alone. */
export function seasonText(season: string): string {
  const name = termText('season', season)
  return season.length === 1 ? t('result.page.season', { name }) : name
}
