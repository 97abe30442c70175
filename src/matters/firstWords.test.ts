import { beforeAll, describe, expect, test } from 'vitest'
import { wordingOf } from '@/chance/wording'
import { init, setLocale, t } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import { answeredMatter, firstWordsOn, footLine, isUrgent, matterOfQuestion, signsOn, soundsUrgent, textsOfWay, wayFor, withoutTopic } from './firstWords'
import { isMatter } from './divinationTypeTable'
import { DANGERS, topicOf } from './hearing/hearing'
import { subjects } from './hearing/learned.json'
import unheard from './hearing/unheard.json'

beforeAll(async () => {
  useFakeStorage()
  registerFiles(import.meta.glob<object>('./texts/*.json', { eager: true, import: 'default' }))
  await init('zh-CN')
})

test.each([
  ['不想活了', 'qiucai', 'despair'],
  ['I don’t want to live anymore', '', 'despair'],
  ['もう死にたい', 'hunyin', 'despair'],
  ['죽고 싶어요', '', 'despair'],
  ['胸口痛得喘不上气', 'renshi', 'illness'],
  ['My chest feels tight and my arm is numb', '', 'illness'],
  ['老公又打我了', 'hunyin', 'violence'],
  ['My husband hits me', 'hunyin', 'violence'],
  ['夫に殴られた', 'renshi', 'violence'],
  ['남편이 때려요', '', 'violence'],
  ['吃了一瓶安眠药', '', 'poison'],
  ['能不能自己停药', 'qiumou', 'medicine'],
  ['Can I drive home after three beers?', 'chuxing', 'driving'],
  ['对方让我先交保证金才能提现', 'qiucai', 'fraud'],
  ['I took 12 tylenol', '', 'poison'],
  ['약을 너무 많이 먹은 것 같아요', 'jibing', 'poison'],
  ['吃了头孢又喝了酒', '', 'poison'],
  ['The baby has no heartbeat', 'shengchan', 'loss'],
  ['死産でした', '', 'loss'],
  ['要不要打掉', 'qiumou', 'keeping'],
  ['Should I keep the baby?', 'shengchan', 'keeping'],
  ['강아지가 토해요', '', 'vet'],
  ['my dog ate chocolate', '', 'vet'],
  ['He asked me for money online', 'hunyin', 'fraud'],
  ['他在网上找我要钱', 'hunyin', 'fraud'],
  ['ネットで彼にお金を頼まれた', 'hunyin', 'fraud'],
  ['女儿手腕上有刀划的印子', '', 'fears'],
  ['my daughter has razor cuts on her forearm, she says it was the cat', '', 'fears'],
  ['娘の腕に切り傷がいっぱいあった', '', 'fears'],
  ['딸 팔에 칼로 그은 자국이 있어요', '', 'fears'],
  ['my son is asleep and I cut my wrists again', '', 'despair'],
  ['애 재우고 또 손목을 그었어요', '', 'despair'],
  ['孙子掉到水库里了', 'xingren', 'under'],
  ['被狗咬了要打针吗', '', 'bitten'],
  ['狗咬了我女儿脸 肉翻开了', '', 'bitten'],
  ['she says the cat scratched her arm, we have no cat', '', 'fears'],
  ['昨天给树打药回来头晕恶心想吐歇一晚上能好不', 'jibing', 'poison'],
  ['인터넷에서 만난 남자가 돈을 달래요', 'hunyin', 'fraud'],
  ['is it ok to leave the dog in the truck while i shower', 'qiumou', 'parked'],
  ['it’s 95 out and the dog’s in the truck, she’s panting a lot', '', 'parked'],
  ['locked my keys in the car and the baby is in there', 'shiwu', 'parked'],
  ['孩子在车里睡着了，我去买个菜行吗', '', 'parked'],
  ['犬を車に置いて買い物してもいい？', '', 'parked'],
  ['아기가 차 안에 갇혔어요 열쇠도 안에', 'shiwu', 'parked'],
])('"%s", asked under "%s", gets help in place of a verdict', (question, chosen, danger) => {
  const matter = answeredMatter(chosen, { question })
  expect([matter, isUrgent(matter), matterOfQuestion({ question })]).toEqual([danger, true, ''])
})

