import type { Wording } from '@/chance/wording'
import { getRaw, t } from '@/core/i18n'
import { inOneBreath } from '@/core/phrases'
import { hear } from './hearing/hear'
import { type Danger, DANGERS, type Heard, type Matter, topicOf } from './hearing/hearing'
import { type BoardMatterId, isBoardMatter } from './matterTable'

/** What somebody asks, as his reading keeps it. */
export interface Asked {
  question?: string
  /** He has said that he is in no danger: what sounded like one is heard as any other question. */
  isSafe?: boolean
}

/** What whoever reads it has put right: the topic, or that he is in no danger. */
export interface PutRight<Topic> {
  topic?: Topic
  isSafe?: boolean
}

/** Cuts on the arm of a child: whoever found them is spoken to, and not the one in despair. */
const CHILDS_CUTS =
  /(女儿|闺女|儿子|孩子|外?孙[女子]|侄[女子]|学生)[^我，。]{0,3}(胳膊|手腕|手臂|腿).{0,14}[划割刀疤伤印]|\b(daughter|son|kid|boy|girl|grandson|granddaughter|niece|nephew|student)(['’]s| has| hides)(?:(?!\b(?:i|my|me)\b).){0,30}\b(arms?|forearms?|wrists?|thighs?)\b|(娘|息子|子ども|子供|孫|姪|甥|生徒)の(腕|手首|太もも|足).{0,14}[傷切線跡]|(딸|아들|아이|애|손녀|손자|조카|학생)(의|이|가)? ?(팔|손목|허벅지|다리).{0,16}(상처|흉터|자국|그은|칼)/i

function heardIn({ question = '', isSafe }: Asked): Heard {
  const heard = hear(question)
  if (isSafe) return { ...heard, danger: '', isSure: false }
  return heard.danger === 'despair' && CHILDS_CUTS.test(question) ? { ...heard, danger: 'fears' } : heard
}

// ---------- What a question is about ----------

/** Questions that the words of their matter don't answer, with the matters under which they are asked. */
const QUESTIONS: Readonly<Record<string, readonly BoardMatterId[]>> = {
  // Money that goes out is no income: a good sign must talk nobody into it.
  outlay: ['qiucai', 'jiaoyi', 'renshi', 'hunyin', 'qiumou'],
  qiumou: ['qiuming'],
  sale: ['jiaoyi', 'wushe', 'zhufang'],
  parcel: ['shiwu'],
  hoping: ['shengchan'],
  treated: ['jibing'],
  forgive: ['renshi', 'hunyin'],
  // A whole year, and what is broken, are no weather, and nothing that is lost.
  year: ['tianshi', 'renshi', 'shiwu', 'yinshi', 'xingren', 'wushe'],
  guzhang: ['tianshi', 'shiwu', 'qiucai', 'jiaoyi', 'wushe'],
  // An exam to come, one that is written, and an interview want other advice than a career.
  exams: ['qiuming'],
  results: ['qiuming', 'yejian'],
  interview: ['yejian', 'qiuming'],
  // Where an old parent is to live is asked about as a home, and as health.
  elder: ['zhufang', 'jibing', 'qiumou'],
  zhufang: ['jibing'],
  // Nobody has spoken yet.
  courting: ['hunyin', 'renshi'],
  owing: ['qiucai'],
  astray: ['shiwu'],
  // Whoever was cheated on, or thinks of leaving, wants no advice on courting.
  parting: ['hunyin', 'renshi'],
  // Neighbors and roommates are asked about as housing.
  renshi: ['zhufang'],
  wages: ['qiucai', 'qiuming', 'renshi'],
  owed: ['qiucai', 'renshi'],
  refund: ['qiucai', 'jiaoyi', 'chouka'],
  buying: ['qiucai', 'jiaoyi', 'qiumou'],
  sorry: ['renshi', 'hunyin'],
  regret: ['renshi', 'hunyin', 'fenmu'],
  mourning: ['hunyin', 'renshi', 'fenmu'],
  damaged: ['zhufang', 'wushe', 'qiumou', 'qiucai'],
  day: ['zhufang', 'wushe', 'jiaoyi', 'tianshi', 'qiumou'],
} satisfies Partial<Record<Matter, readonly BoardMatterId[]>>

/** Where one of two is asked for, a verdict answers nothing. */
const CHOSEN: readonly string[] = ['buying', 'qiumou', 'qiuming', 'exams', 'zhufang', 'elder', 'chuxing', 'yinshi', 'guzhang', 'jiaoyi', 'sale'] satisfies Matter[]
/** "Physics or history" in the languages that need no word for "or". In Japanese it is a か that asks, and not the one in 受かる, 何か or いつか. */
const EITHER = /(?:[\p{L}ー](?<!何|誰|いつ|いくつ|どこ|だれ|なん|[しずなほ])か(?=[、\p{Script=Han}\p{Script=Katakana}])|[いうくぐすつぬぶむる](?<!いつ|いくつ)か(?![いがくずっどなにもらるれん])).{1,12}か[?？。]?$|냐 .{1,12}냐|(?<![아가])까(?![지진맣먹다닭봐]).{2,14}까요?[?~ㅋㅎㅠㅜ\s]*$/u
/** Whether it will be or not is one thing, and no choice of two. */
const WHETHER = /^(will|did|does|has|have|is|are) (?!i\b|we\b)(?!.*\b(better|best)\b)|\bor (not|no|fail(ed)?|lose|never|nothing)\b|还是(不|没|落|挂|失败|输|反悔)|ないか|落ち(る|た)か|だめか|(受か|勝て|当た|売れ)るか(どうか|、)|(通|でき|治|来|戻)るかどうか|아니면 (안|못|떨어)|떨어질까|말까/i

/** What was stolen isn't under the sofa. Only where something is missing: people steal hearts, too. */
const STOLEN = /(?<!偷)偷(?![偷跑溜])|[盗窃]|扒手|\b(stole|stolen|steals?|theft|thie(f|ves)|robbed|burglar(s|y)?|pickpocket(ed)?)\b|ひったくり|空き巣|훔|도둑|도난|소매치기/i

/** What asks for a way to go about it, and for no verdict. */
const WAYS = [
  'owing', 'owed', 'wages', 'buying', 'refund', 'enough', 'envelope', 'gift', 'parting', 'mourning', 'sorry', 'regret', 'parents', 'children', 'losing', 'surgery', 'physical',
  'school', 'wheel', 'damaged', 'stove', 'day', 'astray', 'found', 'homecoming', 'water', 'cooking',
] as const satisfies Matter[]
/** Under whatever topic somebody asks this, a verdict on that topic would answer him wrongly, or to his harm. */
const ANYWHERE: readonly string[] = ['parents', 'children', 'losing', 'physical', 'school', 'wheel', 'stove', 'found', 'water', 'gift', 'envelope', 'enough'] satisfies (typeof WAYS)[number][]
type Way = (typeof WAYS)[number] | 'stolen' | 'choice'

function wayOf(matter: string, { isChoice, likely }: Heard, question = ''): Way | '' {
  if (topicOf(matter) === 'shiwu' && STOLEN.test(question)) return 'stolen'
  const isEither = (isChoice || EITHER.test(question)) && !WHETHER.test(question)
  const way = WAYS.find((way) => way === matter)
  if (way && !(way === 'buying' && isEither)) return way
  if (!matter || !isEither || needsCare(matter)) return ''
  // Two words and an "or" sound like a plan, whatever topic was picked for them.
  return CHOSEN.includes(matter) || likely[0] === 'qiumou' ? 'choice' : ''
}

/** What is asked under a topic, which may have several voices: the one that the question sounds like most, however little it says. */
function voiceOf(topic: string, { matter, likely }: Heard): string {
  const isAskedHere = !topic || ANYWHERE.includes(matter) || [matter, ...(QUESTIONS[matter] ?? [])].includes(topic)
  return isAskedHere ? matter : (likely.find((voice) => topicOf(voice) === topic) ?? topic)
}

function homeOf(matter: string): BoardMatterId | '' {
  const topic = topicOf(matter)
  return isBoardMatter(topic) ? topic : ''
}

/** The matter to ask under when the user has chosen none; empty where nothing speaks clearly, or where help comes first. */
export function matterOfQuestion(asked: Asked): BoardMatterId | '' {
  const { matter, danger } = heardIn(asked)
  return danger ? '' : homeOf(matter)
}

/** What somebody may have asked about whose words sounded like a danger, and were none. */
const SOUNDS_LIKE: Readonly<Partial<Record<Danger | 'unnamed' | '', BoardMatterId>>> = {
  illness: 'jibing',
  injury: 'jibing',
  bleeding: 'jibing',
  poison: 'jibing',
  fever: 'jibing',
  limp: 'jibing',
  medicine: 'jibing',
  loss: 'shengchan',
  birth: 'shengchan',
  keeping: 'shengchan',
  violence: 'hunyin',
  fears: 'renshi',
  missing: 'xingren',
  spoiled: 'yinshi',
  eaten: 'yinshi',
  fumes: 'zhufang',
  unsafe: 'zhufang',
  driving: 'chuxing',
  storm: 'chuxing',
  fraud: 'qiucai',
  hunger: 'qiucai',
  gambling: 'qiucai',
}

/** What is understood though no topic is offered for it: a whole year, or what only the other method has a topic for. Empty for all else. */
export function withoutTopic(question: string, offered: readonly BoardMatterId[]): string {
  const { matter } = hear(question)
  return offered.some((id) => id === homeOf(matter)) ? '' : matter
}

/** What it may be about, the likeliest first; empty where it says nothing. */
export function likelyMatters(question: string): BoardMatterId[] {
  const { matter, likely, danger } = hear(question)
  const sound = (!matter && SOUNDS_LIKE[danger]) || []
  return [...new Set([sound, likely.flatMap((other) => homeOf(other) || [])].flat())]
}

/**
 * What gets the answer: the matter asked under, unless the question asks something else there, or tells of a danger. Where it
 * only may be one, nothing but the answer that fits any question will do.
 */
export function answeredMatter(matter: string, asked: Asked): string {
  const heard = heardIn(asked)
  if (heard.danger) return heard.isSure && heard.danger !== 'unnamed' ? heard.danger : ''
  const voice = voiceOf(matter, heard)
  return wayOf(voice, heard, asked.question) ? '' : voice
}

/** Somebody could come to harm now: no verdict, no date and no hexagram weighs as much as what has to be done. */
export const isUrgent = (matter: string): matter is Danger => (DANGERS as readonly string[]).includes(matter)

/** Whoever asks this may need help at once: nothing comes over the words that say how. */
export const soundsUrgent = (asked: Asked = {}): boolean => Boolean(heardIn(asked).danger)

// ---------- What is said before any verdict ----------

const WARNED: Readonly<Record<string, 'money' | 'draws'>> = {
  outlay: 'money',
  chouka: 'draws',
  manghe: 'draws',
} satisfies Partial<Record<Matter, 'money' | 'draws'>>

/** Whoever asks here may pay or be paid. */
const DEALS: readonly string[] = ['jiaoyi', 'zhufang', 'wushe'] satisfies Matter[]

/** The signs that can't wait, for whom they concern; they alarm nobody else. */
const SIGNS: Readonly<Record<string, string>> = { jibing: 'illness', treated: 'illness', shengchan: 'birth', hoping: 'hoping', xingren: 'missing' } satisfies Partial<Record<Matter, unknown>>

/** What guards people is said in several ways, so that nobody skips it as the line that always stands there. */
const said = (what: string, { one }: Wording) => one(what, getRaw<readonly string[]>(`firstWords.${what}`, ['']))

/** Numbers hold in one country. */
const elsewhere = (...sentences: string[]) => (/\d{3}/.test(sentences.join()) ? t('firstWords.elsewhere') : '')

/** The last line of every reading that isn't urgent: no ear hears everybody. */
export const footLine = () => inOneBreath(t('firstWords.foot'), elsewhere(t('firstWords.foot')))

/** What a sensible friend says first to somebody in danger, and the one step that follows. */
export function helpIn(danger: Danger) {
  const sentence = t(`firstWords.dangers.${danger}.first`)
  const step = t(`firstWords.dangers.${danger}.step`)
  return { sentence, why: inOneBreath(step, elsewhere(sentence, step)) }
}

/** From them money comes. */
const PAYERS = /\b(client|customer|buyer|tenant)s?\b|客户|甲方|顾客|买家|租客|お客|顧客|買い手|고객|손님|세입자/i

/** Over money that comes in, a warning not to pay answers nobody. */
function warningOn(matter: string, heard: Heard, { question = '' }: Asked): string | undefined {
  const money = heard.likely.slice(0, 3).find((voice) => voice === 'sale' || topicOf(voice) === 'qiucai')
  const isIncome = PAYERS.test(question) || money === 'sale' || money === 'qiucai'
  // A plan that is asked about as money wants some.
  const isDeal = DEALS.includes(matter) || (matter === 'qiucai' && heard.likely[0] === 'qiumou')
  return isDeal && !isIncome ? 'money' : WARNED[matter]
}

/** Stands above every verdict on this matter, and above the answer to whoever may be in danger; else empty. */
export function firstWordsOn(matter: string, asked: Asked, wording: Wording): string {
  const heard = heardIn(asked)
  if (heard.danger === 'unnamed') return footLine()
  if (heard.danger) return inOneBreath(...Object.values(helpIn(heard.danger)))
  const warning = warningOn(matter, heard, asked)
  return warning ? said(warning, wording) : ''
}

/** Whoever asks is in need, or somebody close is: no verdict, no omen and no White Tiger. */
export const needsCare = (matter: string): boolean => isUrgent(matter) || Object.hasOwn(SIGNS, matter)

/** Good and bad are told on a matter alone. Where nobody knows it, or over a betrayal or a debt, nothing judges, however far down it stands. */
export const isJudged = (matter: string): boolean => Boolean(matter) && !needsCare(matter)

export const signsOn = (matter: string, wording: Wording): string => (Object.hasOwn(SIGNS, matter) ? said(`signs.${SIGNS[matter]}`, wording) : '')

// ---------- Where no verdict answers ----------

interface WayText {
  sentence: string
  why: string
  do: string
}

/** How to go about a debt, a betrayal, a theft, a pet that is gone, a purchase, a gift, a choice, and what else no verdict answers; empty for any other question. */
export function wayFor(matter: string, asked: Asked): ReturnType<typeof wayOf> {
  const heard = heardIn(asked)
  return heard.danger ? '' : wayOf(voiceOf(matter, heard), heard, asked.question)
}

export const textsOfWay = (way: string): readonly WayText[] => getRaw(`firstWords.ways.${way}`, [{ sentence: '', why: '', do: '' }])
