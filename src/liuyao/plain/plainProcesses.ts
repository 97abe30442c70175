/*
 * Words the course a matter takes, in Chinese and English, as plain data with no logic. A caller
 * finds the course by its place in the ordered list, which gives a short label, a title and a
 * text. With the course's key and the matter it can then look for closer wording in the table by
 * matter. That table is partial at both levels, so a missing matter or a missing course is normal,
 * and the general entry has to serve instead. Its entries hold a title and a text without a short
 * label, so they can replace only those two parts of a general entry.
 */
import type { Pair, Titled } from './pair'
import type { PlainMatter } from './plainMatters'

/**
 * The order of this union carries no meaning; precedence comes from the array below. A board that
 * shows both chongToHe and liuHe counts as chongToHe, because that entry stands at index 0 and
 * liuHe at index 7. The compiler checks that each entry's key belongs to this union, but not that
 * every key has an entry, so a new key needs its texts added by hand, at the place that gives it
 * the right precedence. Some of these names, such as fanYin and liuChong, also stand inside the
 * sign strings of plainRules, which are ordinary strings: renaming one here raises no error there.
 */
export type ProcessKey = 'chongToHe' | 'heToChong' | 'guaBianKe' | 'fanYin' | 'fuYin' | 'duFa' | 'liuChong' | 'liuHe'

/** How the matter runs. Where a board shows several courses, the first in this order counts. */
export const plainProcessTypes: readonly (Pair<readonly [short: string, title: string, text: string]> & { readonly key: ProcessKey })[] = [
  { key: 'chongToHe',
    zh: ['先散后聚', '开头可能会散一次', '第一次不成、条件要重来，都不算坏事，散过之后还能再聚拢。'],
    en: ['Apart first, then together', 'It may fall apart once',
      'A first try may fail or terms be reopened; after that, things can come together again.'] },
  { key: 'heToChong',
    zh: ['先合后散', '开头顺，后面容易变', '起步很顺，但后面会有变化，别急着把话说死。'],
    en: ['Together first, then apart', 'Smooth start, changes later',
      'It begins well, but changes follow; don’t commit yourself finally yet.'] },
  { key: 'guaBianKe',
    zh: ['后段反复', '后段会遇到阻力', '前面投得太满，后面就难转身，给自己留些余地。'],
    en: ['Setbacks later on', 'Resistance comes late', 'Put in too much early and you can’t turn later; keep some room to move.'] },
  { key: 'fanYin',
    zh: ['来回反复', '事情会来来回回', '今天这样、明天那样都正常，耐心比速度管用。'],
    en: ['Back and forth', 'It will go back and forth', 'One thing today and another tomorrow is normal here; patience beats speed.'] },
  { key: 'fuYin',
    zh: ['进展偏慢', '事情在原地打转', '不是没有进展，只是慢，给它一些时间。'],
    en: ['Slow progress', 'It is turning on the spot', 'It isn’t over, only slow; give it time.'] },
  { key: 'duFa',
    zh: ['关键在一处', '转机就在一个动作上', '不用样样都做，看准最要紧的那一步，做不做由你。'],
    en: ['One thing decides', 'It turns on a single step',
      'You needn’t do everything; find the step that counts, and choose whether to take it.'] },
  { key: 'liuChong',
    zh: ['宜快不宜拖', '来得快，散得也快', '该定的早点定，拖久了容易散。'],
    en: ['Better quick than slow', 'It comes fast and goes fast',
      'Decide soon what needs deciding; if it drags on, it tends to dissolve.'] },
  { key: 'liuHe',
    zh: ['容易谈拢', '容易顺起来，也容易拖下去', '越顺越要给自己定个期限，免得一直停在“快好了”。'],
    en: ['Easy to agree', 'It goes smoothly, and drags easily',
      'The smoother it goes, the more you need a deadline, or it stays “almost done.”'] },
]

/** The same courses in the words of matters where nobody negotiates. */
export const plainProcessByMatter: Partial<Record<PlainMatter, Partial<Record<ProcessKey, Titled>>>> = {
  jibing: {
    chongToHe: {
      zh: ['病情可能先反复一阵', '时好时坏先别慌，记下每天的变化，按时复查。'],
      en: ['It may waver for a while', 'Good days and bad days can alternate; note the changes and keep your checkups.'] },
    liuChong: {
      zh: ['发作可能比较急', '来得急的症状别硬撑，早点去看，也容易早点查清。'],
      en: ['It may come on suddenly', 'Don’t sit out sudden symptoms; seen early, the cause is easier to find.'] },
  },
  guansong: {
    chongToHe: {
      zh: ['先僵住，后面能谈', '开头双方都不肯让，僵过一阵，反而有坐下来谈的余地。'],
      en: ['Deadlock first, talks later', 'At first neither side gives way; after a while there is room to sit down.'] },
    liuChong: {
      zh: ['争执来得快', '话赶话容易留下把柄，少争几句，先把证据存好。'],
      en: ['Disputes flare up fast', 'Heated words can be used against you; argue less and secure your evidence.'] },
  },
  guzhang: {
    chongToHe: {
      zh: ['先停下来，再修好', '硬开只会多坏几处，停机查清之后有机会恢复。'],
      en: ['Stop first, then repair', 'Running it only breaks more; once stopped and checked, it may well recover.'] },
    liuChong: {
      zh: ['故障来得突然', '先停机断电，别急着反复重启，免得小毛病变大。'],
      en: ['The fault came suddenly', 'Stop it and cut the power; repeated restarts can turn a small fault into a big one.'] },
  },
  shiwu: {
    chongToHe: {
      zh: ['开始没头绪，后面快', '刚开始怎么找都没线索，想起一个细节之后就快了。'],
      en: ['No lead at first, then quick', 'The search seems hopeless until you recall one detail; then it goes fast.'] },
    liuChong: {
      zh: ['东西可能已经挪了地方', '别只盯着原来那一处，把去过的地方都算进来。'],
      en: ['It may have left its place', 'Don’t fix on the old spot; include everywhere you have been.'] },
  },
  xingren: {
    chongToHe: {
      zh: ['先失联，后有消息', '一时没有回音先别往坏处想，几条线同时问着。'],
      en: ['Silence first, news later', 'No answer yet doesn’t mean the worst; keep several inquiries going.'] },
    liuChong: {
      zh: ['联系可能突然中断', '消息一断，先确认人是否平安，必要时马上报警。'],
      en: ['Contact may break off suddenly', 'If it does, make sure first that they are safe, and call the police if need be.'] },
  },
}
