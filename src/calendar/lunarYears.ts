const FIRST_YEAR = 1900

/**
 * The lunar years from 1900 to 2100. Bits 15 to 4: months 1 to 12, set for 30 days; bits 3 to 0: the month that is repeated,
 * or 0; bit 16: the repeated month has 30 days.
 */
const YEARS = `
04bd8 04ae0 0a570 054d5 0d260 0d950 16554 056a0 09ad0 055d2
04ae0 0a5b6 0a4d0 0d250 1d255 0b540 0d6a0 0ada2 095b0 14977
04970 0a4b0 0b4b5 06a50 06d40 1ab54 02b60 09570 052f2 04970
06566 0d4a0 0ea50 16a95 05ad0 02b60 186e3 092e0 1c8d7 0c950
0d4a0 1d8a6 0b550 056a0 1a5b4 025d0 092d0 0d2b2 0a950 0b557
06ca0 0b550 15355 04da0 0a5b0 14573 052b0 0a9a8 0e950 06aa0
0aea6 0ab50 04b60 0aae4 0a570 05260 0f263 0d950 05b57 056a0
096d0 04dd5 04ad0 0a4d0 0d4d4 0d250 0d558 0b540 0b6a0 195a6
095b0 049b0 0a974 0a4b0 0b27a 06a50 06d40 0af46 0ab60 09570
04af5 04970 064b0 074a3 0ea50 06b58 05ac0 0ab60 096d5 092e0
0c960 0d954 0d4a0 0da50 07552 056a0 0abb7 025d0 092d0 0cab5
0a950 0b4a0 0baa4 0ad50 055d9 04ba0 0a5b0 15176 052b0 0a930
07954 06aa0 0ad50 05b52 04b60 0a6e6 0a4e0 0d260 0ea65 0d530
05aa0 076a3 096d0 04afb 04ad0 0a4d0 1d0b6 0d250 0d520 0dd45
0b5a0 056d0 055b2 049b0 0a577 0a4b0 0aa50 1b255 06d20 0ada0
14b63 09370 049f8 04970 064b0 168a6 0ea50 06b20 1a6c4 0aae0
092e0 0d2e3 0c960 0d557 0d4a0 0da50 05d55 056a0 0a6d0 055d4
052d0 0a9b8 0a950 0b4a0 0b6a6 0ad50 055a0 0aba4 0a5b0 052b0
0b273 06930 07337 06aa0 0ad50 14b55 04b60 0a570 054e4 0d160
0e968 0d520 0daa0 16aa6 056d0 04ae0 0a9d4 0a2d0 0d150 0f252
0d520`

const MONTH_NAMES = ['正月', '二月', '三月', '四月', '五月', '六月', '七月', '八月', '九月', '十月', '冬月', '腊月'] as const
const MEAN_MONTH = 29.530588

interface LunarMonth {
  year: number
  /** 1 to 12; a leap month has the number of the month that it repeats. */
  month: number
  isLeapMonth: boolean
  name: string
  /** Its first day, counted from that of lunar 1900. */
  start: number
}

function listMonths(): LunarMonth[] {
  const months: LunarMonth[] = []
  let start = 0
  const add = (year: number, month: number, isLeapMonth: boolean, isLong: number) => {
    months.push({ year, month, isLeapMonth, name: MONTH_NAMES[month - 1]! + (isLeapMonth ? '(闰)' : ''), start })
    start += isLong ? 30 : 29
  }
  for (const [index, code] of YEARS.trim().split(/\s/).entries()) {
    const [year, bits] = [FIRST_YEAR + index, Number.parseInt(code, 16)]
    for (let month = 1; month <= 12; month++) {
      add(year, month, false, bits & (0x10000 >> month))
      if (month === (bits & 0xf)) add(year, month, true, bits & 0x10000)
    }
  }
  return months
}

const MONTHS = listMonths()

/** The lunar month that holds a day, counted from the first of lunar 1900. */
export function lunarMonthOf(day: number): LunarMonth {
  let index = Math.min(Math.floor(day / MEAN_MONTH), MONTHS.length - 1)
  while (MONTHS[index]!.start > day) index--
  while (index + 1 < MONTHS.length && MONTHS[index + 1]!.start <= day) index++
  return MONTHS[index]!
}
