/*
 * Gives each matter its line of guidance, as an ordered list of bilingual texts with the
 * conditions under which each applies. A list is meant to be read from the top and left at the
 * first entry that fits, so position carries as much meaning as the conditions do. Narrow entries
 * stand before broad ones, and each list closes with an entry that asks for nothing, so a board
 * that meets no condition still gets a sentence. Several matters, among them illness and a missing
 * person, have that closing entry alone: their advice stays the same whatever the verdict and
 * points to a doctor, the police or another real source.
 */
import type { Pair } from './pair'
import type { PlainMatter } from './plainMatters'
import type { PlainCondition } from './plainRules'

/**
 * One text with its conditions; an empty `when` fits any board. For `qiucai`, a bad board with
 * `yongVoid` passes over the `good` entry and stops at the second, about the link that is stuck; a
 * bad board without it goes on to the third; one neither good nor bad reaches the fourth. Were the
 * plain `bad` entry moved up, the `yongVoid` one would never be reached. `guzhang` has no `bad`
 * entry, so there a bad board shares the closing text with an undecided one. The type checks
 * neither the order nor the closing entry, so both must be kept by hand when a line is added.
 */
type PlainSub = Pair<string> & { readonly when: PlainCondition }

/** The guidance under the headline: of a matter's lines, the first that fits the board. */
export const plainSubs: Record<PlainMatter, readonly PlainSub[]> = {
  qiucai: [
    { when: ['good'], zh: '财路是通的，关键在你自己跟得紧不紧。', en: 'The way to the money is open; the key is how well you follow up.' },
    { when: ['bad', 'yongVoid'],
      zh: '别再往里加钱，先把卡住的那一环补上，过几天再去催。',
      en: 'Add no more money; complete the link that is stuck, and ask again in a few days.' },
    { when: ['bad'],
      zh: '别再往里加钱，守住已有的，等一个明确的时间点再动。',
      en: 'Add no more money; hold what you have, and move when there is a clear date.' },
    { when: [], zh: '先看下一步怎么走，再决定投不投、投多少。', en: 'See what happens next before you decide whether to put money in, and how much.' },
  ],
  qiuming: [
    { when: ['good'],
      zh: '这个机会有分量，关键在你先投入，还是先等对方表态。',
      en: 'This chance has weight; the question is whether you invest first or wait for the other side.' },
    { when: ['bad', 'yongTomb'],
      zh: '现在不是硬争的时候，先补短板，等事情出现转机。',
      en: 'This isn’t the time to force it; work on your weak points and wait for things to turn.' },
    { when: ['bad'],
      zh: '现在不是硬争的时候，别把前途都押在这一个机会上。',
      en: 'This isn’t the time to force it; don’t stake your future on this one chance.' },
    { when: [], zh: '还没有定论，先看对方怎么回应，再决定投入多少。', en: 'Nothing is settled; see how the other side responds before you commit more.' },
  ],
  hunyin: [
    { when: ['good'],
      zh: '对方不是没有感觉，先给一个清楚的信号，再看回应。',
      en: 'They aren’t indifferent; give a clear signal first, then see what comes back.' },
    { when: ['bad'], zh: '现在逼问，只会得到敷衍的回答，先让气氛松下来。', en: 'Pressing now brings only evasive answers; let things cool down first.' },
    { when: [], zh: '还没有定，与其猜心思，不如看对方做了什么。', en: 'Nothing is settled; rather than guess at feelings, watch what they do.' },
  ],
  guansong: [
    { when: ['good'],
      zh: '主动权在你，证据扎不扎实、节奏稳不稳，决定最后的结果。',
      en: 'The initiative is yours; solid evidence and a steady pace decide the outcome.' },
    { when: ['bad'],
      zh: '先把证据留好，再探探和解的口风，比硬打划算。',
      en: 'Keep your evidence and sound out a settlement; that pays better than a hard fight.' },
    { when: [], zh: '还没到见分晓的时候，少说气话，多留记录。', en: 'It isn’t decided yet; say less in anger and keep more records.' },
  ],
  shiwu: [
    { when: ['good'], zh: '东西多半还在够得着的地方，从最后一次用它的位置找起。', en: 'It is most likely within reach; start where you last used it.' },
    { when: ['bad'], zh: '线索偏弱，先问问相关的人，再接着找。', en: 'The leads are weak; ask the people involved before you search on.' },
    { when: [],
      zh: '别急着到处翻，问清最后是谁、在哪用过，能省不少力气。',
      en: 'Don’t search everywhere yet; finding out who last used it, and where, saves effort.' },
  ],
  guzhang: [
    { when: ['good'],
      zh: '以检修的结果为准，按部位一处一处排查，修完再试机。',
      en: 'The repair result decides; troubleshoot part by part, and test the machine afterward.' },
    { when: [],
      zh: '别带着故障运转，停下来查清原因，再决定修还是换。',
      en: 'Don’t run it with the fault; stop, find the cause, then decide to repair or replace.' },
  ],
  jibing: [
    { when: [],
      zh: '卦只作参考，身体怎么样，以检查结果和医生的判断为准。',
      en: 'The hexagram is only a reference; test results and your doctor decide.' },
  ],
  xingren: [
    { when: [],
      zh: '卦只作参考，人是否平安，以本人的回音、警方和可靠渠道的消息为准。',
      en: 'The hexagram is only a reference; real contact, the police and reliable sources tell whether they are safe.' },
  ],
  qiumou: [
    { when: [],
      zh: '先做一件能试出方向的小事，看到结果再决定下一步。',
      en: 'Take one small step that tests the direction, and decide on the next when you see the result.' },
  ],
  zhufang: [
    { when: [],
      zh: '房子好不好，和你现在适不适合签，是两回事，要分开看。',
      en: 'Whether the home is good and whether you are ready to sign are two questions; judge them apart.' },
  ],
  jiaoyi: [{ when: [], zh: '签字之前，把价格、交付时间和违约责任都对清楚。', en: 'Before you sign, agree on price, delivery and what happens on a breach.' }],
  chuxing: [
    { when: [],
      zh: '以实际的票务和天气为准，留出缓冲时间，再备一个替代方案。',
      en: 'Go by real tickets and weather; leave some slack and have an alternative ready.' },
  ],
  wushe: [{ when: [], zh: '产权、合同和自己的资金，三样都核实过再做决定。', en: 'Check the title, the contract and your own funds before you decide.' }],
  shengchan: [
    { when: [],
      zh: '卦只作参考，怀孕和生产的事，以检查结果和医生的意见为准。',
      en: 'The hexagram is only a reference; in pregnancy and birth, test results and your doctor decide.' },
  ],
  renshi: [
    { when: [], zh: '卦只作参考，关系怎么走，要看你们实际怎么沟通。', en: 'The hexagram is only a reference; how you really talk to each other decides.' },
  ],
  yejian: [
    { when: [],
      zh: '卦只作参考，成不成要看实际的安排和对方的反馈。',
      en: 'The hexagram is only a reference; the actual arrangements and their feedback decide.' },
  ],
  yinshi: [
    { when: [],
      zh: '卦只作参考，把人数、地点和预算定好，这顿饭就稳了。',
      en: 'The hexagram is only a reference; head count, place and budget make the meal.' },
  ],
  tianshi: [
    { when: [],
      zh: '卦只作参考，出行和户外安排请以气象部门的预报为准。',
      en: 'The hexagram is only a reference; for travel and outdoor plans, go by the official forecast.' },
  ],
  fenmu: [
    { when: [],
      zh: '卦只作参考，具体办法以当地的风俗和规定为准，家人安心最要紧。',
      en: 'The hexagram is only a reference; local custom and rules decide, and the family’s peace of mind comes first.' },
  ],
  chouka: [
    { when: [],
      zh: '卦只作参考，结果由概率决定，玩得开心比抽到要紧。',
      en: 'The hexagram is only a reference; odds decide, and enjoying the game matters more.' },
  ],
  manghe: [
    { when: [],
      zh: '卦只作参考，概率说了算，拆得开心就好，别追着补。',
      en: 'The hexagram is only a reference; odds decide. Enjoy the opening, and don’t chase.' },
  ],
  zhuixing: [
    { when: [],
      zh: '卦只作参考，行程、票务和活动都以官方安排为准。',
      en: 'The hexagram is only a reference; for schedules, tickets and events, the official word counts.' },
  ],
}
