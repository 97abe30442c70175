/*
 * Holds the fixed sentences of the plain reading that don't depend on a course, a relation or a
 * kind of risk. They range from reasons and conditions to the headlines for an unknown matter,
 * each in Chinese and English. The tables checked with satisfies keep their exact keys, so a
 * misspelled name fails to compile. The softened texts are looked up by matter instead, and their
 * required default catches every matter without an entry. Conditions come in two lengths: those
 * with two strings bring their own clause, while noMovement and riskWindow hold only the advice
 * and need a clause from the caller. The advice is the last string in both.
 */
import type { Pair, Titled } from './pair'
import type { PlainMatter } from './plainMatters'

/** Reasons that hold for every matter. */
export const REASONS = {
  noSubject: {
    zh: ['关键因素没有直接出现', '这件事不靠某一个信号决定，先看看你自己的状态和准备。'],
    en: ['No single factor stands out', 'This doesn’t hang on one signal; look first at how you are and how well prepared.'] },
  average: {
    zh: ['事情底子一般', '不算好也不算差，结果要看你怎么推。'],
    en: ['An average starting point', 'Neither good nor bad; the outcome depends on how you go about it.'] },
  steady: {
    zh: ['局面没有明显反复', '看不到推倒重来的迹象，可以按部就班往前走。'],
    en: ['No sign of a reversal', 'Nothing points to starting over; you can go forward step by step.'] },
  selfUnsettled: {
    zh: ['你自己这边也有些不稳', '先把自己的状态和条件稳住，再去推这件事。'],
    en: ['Your own side is unsettled', 'Steady yourself and your conditions first, then push the matter.'] },
  selfWeak: {
    zh: ['你自己这边偏弱', '别一个人硬扛，先站稳、找个帮手，再往前走。'],
    en: ['Your own side is a little weak', 'Don’t carry this alone; find your footing and some help, then move on.'] },
  selfFirm: {
    zh: ['你自己这边站得住', '你有谈条件的底气，不必把自己放得太低。'],
    en: ['You stand on firm ground', 'You have grounds to negotiate; don’t set yourself too low.'] },
  window: {
    zh: ['时间窗比想象中重要', '机会一阵一阵地来，错过主要的那一段，就换个打法。'],
    en: ['Timing matters more than it seems', 'Chances come in windows; when the main one has passed, change your plan.'] },
  notFinal: {
    zh: ['别把一次结果当成定局', '卦看的是趋势，第一次的结果还可以再谈、再改。'],
    en: ['One result isn’t the last word', 'A hexagram shows a tendency; a first result can still be talked over and changed.'] },
} satisfies Record<string, Titled>

/** Under a good verdict the pressure that a relation speaks of is told more gently. */
export const SOFTENED: Partial<Record<PlainMatter, Titled>> & { readonly default: Titled } = {
  jibing: {
    zh: ['病情还有反复', '还会有些小起伏，总体仍在可控范围，以复查结果为准。'],
    en: ['Some ups and downs remain', 'It may still waver a little but looks manageable on the whole; let the recheck decide.'] },
  guzhang: {
    zh: ['设备还有隐患', '还有没查到的小毛病，但远没到报废的地步。'],
    en: ['Some faults are still hidden', 'Something small remains undetected, but the machine is far from a write-off.'] },
  default: {
    zh: ['对方还有保留', '对方或外部条件还有些保留，不过事情没有断。'],
    en: ['Some reserve remains', 'The other side or the circumstances still hold back a little, but nothing is broken off.'] },
}

