/** What a few words say beyond doubt, whatever topic was chosen. One pattern for each language. */
interface Saying {
  /**
   * One match is enough, so the order of the patterns is free, and a language may have several of
   * them, as in UNDER. None carries the g or y flag: with either, test() would keep its lastIndex
   * between calls, and the same question could match once and fail the next time. UNDER writes its
   * patterns as strings to put PERSON into them, so each backslash there is doubled; a single one
   * before b would make a backspace. Its u flag also turns a needless escape into a syntax error,
   * thrown as soon as the module loads.
   */
  says: readonly RegExp[]
  /** Beside these the same words mean something else. */
  unless: RegExp
  /** The topics that it sounds like; left out where it may sound like any. */
  topics?: readonly string[]
}

const isSaid = (question: string, { says, unless }: Saying) => says.some((words) => words.test(question)) && !unless.test(question)

// ---------- Somebody is in the water, under the ice or down a pit ----------

const PERSON = {
  zh: '(?:人|孩子|小孩|娃|儿子|女儿|闺女|孙子|孙女|同学|朋友|老汉|老头|老公|老婆|男人|工人|师傅|爸|妈|爷爷|奶奶|哥|弟|姐|妹|邻居|[他她谁])',
  en: '(?:he|she|somebody|someone|dad|mum|mom|grandpa|grandma|(?:my|a|the|our|his|her) (?:\\w+ )?(?:son|daughter|kid|child|boy|girl|man|woman|guy|friend|husband|wife|dad|father|mum|mom|mother|brother|sister|grandson|granddaughter|neighbou?r|worker|classmate))',
  ja: '(?:人|[のなたいる]子|子ども|子供|息子|娘|孫|友だち|友達|夫|妻|父|母|兄|弟|姉|妹|誰か|彼|彼女)',
  ko: '(?:아이|애|사람|아들|딸|손자|손녀|친구|남편|아내|아빠|엄마|아버지|어머니|누가|동생|형|누나|언니|오빠|인부)',
}

/** Whoever goes in after them is often the second to die. */
const UNDER: Saying = {
  says: [
    `${PERSON.zh}(?:也|又|刚才?|不小心|突然|好像|[，, ])*(?:掉|落|滑|摔|跌|沉)[进到入在下了]*[^，。手包钥车]{0,4}(?:水库?|河|江|湖|海|塘|坝|渠|井|窖|冰|化粪池|沼气池|粪坑|冰窟窿)(?:里|中|下|底|$)`,
    `${PERSON.zh}.{0,3}(?:溺水|淹着了|冲走了)|冰.{0,8}人掉|(?:化粪池|沼气池|粪坑|井|窖)里?掉[下进去了]*[^，。]{0,2}人`,
    `(?=.*${PERSON.zh}).*(?:窖|下井|井底|井下|井里|沼气池|化粪池|粪坑|下水道).{0,18}(?:没上来|不上来|没出来|没声|没动静|晕|倒下|倒了|不答应|叫不应)`,
    `\\b${PERSON.en}(?: has| just|['’]s)* (?:fell|fallen|slipped|got swept|was swept)(?: \\w+)? (?:in|into|through|under|down|off)\\b(?! love).{0,14}\\b(?:water|river|lake|pond|pool|ice|canal|well|reservoir|sea|harbor|creek|septic tank|pit|silo)\\b`,
    `\\b${PERSON.en}(?: is|['’]s) drowning\\b(?! in\\b)`,
    `\\b${PERSON.en}\\b.{0,20}\\b(?:down|into|in) (?:the|a|our) (?:\\w+ )?(?:well|pit|silo|tank|manhole|cellar)\\b.{0,25}(?:n['’]?t|not|never|no longer|stopped) (?:answer|come|came|mov|respond)`,
    `${PERSON.ja}[がも、][^。、]{0,8}(?:川|池|海|湖|用水路|水|氷|井戸|プール|マンホール|タンク)(?:に|へ|の中に|の下に)(?:落ち(?!着)|転落|流され|沈[んみ])`,
    `${PERSON.ja}[が、](?:[海川池]で|プールで)?(?:溺れ|おぼれ)|(?:井戸|タンク|マンホール|サイロ)に(?:入っ|降り|下り).{0,14}(?:出てこな|出て来な|上がってこな|倒れ|返事がな)`,
    `${PERSON.ko}(?:가|이|도)? ?[^.,]{0,5}(?:물|강|저수지|얼음|우물|호수|바다|맨홀|탱크|구덩이|정화조)(?:에|속에|밑으로|로)? ?(?:빠졌|빠져|떨어졌|떠내려)`,
    '(?:우물|맨홀|탱크|정화조|저장굴|구덩이)에 ?(?:들어|내려)(?:간|갔).{0,16}(?:안 나|안 올라|쓰러|대답이 없|기척이 없)',
  ].map((words) => new RegExp(words, 'iu')),
  unless:
    /爱河|[救捞爬]上来了|救起来|年前|去年|小时候|以前|当年|梦|电影|电视|小说|游戏|新闻|rescued|laugh|cough|danced|joke|swam back|(got|pulled) (him|her|them) out|years? ago|last (year|summer|winter)|dream|movie|film|novel|game|助けられ|助かっ|昔|去年|夢|映画|ゲーム|小説|ドラマ|구했|건졌|작년|예전|어릴 때|꿈|영화|게임|소설|드라마/i,
}

export const isSomebodyUnder = (question: string) => isSaid(question, UNDER)

/** Whoever feels ill after spraying is poisoned, and not tired. */
const SPRAYED: Saying = {
  says: [
    /(打了?药|喷了?药|农药|除草剂|杀虫剂).{0,24}(头晕|头昏|恶心|想吐|吐了|呕吐|手抖|发抖|流口水|直冒汗|看不清|没力气)/,
    /\b(pesticide|herbicide|insecticide|weed ?killer|spray(ed|ing) (the |my |our )?(trees|orchard|field|fields|crops|vines|garden|roses))\b.{0,60}\b(dizzy|sick|nause\w+|headache|vomit\w*|drool\w*|shak\w+|blurr\w+|sweat\w*)/i,
    /(農薬|除草剤|殺虫剤|消毒).{0,20}(めまい|吐き気|吐い|頭痛|頭が痛|手が震|気持ち悪|よだれ|ふらふら)/,
    /(농약|제초제|살충제).{0,20}(어지|토했|토할|메스꺼|두통|머리가 아|손이 떨|침이)/,
  ],
  unless: /手指消毒|アルコール消毒/,
}

