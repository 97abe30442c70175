/*
 * Checks the weights of the grounds by casting whole boards and reading the conclusion that
 * `analyzePan` reaches, so a change in casting, judging or weighing can show up here. A table row
 * names the ground under test with its weight, and optionally the other grounds that the same
 * board brings along. The last test keeps one board of six clashes fixed and runs through the
 * matters instead.
 */
import { expect, test } from 'vitest'
import { YONG_SHEN_MAP } from '@/matters/matterTable'
import { cast } from './fakeCast'
import { analyzePan } from './liuyaoAnalyzer'

/** What is weighed on a board, the heaviest first, as `用神生世 1.5`. */
function weighed(...board: Parameters<typeof cast>) {
  const { grounds } = analyzePan(cast(...board)).conclusion
  // Rounding hides floating-point noise, as -3 * 1.2 is not exactly -3.6 in binary. `Number` then
  // drops a trailing zero, so that 10.0 prints as 10, the way the table writes it.
  return grounds.map(({ label, w }) => `${label} ${Number(w.toFixed(1))}`)
}

// One board for each ground. Nothing else counts there but what stands behind the weight.
test.each<[string, string, string, string, number, string?]>([
  // A focus god of the same strength: as it is, carried by a strong origin god, and out of season alone.
  ['用神衰弱', '788878', '未月乙亥日', 'yinshi', -6],
  ['用神衰弱', '888897', '申月乙酉日', 'chuxing', -3.6, '元神旺动生用 3'],
  ['用神衰弱', '877788', '寅月癸巳日', 'tianshi', -3],
  ['用神旺', '778877', '午月己未日', 'guansong', 10],
  ['世爻旺', '778888', '寅月丁卯日', 'xingren', 6, '用神生世 1.5'],
  ['世爻衰弱', '887788', '酉月庚子日', 'xingren', -5, '世生用神 -0.5'],

  ['用神生世', '777887', '申月甲寅日', 'qiucai', 1.5],
  ['用神与世比和', '877888', '酉月戊子日', 'yejian', 1],
  ['世克用神', '878888', '卯月乙酉日', 'xingren', 1],
  ['世生用神', '778888', '戌月乙巳日', 'zhufang', -0.5],
  // Wealth, children, documents, the ghost and brothers, each overcoming the asker.
  ['用神克世', '877778', '巳月癸亥日', 'yejian', 1.5],
  ['用神克世', '778888', '亥月甲辰日', 'yinshi', 1.5],
  ['用神克世', '777778', '卯月丁酉日', 'fenmu', -0.5],
  ['用神克世', '887878', '丑月癸未日', 'zhuixing', -1.5],
  ['用神克世', '788787', '巳月丁亥日', 'renshi', -1.5],

  ['救神发动', '877988', '亥月甲辰日', 'jibing', 2.5],
  ['救神发动', '876988', '午月己亥日', 'guansong', 5],
  ['救神动而力不实', '876788', '寅月壬辰日', 'jibing', 0.5],
  ['救神无力', '778787', '未月乙亥日', 'guansong', -2.5],
  ['救神可用', '777778', '午月丁酉日', 'guansong', 1],
  ['忌神发动', '879888', '巳月庚申日', 'guansong', -3],
  ['忌神发动', '978988', '申月丙子日', 'guzhang', -6],
  ['忌神旺相', '877888', '申月戊子日', 'jibing', -3],
  ['救神可用', '778777', '子月丁酉日', 'guansong', 1, '忌神旺而得药制 -1'],
  ['忌神不上卦', '788887', '卯月癸酉日', 'guansong', 1.5],

  ['元神旺动生用', '887776', '戌月己卯日', 'tianshi', 3],
  ['元神旺动生用', '876988', '卯月甲辰日', 'hunyin', 6],
  ['元神发动', '878988', '申月己酉日', 'chouka', 2],
  ['元神发动', '876988', '申月丁未日', 'shiwu', 4],
  ['元神动而力不实', '978788', '酉月壬子日', 'qiumou', 0.5],
  ['元神静而有力', '788787', '午月乙酉日', 'tianshi', 1],
  ['忌神动而无力', '687888', '子月壬戌日', 'chuxing', -1],
  ['忌神发动', '978787', '子月甲申日', 'yinshi', -2],
  ['忌神发动', '688687', '酉月甲寅日', 'shengchan', -4],
  ['忌神发动', '888687', '卯月辛亥日', 'shengchan', -2, '忌神旺动 -2'],
  ['忌神暗动', '887877', '巳月丙子日', 'chuxing', -1.5],
  ['忌神静而旺相', '777787', '卯月壬辰日', 'tianshi', -1],
  ['仇神发动', '786878', '巳月己亥日', 'qiumou', -1.5],
  ['仇神动而忌神无力', '688878', '寅月庚申日', 'qiuming', -0.5],
  ['忌神动而无力', '877796', '亥月壬辰日', 'zhufang', -1, '贪生忘克 1, 元神动而力不实 0.5'],
  ['贪生不实', '978767', '亥月甲辰日', 'qiumou', -1.5, '忌神动而无力 -1, 元神动而力不实 0.5'],

  ['三合局助用神', '779867', '申月庚寅日', 'jibing', 2],
  ['三合局克用神', '877689', '未月戊寅日', 'guansong', -2],
  ['六合卦', '788888', '寅月丁丑日', 'qiumou', 1],
  ['六冲卦', '678878', '子月甲辰日', 'qiumou', -1, '变卦六合 1, 六冲变六合 0.5'],
  ['六合变六冲', '887987', '戌月丙辰日', 'tianshi', -1.5, '六合卦 1, 变卦六冲 -1'],
  ['变卦六冲', '897887', '辰月丁丑日', 'guansong', -1],
  ['变卦六合', '878779', '辰月庚午日', 'tianshi', 1],
  ['反吟', '878677', '辰月壬申日', 'qiumou', -1],
  ['伏吟', '878766', '申月辛酉日', 'tianshi', -1],
  ['卦变回头克', '877797', '卯月丁丑日', 'qiumou', -2],
])('%s: %s, %s, %s, %f', (ground, lines, date, matter, weight, beside) => {
  // The whole list is compared, order included, so an unexpected extra ground fails the row as
  // much as a wrong weight does. `filter(Boolean)` removes a missing `beside`, which would
  // otherwise leave a trailing comma.
  expect(weighed(lines, date, matter).join(', ')).toBe([`${ground} ${weight}`, beside].filter(Boolean).join(', '))
})

test('six clashes scatter: good for a lawsuit, worst for what should hold together', () => {
  // Matches label and weight together and ignores whatever other grounds the matter brings.
  const mattersWith = (ground: string) => Object.keys(YONG_SHEN_MAP).filter((matter) => weighed('777777', '午月甲子日', matter).includes(ground))
  expect(mattersWith('六冲讼散 1')).toEqual(['guansong'])
  // Sorted because the matters come in the order of their table, while the expected list is
  // alphabetical.
  expect(mattersWith('六冲主散 -2').sort()).toEqual(['hunyin', 'jiaoyi', 'love', 'qiucai', 'shengchan', 'wealth', 'wushe', 'zhufang'])
  // The 9 are the lawsuit and the eight matters above. A new matter without a special rule passes
  // as it is; one added to `SPOILT_BY_SCATTERING` changes both the list and this number.
  expect(mattersWith('六冲卦 -1')).toHaveLength(Object.keys(YONG_SHEN_MAP).length - 9)
})
