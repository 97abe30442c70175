/*
 * Pins what the analysis finds on fixed boards, one case to a row. A row's line string, date and
 * matter go through cast into a board, analyzePan judges it, and termsOf boils the result down to
 * bare terms, so that the wording of the texts can change without touching the tables. The first
 * table checks a finding's tendency, key and params, the second the paragraphs that the fault
 * finding carries in place of a body. Rows share no state, though several may use the same board.
 */
import { expect, test } from 'vitest'
import { cast } from '../fakeCast'
import { analyzePan } from '../liuyaoAnalyzer'
import type { Said } from '../phrase'

/** The terms of what is said, in place of its sentences: 初爻妻财子（发动）. */
function termsOf(said: Said | undefined): string {
  // Numbers become text, as the 5 of manyMoving, and an undefined value becomes an empty string
  // instead of the word. This has to come first, since the key checks below throw on anything that
  // is not an object.
  if (said === undefined || typeof said !== 'object') return String(said ?? '')
  if ('hexagram' in said) return said.hexagram
  // No clauses give an empty string, which is why some yaoBian rows end in ；: their last param,
  // notes, is there but has nothing in it.
  if ('clauses' in said) return said.clauses.map(termsOf).join(' ')
  // With clauses out of the way, what has no key is a list, joined by spaces as in 月破 旬空 入墓.
  if (!('key' in said)) return said.map(termsOf).join(' ')
  // The marked thing and its marks are taken out by name, and a phrase that is a bare key has no
  // params, hence the empty object.
  const { said: marked, marks, ...others } = said.params ?? {}
  // Marks may be one value or a list; wrapping and flattening brings both to a list, so 月破 and 旬空
  // read （月破、旬空）.
  if (marks) return `${termsOf(marked)}（${[marks].flat().map((mark) => termsOf(mark as Said)).join('、')}）`
  // The key shows only where the params leave no text. Advice with an empty list of defects reads
  // shiAdvice.sound, but with three defects it reads 月破 旬空 入墓 and its key is lost. Values join
  // without a separator, hence 火地晋image.火地晋.
  return Object.values(others).map(termsOf).join('') || said.key
}

