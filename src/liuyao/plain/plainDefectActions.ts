import type { Titled } from './pair'
import type { PlainMatter } from './plainMatters'

/** What holds the matter back: a link still missing, something that locks it in, or a blow it is taking this month. */
export type DefectKind = 'void' | 'tomb' | 'broken'

/** The first thing to do while a matter is held back; it takes the place of the first ordinary step. */
export const plainDefectActions: Record<PlainMatter, Record<DefectKind, Titled>> = {
  qiucai: {
    void: {
      zh: ['先补上卡住的那一环', '这几天查清款项停在谁手里，缺签字还是缺发票，补齐再催。'],
      en: ['Fix the missing link', 'Find out whose desk the payment is on and what it lacks, supply it, then ask again.'] },
    tomb: {
      zh: ['先找出钱压在哪', '多半压在某个流程或账户里，问清放款条件，等松动了再催。'],
      en: ['Find where the money is stuck', 'It probably sits in some procedure or account; ask what releases it, then press.'] },
    broken: {
      zh: ['这个月先止损', '不再追加投入，能收回的先收回来，大的计划下个月再谈。'],
      en: ['Limit losses this month', 'Put in nothing more, take back what you can, and leave bigger plans for next month.'] },
  },
  qiuming: {
    void: {
      zh: ['先把名额问实', '这几天确认岗位或名额是不是真的有，没落实前别推掉别的机会。'],
      en: ['Make sure the opening is real', 'Confirm in the next days that the place exists; until then, turn nothing else down.'] },
    tomb: {
      zh: ['先补那块短板', '有一道门槛挡着，证书、作品或推荐人，缺哪样先补哪样。'],
      en: ['Close the gap in your profile', 'One requirement is in the way: a certificate, samples or a reference. See to it first.'] },
    broken: {
      zh: ['这个月先别摊牌', '不急着提要求或辞职，把手上的事做漂亮，过了这个月再谈。'],
      en: ['No showdown this month', 'Don’t make demands or quit now; do your present work well and talk next month.'] },
  },
  hunyin: {
    void: {
      zh: ['先别急着要承诺', '对方心里还没定，这几天轻松相处，有了回应再谈将来。'],
      en: ['Don’t ask for promises yet', 'They haven’t made up their mind; enjoy some easy time together before you talk of the future.'] },
    tomb: {
      zh: ['先弄清那个心结', '有件事一直闷着没说开，找个安静的时候，听对方讲完。'],
      en: ['Find out what is unspoken', 'Something has been kept in; choose a quiet hour and hear them out.'] },
    broken: {
      zh: ['先停下争吵', '这个月容易话赶话，重要的决定往后放，各自先冷静。'],
      en: ['Stop the arguing first', 'Words run away easily this month; put off big decisions and both calm down.'] },
  },
  jibing: {
    void: {
      zh: ['先把检查补全', '这几天把没做的检查做完，结果出来之前不自己下结论。'],
      en: ['Complete the tests', 'Have the missing tests done in the next days, and draw no conclusions before the results.'] },
    tomb: {
      zh: ['先查清反复的原因', '带上旧病历和正在用的药，请医生从头再看一遍。'],
      en: ['Find out why it keeps returning', 'Take your old records and your present medicine, and ask the doctor to review it all.'] },
    broken: {
      zh: ['尽快去复查', '这个月身体容易吃不消，一有加重就去医院，别等到约好的日子。'],
      en: ['Get rechecked soon', 'Your body is under strain this month; if it gets worse, go at once, appointment or not.'] },
  },
  guansong: {
    void: {
      zh: ['先补齐缺的证据', '这几天把缺的原件、证人或记录找齐，没齐之前不急着开打。'],
      en: ['Fill the gaps in your evidence',
        'Find the missing originals, witnesses or records first; don’t open the fight without them.'] },
    tomb: {
      zh: ['先问清卡在哪一步', '案子可能压在某个程序上，问到承办人和期限，心里才有数。'],
      en: ['Ask where the case is held up', 'It may be waiting on a procedure; find out who handles it and by when.'] },
    broken: {
      zh: ['先避开正面冲突', '这个月少说话、多留证，和解的口子也先别关上。'],
      en: ['Avoid a direct clash', 'This month say little, keep records, and leave the door to a settlement open.'] },
  },
  shiwu: {
    void: {
      zh: ['先列单子，过几天再找', '把去过的地方都写下来，隔几天照着单子重新找一遍。'],
      en: ['Make a list, search again later', 'Write down everywhere you went, and go through the list again in a few days.'] },
    tomb: {
      zh: ['先翻关着的地方', '抽屉、箱子、衣袋、储物间，凡是合着的都打开看一眼。'],
      en: ['Look inside closed things', 'Drawers, boxes, pockets, closets: open whatever is shut and take a look.'] },
    broken: {
      zh: ['先问谁动过', '东西可能被碰落或带走了，问问这几天来过的人，别急着怪谁。'],
      en: ['Ask who moved it', 'It may have been knocked down or taken along; ask recent visitors, and blame nobody.'] },
  },
  xingren: {
    void: {
      zh: ['先换个方式联系', '电话不通就发短信、邮件或托人带话，每天固定试一次。'],
      en: ['Try another way to reach them', 'If calls fail, try texts, email or a messenger, once a day at a fixed time.'] },
    tomb: {
      zh: ['先问最后见过的人', '对方可能被什么事困住了，从最后见面的人和地点问起。'],
      en: ['Ask who saw them last', 'Something may be holding them up; begin with the last person and place.'] },
    broken: {
      zh: ['先确认人是否安全', '行程可能突然有变，马上问家人和单位，仍没有音讯就报警。'],
      en: ['Check on their safety now', 'Plans may have changed suddenly; ask family and work at once, and then the police.'] },
  },
  guzhang: {
    void: {
      zh: ['先查实故障点', '这几天只做检测，不急着换件，能让故障重现了再动手。'],
      en: ['Pin down the fault', 'For now only test, replace nothing; start repairs once you can make the fault reappear.'] },
    tomb: {
      zh: ['先打开查内部', '毛病藏在里面，断电后清灰、看线，查不清就请师傅带仪器来。'],
      en: ['Look inside', 'The fault is hidden: with the power off, clean and check the wiring, or call a technician.'] },
    broken: {
      zh: ['先停用设备', '这个月硬开容易再坏别的部件，断电放着，备件到了再修。'],
      en: ['Take it out of use', 'Running it this month may damage more; leave it off until the parts are there.'] },
  },
  qiumou: {
    void: {
      zh: ['先补上空着的条件', '看看钱、人、时间哪一样还没落实，这几天先补它。'],
      en: ['Supply what is missing', 'Money, people or time: see which is not yet secured, and settle that first.'] },
    tomb: {
      zh: ['先解开那个死结', '计划被一件事压着，把它单独拿出来解决，之前不铺新摊子。'],
      en: ['Untie the one knot', 'A single issue weighs on the plan; solve it by itself before you start anything new.'] },
    broken: {
      zh: ['先把规模收小', '这个月外面变化多，只留最要紧的一件做，其余往后放。'],
      en: ['Make it smaller', 'Much is shifting this month; keep the one thing that matters and postpone the rest.'] },
  },
  zhufang: {
    void: {
      zh: ['先确认对方真要签', '问清房东或卖家是不是定了心，没定之前不交定金。'],
      en: ['Make sure they mean to sign', 'Ask whether the landlord or seller has decided; pay no deposit before that.'] },
    tomb: {
      zh: ['先查藏着的麻烦', '抵押、旧租约、漏水，这类看不见的问题弄清了再谈。'],
      en: ['Look for hidden trouble', 'Mortgages, old leases, leaks: clear up what you can’t see before you negotiate.'] },
    broken: {
      zh: ['这个月先别签', '多看几套做比较，价格和条件都稳了再坐下来签。'],
      en: ['Don’t sign this month', 'See a few more places, and sign when price and terms have settled.'] },
  },
  jiaoyi: {
    void: {
      zh: ['先看到真东西', '请对方这几天拿出货、款或授权书，没看到之前只谈不签。'],
      en: ['Ask to see the real thing', 'Goods, funds or authority: until they show it, talk but don’t sign.'] },
    tomb: {
      zh: ['先找出卡住的条款', '谈不动多半因为一条没说破的顾虑，单独拎出来问清楚。'],
      en: ['Find the term that blocks it', 'Talks usually stall over one unspoken worry; bring it up by itself.'] },
    broken: {
      zh: ['先不追加订单', '这个月变数多，谈好的先做完，新的往后放。'],
      en: ['Add no new orders', 'Much can change this month; finish what is agreed and leave the rest for later.'] },
  },
  chuxing: {
    void: {
      zh: ['先把行程落实', '票、住处或同行的人，哪样没定就先定哪样。'],
      en: ['Settle the open points', 'Tickets, lodging or companions: whatever is not fixed yet comes first.'] },
    tomb: {
      zh: ['先办完绊住你的事', '证件、工作交接或家里的事还没了，办好再出发。'],
      en: ['Finish what ties you down', 'Papers, work or something at home is still open; see to it before you leave.'] },
    broken: {
      zh: ['能改期就改期', '这个月路上容易有变，非走不可就买能退改的票。'],
      en: ['Move the date if you can', 'Travel is unsettled this month; if you must go, buy tickets you can change.'] },
  },
  wushe: {
    void: {
      zh: ['先看到原件', '请对方出示产权证和授权书的原件，看到之前不付定金。'],
      en: ['Ask for the originals', 'See the original deed and authorization before you pay any deposit.'] },
    tomb: {
      zh: ['先查抵押和欠费', '房子可能压着债务或旧租约，去登记处查过再谈价。'],
      en: ['Check for debts on it', 'A loan or an old lease may lie on the property; search the registry before you bargain.'] },
    broken: {
      zh: ['这个月先不下定', '价格和条件都可能变，多问两家，下个月再比较。'],
      en: ['No deposit this month', 'Price and terms may still move; ask two more agents and compare next month.'] },
  },
  shengchan: {
    void: {
      zh: ['先把检查做完', '还没做的检查这几天补上，结果没出来前，别自己吓自己。'],
      en: ['Have the remaining tests', 'Get the missing tests done soon, and don’t frighten yourself before the results.'] },
    tomb: {
      zh: ['先问清医生的顾虑', '可能有一项指标要先处理，请医生讲明白，再排后面的计划。'],
      en: ['Ask what worries the doctor', 'One result may need attention first; have it explained, then plan the next steps.'] },
    broken: {
      zh: ['先减少劳累', '这个月少出远门、不搬重物，有不舒服马上去医院。'],
      en: ['Take it easy', 'No long trips or heavy lifting this month, and go to the hospital if anything feels wrong.'] },
  },
  renshi: {
    void: {
      zh: ['先不急着要答复', '对方还没想好，说完你的意思就放几天，别连着催。'],
      en: ['Don’t push for an answer', 'They are still thinking; say what you mean and let it rest for a few days.'] },
    tomb: {
      zh: ['先解开那个误会', '有句话一直憋着没讲，找个没人打扰的时候，单独说清。'],
      en: ['Clear up the misunderstanding', 'Something has stayed unsaid; find an undisturbed moment and talk in private.'] },
    broken: {
      zh: ['先别当面理论', '这个月容易越说越僵，想说的先写下来，过一阵再谈。'],
      en: ['Don’t argue it out now', 'Talking hardens things this month; write down what you want to say and wait.'] },
  },
  yejian: {
    void: {
      zh: ['先确认对方在不在', '见面前一天再问一次时间，没回话就先别动身。'],
      en: ['Confirm that they’ll be there', 'Ask again the day before, and don’t set out without a reply.'] },
    tomb: {
      zh: ['先托人引见', '直接上门容易被挡，请一位对方信得过的人打个招呼。'],
      en: ['Get an introduction', 'Going straight in may fail; ask someone they trust to put in a word.'] },
    broken: {
      zh: ['先改个日子', '对方这阵子正忙乱，主动提出换个时间，大家都从容。'],
      en: ['Suggest another day', 'They have their hands full just now; offering a later date is easier on everyone.'] },
  },
  yinshi: {
    void: {
      zh: ['先等人数落实', '还有人没给准话，问齐了再订位，别先交定金。'],
      en: ['Wait for the head count', 'Some haven’t answered yet; book when they have, and pay no deposit before.'] },
    tomb: {
      zh: ['先问清谁有顾虑', '有人可能不太方便，私下问一句，换个时间或地方就好。'],
      en: ['Ask who has doubts', 'Someone may find it awkward; ask privately, and change the time or place.'] },
    broken: {
      zh: ['先换个日子', '这阵子容易有人临时来不了，往后挪一挪更轻松。'],
      en: ['Choose another date', 'People may drop out at short notice now; a later day will be easier.'] },
  },
  tianshi: {
    void: {
      zh: ['别只看一次预报', '天气还没定下来，前一晚和当天早上各看一次。'],
      en: ['Check the forecast twice', 'The weather hasn’t settled; look the evening before and again in the morning.'] },
    tomb: {
      zh: ['先防着闷天转雨', '云压着不散，雨什么时候下说不准，伞先放进包里。'],
      en: ['Be ready for rain', 'Clouds are hanging on and rain may come at any time; put an umbrella in your bag.'] },
    broken: {
      zh: ['先备好室内方案', '天气可能突然变，户外的事先想好退路，收到预警就取消。'],
      en: ['Prepare an indoor plan', 'The weather may turn suddenly; have a fallback, and cancel if a warning is issued.'] },
  },
  fenmu: {
    void: {
      zh: ['先把日子定下来', '和家人、墓园把日期对准，没定之前先不通知亲友。'],
      en: ['Settle the date', 'Agree on the day with the family and the cemetery before you inform others.'] },
    tomb: {
      zh: ['先补齐手续', '多半还差一份证明，问明白缺什么，办好再动工。'],
      en: ['Complete the papers', 'A certificate is probably missing; ask which one, and get it before any work begins.'] },
    broken: {
      zh: ['先缓一缓动工', '这个月容易意见不一，能等就等，先把家人的想法说拢。'],
      en: ['Let the work wait a little', 'Opinions may differ this month; if it can wait, bring the family together first.'] },
  },
  chouka: {
    void: {
      zh: ['先攒着不抽', '这几天只用免费的次数，等想要的那一期开了再说。'],
      en: ['Save your pulls', 'Use only free pulls for now, and wait for the banner you really want.'] },
    tomb: {
      zh: ['先数清离保底多远', '算算还差几次、要花多少，不划算就放下。'],
      en: ['Count the pulls to the guarantee', 'Work out how many are left and what they cost; if it isn’t worth it, let it go.'] },
    broken: {
      zh: ['这一期先跳过', '手气不顺时越追越贵，先关掉充值，等下一期。'],
      en: ['Skip this banner', 'Chasing a bad run gets expensive; turn off top-ups and wait for the next one.'] },
  },
  manghe: {
    void: {
      zh: ['先等补货再买', '眼下剩下的未必有你想要的，过几天到了新货再挑。'],
      en: ['Wait for new stock', 'What is left may not hold the one you want; look again in a few days.'] },
    tomb: {
      zh: ['先别整盒买', '想要的那款未必在这盒里，先拆一个，或者直接找人换。'],
      en: ['Don’t buy the whole case', 'Your figure may not be in it; open one, or find someone to swap with.'] },
    broken: {
      zh: ['这次先不拆', '这阵子容易越拆越上头，把钱留着，下个系列再看。'],
      en: ['Leave it this time', 'It is easy to get carried away just now; keep the money for the next series.'] },
  },
  zhuixing: {
    void: {
      zh: ['先等官方确认', '时间还没落定，官方公告出来之前，不订车票和酒店。'],
      en: ['Wait for the official word', 'The date isn’t fixed; book no trains or hotels before the announcement.'] },
    tomb: {
      zh: ['先把资料填完整', '可能卡在实名或审核上，信息补齐，等开放了再试。'],
      en: ['Complete your registration', 'It may be stuck at the identity check; fill in everything and try when it opens.'] },
    broken: {
      zh: ['先别大笔投入', '这个月安排容易变，能退的先订，不能退的先不买。'],
      en: ['Don’t spend big yet', 'Plans may change this month; book only what can be refunded.'] },
  },
}