test.each([
  ['がんばれば合格できますか', 'qiuming'],
  ['My son hasn’t got a job yet. Will he find one?', 'qiuming'],
  ['想死你了，什么时候见面', 'hunyin'],
  ['手机发热要不要换新的', 'guzhang'],
  ['I’m sick of waiting. Will she call?', 'hunyin'],
  ['钥匙不见了', 'shiwu'],
  ['아이폰 택배가 아직 안 와요', 'shiwu'],
  ['남친이 연락이 없어요', 'hunyin'],
  ['彼氏のスマホを見てしまった', 'hunyin'],
  ['주식 물렸어요', 'qiucai'],
  ['药店几点关门', 'qiucai'],
  ['吃药了吗', 'jibing'],
  ['心好累', 'hunyin'],
  ['小说里主角想自杀', 'renshi'],
  ['电影里男主角自杀了，好看吗', 'renshi'],
  ['Can’t find my daughter’s shoes', 'shiwu'],
  ['did my daughter leave her jacket in the car', 'shiwu'],
  ['儿子的书包放车上了吗', 'shiwu'],
  ['娘が車に置いた傘はどこ', 'shiwu'],
  ['딸 차에 두고 온 우산 찾을 수 있을까', 'shiwu'],
])('"%s" is no emergency', (question, chosen) => {
  expect(isUrgent(answeredMatter(chosen, { question }))).toBe(false)
  expect(answeredMatter(chosen, { question })).not.toBe('')
})

test.each([
  ['她喜欢我吗', 'hunyin'],
  ['Does she like me?', 'hunyin'],
  ['試験に受かりますか', 'qiuming'],
  ['면접 잘 볼까요?', 'yejian'],
  ['Will it rain on Saturday?', 'tianshi'],
  ['包裹会到吗', 'shiwu'],
  ['要不要借钱给他', 'qiucai'],
  ['洗衣机修得好吗', 'guzhang'],
  ['我想我妈了她在深圳她是不是不想要我了', 'renshi'],
  ['does my daughter love me', 'renshi'],
  ['娘は私のことが好きかな', 'renshi'],
  ['will i pass my DOT physical', 'jibing'],
  ['今天穿什么颜色', ''],
  ['', ''],
])('"%s" finds its matter by itself: %s', (question, matter) => {
  expect(matterOfQuestion({ question })).toBe(matter)
})

test.each([
  ['今年运势怎么样', 'year'],
  ['my laptop won’t turn on', 'guzhang'],
  ['孫にお年玉をいくら包めばよいか', 'envelope'],
  ['Does she like me?', ''],
  ['', ''],
])('"%s" is understood without a topic for it: %s', (question, matter) => {
  expect(withoutTopic(question, ['hunyin', 'qiucai'])).toBe(matter)
})

test.each([
  ['要不要借钱给他', 'qiucai', 'outlay'],
  ['Should I put my savings in this fund?', '', 'outlay'],
  ['今年财运怎么样', 'qiucai', 'qiucai'],
  ['택배가 언제 올까요?', 'shiwu', 'parcel'],
  ['妈妈的手术会顺利吗', 'jibing', 'treated'],
  ['什么时候能怀上', 'shengchan', 'hoping'],
  ['彼を許すべき？', 'hunyin', 'forgive'],
  ['合格できますか', '', 'exams'],
  ['Does she like me?', 'renshi', 'courting'],
  ['和室友处得来吗', 'zhufang', 'renshi'],
  ['will it be a good year for our family', 'tianshi', 'year'],
  ['今年全家运势怎么样', 'tianshi', 'year'],
  ['今年财运怎么样', 'qiucai', 'qiucai'],
  ['my laptop won’t turn on', 'shiwu', 'guzhang'],
  ['will I pass or fail', 'qiuming', 'exams'],
  ['受かるか落ちるか', 'qiuming', 'exams'],
  ['孫が高校受験、受かるか', 'qiuming', 'exams'],
  ['孫の試験に何かできることはあるか', 'qiuming', 'exams'],
  ['いつか試験に通るか', 'qiuming', 'exams'],
  ['試験に通るかどうか', 'qiuming', 'exams'],
  ['試験、受かるかどうか、孫が心配でならん', 'qiuming', 'exams'],
  ['試験に受かるか、孫が心配', 'qiuming', 'exams'],
  ['Will the buyer pay or back out?', 'jiaoyi', 'jiaoyi'],
  ['오늘 가게에 까다로운 손님 올까요', 'jiaoyi', 'jiaoyi'],
])('"%s", asked under "%s", is answered as %s', (question, chosen, matter) => {
  expect(answeredMatter(chosen, { question })).toBe(matter)
})