// Each kind of finding on one board, with all that it names.
test.each([
  ['bad bianChong', '868968', '戌月庚寅日', 'chouka', '坎为水'],
  ['bad chouShenMoving', '867879', '午月庚寅日', 'qiucai', '二爻父母午（发动、空亡）'],
  ['bad fuShen', '867878', '亥月丙申日', 'qiucai', 'fuShen.held；妻财；卯；二爻；官鬼午；伏生飞；偏旺'],
  ['bad guaBianKe', '677677', '午月甲子日', 'qiucai', '巽木；乾金'],
  ['bad heToChong', '868968', '戌月庚寅日', 'chouka', ''],
  ['bad jiShenAnDong', '686887', '午月癸亥日', 'guansong', '二爻官鬼巳'],
  ['bad jiShenMoving', '766698', '辰月壬申日', 'guansong', '五爻官鬼戌（忌神休囚无气、临旬空、临月破、入墓） 三爻官鬼辰'],
  ['bad jiShenStrongStatic', '888788', '巳月戊寅日', 'guansong', '五爻官鬼申（空亡）'],
  ['bad sanHe', '768979', '申月辛巳日', 'qiuming', 'frame.name.火；寅（动爻） 午（动爻） 戌（动爻）；frame.role.ke'],
  ['bad shiYaoState', '786689', '辰月戊辰日', 'qiucai', '妻财戌；衰弱（月破、旬空、入墓）；衰弱 自己发动；state.kongMoving 辰 state.dong；月破 旬空 入墓'],
  ['bad shiYing.ke', '996869', '子月壬戌日', 'xingren', '兄弟丑；旺；官鬼寅；旺'],
  ['bad tanShengWeak', '898988', '亥月癸丑日', 'zhuixing', ''],
  ['bad yaoBian', '866797', '未月辛亥日', 'zhufang', '二爻；官鬼；巳；化绝；子孙；亥；巳亥火；'],
  ['bad yongHoldsGui', '689889', '未月甲午日', 'jibing', '官鬼；yongHoldsGui.illness'],
  ['bad yongSelfBian', '886798', '未月庚申日', 'hunyin', '化绝；兄弟；申；卯申木'],
  ['bad yongShiRelation.keGui', '897897', '酉月己卯日', 'xingren', '官鬼；酉；兄弟卯'],
  ['bad yongShiRelation.keXiong', '988769', '子月甲戌日', 'renshi', '兄弟；寅；妻财未'],
  ['good bianHe', '779978', '子月庚辰日', 'qiucai', '水泽节'],
  ['good liuHe', '998696', '巳月己巳日', 'yejian', ''],
  ['good sanHe', '768979', '卯月辛巳日', 'tianshi', 'frame.name.火；寅（动爻） 午（动爻） 戌（动爻）；frame.role.bihe'],
  ['good shiYaoState', '678977', '午月己未日', 'chouka', '兄弟午；旺；旺 自己发动；午 未 state.dong；shiAdvice.sound'],
  ['good shiYing.beike', '998696', '巳月己巳日', 'yejian', '妻财巳；旺；父母申；旺'],
  ['good shiYing.bihe', '996966', '丑月己酉日', 'hunyin', '父母丑；旺；父母戌；旺'],
  ['good shiYing.sheng', '778697', '午月癸巳日', 'guzhang', '兄弟未；旺；父母巳；旺'],
  ['good tanShengWangKe', '998696', '巳月己巳日', 'yejian', ''],
  ['good xiShenMoving', '786769', '申月甲子日', 'guansong', '上爻子孙巳（发动）'],
  ['good yaoBian', '698797', '巳月庚子日', 'tianshi', '初爻；父母；寅；回头生；官鬼；子；寅子木；'],
  ['good yongSelfBian', '998696', '巳月己巳日', 'yejian', '化进神；父母；酉；申酉金'],
  ['good yongShiRelation.beike', '998696', '巳月己巳日', 'yejian', '父母；申；妻财巳'],
  ['good yongShiRelation.bihe', '868968', '戌月庚寅日', 'chouka', '妻财；戌；妻财未'],
  ['good yongShiRelation.keCai', '778966', '酉月甲辰日', 'jiaoyi', '妻财；卯；父母丑'],
  ['good yongShiRelation.keZi', '899787', '酉月乙酉日', 'xingren', '子孙；未；官鬼亥'],
  ['good yongShiRelation.sheng', '996966', '丑月己酉日', 'hunyin', '官鬼；巳；父母丑'],
  ['good yuanShenMoving', '788868', '申月甲申日', 'zhuixing', '五爻妻财亥（发动）；官鬼'],
  ['good yuanShenStrongStatic', '788897', '辰月戊戌日', 'zhuixing', '元神；三爻妻财辰（空亡）；旺；辰 戌'],
  ['neutral altYongShen', '677678', '寅月辛巳日', 'hunyin', '官鬼申（四爻、衰弱、发动、月破、旬空、入墓）；妻财丑'],
  ['neutral chongToHe', '779979', '酉月乙亥日', 'yinshi', ''],
  ['neutral chouShenMovingWeak', '986679', '未月丁巳日', 'chuxing', '初爻父母子（发动、空亡）'],
  ['neutral diseaseSite', '778977', '卯月甲子日', 'jibing', '二爻'],
  ['neutral duFa', '788868', '申月甲申日', 'zhuixing', '五爻；妻财；亥'],
  ['neutral duJing', '998696', '巳月己巳日', 'yejian', '三爻；官鬼；丑'],
  ['neutral fanYin', '998696', '巳月己巳日', 'yejian', '外卦'],
  ['neutral fangWei', '788889', '亥月丁未日', 'shiwu', '四爻；上卦；艮；direction.东北；direction.西北；土；direction.中央；distance.4；visibility.visible'],
  ['neutral fuShen', '987778', '寅月壬寅日', 'chouka', 'fuShen.free；妻财；午；三爻；兄弟亥；飞克伏；旺'],
  ['neutral fuYin', '766976', '午月丁巳日', 'yejian', '内卦'],
  ['neutral guaXiang', '998696', '巳月己巳日', 'yejian', '水泽节；image.水泽节；火地晋image.火地晋'],
  ['neutral jiShenWeak', '678968', '寅月丁丑日', 'guansong', '五爻官鬼申（忌神休囚无气、临旬空、临月破、入墓）'],
  ['neutral jiShenWeakStatic', '767876', '寅月乙亥日', 'shengchan', '四爻父母申（空亡）；月破 旬空 入墓'],
  ['neutral liangXian', '997689', '午月乙卯日', 'qiucai', '2；1 5；妻财；子；初爻；发动 月破 旬空 戌'],
  ['neutral liuChong', '897897', '酉月己卯日', 'xingren', ''],
  ['neutral liuShen', '998696', '巳月己巳日', 'yejian', '青龙；beast.青龙；腾蛇；beast.腾蛇'],
  ['neutral manyMoving', '998696', '巳月己巳日', 'yejian', '5'],
  ['neutral sanHe', '886996', '子月庚辰日', 'yejian', 'frame.name.木；亥（动爻） 卯（动爻） 未（动爻）；frame.role.beike'],
  ['neutral sanHeVoid', '789699', '午月己酉日', 'qiucai', 'frame.name.木；亥（动爻） 卯（动爻） 未（动爻）；frame.role.ke；卯'],
  // As weak as balanced lines get, it is still not called weak.
  ['neutral shiYaoState', '797979', '酉月丙申日', 'qiucai', '父母戌；中和；中和 自己发动；酉金戌 申金 state.dong；shiAdvice.sound'],
  ['neutral shiYaoState', '877878', '未月丙寅日', 'chuxing', '妻财戌；中和（旬空）；中和；未土戌 寅木 state.kong；旬空'],
  ['neutral shiYaoState', '677698', '丑月丁卯日', 'shiwu', '妻财戌；旺（旬空）；旺 自己发动；卯 state.kongMoving state.dong；旬空'],
  ['neutral shiYing.beisheng', '987778', '寅月壬寅日', 'chouka', '兄弟亥；旺；子孙卯；旺'],
  ['neutral tanShengMixed', '889697', '未月乙丑日', 'shengchan', '旺相'],
  ['neutral xiShenMovingWeak', '887876', '午月丙辰日', 'jibing', '上爻子孙子（月破、旬空、入墓）'],
  ['neutral yaoBian', '998696', '巳月己巳日', 'yejian', '初爻；妻财；巳；化泄；官鬼；未；巳未火；'],
  ['neutral yongOffSeason', '777688', '酉月丙申日', 'renshi', '兄弟；丑；中和；休囚'],
  ['neutral yongSelfBian', '996966', '丑月己酉日', 'hunyin', '化泄；父母；辰；巳辰火'],
  ['neutral yongShiRelation.beisheng', '788868', '申月甲申日', 'zhuixing', '官鬼；寅；妻财子'],
  ['neutral yongShiRelation.keFu', '786777', '戌月辛卯日', 'guzhang', '父母；子；子孙午'],
  ['neutral yuanShenMovingWeak', '777969', '亥月戊戌日', 'tianshi', '上爻官鬼巳（月破、旬空、入墓）'],
  ['neutral yuanShenMovingWeak', '898797', '申月辛巳日', 'hunyin', '二爻子孙辰（化绝）'],
  ['neutral yuanShenMovingWeak', '897997', '午月己巳日', 'tianshi', '四爻官鬼午（化墓）'],
  ['neutral yuanShenMovingWeak', '867769', '卯月乙亥日', 'hunyin', '五爻子孙未（休囚、化泄）'],
  ['neutral yuanShenWeak', '668878', '酉月甲辰日', 'fenmu', '元神；三爻官鬼卯（月破、旬空、入墓）'],
])('%s on %s, %s, %s: %s', (kind, lines, date, matter, terms) => {
  // The tendency is part of the match, so yaoBian can have a bad, a good and a neutral row, and a
  // finding whose tendency shifts fails its row. Whatever else the board yields is ignored.
  const found = analyzePan(cast(lines, date, matter)).findings.filter(({ tendency, key }) => `${tendency} ${key}` === kind)
  // One whole string must equal the terms. Params join in the order in which the finding sets
  // them, so reordering them there breaks rows here. A finding without params gives an empty
  // string, so the empty terms of liuHe still prove that it was found: an empty array would not
  // contain them.
  expect(found.map(({ params }) => Object.values(params).map(termsOf).join('；'))).toContain(terms)
})

