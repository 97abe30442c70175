/*
 * Supplies the words, in Chinese and English, for how the thing asked about stands. A reading
 * arrives here as one of the five states, and that state picks a title and a sentence. There is a
 * general set of these, and a set of its own for matters where a general phrase would be too vague
 * to act on, such as a machine or a lost item. Nothing is computed or changed here: the state has
 * to be settled before the lookup, and the choice between the two sets falls to whoever does the
 * lookup.
 */
import type { Titled } from './pair'
import type { PlainMatter } from './plainMatters'

/** How the thing asked about stands: hidden from sight, a link missing, under a blow, strong or weak. */
export type SubjectState = 'hidden' | 'void' | 'broken' | 'strong' | 'weak'
/**
 * A set has to be complete: `Record` asks for a text under each of the five states, so a matter
 * can't replace just one of them and borrow the rest. The `Partial` on the table below loosens
 * only which matters have a set, not which states a set covers. A state added to `SubjectState`
 * therefore stops the general set and each matter's set from compiling until its words are
 * written, which keeps a lookup by state from coming back empty at run time.
 */
type Subject = Record<SubjectState, Titled>

/**
 * Worded without naming a thing, so that it can stand for a matter that has no set in
 * `plainSubjects`. There, `guzhang` with `void` gives "The fault hasn’t been found", but `qiucai`
 * gives undefined, and reading a state from that would throw. With this set in its place, `weak`
 * gives "The basis is still thin". Keep new wording here just as general: a mention of a machine,
 * a body or a person would read wrongly beside a question about money.
 */
export const plainSubjectDefault: Subject = {
  hidden: {
    zh: ['关键的东西还没浮出水面', '要等某个人或某个场合把它带出来，现在看到的还不是全部。'],
    en: ['The key piece hasn’t surfaced yet', 'It takes a person or an occasion to bring it out; what you see now is not the whole.'] },
  void: {
    zh: ['关键环节还没落地', '方向没有错，只是有一环还空着，落实之前都只是说说。'],
    en: ['One key link is still missing', 'The direction is right, but one link is empty; until it is settled, it stays talk.'] },
  broken: {
    zh: ['当前正受冲击', '外面的情况正压着这件事，这时候硬推，多半吃力不讨好。'],
    en: ['Under pressure right now', 'Circumstances are weighing on this; forcing it now costs much and brings little.'] },
  strong: {
    zh: ['事情本身有分量', '条件和基础都在，值得认真对待。'],
    en: ['There is substance to it', 'The basis and the conditions are there; it deserves to be taken seriously.'] },
  weak: {
    zh: ['事情本身底气不足', '机会不是没有，只是眼下的条件还撑不起你想要的结果。'],
    en: ['The basis is still thin', 'There is a chance, but conditions can’t yet carry the result you want.'] },
}

/** Matters in which the thing asked about has a name of its own: the machine, the body, the lost item, the person. */
export const plainSubjects: Partial<Record<PlainMatter, Subject>> = {
  guzhang: {
    hidden: {
      zh: ['毛病藏在里面', '表面看不出来，要断电打开或用仪器测，才见得到真正的原因。'],
      en: ['The fault lies inside', 'Nothing shows on the surface; it has to be opened or measured, with the power off.'] },
    void: {
      zh: ['故障点还没找到', '现在换零件多半是碰运气，先把原因查实再花钱。'],
      en: ['The fault hasn’t been found', 'Replacing parts now is guesswork; find the cause before you spend money.'] },
    broken: {
      zh: ['设备正受冲击', '这段时间故障容易加重，先停用，别硬撑。'],
      en: ['The machine is under strain', 'The fault can easily get worse now; take it out of use.'] },
    strong: {
      zh: ['设备底子还好', '机身和主要部件还扎实，找准出问题的地方再修。'],
      en: ['The machine is basically sound', 'The main parts are solid; find the spot that fails and repair that.'] },
    weak: {
      zh: ['设备状态偏弱', '机器已经有些吃力，先减轻负荷，再安排检修。'],
      en: ['The machine is worn', 'It is struggling; lighten its load first, then arrange an overhaul.'] },
  },
  jibing: {
    hidden: {
      zh: ['病因还没显出来', '表面的症状不一定是根源，把细节都告诉医生，慢慢查清。'],
      en: ['The cause hasn’t shown itself', 'What you feel may not be the root; tell the doctor every detail and let it be traced.'] },
    void: {
      zh: ['情况还没查清', '感觉时有时无，自己说不准，做个检查心里才有底。'],
      en: ['Things aren’t clear yet', 'The signs come and go and are hard to judge by yourself; a test will tell you more.'] },
    broken: {
      zh: ['身体正受冲击', '这段时间容易加重或反复，别硬撑，尽早复查。'],
      en: ['Your body is under strain', 'It may worsen or return just now; don’t tough it out, get checked early.'] },
    strong: {
      zh: ['身体底子还在', '体力和恢复力都还可以，配合治疗会更稳。'],
      en: ['Your body has reserves', 'Strength and recovery are fair; working with your treatment makes them steadier.'] },
    weak: {
      zh: ['身体有些虚', '体力一时跟不上，先睡好、吃好、少操劳，该做的检查别省。'],
      en: ['Your strength is low', 'Sleep, eat well and take on less for now, and don’t skip any test you need.'] },
  },
  shiwu: {
    hidden: {
      zh: ['东西被遮住了', '多半压在别的东西下面，或收在盒子袋子里，打开外面那层看看。'],
      en: ['It is covered up', 'It is probably under something or inside a box or bag; look beneath the top layer.'] },
    void: {
      zh: ['东西暂时看不到', '它可能不在你以为的地方，先别反复翻同一处。'],
      en: ['It is out of sight for now', 'It may not be where you think; don’t keep searching the same place.'] },
    broken: {
      zh: ['东西可能动过位置', '也许被人挪过或碰落了，查查附近的缝隙和别人的包。'],
      en: ['It may have been moved', 'Somebody may have shifted it or knocked it down; check gaps nearby and other people’s bags.'] },
    strong: {
      zh: ['东西多半还完好', '没有损坏或走远的迹象，静下心按顺序找。'],
      en: ['It is probably intact', 'Nothing suggests damage or distance; search calmly and in order.'] },
    weak: {
      zh: ['线索比较弱', '东西不起眼，记忆也容易模糊，先问问当时在场的人。'],
      en: ['There is little to go on', 'Small things are easily forgotten; ask the people who were there.'] },
  },
  xingren: {
    hidden: {
      zh: ['消息在别人手里', '知道情况的可能是身边的人，从朋友、同事和家人问起。'],
      en: ['Somebody else has the news', 'People close to them may know; start with friends, colleagues and family.'] },
    void: {
      zh: ['暂时联系不上', '消息正断着，换几种联系方式，同时确认人是否平安。'],
      en: ['Out of reach for now', 'The line is silent; try other ways, and meanwhile make sure that they are safe.'] },
    broken: {
      zh: ['对方正遇到变动', '行程或处境可能有变，先向最后见过面的人打听。'],
      en: ['Something has changed for them', 'Their plans or situation may have shifted; ask whoever saw them last.'] },
    strong: {
      zh: ['人多半还安稳', '卦上看状态不差，但要听到本人的声音才算数。'],
      en: ['They are probably all right', 'The signs are fair, but only hearing their own voice settles it.'] },
    weak: {
      zh: ['对方状态偏弱', '可能累了或遇到难处，联系上时先问好不好，别先责备。'],
      en: ['They may be having a hard time', 'When you reach them, ask how they are before anything else.'] },
  },
}
