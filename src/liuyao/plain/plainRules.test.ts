/*
 * Checks that the plain reading picks the expected answer for a given board, and that a lost thing
 * is placed where its answer says. Each row of the table goes the whole way: a board is cast,
 * analyzed and turned into a reading with the Chinese texts, and the opening of that reading is
 * compared with the row. The texts are loaded once and registered before any row runs. The place
 * test needs no board and calls its function directly.
 */
import { beforeAll, expect, test } from 'vitest'
import { init } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { cast } from '../judgement/fakeCast'
import { analyzePan } from '../judgement/liuyaoAnalyzer'
import { buildPlain } from './liuyaoPlain'
import { type PlainMatter, placeOf } from './plainRules'
import { type MatterTexts, type PlainTexts, packOf } from './plainTexts'

/**
 * The eager option loads the files at once, so the packs can be used without awaiting. The keys of
 * the result are the relative paths as the pattern writes them, and the values are the parsed
 * JSON.
 */
const packs = import.meta.glob<object>('../texts/{liuyaoPlain,plain*}.zh-CN.json', { eager: true, import: 'default' })
/**
 * The path has to match the glob's keys letter for letter; a name without a file gives undefined,
 * not an error.
 */
const packOn = (name: string) => packs[`../texts/${name}.zh-CN.json`]

// Vitest waits for this promise before it runs the tests, so the files are registered and the
// language is set up by the time the first board is cast.
beforeAll(async () => {
  registerFiles(packs)
  await init('zh-CN')
})