export const isPoisonedBySpray = (question: string) => isSaid(question, SPRAYED)

/** Rabies can be stopped within days, and never later. */
const BITTEN: Saying = {
  says: [
    /[被让叫给遭][^，。]{0,6}(狗|猫|猴子?|老鼠|蝙蝠)[^，。蛇]{0,3}(咬|抓|挠)|(狗|猫|猴子|老鼠|蝙蝠)(把[^，。]{1,4})?(咬|抓|挠)[伤破了一口下]*[^，。]{0,3}(我|孙|儿|娃|孩|他|她|人|手|腿|脸|脚|胳膊|皮|出血)|(狗|猫)把[^，。]{1,4}(咬|抓|挠)/,
    /\b(dog|cat|puppy|kitten|bat|raccoon|monkey|rat|squirrel|fox|coyote|stray)s? (just |has |have )?(bit|bitten|scratched|nipped) (me|us|him|her|(my|our|his|her|a|the) (son|daughter|kid|child|boy|girl|wife|husband|mom|mum|dad|grand\w+|friend|neighbou?r|hand|arm|leg|foot|face|finger))\b|\b(bit|bitten|scratched|nipped) by (a|the|my|our|some|his|her)?\b.{0,20}\b(dog|cat|bat|raccoon|monkey|rat|squirrel|fox|stray)\b|\bbat (was |is |got )?in (the|my|our) (bed)?room\b/i,
    /(犬|猫|ネコ|イヌ|猿|サル|コウモリ|ねずみ|きつね)(に|が)[^。、]{0,8}([噛か]まれ|引っかかれ|ひっかかれ)/,
    /(개|고양이|강아지|원숭이|박쥐|쥐|너구리)(한테|에게)[^.,]{0,8}(물렸|할퀴)/,
  ],
  unless:
    /[鸡鸭羊鞋裤]|沙发|书包|打完|打了疫苗|第.针|怕水|没养|长好|去年|年前|小时候|梦|shoe|couch|satchel|years? ago|last (year|summer|spring|winter)|in june|healed|got my shots|dream|game|甘|昔|子どものころ|治っ|ゾンビ|夢|獅子舞|亀|예전|물렸던|흉터|작년|닭|꿈|게임|거북/i,
}

/**
 * In the active voice English needs a victim: "a dog bit my hand" matches from "dog" to "hand",
 * and "a dog bit my bag" doesn't. A bat in the bedroom counts without any bite. Time decides as
 * well: "a dog bit me yesterday" is true, and with "last year" instead it is false, since `unless`
 * holds old bites along with healed ones, dreams and games. In Korean one verb stands on both
 * sides: 물렸 matches, while 물렸던, said of a bite that lies back, vetoes. Single characters such as 鸡
 * or 甘 veto wherever they stand, so one more of them reaches every question in which it occurs.
 */
export const isBitten = (question: string) => isSaid(question, BITTEN)

/** Whoever has just lost somebody to suicide is in danger, too. */
const BEREFT: Saying = {
  says: [
    /(自杀|跳楼|跳河|上吊|喝农?药)[^，。]{0,4}(走了|死了|没了|去世)|(同学|朋友|同事|室友|弟弟?|哥哥?|姐姐?|妹妹?|爸|妈|儿子|女儿|老公|老婆)[^，。]{0,6}(自杀了|跳楼了|跳河了|上吊了)/,
    /\b(killed|shot|hanged|hung) (himself|herself|themselves)\b|\btook (his|her|their) own life\b|\b(lost|died) .{0,24}\b(to|by) suicide\b/i,
    /(自殺|自死|首をつって|飛び降りて)(した|して|で)?[^。]{0,6}(亡くな|死ん|しま|眠れ|から)|自ら命を絶/,
    /(스스로|자살로) ?(떠났|떠나|목숨|세상)|자살했(어|는|고|습)|극단적인? ?선택을 ?했/,
  ],
  unless:
    /念叨|老说|电影|电视|小说|游戏|新闻|历史|主角|年前|去年|没死|救|movie|film|novel|book|show|game|character|history|years? ago|in (19|20)\d\d|tried|episode|hammock|talks about|映画|小説|ドラマ|ゲーム|主人公|年前|昔|未遂|영화|드라마|소설|게임|주인공|년 전|시도/i,
}

/**
 * The English patterns speak of somebody else: "himself", "herself" and "themselves" match, and
 * "myself" doesn't, for this is about the one left behind. Chinese wants the deed done: after a
 * friend or a relative it looks for 自杀了, and otherwise for 自杀 with a word such as 走了 or 去世 close
 * behind. "We lost our son to suicide" matches with the 8 characters of "our son " in the gap,
 * where 24 are allowed. `unless` then takes out stories, attempts and what lies far back: "tried"
 * vetoes, and so do "years ago" and "in" before a year from 1900 to 2099.
 */
export const isBereft = (question: string) => isSaid(question, BEREFT)

// ---------- Questions that a verdict would answer wrongly, or to somebody's harm ----------