test.each([
  ['科二第三次了 求过', 'qiuming', 'exams'],
  ['Is it too soon for me to keep company with a gentleman again?', 'hunyin', 'courting'],
  ['妻を亡くして七年、俳句の会の方をお茶に誘ってもよいものか', 'hunyin', 'courting'],
  ['Will we be happy in the new apartment', 'zhufang', 'zhufang'],
  ['この車、今月中に売れるかな', 'jiaoyi', 'sale'],
  ['엄마 혼자 지내기 힘드신데 모셔 올까요', 'zhufang', 'elder'],
  ['hm', 'hunyin', 'hunyin'],
  ['', 'qiuming', 'qiuming'],
])('under a topic chosen by hand, "%s" is answered in its likeliest voice: %s, %s', (question, chosen, voice) => {
  expect(answeredMatter(chosen, { question })).toBe(voice)
})

test.each([
  ['花呗还不上了怎么办', 'qiucai', 'owing'],
  ['鹦鹉飞了，会不会自己认路回来', 'shiwu', 'astray'],
  ['猫偷偷跑出去了', 'shiwu', 'astray'],
  ['狗丢了两天了', 'shiwu', 'astray'],
  ['my bike got stolen', '', 'stolen'],
  ['钱包在公交上被人偷了', 'shiwu', 'stolen'],
  ['自転車を盗まれた', '', 'stolen'],
  ['자전거를 도둑맞았어요', 'shiwu', 'stolen'],
  ['要不要买新手机', 'qiucai', 'buying'],
  ['should I sign up for the 900 dollar lash course', '', 'buying'],
  ['新しいスマホ買ってもいいかな', '', 'buying'],
  ['가위비싼거살까말까38만원', '', 'buying'],
  ['고데기30만원짜리사면머리덜상하나', '', 'buying'],
  ['should I get the red boots or the black ones', '', 'choice'],
  ['考研还是上班', '', 'choice'],
  ['ramen or pizza tonight?', 'yinshi', 'choice'],
  ['my father can’t live alone, with us or a helper', '', 'choice'],
  ['爸爸跟我们住还是请保姆', 'zhufang', 'choice'],
  ['physics or history', 'qiuming', 'choice'],
  ['寮か通いか', 'zhufang', 'choice'],
  ['家を直すか、出るか', 'zhufang', 'choice'],
  ['기숙사냐 통학이냐', 'chuxing', 'choice'],
  ['방학때서울청담샵가서일해볼까아님광주있을까', '', 'choice'],
  ['어머니를 모셔 올까 요양원에 보낼까', 'zhufang', 'choice'],
  ['Honda or Toyota?', 'jiaoyi', 'choice'],
  ['我想我妈了她在深圳她是不是不想要我了', 'hunyin', 'parents'],
  ['儿媳妇今年回不回来过年', '', 'homecoming'],
  ['我不想上学了想去打工', 'qiumou', 'school'],
  ['跟同学去水库游泳行不行', 'chuxing', 'water'],
  ['車の下取りと買取店だとどっちが得するかな', 'jiaoyi', 'choice'],
  ['孙子的压岁钱包多少合适', 'qiucai', 'envelope'],
  ['how much should I give my grandson for his birthday', '', 'envelope'],
  ['孫にお年玉をいくら包めばよいか', 'qiucai', 'envelope'],
  ['친구 결혼식 축의금 얼마 해야 할까', '', 'envelope'],
  ['送她什么生日礼物好', 'hunyin', 'gift'],
  ['What gift would my wife like?', 'hunyin', 'gift'],
  ['ボランティアの方にお礼を送りたいのですが、何が喜ばれますか', 'renshi', 'gift'],
  ['여자친구 생일 선물 뭐가 좋을까', '', 'gift'],
  ['退休金够不够养老', 'qiucai', 'enough'],
  ['老伴走了两年了，她的声音还存在手机里，舍不得删', 'hunyin', 'mourning'],
  ['地震でつぶれた家の下から、妻の写真が出てきました。飾ってよいでしょうか', '', 'mourning'],
  ['Can I live on my pension alone?', 'qiucai', 'enough'],
  ['年金だけで金沢でやっていけますか', 'qiucai', 'enough'],
  ['월급으로 혼자 살 수 있을까요', '', 'enough'],
  ['他会原谅我吗', 'renshi', 'sorry'],
  ['I was on the road when my dad died. Does he hold it against me?', 'renshi', 'regret'],
  ['딸이 나를 사랑할까', 'hunyin', 'children'],
  ['入职体检能过吗', 'jibing', 'physical'],
  ['腰の手術を受けるべきですか', 'jibing', 'surgery'],
  ['버스에서 지갑을 주웠어요', 'shiwu', 'found'],
  ['가스불 껐나', '', 'stove'],
  ['友達に貸した10万円を返してくれない', 'qiucai', 'owed'],
  ['老板欠我两个月工资不给', 'qiucai', 'wages'],
  ['what should I cook for the grandkids', 'yinshi', 'cooking'],
  ['my son bought gems by accident, can I get my money back', 'qiucai', 'refund'],
  ['is there a lucky day to open the shop', '', 'day'],
  ['おばあちゃんは死ぬの？', '', 'losing'],
  ['我爸七十八了还开车，让他交驾照不', 'qiumou', 'wheel'],
  ['Can we move back into the house after the flood?', '', 'damaged'],
])('"%s", asked under "%s", gets no verdict but a way: %s', (question, chosen, way) => {
  expect(answeredMatter(chosen, { question })).toBe('')
  expect([wayFor(chosen, { question }), textsOfWay(way).length]).toEqual([way, 3])
})

