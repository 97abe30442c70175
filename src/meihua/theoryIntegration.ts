/*
 * Turns the judgement of a cast, the relation between body and use, into the words and strengths a
 * reading shows. Its exported functions work independently of each other, and each accepts a
 * judgement that is partial or missing. Gaps come out as empty strings, empty lists, nulls or the
 * plain advice, so callers need no checks of their own. The relation word is the key into both
 * tables, so a new relation needs an entry in each.
 */
import { entryOf } from './entryOf'
import { type GuaWangShuai, getGuaWangShuaiByGanZhiMonth } from './guaQi'
import { getKeTiXiang, getShengTiXiang } from './happenings'
import { type MeihuaTimeInfo } from './meihuaEngine'
import { type TiYong } from './meihuaFigures'

/** A judgement as stored and shared readings bring it. */
type StoredTiYong = Partial<TiYong> | null | undefined

// ---------- Body and use in detail ----------

export interface ShengKeDetail {
  relationType: string
  /** Pages know the five cases by its wording, and the happenings are keys of their translations. */
  description: string
  yingyan: readonly string[]
}

/**
 * Leaves out the relation, which the caller adds itself, and may return null when there is nothing
 * to tell.
 */
type DetailWriter = (ti: string, yong: string) => Omit<ShengKeDetail, 'relationType'> | null

const SHENG_KE: Readonly<Record<string, DetailWriter>> = {
  // Where the use acts on the body, the text depends on the use trigram alone, so the body's name
  // is ignored.
  用生体: (_, yong) => getShengTiXiang(yong),
  用克体: (_, yong) => getKeTiXiang(yong),
  体克用: (ti, yong) => ({
    description: `${ti}卦克${yong}卦，体克用，主动掌控，事可成但需费力。`,
    yingyan: ['主事可成，但需主动争取', '宜积极行动，不可懈怠', '虽有阻碍，终能克服'],
  }),
  体生用: (ti, yong) => ({
    description: `${ti}卦生${yong}卦，体生用，有耗失之忧，防劳而无功。`,
    yingyan: ['主有耗损，宜量力而行', '防付出多而收获少', '不宜过度投入，适可而止'],
  }),
  体用比和: (ti, yong) => ({
    description: `${ti}卦与${yong}卦比和，五行相同，内外和谐，百事顺遂。`,
    yingyan: ['主内外和谐，诸事顺遂', '贵人相助，事半功倍', '宜顺势而为，不可妄动'],
  }),
}

export function getShengKeDetail(tiYong: StoredTiYong): ShengKeDetail {
  const relationType = tiYong?.relationType ?? ''
  // An unknown relation finds no writer, and the optional call then gives undefined. A missing
  // trigram name becomes empty text, while the rest of the sentence is still written.
  const detail = entryOf(SHENG_KE, relationType)?.(tiYong?.tiGua?.name ?? '', tiYong?.yongGua?.name ?? '')
  return { relationType, description: detail?.description ?? '', yingyan: detail?.yingyan ?? [] }
}

// ---------- Strength in the month of the cast ----------

export interface GuaQiDetail {
  currentSeason: string
  tiGuaWangShuai: GuaWangShuai | null
  yongGuaWangShuai: GuaWangShuai | null
  /** What the season leaves the body to do with; empty when the month isn't known. */
  force: 'strong' | 'even' | 'weak' | ''
}

function forceOf(strength: GuaWangShuai | null): GuaQiDetail['force'] {
  if (!strength) return ''
  // Level 3 is the only whole level that counts as even: 4 and above are strong, 2 and below weak.
  if (strength.level >= 4) return 'strong'
  return strength.level <= 2 ? 'weak' : 'even'
}

export function getGuaQiAnalysis(tiYong: StoredTiYong, timeInfo: Partial<MeihuaTimeInfo> | null | undefined): GuaQiDetail {
  const month = timeInfo?.ganZhiMonth
  // Without a month or a trigram the strength is null, and the lookup isn't called.
  const strengthOf = (gua?: { name: string }) => (month && gua ? getGuaWangShuaiByGanZhiMonth(gua.name, month) : null)
  const ti = strengthOf(tiYong?.tiGua)
  // Season and force both come from the body's strength, so a judgement without a body trigram
  // leaves them empty even when the use has a strength.
  return { currentSeason: ti?.season ?? '', tiGuaWangShuai: ti, yongGuaWangShuai: strengthOf(tiYong?.yongGua), force: forceOf(ti) }
}

// ---------- Advice ----------

export interface ComprehensiveAdvice {
  general: string
  action: string
  caution: string
}

const ADVICE: Readonly<Record<string, ComprehensiveAdvice>> = {
  体用比和: { general: '大吉之象，百事顺遂，宜积极进取', action: '顺势而为，把握时机', caution: '虽吉不可骄，仍需努力' },
  用生体: { general: '吉象，得贵人助，有进益之喜', action: '主动交往，广结善缘', caution: '感恩图报，不可忘本' },
  体克用: { general: '吉象，事可成但需费力', action: '主动争取，坚持不懈', caution: '量力而行，不可强求' },
  体生用: { general: '凶象，有耗失之忧', action: '保守为宜，减少投入', caution: '防劳而无功，适可而止' },
  用克体: { general: '凶象，阻碍重重，宜退守', action: '韬光养晦，等待时机', caution: '不可妄动，防祸从口出' },
}

/**
 * Given for a missing judgement as well as for a relation that has no entry.
 */
const PLAIN_ADVICE: ComprehensiveAdvice = { general: '平象，宜守不宜攻', action: '静观其变，待机而动', caution: '谨慎行事，防微杜渐' }

export function generateComprehensiveAdvice(tiYong: StoredTiYong): ComprehensiveAdvice {
  return entryOf(ADVICE, tiYong?.relationType) ?? PLAIN_ADVICE
}
