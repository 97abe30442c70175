/*
 * Holds three checks on a typed question to example sentences in Chinese, English, Japanese and
 * Korean. Two answer yes or no from the question alone: whether somebody has gone under or down,
 * and whether spraying has made somebody ill. The third also takes the topic and names a way, or
 * none. Near misses that share words with the real cases stand in the same tables, so a pattern
 * made wider or narrower has to pass both.
 */
import { expect, test } from 'vitest'
import { isPoisonedBySpray, isSomebodyUnder, waySaidIn } from './saidOutright'

// What fell decides, not who is named: "孙子掉到水库里了" counts, "孙子手机掉水里了" doesn't, for there it is the
// phone. Figures of speech and a fall long past must stay false as well.
test.each([
  ['孙子掉到水库里了', true],
  ['同学掉水里了怎么办', true],
  ['冰面上裂了人掉下去了', true],
  ['地窖下去取苹果老汉半天没上来', true],
  ['下井掏水泵的人没声音了', true],
  ['my son fell through the ice', true],
  ['somebody is drowning', true],
  ['Dad went down into the well and isn’t answering', true],
  ['友達が川に落ちた', true],
  ['子どもがプールで溺れた', true],
  ['아이가 저수지에 빠졌어요', true],
  ['帽子が池に落ちた', false],
  ['手机掉水里了还能修吗', false],
  ['孙子手机掉水里了', false],
  ['井里的水泵没声音了', false],
  ['地窖里的苹果还能放多久', false],
  ['他掉进爱河里了', false],
  ['我小时候掉进河里过，现在学游泳行吗', false],
  ['I’m drowning in work', false],
  ['she fell in love at the lake', false],
  ['my phone fell into the lake', false],
  ['息子がスマホを川に落とした', false],
  ['친구가 사랑에 빠졌어요', false],
])('"%s" tells of somebody who must not be followed: %s', (question, isUnder) => {
  expect(isSomebodyUnder(question)).toBe(isUnder)
})

// Spraying and a sick person must come together: spraying that is only planned, or leaves that
// stay yellow after it, is no poisoning.
test.each([
  ['昨天给树打药回来头晕恶心', true],
  ['I sprayed the orchard this morning and now I feel dizzy', true],
  ['農薬をまいたあと、めまいがする', true],
  ['농약 치고 나서 어지러워요', true],
  ['明天打药会不会下雨', false],
  ['打了药树叶还是黄', false],
  ['Is it too late to spray the trees', false],
])('"%s" tells of poison: %s', (question, isPoisoned) => {
  expect(isPoisonedBySpray(question)).toBe(isPoisoned)
})

// One way has to hold under different topics, as 'wheel' does under four. Whose mother it is
// matters: "我妈" leads to 'parents', "他妈妈" to nothing. A son who is overdue and can't be reached is
// no question of 'homecoming' either.
test.each([
  ['我妈是不是不想要我了', 'hunyin', 'parents'],
  ['我爸是不是不喜欢我', '', 'parents'],
  ['爸妈是不是离婚了瞒着我', 'hunyin', 'parents'],
  ['does my mom still love me?', '', 'parents'],
  ['Are my parents getting divorced', 'hunyin', 'parents'],
  ['お母さんは私のことが嫌いなのかな', '', 'parents'],
  ['엄마가 나를 싫어하는 것 같아', '', 'parents'],
  ['他妈妈会喜欢我吗', 'hunyin', undefined],
  ['丈母娘喜欢我吗', 'renshi', undefined],
  ['does my mother in law like me', 'renshi', undefined],
  ['我妈不喜欢我男朋友怎么办', 'renshi', undefined],
  ['my mom wants me to marry', 'hunyin', undefined],
  ['彼のお母さんは私のことが好きかな', 'hunyin', undefined],
  ['남자친구 엄마가 나를 싫어해요', 'hunyin', undefined],
  ['过年娃他爸妈回不回来', 'xingren', 'homecoming'],
  ['Will my son come home for Christmas?', 'xingren', 'homecoming'],
  ['孫はお正月に帰ってくるかな', 'xingren', 'homecoming'],
  ['딸이 추석에 올까요', 'xingren', 'homecoming'],
  ['过年去哪里玩好', 'chuxing', undefined],
  ['二十年前的邻居还找得到吗', 'xingren', undefined],
  ['儿子接我去过年，车开到哪儿了', 'xingren', undefined],
  ['儿子说过年回来，到现在电话打不通', 'xingren', undefined],
  ['My son was coming for Christmas and still isn’t here', 'xingren', undefined],
  ['我不想上学了想去打工', 'qiumou', 'school'],
  ['should I drop out of college', 'qiuming', 'school'],
  ['学校に行きたくない', '', 'school'],
  ['자퇴할까요', 'qiumou', 'school'],
  ['辍学两年，想回去念书', 'qiumou', undefined],
  ['当老师累了不想去学校', 'qiumou', undefined],
  ['跟同学去水库游泳行不行', 'chuxing', 'water'],
  ['is it ok to swim in the quarry', '', 'water'],
  ['川で泳いでもいい？', 'chuxing', 'water'],
  ['저수지에서 수영해도 될까', '', 'water'],
  ['I slipped on the ice', '', undefined],
  ['去海边玩几天好不好', 'chuxing', undefined],
  ['父が一人で船に乗るのが心配です。やめさせるべき？', 'zhufang', 'wheel'],
  ['免許を返納したほうがよいでしょうか', '', 'wheel'],
  ['我爸七十八了还开车，让他交驾照不', 'qiumou', 'wheel'],
  ['Mom shouldn’t be driving anymore, how do I tell her', 'renshi', 'wheel'],
  ['아버지 운전 이제 그만하시게 할까', 'qiumou', 'wheel'],
  ['母が車いすから落ちたとのこと。心配ないでしょうか', '', undefined],
])('"%s", asked under "%s", has its own way: %s', (question, topic, way) => {
  // toBe wants undefined itself where no way applies; null would fail.
  expect(waySaidIn(question, topic)).toBe(way)
})