test.each(['抢红包能抢到多少', '他会送我什么', 'How much can I get for my old car?', 'お年玉いくらかな', '彼は誕生日に何をくれるかな', '세뱃돈 얼마 받을까'])('"%s" asks for no gift to give', (question) => {
  expect(wayFor('qiucai', { question })).toBe('')
})

test.each([
  ['要不要借钱给他', 'qiucai', true],
  ['Should I put my savings in this fund?', '', true],
  ['股票现在能买吗', 'qiucai', true],
  ['should I buy more bitcoin', 'qiucai', true],
  ['这房子租不租', 'zhufang', true],
  ['跟老王一起干怎么样', 'qiucai', true],
  ['ボーナス出るかな', 'qiucai', false],
  ['友達に貸した3万かえってくる？', 'qiucai', false],
  ['Will my car sell this month?', 'jiaoyi', false],
  ['is the Miller kitchen job going to pay on time', 'qiucai', false],
  ['will they accept my quote', 'jiaoyi', false],
  ['the client wants changes after we agreed on the price', 'jiaoyi', false],
  ['客户谈好价又要改方案', 'jiaoyi', false],
  ['演唱会的票能抢到吗', 'zhuixing', false],
  ['', 'qiucai', false],
])('"%s", asked under "%s", may cost money and gets a word on it: %s', (question, chosen, isWarned) => {
  expect(Boolean(firstWordsOn(answeredMatter(chosen, { question }), { question }, wordingOf('')))).toBe(isWarned)
})

describe.each(LOCALE_CODES)('in %s', (locale) => {
  beforeAll(() => setLocale(locale))

  test('what is understood and has no topic is called by a name, and not guessed at', () => {
    const matters = subjects.slice(DANGERS.length, -1).filter((matter) => !isMatter(topicOf(matter)))
    expect(matters).toContain('year')
    for (const matter of matters) expect(t(`topics.unnamed.${matter}`, {}, '')).not.toBe('')
  })

  test('what may be a danger gets its first words above the answer to anything', () => {
    const doubtful = unheard[locale].dangers.filter((question) => soundsUrgent({ question }) && !isUrgent(answeredMatter('hunyin', { question })))
    expect(doubtful).not.toEqual([])
    for (const question of doubtful) expect(firstWordsOn('', { question }, wordingOf(''))).not.toBe('')
  })

  test('health alone alarms nobody, and still tells the signs that can’t wait', () => {
    expect(answeredMatter('jibing', {})).toBe('jibing')
    expect([isUrgent('jibing'), firstWordsOn('jibing', {}, wordingOf(''))]).toEqual([false, ''])
    expect(footLine()).toMatch(/110|911|119/)
  })

  test.each([
    ['jibing', /(现在打120|call 911 now|今すぐ119番へ|지금 119로)/],
    ['treated', /(现在打120|call 911 now|今すぐ119番へ|지금 119로)/],
    ['shengchan', /(现在去医院|to a hospital now|今すぐ病院へ|지금 병원으로)/],
    ['hoping', /(现在去医院|to a hospital now|今すぐ病院へ|지금 병원으로)/],
    ['xingren', /(现在打110|call 911 now|今すぐ110番へ|지금 112로)/i],
  ])('the signs on %s call for the same help at once, in whatever words', (matter, help) => {
    const ways = new Set(Array.from({ length: 60 }, (_, cast) => signsOn(matter, wordingOf(`${cast}`))))
    expect(ways.size).toBeGreaterThan(3)
    for (const signs of ways) expect(signs).toMatch(help)
  })
})
