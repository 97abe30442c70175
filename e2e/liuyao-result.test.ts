/*
 * Tests the page that shows a finished cast, replayed from a history entry built here and not from
 * a cast of its own. start() puts that entry and the marks of the guides into storage before the
 * app loads, replay() opens it through the history page, and board() turns the lines into text
 * that can be compared. Tests that need another beginning override single entries of start().
 */
import { type Page, expect, test } from '@playwright/test'
import { panFor } from '../src/liuyao/board/castLiuyao'

/**
 * The two indices count from zero: 7 is the stem 辛 and 5 the branch 巳. They explain marks on the
 * board below: 巳 clashes with 亥, hence 日冲 on the fifth line, and the month 卯 clashes with 酉, hence
 * 破 on the top one.
 */
const calendar = { dayGanIdx: 7, dayZhiIdx: 5, monthZhi: '卯', hourZhi: '午', castCivil: { year: 2026, month: 3, day: 8 } } as const
const reading = {
  id: 'div_1',
  createTime: 1772942400000,
  method: 'liuyao',
  question: '能录用吗',
  benGua: { name: '地天泰' },
  bianGua: { name: '雷火丰' },
  pan: panFor([7, 9, 7, 6, 8, 8], calendar, { categoryId: 'qiuming' }),
  meta: { question: '能录用吗', categoryId: 'qiuming', categoryName: '事业前程盘', gender: '' },
}

const start = (page: Page, entries: Record<string, unknown>) =>
  page.addInitScript(
    (given) => {
      // Fills in just what is missing. The script runs again on a reload, and a plain assignment
      // would then wipe out what the app or a test has changed since, such as the language.
      for (const [key, value] of Object.entries(given)) localStorage[key] ??= JSON.stringify(value)
    },
    { liuyao_result_guide_v3: true, velmora_history: [reading], ...entries },
  )
const historyOf = (page: Page) => page.evaluate(() => JSON.parse(localStorage.velmora_history))

async function replay(page: Page) {
  await page.goto('/#/package-mascot/pages/history/history')
  await page.getByRole('button', { name: '地天泰' }).click()
}

/** Each line as it is read out, without the blanks between its parts. */
const board = (page: Page) => page.locator('.pan-board li').evaluateAll((lines) => lines.map((line) => line.firstElementChild!.textContent.replace(/\s/g, '')))

test('a reading of the history shows its board again, in any language', async ({ page }) => {
  await start(page, {})
  await replay(page)
  await expect(page).toHaveTitle('六爻卦象')
  await expect(page.locator('.pan-board li')).toHaveCount(6)
  // The list starts with the top line. The two lines marked 发动 are the moving ones, 9 on the
  // second (○) and 6 on the fourth (×).
  expect(await board(page)).toEqual([
    '上爻，阴爻，应腾蛇子孙癸酉金空破变卦阴爻，兄弟庚戌土',
    '五爻，阴爻，勾陈妻财癸亥水日冲变卦阴爻，子孙庚申金世',
    '四爻，阴爻，发动，朱雀兄弟癸丑土×变卦阳爻，父母庚午火',
    '三爻，阳爻，世青龙兄弟甲辰土变卦阳爻，妻财己亥水',
    '二爻，阳爻，发动，用神玄武官鬼甲寅木○变卦阴爻，兄弟己丑土应',
    '初爻，阳爻，白虎妻财甲子水变卦阳爻，官鬼己卯木',
  ])
  await expect(page.getByText('定式分析')).toBeHidden()
  await page.getByRole('button', { name: '查看推演依据（术语）' }).click()
  await expect(page.getByRole('heading', { name: '定式分析' })).toBeVisible()
  await page.getByRole('button', { name: '收藏' }).click()
  await expect(page.getByRole('button', { name: '已收藏' })).toHaveAttribute('aria-pressed', 'true')
  // The favourite must not be written into the entry, and viewing an old reading must not add a
  // new one, so the history equals what was put in.
  expect(await historyOf(page)).toEqual([reading])

  await page.evaluate(() => (localStorage.app_locale = '"ja-JP"'))
  await page.reload()
  await expect(page.getByRole('heading', { name: 'これからできること' })).toBeVisible()
  // No click comes before this check: the opened analysis is remembered across the reload, as is
  // the favourite.
  await expect(page.getByRole('heading', { name: '定式分析' })).toBeVisible()
  expect(await board(page)).toEqual([
    '上爻、陰爻、応騰蛇子孫癸酉金空破変卦は陰爻、兄弟庚戌土',
    '五爻、陰爻、勾陳妻財癸亥水日冲変卦は陰爻、子孫庚申金世',
    '四爻、陰爻、発動、朱雀兄弟癸丑土×変卦は陽爻、父母庚午火',
    '三爻、陽爻、世青龍兄弟甲辰土変卦は陽爻、妻財己亥水',
    '二爻、陽爻、発動、玄武官鬼甲寅木用神○変卦は陰爻、兄弟己丑土応',
    '初爻、陽爻、白虎妻財甲子水変卦は陽爻、官鬼己卯木',
  ])
  await expect(page.getByRole('button', { name: 'お気に入り', pressed: true })).toBeVisible()
})