// The name is what follows fault.notes. in a paragraph's key. Terms that repeat the key, as
// fault.notes.noFu, belong to a note whose params leave no text. One board can carry several
// notes: 778697 has multiple, brotherGouChen and xiWeak.
test.each([
  ['multiple', '778697', '午月癸巳日', '2'],
  ['brotherGouChen', '778697', '午月癸巳日', '四爻'],
  ['xiWeak', '778697', '午月癸巳日', 'fault.notes.xiWeak'],
  ['fuEntombed', '786777', '戌月辛卯日', '初爻'],
  ['absent', '797897', '未月壬申日', '三爻妻财辰'],
  ['xiMoving', '797897', '未月壬申日', 'fault.notes.xiMoving'],
  ['brotherTui', '868798', '午月丁亥日', '五爻'],
  ['fuKong', '868798', '午月丁亥日', '上爻'],
  ['xiToGui', '897779', '申月庚辰日', '二爻'],
  ['noFu', '889787', '巳月丙午日', 'fault.notes.noFu'],
  ['ghostToGhost', '778696', '申月乙亥日', '五爻'],
  ['fuYuePo', '697888', '巳月甲申日', '五爻'],
])('of a broken machine %s, on %s, %s: %s', (name, lines, date, terms) => {
  // The matter is fixed to guzhang, the one for which troubleSiteFindings adds a fault. Were none
  // found, the next line would throw and fail the row.
  const site = analyzePan(cast(lines, date, 'guzhang')).findings.find(({ key }) => key === 'faultSite')
  // Filtering by key first keeps a place such as 五爻 from matching under another note.
  expect(site!.paragraphs!.filter(({ key }) => key === `fault.notes.${name}`).map(termsOf)).toContain(terms)
})
