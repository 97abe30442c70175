import { t } from '@/core/i18n'

/** What a sensible friend says before any verdict; a key of the texts `firstWords`. */
type FirstWords = 'illness' | 'birth' | 'missing' | 'despair' | 'money' | 'draws'

const BY_MATTER: Readonly<Record<string, FirstWords>> = {
  jibing: 'illness',
  treated: 'illness',
  shengchan: 'birth',
  xingren: 'missing',
  awaited: 'missing',
  despair: 'despair',
  qiucai: 'money',
  outlay: 'money',
  zhufang: 'money',
  wushe: 'money',
  jiaoyi: 'money',
  zhuixing: 'money',
  chouka: 'draws',
  manghe: 'draws',
}

const URGENT = ['jibing', 'treated', 'shengchan', 'hoping', 'xingren', 'awaited', 'despair']

/** Of these, the ones whose question has an answer beside what must be done at once. */
const ANSWERED = ['treated', 'hoping', 'awaited']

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
        '(胸口?|心口).{0,3}[痛疼闷]|喘不[上过]气|呼吸困难|半(边|身|张脸).{0,4}麻|高烧|昏迷|晕倒|[晕昏]过去|中风|脑梗|心梗|吐血|咳血|便血',
        'chest (pain|hurts)|(pain|hurt).{0,12} (in|my|his|her|the) chest|(can[’\']?t|cannot|hard to) breathe|short(ness)? of breath|gone numb|high fever|unconscious|faint(ed|ing)|(passed|blacked) out|(s?he|mother|mom|mum|father|dad|wife|husband|child|son|daughter) (has |have |just )*collapsed|heart attack|had a stroke|cough(ing|s)? (up )?blood',
        '胸[がの].{0,3}痛|息苦し|息ができ|しびれて|高熱|熱が下がら|意識が(ない|戻ら)|気を失|失神|(母|父|妻|夫|子ども|子供|息子|娘|おばあさん|おじいさん).{0,6}倒れ(た|て|まし)|脳梗塞|心筋梗塞|血を吐',
        '가슴 ?(이|에)? ?.{0,8}(아프|아파|아플|아픈데|통증)|흉통|숨(이|을)? ?(차|가쁘|가빠|못 ?쉬)|호흡 ?곤란|마비|고열|열이 (안 ?내|내리지)|의식(이|을) ?(없|잃)|기절|실신|(어머니|엄마|아버지|아빠|할머니|할아버지|아내|남편|아이|아들|딸).{0,6}쓰러(졌|지셨|져)|뇌졸중|심근경색|피를 토',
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
    mild: /发烧(?!友)|发热|生病|得病|病情|癌|肿瘤|\b(fever|ill|illness|sick|disease|cancer|tumou?r)\b|発熱|熱が|病気|がん|腫瘍|열이 ?[나납났]|병(이|에|원)|암(이|에|일)|종양/i,
  },
  {
    matter: 'xingren',
    grave: new RegExp(
      [
        '(孩子|小孩|儿子|女儿|宝宝|老人|爷爷|奶奶|外公|外婆|爸妈?|妈妈?|父亲|母亲).{0,10}([没未](有)?回(家|来)|不见了|失踪|走[丢失]|失联|联系不上)',
        '(child|kid|son|daughter|mother|mom|mum|father|dad|grand(ma|pa|mother|father)).{0,30}(missing|disappeared|(not|n[’\']t) ((come|been|got|get) )?(home|back)|ha(s|ve)(n[’\']t| not) (come|got|returned))',
        '(子ども|子供|息子|娘|母|父|祖母|祖父|おばあ|おじい).{0,20}(帰って(こ|来|き)(ない|ませ)|帰らな|戻らな|行方不明|いなくなっ)',
        '(아이|아들|딸|어머니|엄마|아버지|아빠|할머니|할아버지).{0,20}(안 ?(들어|돌아)?[오와왔]|(들어|돌아)오지 ?않|실종|사라졌|없어졌)',
      ].join('|'),
      'i',
    ),
  },
  {
    matter: 'shengchan',
    mild: /怀孕|孕[妇期产]|胎[动儿]|破水|羊水|见红|临产|分娩|产检|早产|生孩子|生下来|宝宝.{0,4}健康|pregnan|giv(e|ing) birth|waters? (broke|breaking)|contractions|miscarr|unborn|baby.{0,12} born|妊娠|妊婦|胎動|破水|陣痛|出産|流産|赤ちゃん.{0,8}(生まれ|元気|健康)|임신|임산부|태동|양수|출산|낳|(아기|아이).{0,8}태어/i,
  },
]

const FORGIVING = /原谅|forgiv|許(す|し|せ|そう)|용서/i