test('whoever skips the guide of his first board sees the board, from its top', async ({ page }) => {
  await start(page, { liuyao_result_guide_v3: false })
  await replay(page)
  const guide = page.getByRole('dialog')
  await guide.getByRole('button', { name: '下一步' }).click()
  await guide.getByRole('button', { name: '跳过' }).click()
  await expect(guide).toBeHidden()
  // Skipping midway must lead to the normal board, not to an error, and scrolled to the question
  // at the top.
  await expect(page.getByRole('alert')).toBeHidden()
  await expect(page.locator('.view:not(.covered) .asked')).toBeInViewport()
  expect(await board(page)).toHaveLength(6)
  await page.getByRole('button', { name: '雷火丰 第55卦' }).click()
  await expect(page).toHaveURL(/gua-detail\?id=55/)
})

test('the guide of a first visit leads on to Meihua', async ({ page }) => {
  await start(page, { liuyao_result_guide_v3: false, divination_guide_completed: true })
  await replay(page)
  const guide = page.getByRole('dialog')
  for (const [n, title] of ['先看本卦与变卦', '世爻、应爻和动爻', '先看白话'].entries()) {
    await expect(guide).toContainText(title)
    // entries() counts from 0 and the guide from 1, so the first title goes with 1/4. The fourth
    // step is left out of the loop because its button has another name.
    await expect(guide.getByText('/4')).toHaveText(`${n + 1}/4`)
    await guide.getByRole('button', { name: '下一步' }).click()
  }
  await guide.getByRole('button', { name: '去看看梅花' }).click()
  await expect(page).toHaveURL(/divination\?method=number&fromGuide=true&crossSell=liuyao/)
  // Raw texts from storage: the flag is the word true, while the name is JSON and keeps its
  // quotes.
  expect(await page.evaluate(() => [localStorage.liuyao_result_guide_v1, localStorage.liuyao_last_system])).toEqual(['true', '"meihua"'])
})

test('a tour says of the board it has tossed that nobody has asked for it', async ({ page }) => {
  await start(page, {})
  // The dialog appears although start() has marked the guide as seen, since the address asks for
  // it.
  await page.goto('/#/package-result/pages/liuyao-result/liuyao-result?id=div_1&fromGuide=true')
  await expect(page.getByRole('dialog')).toContainText('示例')
})

test('a damaged board says so and leads to the others', async ({ page }) => {
  // Breaks the rows of the board but leaves the name of the hexagram intact, so the entry can
  // still be found and clicked in the history.
  await start(page, { velmora_history: [{ ...reading, pan: { ...reading.pan, rows: [null] } }] })
  await replay(page)
  await expect(page.getByRole('alert')).toContainText('它存下来的内容不全')
  await page.getByRole('button', { name: '看排盘历史' }).click()
  await expect(page).toHaveTitle('排盘历史')
})