/** What would change the outlook: the clause where it is fixed, and what to do then. */
export const CONDITIONS = {
  noMovement: {
    zh: ['多半是中间有一环没走通，到下一个时间点再试，不必重新起卦。'],
    en: ['A link in between probably isn’t through yet; try again at the next window. No need to cast again.'] },
  waitingForThem: {
    zh: ['如果你一直等对方先表态', '这件事要你先拿出诚意，等太久，合适的时机就过去了。'],
    en: ['If you keep waiting for the other side to speak first',
      'This needs a sign of good faith from you; wait too long and the moment passes.'] },
  pressure: {
    zh: ['如果对方继续施压或回避', '守住底线，不在压力下答应超出能力的条件。'],
    en: ['If the other side keeps pressing or avoiding you', 'Hold your bottom line; under pressure, accept nothing beyond your means.'] },
  firstTalkFails: {
    zh: ['如果第一次没谈拢', '别当场加码，先散后聚本来就是它的走法，下次再谈。'],
    en: ['If the first talk fails',
      'Don’t raise the stakes on the spot; this one drifts apart before it comes together. Talk again later.'] },
  riskWindow: {
    zh: ['那段时间事情容易停住，先缓一缓，别在那时候再往里投。'],
    en: ['Things tend to stall then; pause, and put in nothing more at that time.'] },
  raising: {
    zh: ['如果你发现自己开始反复加码', '先停下来，把已经投进去的稳住，再决定下一步。'],
    en: ['If you notice yourself adding more and more', 'Stop; secure what you have already put in, then decide on the next step.'] },
  waitingForSignal: {
    zh: ['如果你一直等一个明确信号', '给自己定个期限，到时就按手上的信息做决定。'],
    en: ['If you keep waiting for a clear signal', 'Set yourself a deadline, and decide then on what you know.'] },
} satisfies Record<string, Pair<readonly string[]>>

/** Headlines, badges and subs for readings whose matter is unknown. */
export const UNKNOWN_MATTER = {
  goodAfterSetback: { zh: '值得继续争取，只是第一次谈不一定能成。', en: 'Worth pursuing, though it may not close at the first talk.' },
  goodButTurning: { zh: '可以往前走，后段会有反复，留点余地。', en: 'You can go ahead; expect setbacks later and keep some room.' },
  goodIfYouAct: { zh: '主动权在你手里，自己去推，别等人上门。', en: 'The initiative is yours: push it yourself and don’t wait to be asked.' },
  goodWithHelp: { zh: '有人愿意帮你，接住这份好意，别拖。', en: 'Someone is willing to help; accept it, and don’t let it drag.' },
  good: { zh: '整体偏顺，顺着走就好。', en: 'Promising on the whole; go with the flow.' },
  badMissingLink: { zh: '现在使不上劲，等缺的那一环落实了再说。', en: 'There is no strength to act yet; wait until the missing link is in place.' },
  badWithSecondChance: { zh: '短期内难成，但还有下一次机会。', en: 'Hard in the short term, but there is a next time.' },
  badUnderPressure: { zh: '对方那边压力不小，先别硬碰。', en: 'There is strong pressure from the other side; don’t force it.' },
  bad: { zh: '眼下有阻力，先守住手里的。', en: 'Blocked for now; hold your ground.' },
  open: { zh: '事情还没定，先等一个明确的信号。', en: 'Things are still open; wait for one clear signal.' },
  badgeMissingLink: { zh: '短期受阻 · 等环节', en: 'Blocked for now · Wait for the missing link' },
  badgeBad: { zh: '短期受阻 · 先守', en: 'Blocked for now · Hold first' },
  badgeOpen: { zh: '还有变数 · 先看信号', en: 'Still open · Watch for a signal' },
  subBad: { zh: '现在别再加码，守住已有的，等时机到了或对方先动。', en: 'Add nothing now; hold what you have until the time comes or the other side moves.' },
  subOpen: {
    zh: '有利的一面和阻力同时都在，先做一件能试出方向的小事，再决定要不要加码。',
    en: 'Advantage and resistance stand side by side; do one small thing that tests the direction before adding more.' },
} satisfies Record<string, Pair<string>>

/**
 * A bare phrase without a full stop, unlike the titled reasons above, so it can't be used where a
 * title and a text are expected. The two languages are built differently: the Chinese is a whole
 * statement that already says where the key lies, while the English only names the thing. The long
 * answers in plainRelations differ here, as their Chinese starts with "在" and leaves out "关键".
 * Code that puts "关键" in front of those answers would say it twice with this one. It agrees in
 * sense with the reason noSubject, which also sends the asker back to their own state, so the two
 * should be changed together.
 */
export const YOUR_OWN_STATE: Pair<string> = { zh: '关键在你自己的状态', en: 'Your own condition' }