/** Questions that the words of their matter don't answer, and the matter that does. */
const QUESTIONS: readonly { matter: string; of: readonly string[]; says: RegExp; unless?: RegExp }[] = [
  {
    // Money that goes out is no income: a good sign must talk nobody into it.
    matter: 'outlay',
    of: ['', 'qiucai', 'renshi', 'hunyin', 'qiumou'],
    says: new RegExp(
      [
        '借钱给|借给|借不借|借(他|她|朋友|同事|亲戚).{0,4}钱|投资|投进|入股|股票|炒股|基金|理财|加仓|抄底|币圈|比特币|彩票|中奖',
        '\\b(lend|invest\\w*|loan (him|her|them)|my savings|stocks?|shares|crypto\\w*|bitcoin|funds?|lottery)\\b',
        'お金を貸|貸す|貸して(も|いい)|投資|株を|株は|仮想通貨|宝くじ',
        '빌려 ?(줄|주어|줘)|투자|주식|코인|복권|펀드',
      ].join('|'),
      'i',
    ),
    unless: /lend (me|us)|要回|讨回|收回|追回|还我|还钱|还给|\b(back|repa(y|id)|owes?)\b|返(し|って|済)|戻|갚|돌려받/i,
  },
  { matter: 'qiumou', of: ['', 'qiuming'], says: /辞职|离职|辞掉|\b(quit|resign|(leave|give up) my job)\b|辞め(る|た|よう)|退職|辞職|그만두|그만둘|퇴사|사표/i },
  { matter: 'sale', of: ['', 'wushe', 'zhufang', 'jiaoyi'], says: /卖得?[掉出]|要不要卖|出售|\bsell\b|売(る|れ|り出)|팔(릴|까|아|리)/i },
  { matter: 'parcel', of: ['', 'shiwu'], says: /包裹|快递|快件|物流|\b(parcel|package|delivery|courier)\b|荷物.{0,3}届|宅配|小包|택배|소포/i },
  {
    matter: 'hoping',
    of: ['', 'shengchan'],
    says: /备孕|怀[得不]?上|要(个|二|三)?(孩子|胎)|试管|(get|getting|become) pregnant|conceive|\bivf\b|妊娠(でき|したい)|授か|妊活|不妊|임신(할|될|이 ?될|하고 ?싶|준비)|난임|시험관/i,
    unless: /血|见红|破水|[疼痛]|bleed|pain|hurt|出血|피가|아프|아파|통증/i,
  },
  {
    // A grown traveller is asked, not searched for.
    matter: 'awaited',
    of: ['xingren'],
    says: /出差|旅[行游]|国外|海外|航班|火车|来访|哪天|几号|几点|什么时候|\b(trip|travel\w*|abroad|flight|visit\w*|when|which day)\b|出張|飛行機|いつ|何日|출장|여행|해외|비행기|언제|며칠/i,
    unless: new RegExp(
      [
        '孩子|小孩|儿子|女儿|宝宝|老人|[爷奶爸妈]|外[公婆]|[父母]亲|病|失联|联系不上|不见|失踪|走[丢失]|还没|没有?(回|消息|音)',
        '\\b(child\\w*|kids?|son|daughter|mother|mom|mum|father|dad|grand\\w*|missing|lost|sick|ill|not|can.?t|no (answer|news|word))\\b|n[’\']t',
        '子ども|子供|息子|娘|[父母]|祖|病|連絡が|行方|いなく|(帰|戻)らな|帰って[こ来]な',
        '아이|아들|딸|엄마|어머니|아빠|아버지|할머니|할아버지|아프|아픈|연락이|실종|사라|안 ?(들어|돌아|와|왔)',
      ].join('|'),
      'i',
    ),
  },
  { matter: 'renshi', of: ['', 'hunyin'], says: FORGIVING },
  {
    matter: 'year',
    of: ['', 'qiucai', 'renshi', 'qiumou', 'tianshi', 'guzhang'],
    says: /[今明]年.{0,6}(注意|留意|小心|运势)|(watch|careful|look out|expect).{0,20} (this|next) year|(this|next) year.{0,20}(watch|careful|bring|hold)|[今来]年.{0,8}(注意|気をつけ|運勢|どんな年)|(올해|내년).{0,8}(조심|주의|운세)/i,
  },
]

/** The matter that gets the answer: the chosen one, unless the question tells of something that can't wait, or asks something else. */
export function answeredMatter(matter: string, question: string): string {
  const grave = DANGERS.find(({ grave }) => grave?.test(question))
  const other = QUESTIONS.find(({ of, says, unless }) => of.includes(matter) && says.test(question) && !unless?.test(question))
  const mild = DANGERS.find(({ mild, chosen }) => (!matter || matter === chosen) && mild?.test(question))
  return (grave ?? other ?? mild)?.matter ?? matter
}

export const asksToForgive = (question: string) => FORGIVING.test(question)

/** Somebody could come to harm now, or waits with a heavy heart: no verdict, no date and no hexagram weighs as much as what has to be done. */
export const isUrgent = (matter: string) => URGENT.includes(matter)

/** Whether an urgent matter is answered by more than its first words. */
export const isAnswered = (matter: string) => ANSWERED.includes(matter)

/** Stands above every verdict on this matter; empty where nobody could come to harm. */
export const firstWordsOn = (matter: string) => (Object.hasOwn(BY_MATTER, matter) ? t(`firstWords.${BY_MATTER[matter]}`) : '')
