/*
 * Names the mistake that lies closest for the asker, as one short phrase in each language. Two
 * choices lead to a phrase: the matter picks a set, and the kind of risk picks the phrase within
 * it. Matters without a set of their own are covered by the general set, which has the same shape,
 * so both can be read in the same way.
 */
import type { Pair } from './pair'
import type { PlainMatter } from './plainMatters'

/** Why a mistake is near: a missing link, a blow this month, a late turn, a weak footing, or nothing in particular. */
export type RiskKind = 'kong' | 'po' | 'bianKe' | 'shiWeak' | 'generic'
/**
 * A set is a full Record, so it has to word all five kinds, and leaving one out is a type error.
 * Once a set is chosen, a lookup by RiskKind therefore can't come back empty.
 */
type Risks = Record<RiskKind, Pair<string>>

/**
 * Not to be confused with the kind called generic: this set stands in for an unlisted matter,
 * while that kind stands in for an unnamed cause. An unlisted matter such as yejian with the kind
 * po gives "Forcing it in the most difficult month".
 */
export const plainRisksGeneric: Risks = {
  kong: { zh: '把口头承诺当成结果', en: 'Taking a spoken promise for the result' },
  po: { zh: '在最不顺的这个月硬推', en: 'Forcing it in the most difficult month' },
  bianKe: { zh: '一次投得太满', en: 'Putting in too much at once' },
  shiWeak: { zh: '一个人硬扛', en: 'Carrying it all alone' },
  generic: { zh: '时机过了还反复加码', en: 'Adding more and more after the moment has passed' },
}

/**
 * Only the outer level is partial. A matter is either absent, which calls for the general set, or
 * complete, so the two sets never need to be mixed kind by kind. For kong, qiuming warns against
 * "Resigning before you have it in writing", where the general set speaks of a spoken promise.
 */
export const plainRisks: Partial<Record<PlainMatter, Risks>> = {
  jibing: {
    kong: { zh: '拖着不去复查', en: 'Putting off the recheck' },
    po: { zh: '自己停药或换药', en: 'Stopping or changing medicine on your own' },
    bianKe: { zh: '治到一半又动摇', en: 'Wavering halfway through treatment' },
    shiWeak: { zh: '一个人硬撑，不去就医', en: 'Holding out alone without seeing a doctor' },
    generic: { zh: '症状一轻就停药', en: 'Stopping the medicine as soon as you feel better' },
  },
  guansong: {
    kong: { zh: '证据没齐就急着开打', en: 'Going to court before the evidence is complete' },
    po: { zh: '在气头上放狠话', en: 'Making threats in anger' },
    bianKe: { zh: '快谈成时又翻脸', en: 'Falling out just before a settlement' },
    shiWeak: { zh: '不找人帮忙，独自应对', en: 'Facing it alone without advice' },
    generic: { zh: '私下随口答应对方', en: 'Agreeing to something casually in private' },
  },
  guzhang: {
    kong: { zh: '原因没查清就先换零件', en: 'Replacing parts before the cause is known' },
    po: { zh: '带着故障继续运转', en: 'Keeping it running with the fault' },
    bianKe: { zh: '刚修好就满负荷用', en: 'Running it at full load right after the repair' },
    shiWeak: { zh: '不熟悉还自己硬拆', en: 'Taking it apart without knowing how' },
    generic: { zh: '反复重启碰运气', en: 'Restarting it again and again and hoping' },
  },
  shiwu: {
    kong: { zh: '认定在一处，反复翻找', en: 'Being sure of one place and searching it over and over' },
    po: { zh: '东西被挪走了，却没去问人', en: 'Not asking, when somebody has moved it' },
    bianKe: { zh: '有了线索又放下不管', en: 'Getting a lead and not following it up' },
    shiWeak: { zh: '一着急把屋里翻乱', en: 'Turning everything over in a panic' },
    generic: { zh: '只找原来那一处', en: 'Looking only where it used to be' },
  },
  xingren: {
    kong: { zh: '把一句传闻当成准信', en: 'Taking a rumor for firm news' },
    po: { zh: '拖着不去确认安全', en: 'Putting off the check on their safety' },
    bianKe: { zh: '刚联系上就责怪对方', en: 'Blaming them as soon as you are in touch' },
    shiWeak: { zh: '一个人着急，不找帮手', en: 'Worrying alone without asking for help' },
    generic: { zh: '只守着一条线索干等', en: 'Waiting on a single lead' },
  },
  qiucai: {
    kong: { zh: '把口头答应当成已经到账', en: 'Treating a promise as money in the bank' },
    po: { zh: '急着翻本，又投一笔', en: 'Putting in more to win back a loss' },
    bianKe: { zh: '刚见回款就全投回去', en: 'Reinvesting everything at the first return' },
    shiWeak: { zh: '自己垫钱硬撑', en: 'Covering the gap with your own savings' },
    generic: { zh: '过了时机还不断追加', en: 'Adding money after the right time has passed' },
  },
  qiuming: {
    kong: { zh: '还没拿到书面通知就先辞职', en: 'Resigning before you have it in writing' },
    po: { zh: '在最乱的时候硬争', en: 'Pushing for it when everything is in turmoil' },
    bianKe: { zh: '把前途全押在一个机会上', en: 'Staking everything on one chance' },
    shiWeak: { zh: '没准备好就仓促上场', en: 'Going in unprepared' },
    generic: { zh: '只等消息，不做别的准备', en: 'Waiting for news and preparing nothing else' },
  },
}
