/*
 * Pins down the Chinese text an AI receives: one board in full, then single lines for matters,
 * names and calendars. cast takes six digits from the bottom line up and a matter, always on the
 * same day, so the boards differ by these two alone.
 */
import { expect, test } from 'vitest'
import { panFor } from '../board/castLiuyao'
import { buildAiContextText } from './liuyaoPrompt'

/** On a day 甲辰 in the month 寅. */
const cast = (lines: string, matter: string) =>
  panFor([...lines].map(Number), { dayGanIdx: 0, dayZhiIdx: 4, monthZhi: '寅', hourZhi: '午', yearGanIdx: 2, yearZhiIdx: 6 }, { categoryId: matter })

test('an AI is given the whole board', () => {
  expect(buildAiContextText(cast('686877', 'hunyin'), { question: ' 能成吗？ ', categoryName: '婚姻' })).toBe(
    `【占问方式】六爻纳甲（三枚铜钱摇卦，自下而上成卦）
【所占何事】能成吗？
【起卦时间】丙午年 甲辰日午时 · 月令寅
【本卦装卦盘】（自上而下）
  上爻 玄武 妻财辛卯木 【空亡】
  五爻 白虎 官鬼辛巳火
  四爻 腾蛇 父母辛未土 【世】
  三爻 勾陈 妻财乙卯木 【动×·空亡·用神】
  二爻 朱雀 官鬼乙巳火
  初爻 青龙 父母乙未土 【应·动×】
【变卦装卦盘】（自上而下）
  上爻 妻财辛卯木
  五爻 官鬼辛巳火 【应】
  四爻 父母辛未土
  三爻 子孙己亥水 【动×（回头生）】
  二爻 父母己丑土 【世】
  初爻 妻财己卯木 【动×（回头克（化空））】
【本卦】风地观（乾宫四世卦）
【变卦】风火家人
【旬空】寅、卯
【卦型】非六冲非六合
【三合局】亥卯未木局（亥(变爻)、卯(动爻/变爻)、未(动爻)）·虚一待用
【伏神】子孙子伏于初爻下（飞神：父母未；飞克伏：飞神克伏神，伏神受制难出）；兄弟申伏于五爻下（飞神：官鬼巳；飞克伏：飞神克伏神，伏神受制难出）
【用神】妻财 · 三爻卯 · 发动 · 旬空 · 两现（3、6爻）
【取用说明】男占以妻财为用、女占以官鬼为用；无性别时两者并列参看
【参看用神】官鬼巳（二爻，安静）`,
  )
})

test.each([
  ['guzhang', '【事项角色】忌神（为害之爻）：官鬼；喜神（修复之力）：子孙'],
  ['jibing', '【事项角色】忌神（为害之爻）：官鬼；喜神（解神/救神）：子孙'],
  ['qiucai', '【变卦】六爻安静，无变卦'],
  // Wealth hides under line 2 of 天风姤.
  ['qiucai', '【用神】伏神·妻财 · 二爻寅 · 本卦不现，伏于二爻下（飞神子孙亥） · 飞生伏：飞神生伏神，伏神得养而易出 · 安静 · 旬空'],
])('a matter %s has its line %s', (matter, line) => {
  // Split into an array, the text must hold the whole line exactly, not just a part of it.
  expect(buildAiContextText(cast('877777', matter)).split('\n')).toContain(line)
})

test.each([
  [{ question: '  ', categoryId: 'career' }, '事业官运'],
  [{ question: '', categoryId: 'career', categoryName: 'Career' }, 'Career'],
  [undefined, '综合占问'],
])('without a question the matter is named: %j', (meta, name) => {
  expect(buildAiContextText(cast('877777', 'qiucai'), meta).split('\n')[1]).toBe(`【所占何事】${name}`)
})

test('a calendar tells what it knows', () => {
  const board = cast('877777', 'qiucai')
  // One missing half of the year drops the whole year. The line break expected after the hour
  // proves that month and date are gone too.
  const calendar = { ...board.calendar, yearGan: null, monthZhi: null }
  expect(buildAiContextText({ ...board, calendar })).toContain('【起卦时间】甲辰日午时\n')
})