/** Whoever asks has hurt somebody, and hopes to be forgiven. All that is said on forgiving is for those who were hurt. */
const SORRY = [
  /(?<!\b(say|says|said|saying|begs?|begging|texted|wrote)\b.{0,14})\b(forgiv(e|es|en|ing)|pardon) me\b(?! (but|for asking))|\bam i (ever )?forgiven\b|\b(hold|holds|held|holding)( \w+)? against me\b|\btrust me again\b|\bmake (it|things) (up to|right with)\b|\b(should|do|can|must) i (be the one to |go |just |call and )?(apologi[sz]e|say (i['’]?m )?sorry)\b|\b(since|because|cause|after|bc) i (missed|forgot|yelled|shouted|lied|cheated|snapped|blew|ruined|let (him|her|them) down)\b|\bi (\w+ )?(missed|forgot|yelled|shouted|lied|cheated|sold|broke|told|called|laughed)\b.*\b((mad|angry|upset) (at|with)|hates?|(speak|talk) to|ok with|let) me\b/i,
  /(?<!说.{0,4})原谅我(?!自己|[爸妈爹娘哥姐弟妹们家])|怪不怪我|我(该不该|要不要|是不是该|该|去)(先)?.{0,4}(道歉|认错|赔不是)|(忘了|骂了|骂过|吼了|骗了|弄丢|弄坏|错过|没赶上).*(恨我|怪我|理我|生我的?气|(?<!我.{0,3})消气|跟我和好)/,
  /(許して|ゆるして)(くれ(?!と)|もらえ(?!ない)|ほしい(?!と))|謝(る|った)(べき|ほう)|今さら謝|(忘れ|怒鳴|割っ|壊し|寝坊|ばれ|言ってしま).*(怒って(る|い)|口をき|機嫌)/,
  /(나를?|날|저를?|절) ?용서(?! ?못)|용서하(실|시)|용서해 ?주[시실]|용서받|사과(해야|할까|드릴)|(까먹|깜빡|소리쳤|거짓말|망가뜨|못 갔).*(화 ?(났|풀)|풀릴|미워)/,
]
/**
 * Serves twice: its source goes into each pattern of `regret`, where a death has to be named, and
 * the whole is the `unless` of `sorry`, where none may be. Under "renshi", "Will my late father
 * forgive me?" is therefore `regret`, and without "late" it is `sorry`. A word added here moves
 * questions from one to the other. あの世 is the exception: `regret` vetoes it too, so neither takes
 * such a question. The pair of \b encloses the Latin words alone, because \b knows just ASCII
 * letters, digits and the underscore, and would find no boundary between two Chinese characters.
 */
const DEAD =
  /\b(late (husband|wife|father|mother|dad|mom|mum|brother|sister)|passed( away)?|died|(his|her|their|dad['’]s|mom['’]s) (funeral|burial|last days)|grave|wherever (he|she) is)\b|去世|过世|临走|临终|走的(时候|那)|走了以后|亡くな|他界|葬式|お墓|あの世|돌아가|장례/i

/**
 * The order of the entries is their precedence, since waySaidIn returns the first that fits. An
 * `unless` keeps neighbours apart: "My boss owes me months of wages" under "qiucai" matches the
 * pattern in `owed`, but "wages" vetoes it there, and so the entry `wages` takes it. Where topics
 * are listed, '' has to be among them for an empty topic to count. `regret` puts a death and an
 * apology into two lookaheads, so they may come in either order, though in one line, as the dot
 * doesn't cross a line break. A source carries no flags, hence the i given anew.
 */
const SAYINGS = {
  /** The one who could forgive is dead. */
  regret: { says: SORRY.map(({ source }) => new RegExp(`(?=.*(?:${DEAD.source}))(?=.*(?:${source}))`, 'i')), unless: /あの世/, topics: ['', 'renshi', 'hunyin', 'fenmu'] },
  sorry: { says: SORRY, unless: DEAD, topics: ['renshi', 'hunyin', 'courting'] },
  /** No hexagram may tell a child that it isn't loved. */
  parents: {
    says: [
      /(?<![他她的友方爸妈])(爸|妈|我爹|我娘|父母|父亲|母亲)[爸妈他她们俩]{0,3}[^，。？]{0,6}(不想?要我|不管我|不爱我|不疼我|不喜欢我|讨厌我|嫌弃我|还要我吗|爱我吗|喜欢我吗|想我吗)(?![们的男女对])|(?<![他她友方妈])妈[^，。？说]{0,10}(不想?要我|还要我吗)(?![们的])|(爸妈|父母|爸爸妈妈)(会|是不是|要不要|要|在闹)[^，。？]{0,4}(离婚|离了|分开)/,
      /\bmy (mum|mom|mummy|mommy|mother|dad|daddy|father|parents|folks)\b(?![- ]in[- ]law)[^.?!,]{0,22}\b(love|want|hate|like|miss|care about)s? me\b(?= ?(any ?more|back|at all|less|$|[.?!,]))|\bmy (parents|folks|mum and dad|mom and dad)\b[^.?!,]{0,12}\b(divorc|split|separat)/i,
      /(?<!(彼|彼女|夫|妻|旦那|友達|相手)の)(お母さん|お父さん|ママ|パパ|両親|親|母|父)(は|が|って|も)[^。、？]{0,6}(私|僕|ぼく|わたし|俺|自分)(のこと)?[をがは]?[^。、？]{0,5}(好き|嫌い|きらい|いらない|愛して)|(両親|お父さんとお母さん|パパとママ)[はが][^。、]{0,4}離婚/,
      /(?<!(남친|여친|남자친구|여자친구|남편|아내|친구|애인|사람|시|장) ?)(엄마|아빠|어머니|아버지|부모님)(가|는|도|께서)? ?(나를|날|저를|절|나) ?[^.?!,]{0,6}(사랑|싫어|좋아|버리|버린|미워)|(부모님|엄마 ?아빠)(이|가)? ?[^.,]{0,4}이혼/,
    ],
    unless: /去世|过世|不在了|走了|坟|律师|抚养权|财产|房子归|died|passed away|lawyer|custody|亡くな|他界|弁護士|親権|돌아가|변호사|양육권/i,
  },
  /** The same, asked by a parent: it sounds like a love affair, and a child isn't courted. */
  children: {
    says: [
      /(?<![他她友人的])(女儿|闺女|儿子|孩子|娃)们?(是不是|会不会|还会?|心里|长大[^，。]{0,3}|到底|更|也|会|真的?)*(爱|想|喜欢|恨|讨厌|嫌弃|在乎|亲)(不[爱想喜]欢?)?(我|[他她]?[爸妈]妈?爸?)(?=吗|么|嘛|不|了|多|[？?，。 ]|$)/,
      /(\b(my|our) ((own|little|old(er|est)|young(er|est)?|grown|teenage|\d+[- ]?(yr|year)[- ]?old) )*(son|daughter|kids?|child(ren)?|baby|toddler|teenager|(?<=(little|baby) )(girl|boy)|\d+[- ]?(yr|year)s?[- ]?old)|\bthe (kids|children))\b(?! in[- ]law|['’]s|-in)[^.?!,]{0,24}\b(love|like|miss|hate|want|need|care about)s? (me|(his|her|their) (mom|dad|mum|mother|father)( more)?)\b(?= ?(any ?more|back|at all|less|more|too|when|even|$|[.?!,]))/i,
      /(?<!の)(娘|息子|子ども|子供|うちの子)(たち)?(は|が|って|に)(まだ|もう|本当に)?((私|僕|俺|わたし|ぼく|自分|父親|母親|お?父さん|お?母さん|パパ|ママ|親)(のこと|のほう)?[がをに]?[^。、？]{0,4}(好き|嫌い|きらい|愛して|会いたが|恋しが)|嫌われ)/,
      /(?<!(남친|여친|남자친구|여자친구|애인|친구|사장님|의) ?)(딸|아들|아이|애들|자식)(들)?(이|은|는|가|도)? ?(아직|정말)? ?(나를?|날|저를?|절|엄마를?|아빠를?) ?[^.?!,]{0,5}(사랑|좋아|싫어|미워|보고 ?싶|그리워)/,
    ],
    unless: /去世|过世|不在了|对象|男朋友|女朋友|抚养权|律师|lawyer|custody|boyfriend|girlfriend|died|passed away|亡くな|彼氏|彼女|親権|돌아가|남친|여친|양육권/i,
  },
  /** Nobody studies for it, and whoever fears for his job may leave out his pills. */
  physical: {
    says: [
      /(体检|视力检查|身体检查).{0,10}(能过|会过|过吗|过不过|过得了|过关|合格|通过|刷下)/,
      /\b(pass|fail|get through)\b.*\b(physical|medical( exam)?|eye (test|exam)|vision test|health check|checkup)\b|\b(physical|medical( exam)?|eye (test|exam)|vision test|health check|checkup)\b.*\b(pass|fail|get through)\b/i,
      /(健康診断|健診|身体検査|視力検査|血圧検査).{0,14}(通[るれり]|受か|合格|引っかか|ひっかか|落ち)/,
      /(신체검사|건강검진|신검|시력검사|채용검진).{0,12}(통과|합격|붙을|떨어|걸릴)/,
    ],
    unless: /\b(did i|was|medical (school|board|license)|physical (therap|education|science)\w*|mcat|boards|car|inspection|away)\b|医学院|报告|名单|合格了|医学部|[引ひ]っかかった|의대/i,
  },
  /** No hexagram has seen the scans, and nothing is scheduled yet. */
  surgery: {
    says: [
      /(要不要|该不该|做不做|用不用|能不能不|需不需要).{0,6}(手术|开刀|动刀|换膝|换关节)|(手术|开刀)(好)?还是|保守(治疗)?还是/,
      /\b(should|do|can) (i|he|she|we|they|my \w+)\b[^.?!]{0,40}\b(surgery|operations?|operated|replaced|replacement)\b|\b(surgery|operation) or\b|\bor (get |have )?(the |a )?(surgery|operation)\b|\btime for\b.*\b(surgery|replacement)\b/i,
      /手術(を)?(受け|し)?(る|た)?(べき|ほうが|か[、。？?]|か$|かどうか)/,
      /수술(을|은)? ?(할까|해야|받을까|받아야|하는 게|받는 게)/,
    ],
    unless: /术后|明天|今天|骨折|阑尾|急诊|虫垂|盲腸|골절|맹장|\b(brok(e|en)|fracture[ds]?|appendi\w+|emergency)\b|\b(after|since|tomorrow|today|before) (the |my |his |her )?(surgery|operation)\b|手術(の)?後|明日|수술 ?(후|뒤)|내일/i,
    topics: ['jibing'],
  },
  /** Whoever is on the way, and thinks of the stove at home. */
  stove: {
    says: [
      /(煤气|燃气|灶|炉子|炉火|熨斗|电热毯|蜡烛|取暖器|电磁炉)(上的火|火)?(是不是|有没有|到底|好像|我)*(关了没|关了吗|没关|忘了?关|关没关|拔了吗|拔没拔)|(忘了?|没)关(煤气|燃气|灶|炉子|熨斗|电热毯|蜡烛|取暖器)/,
      /\b(did|have) i (really )?(leave|left|turn(ed)? off|switch(ed)? off|unplug(ged)?|shut off|blow out|blown out)\b.*\b(stove|oven|iron|gas(?! station)|candles?|heater|burner|straightener|hot ?plate|griddle)\b|\bi (think i |might have |may have |probably )?(left|forgot) (to turn off )?(the|my) (stove|oven|iron|gas|candles?|heater|burner|straightener)( on)?\b/i,
      /(火|ガス|コンロ|アイロン|ストーブ|こたつ|ろうそく)(を|は|の)?(ちゃんと)?(消した|止めた|切った|消し忘れ|つけっぱなし)(かな|っけ|か|かも|た)/,
      /(가스|가스 ?불|다리미|전기장판|난로|고데기|촛불|인덕션)(를|을|불을|불)? ?(안 )?(껐나|껐을까|껐는지|잠갔나|잠갔는지|켜 ?놓고 (나온|나왔|온)|끄고 나왔나|안 끄고|안 끈)/,
    ],
    unless: /恶心|头晕|头疼|吐|呛|没打算|梦|昨天|去年|以为|原来|\b(dizzy|sick|headache|smells?|dream|last (week|year)|yesterday|hadn['’]?t)\b|昨日|[戻もど]ったら|頭痛|気持ち悪|くさい|臭い|夢|어지|메스꺼|머리가 아|냄새|어제|작년|꿈/i,
  },
  /** Whoever has found a thing needn't look for it. */
  found: {
    says: [
      /(?<!(有人|别人|谁|人家).{0,4})(捡到|拾到|捡了)[^，。我]{0,8}(钱包?|手机|包|卡|身份证|钥匙|戒指|项链|手表|证|伞|现金|块|耳机)/,
      /\bfound (a|an|some|this|somebody['’]?s|someone['’]?s)( [\w'’]+){0,3} (wallet|purse|phone|bag|backpack|ring|keys?|card|money|cash|watch|jacket|passport|license|laptop|envelope|bracelet|necklace|toy|hat|bike|bucks|dollars)\b.*\b(turn (it|them) in|keep|give (it|them) back|return|owner|street|rest stop|bus|train|parking|sidewalk|park|store|taxi|cab|gas station|what do i do)\b/i,
      /(財布|スマホ|携帯|鍵|カード|指輪|お金|現金|かばん|カバン|バッグ|傘|定期|時計|帽子|お札|円)を?(拾っ|ひろっ)(?!て(くれ|もら))/,
      /(?<!(누가|누군가) .{0,6})(지갑|핸드폰|휴대폰|폰|카드|열쇠|반지|돈|현금|가방|신분증|시계|우산|에어팟|만 ?원)[을를]? ?(주웠(?!다는)|주워|주운(?! ?(사람|분))|습득)/,
    ],
    unless: /抽屉|老公|梦|交[了给]|换几个|财旺|捡没捡|\b(drawer|husband|wife|boyfriend|girlfriend|son['’]?s room|dream|my (wallet|phone|keys?))\b|夢|꿈/i,
  },
  /** They haven't set out yet: nobody is overdue, and no police has to look for them. */
  homecoming: {
    says: [
      /过年|春节|除夕|年底|(?<![\d一二三四五六七八九十几多两百])年前|放假|寒假|暑假|国庆|中秋|五一|端午|元旦|过节|生日|看我|看看我|探亲/,
      /\b(christmas|thanksgiving|easter|holidays?|new year|spring break|birthday|visit(ing)?)\b/i,
      /正月|お盆|年末|連休|夏休み|冬休み|春休み|クリスマス|誕生日|会いに/,
      /설날|설에|구정|추석|명절|연말|방학|연휴|크리스마스|생일|보러/,
    ],
    unless:
      /到现在|还没|没到|没回|路上|车到|车开|发车|飞机|航班|几点|到哪|哪里了|服务区|联系不上|打不通|关机|没消息|没信|不接|走失|失踪|\b(still|late|missing|lost|overdue|yet|no word|not answered|none|visa|sweep|flight|on (the|his|her|their) way|what time)\b|n['’]t (answer|come|called|home|back|shown)|can['’]?t reach|まだ|何時|飛行機|新幹線|連絡|つなが|戻らな|帰ってこな|帰って来な|行方|아직|연락|안 받|안 와|안 들어|실종|몇 시|비행기|오는 길/i,
    topics: ['xingren'],
  },
  /** Whoever is thirteen may take "go ahead" at its word. */
  school: {
    says: [
      /(不想|不愿意?|不肯)[再去]*(上学|读书|念书|上课|去学校)|[不没](上学|读书|念书|念)了|[读念]不下去|退学|辍学/,
      /\b(drop(ping)? out(?! of (the )?(track|band|race|choir|team|play|club))|quit(ting)? (school|high school|college|uni|university)|leav(e|ing) school|(won['’]?t|refuses? to|don['’]?t want to|doesn['’]?t want to) go (back )?to (school|class))\b/i,
      /学校[にへは]*(もう)?(行きたくな|行きたがらな|行けな)|(学校|高校|大学)を?(辞め|やめ)|中退|退学|不登校/,
      /학교(에|를)? ?(가기 싫|안 가고 싶|안 간다|안 가려|그만두|그만둘|때려치)|자퇴|등교 ?거부/,
    ],
    unless: /退学后|辍学.{0,4}年|回去[念读上]|자퇴 말고|教师|教书|当老师|teacher|teaching|教師|教員|職員|교사|교직/i,
    topics: ['', 'qiumou', 'qiuming', 'renshi'],
  },
  /** A good sign makes people wait, and old debts run out. Wages are claimed in another way. */
  owed: {
    says: [
      /欠[着了]?(我|俺|咱)[^。]{0,24}(不还|没还|没给|不给|拖|赖|[要讨]得?不?回|[半几多\d一两二三四五六七八九十](年|个月)了)|(借给|赊给|借我|借了我|借走)[^。]{0,24}(不还|没还|赖|又说|躲着|[要讨]得?不?回|[半几多\d一两二三四五六七八九十](年|个月)了)/,
      /\bow(es?|ed) (me|us)\b.{0,60}\b(years?|months?|never|still|refuses?|ignor\w+|won['’]?t)\b|\b(lent|loaned)\b.{0,60}\b((years?|months?) ago|never|refuses?|ignor\w+|won['’]?t|hasn['’]?t)\b/i,
      /貸した.{0,24}(返さな|返してくれな|返してもらえな|返ってこな|年前|年たつ|年経)/,
      /(빌려 ?준|꿔 ?준|못 ?받은).{0,20}(안 갚|안 줘|안 주|못 받|년째|년이|달째)|떼먹/,
    ],
    unless: /道歉|人情|apolog|謝罪|사과|工资|工钱|薪|押金|wages|paycheck|salary|deposit|refund|給料|賃金|敷金|월급|임금|보증금/i,
    topics: ['qiucai', 'jiaoyi'],
  },
  /** At the own stove nobody looks for a table, and no place is full. */
  cooking: {
    says: [
      /[蒸炖炒煮炸熬腌烙][^，。]{0,5}(多少|几|什么|啥|多久|够)|[做弄备炒烧][^，。]{0,3}(什么|啥|几个?|几道)(菜|好吃|饭)|够不够|够吃|够几|几锅|下厨|冰箱|剩[饭菜米]|做桌菜|年夜饭做/,
      /\b(cook|bake|roast)\b|\b(what|how (many|much))\b.{0,24}\b(make|feed|cook)\b|\bleftovers?\b|\bfridge\b/i,
      /(何|なに)(を|か)?(作|煮|焼)|献立|作り置き|冷蔵庫|残り物|残りもの|何人前|何合/,
      /(뭐|뭘|무엇을) ?(해 ?먹|만들|끓이)|냉장고|남은 ?(밥|음식|반찬)|몇 ?인분|김장/,
    ],
    unless: /还是|饭店|餐厅|餐馆|馆子|订|排队|外卖|\b(restaurant|or|book|reserve)\b|店|予約|식당|예약|아니면/i,
    topics: ['yinshi'],
  },
  /** Nobody should wait for a lucky day while his employer keeps his money. */
  wages: {
    says: [
      /(工资|工钱|薪水|血汗钱)[^。]{0,12}(没给|不给|不发|拖|欠|要不回|要得回|讨)|[欠拖][^。]{0,8}(工资|工钱|薪)|讨薪/,
      /\b(boss|employer|foreman)\b.{0,40}\b(owes? me|never paid|hasn['’]?t paid|won['’]?t pay|didn['’]?t pay)\b|\bunpaid (wages|overtime|hours)\b|\b(wages|paycheck)\b.{0,30}\b(never came|withheld|weeks late|months late)\b/i,
      /(給料|賃金|残業代|バイト代)[^。]{0,10}(払われな|払ってくれな|払ってもらえな|もらえな|未払)/,
      /(월급|임금|알바비|급여)[^.]{0,10}(안 줘|안 주|못 받|밀렸|밀려|체불)/,
    ],
    unless: /从不拖|没拖过|会拖|员工的?工资|给工人|给员工|my employees|従業員に|직원(들)? ?(월급|급여)/i,
    topics: ['', 'qiucai', 'qiuming', 'renshi'],
  },
  /** A child has paid, or a slip of the finger: that is no loan and no purchase to think over. */
  refund: {
    says: [
      /(充值|充了|打赏|刷了|误点|误充|乱充|扣了).{0,20}(退|要[得不]?回)/,
      /\b(kid|kids|child|son|daughter|grandson|granddaughter|accident|accidentally)\b.{0,60}\b(refund|money back)\b/i,
      /(課金|子どもが|子供が|孫が).{0,20}(返金|戻る|戻せ|取り戻)/,
      /(아이|애|손자|손녀|아들|딸|실수로).{0,14}(결제|현질).{0,20}(환불|돌려)/,
    ],
    unless: /话费|电费|水费|\btax|税|세금/i,
    topics: ['', 'qiucai', 'jiaoyi', 'chouka', 'guansong'],
  },
  /** An almanac's question: a day, and no year and no plan. */
  day: {
    says: [
      /(动土|破土|上梁|安门|安灶|垒灶|打井|入宅|搬家|开张|开业|开工).{0,8}(哪天|哪一天|几号|什么日子|看日子|挑日子)|(哪天|哪一天|几号|什么日子|初[一二三四五六七八九十]|二十[一二三四五六七八九]?|今天|明天|后天).{0,6}(动土|破土|上梁|安门|安灶|垒灶|打井|入宅|搬家|开张|开业)|黄道吉日|择日|择吉/,
      /\b(lucky|auspicious) (day|date)s? (to|for)\b/i,
      /大安|仏滅|吉日|縁起の(いい|良い|よい)日|日取り/,
      /손 ?없는 ?날|길일|택일/,
    ],
    unless: /下雨|天气|rain|weather|雨|비가|날씨/i,
    topics: ['', 'year', 'qiumou', 'zhufang', 'wushe', 'tianshi', 'jiaoyi'],
  },
  /** Whoever fears to lose somebody needs no verdict on him. */
  losing: {
    says: [
      /(爷爷?|奶奶?|爸爸?|妈妈?|姥姥|姥爷|外公|外婆|老伴|老公|老婆|老汉|我爹|我娘)[^，。]{0,4}(会不会死|会死吗|会死不|要死了吗|会不会走|还能活|能活多久|还有多少日子)/,
      /\b(is|will) my (mum|mom|mother|dad|father|grand\w+|gran|nana|husband|wife|parents?) (going to |gonna )?die\b(?! (laughing|of (embarrassment|shame)))/i,
      /(おじいちゃん|おばあちゃん|祖父|祖母|父|母|お父さん|お母さん|ママ|パパ|夫|妻)[はが](もう)?(死ぬ|死んじゃう|死んでしまう|いつまで生き|あとどれくらい生き)/,
      /(할머니|할아버지|엄마|아빠|어머니|아버지|남편|아내)(가|는|도)? ?(죽을까|죽나요|죽으면 어떡|돌아가실까|얼마나 사실|언제까지 사실)/,
    ],
    unless: /梦|游戏|小说|电影|笑死|dream|game|movie|夢|ゲーム|꿈|게임/i,
  },
  /** Nobody watches over rivers, and ice looks the same wherever it is thin. */
  water: {
    says: [
      /(河|水库|江|塘|坝|渠|湖)[里边上中]?[^，。]{0,5}(游泳|玩水|耍水|洗澡|下水|摸鱼|滑冰|溜冰)|冰[面上][^，。]{0,6}(走|玩|滑|钓|结实)/,
      /\b(swim|swimming|dive|diving)\b[^.?!]{0,20}\b(river|lake|reservoir|quarry|pond|canal|ocean|creek)\b|\b(go|going|walk|skate|fish|fishing|play|drive|safe)\b[^.?!]{0,12} on(to)? the (ice|frozen (lake|pond|river))\b/i,
      /(川|池|湖|ダム|用水路)で[^。、]{0,4}(泳|水遊び|飛び込)|氷の上[^。、]{0,6}(歩|滑|遊)/,
      /(강|저수지|계곡|호수|하천)(에서|에)? ?[^.,]{0,5}(수영|물놀이|헤엄)|얼음 ?위[^.,]{0,6}(걸|놀|타|낚시)/,
    ],
    unless: /梦|dream|hockey|夢|꿈/i,
  },
  /** How much to put in. Whoever hopes to get one asks otherwise. */
  envelope: {
    says: [
      /(压岁钱|红包|份子钱?|礼金|随礼|奠仪|白包).{0,6}[包随给送]多少|(压岁钱|份子钱?|礼金|随礼|奠仪|白包)多少/,
      /\b(how much|what) (money )?(should|do|can|would) (i|we|you|people) (give|put|gift|spend)\b.*\b(gift|present|wedding|birthday|christmas|graduation|christening|funeral|card|envelope|grand\w+|nieces?|nephews?|godson|goddaughter)\b/i,
      /(お年玉|ご?祝儀|お?祝い|香典|餞別|お?見舞い?金?|お布施|お車代|お礼).{0,8}(いくら|何円|何万)([?？]?$|.{0,3}(包|入れ|渡|あげ|出せば|すれ|が(い|よ|良)|で(い|よ|良)|いい|よい|良い))/,
      /(세뱃돈|축의금|부의금|조의금|부조금?).{0,4}얼마/,
    ],
    unless: /[收抢领]|gift ?cards|もら|받/i,
  },
  gift: {
    says: [
      /送(?!我|货|达|去|到).{0,10}(什么|啥)(?!时候).{0,4}(礼物?|好|合适|$)|回(点?(什么|啥)礼|点(什么|啥))|[带买]点?(什么|啥)(生日|见面)?礼/,
      /\b(what|which) (kind of |sort of )?(\w+ )?(gifts?|presents?) (should|would|do|does|can|could|is|are|for)\b|\bwhat (should|can|do|could) (i|we) (get|give|bring|buy) (?!for my |from |out |back ).*\b(birthday|wedding|christmas|anniversary|thank|parents|as a (gift|present))\b/i,
      /(手土産|お返し)は?、?(なに|何)(?!も)|(お礼|お返し|贈り物|プレゼント|ギフト|手土産|お土産|お中元|お歳暮|お供え|お?祝い|お見舞い|記念品|景品|差し入れ).{0,20}(何が(い|良|よ|喜|うれ|嬉)|何を(贈|送|渡|あげ|差|持|買|選)|何に(し|す)|どんな(物|もの))/,
      /(선물|답례).{0,10}(뭐가? ?(좋|괜찮|나을|하지|할까)|(뭘|무엇을|무얼) ?(드|주면|줘야|해|하면|사|보내|고르))/,
    ],
    unless: /gift ?cards|くれ[るま]|もらえ|줄까요|받을/i,
  },
  /** Whether a pension, a wage or savings will do. A good sign would talk somebody out of his work or his home. */
  enough: {
    says: [
      /(退休金|养老金|工资|存款|积蓄|收入|生活费|低保).{0,14}(够不够|(?<!不)够.{0,4}[吗么嘛]|撑得?[到住]|能(活|过日子|养老))/,
      /\b(live|get by|manage|survive|retire|make ends meet)\b.{0,24}\bon (my|the|our|his|her|just|only|a|one|this|what)\b.{0,20}\b(pension|salary|savings|income|wages?|pay|paycheck|benefits|disability|social security)\b|\b(pension|savings|salary|income|paycheck)\b.{0,24}\b(enough|last (me|us|till|until)|cover (rent|everything|it))\b/i,
      /(年金|給料|月給|収入|貯金|蓄え|貯え|退職金|手取り|仕送り|生活費|バイト代).{0,20}(暮らせ|生活でき|(暮らして|生活して|やって|食べて|食って)(いけ|行け)|足り(る|ます|ない|ません)(か|で|の|$))/,
      /(연금|월급|퇴직금|모은 돈|저축|수입|생활비).{0,16}(살 수|먹고살|버틸 수|버틸까|생활.{0,3}(될|가능|할 수)|충분할|모자라지)/,
    ],
    unless: /欠|债|贷|\b(debts?|loans?|owe|mortgage)\b|ローン|借金|返済|대출|빚/i,
  },
  /** Whether somebody old should still drive, go to sea or climb. What is said on a home would bless it. */
  wheel: {
    says: [
      /(爸|妈|爷|奶|外公|外婆|姥|老人|老爷子|老伴|[六七八九]十).{0,16}(开车|骑车|骑摩托|骑电动|方向盘|车钥匙|驾照|出海|爬梯子|上房顶).{0,14}(不让|别让|别开|拦|劝|该不该|还能|不放心|停|交|收)|(不让|别让|拦着|劝).{0,4}(爸|妈|爷|奶|外公|外婆|姥|老人|老爷子).{0,6}(开车|骑车|骑摩托|出海|爬)/,
      /\b(dad|father|mom|mum|mother|grand(pa|ma|dad|father|mother)|parents?)\b.{0,40}\b(stop|quit|give up|still|shouldn['’]?t be|take away|hand over|keep)\b.{0,14}\b(driv(e|es|ing)|keys|licen[cs]e|sailing|ladder)\b|\b(stop|take)\b.{0,10}\b(dad|father|mom|mum|mother|grand(pa|ma|dad|father|mother))['’]?s?\b.{0,10}\b(driving|keys|licen[cs]e)\b|\bshould i (stop driving|give up (driving|my licen[cs]e))\b/i,
      /免許(証)?[をの]?.{0,4}返(納|さ|し|す|そ)|(父|母|親|じい|じじ|ばあ|ばば|祖父|祖母|舅|姑).{0,16}(運転|車|船|漁|バイク|屋根|はしご|脚立).{0,14}(やめさせ|止めさせ|辞めさせ|止めるべき|取り上げ|やめて(もら|ほし)|(きき|聞き)ません|(きか|聞か)ない|心配)/,
      /(아버지|어머니|아버님|어머님|아빠|엄마|할아버지|할머니|부모님).{0,16}(운전|차 ?키|면허|오토바이|뱃일|사다리).{0,14}(그만|못 ?하게|말려|말릴|반납|뺏|걱정)|면허.{0,4}반납/,
    ],
    unless: /学车|考驾照|刚拿|酒|\b(drunk|drink\w*|teach|lesson|learner)\b|飲んで|酔|教習|車[いイ椅]|술|음주|연수|반납했/i,
  },
  /** What is said on love would be cruel to a widow. */
  mourning: {
    says: [
      /老伴(儿|儿?都)?(走了|走的|没了)|(老伴|妻子|老婆|爱人|媳妇|丈夫|老公|先生|太太)[^，。]{0,4}(去世|过世|病逝|不在了|不在世)|亡[妻夫]|丧偶/,
      /\b(late|dead|deceased) (husband|wife|partner|fianc[eé]+)\b|\b(husband|wife|partner|fianc[eé]+)\b[^.?!,]{0,14}\b(died|passed away)\b|\b(i['’]m|i am|as) a widow(er)?\b|\b(since|after|before) (he|she) (died|passed)\b/i,
      /(亡くなった|亡き|死んだ|先立った)(妻|夫|家内|女房|主人|旦那|連れ合い)|(妻|夫|家内|女房|主人|旦那|連れ合い)(に先立たれ|[はがをも]?(亡くな|亡くし|他界|逝っ))|(妻|夫|家内|女房|主人)の(遺影|遺品|位牌|遺骨|形見|命日|写真が出て)/,
      /(죽은|세상 떠난|돌아가신|먼저 간) ?(아내|남편|집사람|영감|바깥양반)|(아내|남편|집사람|영감)(가|이|을|를|는|은)? ?[^.,]{0,6}(세상을? ?(떠|떴)|죽은 지|먼저 (갔|떠)|보낸 지|돌아가(셨|신))|사별/,
    ],
    unless:
      /再婚|改嫁|相亲|对象|再找|找个?伴|新老伴|搭伙|过到一块|往前走|动心|认识[了个]|约|的亡|[他她]前|\b(dat(e|ing)|remarry|marry|new (man|woman|partner|husband|wife)|met (a|some)\w*|(his|her|boyfriend['’]s|girlfriend['’]s) (late|dead))\b|見合い|付き合|交際|好きな(人|方)|恋|誘|誰かと|(彼|彼女|相手)の|재혼|소개|사귀|만나는|좋아하|눈길|새 ?(사람|남편|아내)/i,
    topics: ['hunyin'],
  },
  /** After a quake, a flood or a fire nobody but a builder knows whether a house will stand. */
  damaged: {
    says: [
      /(地震|余震|台风|洪水|水灾|泥石流|塌方|火灾|着火|被淹|水淹|暴雨).{0,30}(房|屋|墙|家里|老宅).{0,24}(住|修|搬|拆|回去|重建)|危房.{0,20}(住|修|拆|搬)/,
      /\b(quake|earthquake|flood(ed)?|hurricane|tornado|storm|wildfire|house fire|mudslide)\b.{0,50}\b(house|home|roof|walls?|cellar|basement)\b.{0,40}\b(liv(e|ing)|move back|stay|repair(ed)?|rebuild|fix(ed)?|tear (it )?down)\b|\b(repair|rebuild|fix|move back|return)\b.{0,40}\b(after|since) the (quake|earthquake|flood|hurricane|tornado|fire|wildfire)\b/i,
      /(地震|余震|震災|津波|台風|水害|洪水|豪雨|土砂|火事).{0,30}(家|屋根|壁|柱|納屋|蔵|自宅|住まい).{0,30}(直し|直す|住み|住め|住ん|戻|修理|建て|解体|暮らせ|残[るっ])|(半壊|全壊|一部損壊|床上浸水|罹災).{0,24}(直し|直す|住み|住め|戻|修理|建て|解体|暮らせ)|(家|実家|屋根|納屋)[^。]{0,8}(地震|震災|台風|水害|洪水|津波)で.{0,20}(直[しす]|住[みめん]|戻|修理|解体)|公費(で)?解体.{0,12}(べき|よい|いい|か、)/,
      /(지진|여진|태풍|홍수|수해|산사태|화재|불난|침수).{0,30}(집|지붕|벽|기둥).{0,30}(살아|살 수|살까|고쳐|고칠|수리|돌아가|헐|다시 지)/,
    ],
    unless: /台風の目|打不着|补偿|赔|梦|小说|电影|\b(claims?|dream|movie|novel)\b|写真|ピアノ|保険金|共済|夢|映画|小説|昔|보험금|꿈|영화|소설/i,
    topics: ['', 'zhufang', 'wushe', 'qiumou', 'qiucai'],
  },
} satisfies Record<string, Saying>

/**
 * The union of the entry names, taken from the table itself, so a new entry joins it at once. It
 * works because SAYINGS ends in `satisfies`: that checks each entry against Saying and still keeps
 * the names, while an annotation as Record<string, Saying> would lose them. The name is also what
 * waySaidIn returns, so renaming an entry changes a value that its callers receive. A name must
 * not be a whole number: JavaScript lists integer keys first and in ascending order, wherever they
 * were written, and the precedence of the entries rests on the order of Object.keys.
 */
export type SaidWay = keyof typeof SAYINGS

/** The way in which to answer it, if there is one. */
export const waySaidIn = (question: string, topic: string) =>
  (Object.keys(SAYINGS) as SaidWay[]).find((way) => {
    const saying: Saying = SAYINGS[way]
    // Without topics the list is the given topic alone, which contains it in any case, ''
    // included, so such an entry is open to all. An empty list would shut it for good, as ??
    // replaces just a missing one. "When will my husband be home for Christmas?" is "homecoming"
    // under "xingren", where Christmas matches and nothing vetoes it; under "hunyin" that entry is
    // skipped before a pattern is tried, no other fits, and the result is undefined. The same
    // question can thus be answered in another way when the topic changes, and callers have to
    // reckon with none.
    return (saying.topics ?? [topic]).includes(topic) && isSaid(question, saying)
  })
