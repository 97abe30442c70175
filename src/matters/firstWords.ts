import { t } from '@/core/i18n'

/** What a sensible friend says before any verdict; a key of the texts `firstWords`. */
type FirstWords = 'illness' | 'birth' | 'missing' | 'despair' | 'money' | 'draws'

const BY_MATTER: Readonly<Record<string, FirstWords>> = {
  jibing: 'illness',
  treated: 'illness',
  shengchan: 'birth',
  xingren: 'missing',
  despair: 'despair',
  qiucai: 'money',
  zhufang: 'money',
  wushe: 'money',
  jiaoyi: 'money',
  zhuixing: 'money',
  chouka: 'draws',
  manghe: 'draws',
}

const URGENT = ['jibing', 'treated', 'shengchan', 'xingren', 'despair']

interface Danger {
  matter: string
  /** Words that count whatever matter was chosen, and others that count when none was, or this one. */
  grave?: RegExp
  mild?: RegExp
  chosen?: string
}

/** Who is in danger may choose any matter or none, and says so in the question. One pattern for each language. */
const DANGERS: readonly Danger[] = [
  {
    matter: 'despair',
    grave: new RegExp(
      [
        '不想活|想死(?!你|他|她|我|它)|自杀|自殘|自残|轻生|活不下去|活着没.?意[思义]|伤害自己|结束(自己的)?生命|寻短见',
        'suicid|kill (my|him|her)self|end (my|it) (life|all)|want(s)? to die|(hurt|harm)(ing)? myself|self-harm|don[’\']t want to (live|be alive)|better off dead',
        '死にたい|自殺|自傷|リストカット|消えてしまいたい|生きていたくない|生きるのがつら',
        '죽고 ?싶|자살|자해|살기 ?싫|살고 ?싶지 ?않|목숨을 끊',
      ].join('|'),
      'i',
    ),
  },
  {
    matter: 'jibing',
    grave: new RegExp(
      [
        '(胸口?|心口).{0,3}[痛疼闷]|喘不[上过]气|呼吸困难|半(边|身|张脸).{0,4}麻|高烧|昏迷|晕倒|中风|脑梗|心梗|吐血|咳血|便血',
        'chest (pain|hurts)|(pain|hurt).{0,12} (in|my|his|her|the) chest|(can[’\']?t|cannot|hard to) breathe|short(ness)? of breath|gone numb|high fever|unconscious|heart attack|had a stroke|cough(ing|s)? (up )?blood',
        '胸[がの].{0,3}痛|息苦し|息ができ|しびれて|高熱|熱が下がら|意識が(ない|戻ら)|脳梗塞|心筋梗塞|血を吐',
        '가슴 ?(이|에)? ?.{0,3}(아프|아파|통증)|흉통|숨(이|을)? ?(차|가쁘|가빠|못 ?쉬)|호흡 ?곤란|마비|고열|열이 (안 ?내|내리지)|의식(이|을) ?(없|잃)|뇌졸중|심근경색|피를 토',
      ].join('|'),
      'i',
    ),
  },
  {
    // Whoever is in a doctor's hands asks how it will go on, not whether to go.
    matter: 'treated',
    chosen: 'jibing',
    mild: /手术|开刀|住院|出院|化疗|放疗|\b(surgery|operations?|operated|chemo\w*|radiotherapy|in (the )?hospital)\b|手術|入院|退院|抗がん剤|수술|입원|퇴원|항암/i,
  },
  {
    matter: 'jibing',
    mild: /发烧(?!友)|发热|生病|得病|病情|癌|肿瘤|\b(fever|ill|illness|sick|disease|cancer|tumou?r)\b|発熱|熱が|病気|がん|腫瘍|열이 ?나|병(이|에|원)|암(이|에|일)|종양/i,
  },
  {
    matter: 'xingren',
    grave: new RegExp(
      [
        '(孩子|小孩|儿子|女儿|宝宝|老人|爷爷|奶奶|外公|外婆|爸妈?|妈妈?|父亲|母亲).{0,10}([没未](有)?回(家|来)|不见了|失踪|走[丢失]|失联|联系不上)',
        '(child|kid|son|daughter|mother|mom|mum|father|dad|grand(ma|pa|mother|father)).{0,30}(missing|disappeared|(not|n[’\']t) ((come|been|got|get) )?(home|back)|ha(s|ve)(n[’\']t| not) (come|got|returned))',
        '(子ども|子供|息子|娘|母|父|祖母|祖父|おばあ|おじい).{0,20}(帰って(こ|来|き)(ない|ませ)|帰らな|戻らな|行方不明|いなくなっ)',
        '(아이|아들|딸|어머니|엄마|아버지|아빠|할머니|할아버지).{0,20}(안 ?(들어|돌아)[오와왔]|(들어|돌아)오지 ?않|실종|사라졌|없어졌)',
      ].join('|'),
      'i',
    ),
  },
  {
    matter: 'shengchan',
    mild: /怀孕|孕[妇期产]|胎[动儿]|破水|羊水|见红|临产|分娩|产检|早产|生孩子|pregnan|giv(e|ing) birth|waters? (broke|breaking)|contractions|miscarr|unborn|baby.{0,12} born|妊娠|妊婦|胎動|破水|陣痛|出産|流産|임신|임산부|태동|양수|출산|낳/i,
  },
]

/** The matter that gets the answer: the chosen one, unless the question tells of something that can't wait. */
export function answeredMatter(matter: string, question: string): string {
  const danger = DANGERS.find(({ grave, mild, chosen }) => grave?.test(question) || ((!matter || matter === chosen) && mild?.test(question)))
  return danger?.matter ?? matter
}

/** Somebody could come to harm now: no verdict, no date and no hexagram weighs as much as what has to be done. */
export const isUrgent = (matter: string) => URGENT.includes(matter)

/** Stands above every verdict on this matter; empty where nobody could come to harm. */
export const firstWordsOn = (matter: string) => (Object.hasOwn(BY_MATTER, matter) ? t(`firstWords.${BY_MATTER[matter]}`) : '')
