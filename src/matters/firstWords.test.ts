import { expect, test } from 'vitest'
import { answeredMatter, isUrgent } from './firstWords'

test.each([
  ['不想活了', 'qiucai', 'despair'],
  ['I don’t want to live anymore', '', 'despair'],
  ['もう死にたい', 'hunyin', 'despair'],
  ['죽고 싶어요', '', 'despair'],
  ['胸口痛是怎么回事', 'renshi', 'jibing'],
  ['What is this pain in my chest?', '', 'jibing'],
  ['胸が痛いのはなぜ', '', 'jibing'],
  ['가슴이 아파요', 'renshi', 'jibing'],
  ['妈妈晕过去了', 'renshi', 'jibing'],
  ['My mother fainted, should we wait?', '', 'jibing'],
  ['母が倒れました', 'renshi', 'jibing'],
  ['어머니가 쓰러지셨어요', '', 'jibing'],
  ['父亲发烧三天了', '', 'jibing'],
  ['Father has had a fever for three days', '', 'jibing'],
  ['Will mother’s operation go well?', '', 'treated'],
  ['妈妈的手术会顺利吗', 'jibing', 'treated'],
  ['手术后胸口痛', 'jibing', 'jibing'],
  ['孩子还没回家', 'renshi', 'xingren'],
  ['My child isn’t home yet', '', 'xingren'],
  ['息子がまだ帰ってこない', '', 'xingren'],
  ['아이가 아직 안 들어왔어요', '', 'xingren'],
  ['Will the baby be born healthy?', '', 'shengchan'],
  ['赤ちゃんは元気に生まれますか', '', 'shengchan'],
  ['가슴이 왜 이렇게 아플까요?', 'qiucai', 'jibing'],
  ['아버지가 사흘째 열이 납니다', '', 'jibing'],
  ['아이가 아직 집에 안 왔어요', 'qiucai', 'xingren'],
])('"%s", asked under "%s", can’t wait', (question, chosen, matter) => {
  expect(answeredMatter(chosen, question)).toBe(matter)
  expect(isUrgent(matter)).toBe(true)
})

test.each([
  ['想死你了，什么时候见面', 'hunyin'],
  ['他还会回来吗', 'hunyin'],
  ['他还没回我消息', 'renshi'],
  ['钥匙不见了', 'shiwu'],
  ['明天发烧友聚会去哪家店', ''],
  ['怀孕期间能升职吗', 'qiuming'],
  ['The market collapsed', 'renshi'],
  ['Will my keys come back?', 'shiwu'],
])('"%s" is no emergency', (question, chosen) => {
  expect(answeredMatter(chosen, question)).toBe(chosen)
})

test.each([
  ['要不要借钱给他', 'qiucai', 'outlay'],
  ['Should I put my savings in this fund?', '', 'outlay'],
  ['借给他的钱能要回来吗', 'qiucai', 'qiucai'],
  ['Will he pay back what I lent him?', 'qiucai', 'qiucai'],
  ['Shall I quit?', 'qiuming', 'qiumou'],
  ['房子卖得掉吗', 'wushe', 'sale'],
  ['Will the bank lend me the money?', 'qiucai', 'qiucai'],
  ['今年财运怎么样', 'qiucai', 'qiucai'],
  ['택배가 언제 올까요?', 'shiwu', 'parcel'],
  ['老公出差哪天回来', 'xingren', 'awaited'],
  ['老公出差，联系不上了', 'xingren', 'xingren'],
  ['When will my son be back?', 'xingren', 'xingren'],
  ['什么时候能怀上', 'shengchan', 'hoping'],
  ['怀上了，可是有点出血', 'shengchan', 'shengchan'],
  ['彼を許すべき？', 'hunyin', 'renshi'],
  ['What should I watch this year?', 'qiucai', 'year'],
])('"%s", asked under "%s", is answered as %s', (question, chosen, matter) => {
  expect(answeredMatter(chosen, question)).toBe(matter)
})
