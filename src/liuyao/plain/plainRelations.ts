import type { YongShiKey } from '../types'
import type { Pair } from './pair'
import type { PlainMatter } from './plainMatters'

/** A label, the answer to "who holds the key", and the reason in a sentence. */
export type PlainRelation = Pair<readonly [short: string, long: string, reason: string]>

/** How the matter and the asker stand to each other. Where a board shows several, the first in this order counts. */
export const plainRelations: Record<YongShiKey, PlainRelation> = {
  keCai: {
    zh: ['钱会来找你', '在事情那头，它会自己来找你', '该来的会自己来，把凭据和手续备好，安心等就行。'],
    en: ['It comes to you', 'The result itself, which is on its way to you',
      'What is due comes by itself; have your papers ready and wait calmly.'] },
  keGui: {
    zh: ['压力来自对方', '在对方和外部条件，压力从那边来', '这份压力不是你造成的，先看清它从哪来，再决定怎么应对。'],
    en: ['Pressure from outside', 'The other side or circumstances, where the pressure comes from',
      'This pressure isn’t of your making; see where it comes from before you respond.'] },
  keXiong: {
    zh: ['有竞争或消耗', '在同行或身边的人，他们在分走资源', '有人和你争，或者在分走你的精力和钱，底牌别一次亮完。'],
    en: ['Competition or drain', 'Rivals or people near you, who draw on the same resources',
      'Somebody competes with you or uses up your time and money; don’t show all your cards.'] },
  keFu: {
    zh: ['被琐事拖住', '在手续和长辈，要先过他们这一关', '文件、流程或长辈的意见会拖慢你，事情本身并不坏。'],
    en: ['Held up by details', 'Paperwork or elders, who have to be satisfied first',
      'Documents, procedures or elders’ views slow you down; the matter itself isn’t bad.'] },
  keZi: {
    zh: ['福神制住压力', '在有利的那一面，它压得住麻烦', '手上有能解决问题的办法，找到那个着力点，事情就松了。'],
    en: ['Help keeps trouble in check', 'What works in your favor, which can hold the problem down',
      'You have the means to solve this; find the right lever and things ease.'] },
  sheng: {
    zh: ['对方在帮你', '在对方或身边的人，他们愿意帮你', '对方或周围的条件在帮你，留意递过来的信号，及时接住。'],
    en: ['You are being helped', 'The other side or people near you, who are willing to help',
      'People or circumstances are on your side; notice their signals and respond in time.'] },
  ke: {
    zh: ['对方在压你', '在对方，压力正冲着你来', '事情或对方正压着你，先避开锋头，别在最紧的时候硬碰。'],
    en: ['You are being pressed', 'The other side, who is putting pressure on you',
      'The matter or the other side presses on you; step out of the way when it is sharpest.'] },
  bihe: {
    zh: ['势均力敌', '在双方，谁更沉得住气谁占先', '两边分量差不多，比的是耐心和条件，不是声音大。'],
    en: ['Evenly matched', 'Both sides, and whoever has more patience',
      'The two sides weigh about the same; patience and terms decide, not loudness.'] },
  beisheng: {
    zh: ['需要你先付出', '在你，要先拿出诚意或投入', '这件事要你先迈一步，拿出一点诚意，后面才会动起来。'],
    en: ['You have to give first', 'You, by showing good faith or making a start',
      'It needs your first step; a little good faith gets things moving.'] },
  beike: {
    zh: ['主动权在你', '在你，主动权就在你手上', '事情在你够得着的范围里，去做比等着强。'],
    en: ['The initiative is yours', 'You: the next move is in your hands',
      'This lies within your reach; acting works better than waiting.'] },
}