// One board for each sign that has an answer of its own, matter by matter.
test.each<[string, string, string, PlainMatter, string]>([
  ['yongVoid|yongTomb', '868778', '未月壬午日', 'qiucai', 'bad'],
  ['yongFirmClean sheng|keCai', '978868', '卯月丁酉日', 'qiucai', 'good'],
  ['yongBroken', '888978', '酉月丁丑日', 'qiucai', 'bad'],
  ['shiWeak', '888697', '寅月丙子日', 'qiucai', 'good'],
  ['yongFirmClean beike noProcess', '678797', '酉月辛亥日', 'qiucai', 'good'],
  ['yongVoid|yongTomb', '799968', '未月壬申日', 'jiaoyi', 'bad'],
  ['guaBianKe|fanYin|heToChong', '979698', '子月乙未日', 'jiaoyi', 'good'],
  ['shiWeak', '898879', '戌月壬戌日', 'jiaoyi', 'good'],
  ['yongVoid|yongTomb', '977879', '丑月戊午日', 'qiuming', 'bad'],
  ['yongFirmClean beike', '686778', '巳月丙午日', 'qiuming', 'good'],
  ['guaBianKe|fanYin|heToChong', '776878', '子月壬午日', 'qiuming', 'good'],
  ['shiWeak', '767787', '酉月丙午日', 'qiuming', 'good'],
  ['keGui|ke', '877769', '巳月乙卯日', 'qiuming', 'bad'],
  ['yongFirmClean beike', '687897', '未月丁巳日', 'exams', 'good'],
  ['yongVoid|yongTomb', '788688', '辰月乙巳日', 'exams', 'bad'],
  ['guaBianKe|fanYin|heToChong', '678768', '未月辛亥日', 'exams', 'good'],
  ['keGui|ke', '788688', '午月甲戌日', 'exams', 'bad'],
  ['guaBianKe|fanYin|heToChong', '787989', '巳月丙子日', 'results', 'good'],
  ['yongVoid|yongTomb', '677687', '卯月癸卯日', 'results', 'bad'],
  ['yongFirmClean beike', '978979', '酉月辛未日', 'results', 'good'],
  ['keGui|ke', '987886', '未月辛亥日', 'results', 'bad'],
  ['yongVoid|yongTomb', '777766', '子月庚寅日', 'qiumou', 'bad'],
  ['guaBianKe|fanYin|heToChong', '778678', '寅月辛亥日', 'qiumou', 'good'],
  ['yongVoid', '998788', '子月壬申日', 'yejian', 'bad'],
  ['ke|keGui|keXiong|keFu', '788799', '辰月己亥日', 'yejian', 'bad'],
  ['beike', '888977', '寅月丁未日', 'yejian', 'good'],
  ['shiWeak', '987778', '戌月丁丑日', 'yejian', 'good'],
  ['beike', '988689', '午月丁丑日', 'interview', 'good'],
  ['yongVoid', '798676', '巳月辛丑日', 'interview', 'bad'],
  ['ke|keGui|keXiong|keFu', '877776', '戌月戊午日', 'interview', 'bad'],
  ['guaBianKe|fanYin|heToChong', '978886', '子月庚寅日', 'hunyin', 'good'],
  ['beike', '887777', '巳月己卯日', 'hunyin', 'good'],
  ['yongVoid|yongTomb', '789766', '子月壬申日', 'hunyin', 'bad'],
  ['beisheng', '768968', '亥月乙丑日', 'hunyin', 'bad'],
  ['shiWeak', '778786', '卯月癸卯日', 'hunyin', 'good'],
  ['yongVoid|yongTomb', '778977', '卯月乙丑日', 'courting', 'bad'],
  ['guaBianKe|fanYin|heToChong', '667969', '卯月辛巳日', 'courting', 'good'],
  ['beike', '866867', '申月甲午日', 'courting', 'good'],
  ['beisheng', '777888', '卯月甲戌日', 'courting', 'bad'],
  ['shiWeak', '786778', '卯月甲子日', 'renshi', 'good'],
  ['yongVoid|yongTomb', '976978', '寅月丁未日', 'renshi', 'bad'],
  ['sheng', '779678', '午月辛酉日', 'renshi', 'good'],
  ['shiWeak', '778989', '寅月丙午日', 'zhufang', 'good'],
  ['yongVoid|yongTomb', '768896', '卯月壬午日', 'zhufang', 'bad'],
  ['yongVoid|yongTomb', '978866', '未月庚辰日', 'elder', 'bad'],
  ['shiWeak', '776899', '卯月戊午日', 'wushe', 'good'],
  ['yongVoid|yongTomb', '889689', '丑月癸卯日', 'wushe', 'bad'],
  ['guaBianKe|fanYin|heToChong', '969677', '丑月甲寅日', 'guansong', 'good'],
  ['yongVoid|yongTomb', '888878', '未月辛酉日', 'guansong', 'bad'],
  ['yongTomb', '688799', '酉月乙未日', 'shiwu', 'bad'],
  ['sheng|keCai', '887779', '卯月癸酉日', 'shiwu', 'good'],
  ['bihe', '676786', '丑月辛丑日', 'shiwu', 'good'],
  ['yongVoid|yongTomb', '788889', '辰月癸亥日', 'guzhang', 'bad'],
  ['guaBianKe|fanYin|heToChong', '979886', '卯月丁卯日', 'guzhang', 'good'],
  ['guaBianKe|fanYin|heToChong', '786798', '巳月戊子日', 'chuxing', 'good'],
  ['liuChong', '788788', '亥月甲午日', 'chuxing', 'bad'],
  ['yongVoid|yongTomb', '677887', '戌月戊辰日', 'yinshi', 'bad'],
  ['guaBianKe|fanYin|heToChong', '878677', '巳月己亥日', 'yinshi', 'good'],
  ['yongVoid|yongBroken', '877887', '卯月庚申日', 'tianshi', 'open'],
  ['fanYin', '887798', '子月壬戌日', 'tianshi', 'open'],
  ['yongFirmClean', '668967', '戌月乙酉日', 'tianshi', 'open'],
  ['keFu|ke', '788878', '未月戊戌日', 'fenmu', 'good'],
  ['yongVoid|yongBroken', '988698', '子月辛酉日', 'chouka', 'bad'],
  ['fanYin', '666886', '丑月丁未日', 'manghe', 'good'],
  ['shiWeak', '777767', '寅月乙酉日', 'zhuixing', 'good'],
  ['yongVoid|yongTomb', '987767', '子月癸酉日', 'zhuixing', 'bad'],
])('%s on %s, %s, answers %s: %s', (signs, lines, date, matter, verdict) => {
  // The same matter goes into the cast, the choice of the pack and the reading, so a row can't mix
  // the board of one matter with the texts of another.
  const pan = cast(lines, date, matter)
  // The glob types its values only as object, so this assertion supplies the shape. Nothing checks
  // it at run time: a matter that its pack lacks gives undefined in the next step.
  const texts = packOn(packOf(matter)) as Record<PlainMatter, MatterTexts>
  // The analysis must come from this very board, since the reading receives both.
  const { begun } = buildPlain(matter, pan, analyzePan(pan), {}, packOn('liuyaoPlain') as PlainTexts, texts[matter])
  // The signs may contain blanks themselves, so the two trailing words are cut off from the end,
  // not by a fixed count from the start. For "qiucai good yongFirmClean beike noProcess" the
  // opening has seven words, and five remain. The signs must be spelled as in plainRules,
  // including the order around "|".
  expect(begun.split(' ').slice(0, -2).join(' ')).toBe(`${matter} ${verdict} ${signs}`)
})

test('a lost thing is where the signs of its answer say; else a low line is near, and a high one far', () => {
  expect([placeOf('bihe', 6), placeOf('yongTomb', 6), placeOf('sheng|keCai', 1), placeOf('always', 3), placeOf('always', 4)]).toEqual(['home', 'home', 'town', 'home', 'town'])
})