/** The same relations where "the other side" is an illness, a lost thing, a missing person or a machine. */
export const plainRelationsByMatter: Partial<Record<PlainMatter, Partial<Record<YongShiKey, PlainRelation>>>> = {
  jibing: {
    beike: {
      zh: ['你能帮上忙', '在你，作息和配合治疗都由你做主', '按时吃药、好好休息、如实告诉医生，这些你都做得到。'],
      en: ['You can help', 'You: rest and treatment depend on your cooperation',
        'Taking medicine on time, resting, telling the doctor everything: all this is in your power.'] },
    sheng: {
      zh: ['身边有人帮你', '在家人和医生，他们能托住你', '家人和医生都能搭把手，需要什么就直接说。'],
      en: ['People around you help', 'Family and doctors, who can support you',
        'Family and doctors can lend a hand; say plainly what you need.'] },
    ke: {
      zh: ['这件事在消耗你', '在病情，它正在耗你的精神', '病痛和担心都费力气，不要紧的事先放下，把精力留给恢复。'],
      en: ['This is wearing you down', 'The illness, which is using up your strength',
        'Pain and worry both cost energy; drop what can wait and keep your strength for recovery.'] },
    keGui: {
      zh: ['病势压人', '在病情，眼下它占着上风', '症状来得重就别自己扛，早一点让医生判断。'],
      en: ['The illness weighs heavily', 'The illness, which has the upper hand for now',
        'If the symptoms are strong, don’t bear them alone; let a doctor judge soon.'] },
    beisheng: {
      zh: ['需要你先投入', '在你，要先花时间和精力调养', '恢复要靠时间、耐心和规律的作息，这些省不得。'],
      en: ['It takes your effort first', 'You, by giving time and care to recovery',
        'Recovery asks for time, patience and regular habits; none of them can be skipped.'] },
    bihe: {
      zh: ['状态相当', '在平时的调养，身体和病势不相上下', '眼下不好也不坏，稳定的作息比一时猛补更有用。'],
      en: ['Evenly balanced', 'Everyday care: body and illness are about equal',
        'Things are neither good nor bad now; steady habits do more than a sudden effort.'] },
  },
  shiwu: {
    beike: {
      zh: ['东西还在你能找回的范围', '在你，它还在你够得着的地方', '它没走多远，耐心把用过的地方再走一遍。'],
      en: ['It is still within reach', 'You: it is somewhere you can get to', 'It hasn’t gone far; patiently retrace where you used it.'] },
    sheng: {
      zh: ['东西会自己出现', '在时间，它会自己冒出来', '不用翻箱倒柜，收拾屋子或有人提起时，它可能就出现了。'],
      en: ['It may turn up by itself', 'Time: it may simply appear',
        'No need to turn the house over; it may show up while you tidy or when someone mentions it.'] },
    ke: {
      zh: ['东西可能被压住', '在上面盖着的东西，把它们挪开', '可能压在重物下面，或夹在衣物文件里，一层层挪开看看。'],
      en: ['It may be pinned under something', 'Whatever lies on top of it',
        'It may be under something heavy or between clothes or papers; lift them layer by layer.'] },
    beisheng: {
      zh: ['找它要花时间', '在你的耐心，找它要费些工夫', '一时找不到很正常，分区域一块一块来，别一次翻乱。'],
      en: ['Finding it takes time', 'Your patience: this search takes a while',
        'Not finding it at once is normal; go area by area and keep things in order.'] },
    bihe: {
      zh: ['东西大概率还在附近', '在附近，先从身边找起', '多半没离开你常待的地方，先查包、口袋、车里和桌缝。'],
      en: ['It is most likely nearby', 'The places close to you',
        'It has probably not left your usual spots; check bags, pockets, the car and behind the desk.'] },
  },
  xingren: {
    beike: {
      zh: ['你能主动找到线索', '在你，主动去问就有眉目', '别只等消息，翻翻最近的联系记录，一个个去问。'],
      en: ['You can find a lead', 'You: asking around brings results',
        'Don’t just wait for news; go through recent contacts and ask one after another.'] },
    sheng: {
      zh: ['对方可能主动联系', '在对方，可能会先联系你', '保持电话畅通，陌生号码和留言也看一眼，别错过。'],
      en: ['They may contact you first', 'The person, who may get in touch',
        'Keep your phone on, and check unknown numbers and messages too.'] },
    ke: {
      zh: ['对方在回避或受阻', '在对方，眼下不方便或不想联系', '也许不便开口，换个温和的人去问，别逼得太紧。'],
      en: ['They are avoiding you or held up', 'The person, who can’t or won’t make contact now',
        'They may find it hard to talk; let someone gentle ask, and don’t press.'] },
    beisheng: {
      zh: ['要先通过别人搭线', '在中间人，要靠他们带话', '直接找不一定通，先请共同的朋友、同事或亲戚传句话。'],
      en: ['You need a go-between', 'Someone who can pass on a message',
        'Direct contact may fail; ask a mutual friend, colleague or relative to carry a word.'] },
    bihe: {
      zh: ['还有联系的可能', '在你们双方，线还没断', '发一条简单、不带责备的消息，更容易等到回音。'],
      en: ['Contact is still possible', 'Both of you: the line isn’t cut',
        'A short message without reproach is more likely to be answered.'] },
  },
  guzhang: {
    beike: {
      zh: ['主动权在你', '在你，查得细就修得快', '故障在你能处理的范围里，按部位一项项查，比干等强。'],
      en: ['The initiative is yours', 'You: a careful check makes a quick repair',
        'You can deal with this fault; going part by part beats waiting.'] },
    sheng: {
      zh: ['条件在帮你', '在现有的条件，人手和备件都用得上', '说明书、备件或懂行的人就在身边，先把这些用起来。'],
      en: ['Conditions are on your side', 'What you have at hand: people and parts',
        'A manual, spare parts or someone who knows are close by; use them first.'] },
    ke: {
      zh: ['设备在拖你', '在设备，它正在耗你的时间', '先定好花多少时间和钱，到了这个数就考虑换新。'],
      en: ['The machine holds you back', 'The machine, which is eating your time',
        'Set a limit for time and money; once you reach it, think about a new one.'] },
    keFu: {
      zh: ['设备在拖你', '在设备本身，进度由它牵着走', '老化的部件或没办完的手续在拖进度，先处理最影响使用的一处。'],
      en: ['The machine holds you back', 'The machine itself, which sets the pace',
        'Old parts or unfinished paperwork slow things down; start with what affects use most.'] },
    beisheng: {
      zh: ['需要你先投入', '在你，要先备好时间和零件', '工具、备件和一段完整的时间先备齐，修起来才不会半途停下。'],
      en: ['It takes your effort first', 'You, by setting aside time and parts',
        'Get tools, parts and a clear stretch of time ready, so the repair won’t stop halfway.'] },
    bihe: {
      zh: ['状态相当', '在耐心，设备时好时坏', '毛病说不上严重，记下每次出现的时间和条件，规律就出来了。'],
      en: ['Evenly balanced', 'Patience: the machine works on and off',
        'The fault isn’t severe; note when and how it appears, and a pattern will show.'] },
  },
}
