/*
 * Opens the rows of the profile page as a guest and checks that each choice reaches the rest of
 * the app. Most tests seed localStorage before the app starts, then act through a row and the
 * sheet it opens. Reloads, where they occur, show that a choice was stored and not just displayed.
 */
import { type Page, expect, test } from '@playwright/test'
import { topic } from './steps'

const profile = '/#/pages/profile/profile'
/**
 * A name given as a string matches part of the accessible name, so a row is still found when its
 * value, such as 3条, is part of it.
 */
const row = (page: Page, name: string) => page.locator('.view:not(.covered) nav').getByRole('button', { name })
const sheet = (page: Page) => page.locator('.sheet')

/** Once, so that a reload finds what the app has stored since. */
const seed = (page: Page, entries: object) =>
  page.addInitScript((given) => {
    // Init scripts run at every load. The guide flag is the first key written below, so on a
    // reload it ends the script here; otherwise the seed would overwrite what the test has
    // changed.
    if (localStorage.getItem('liuyao_guide_v3')) return
    for (const [key, value] of Object.entries({ liuyao_guide_v3: true, divination_guide_completed: true, ...given })) localStorage.setItem(key, JSON.stringify(value))
  }, entries)

test('language, theme and time zone change the whole app and stay', async ({ page }) => {
  // The clock is fixed before the app loads. 04:00 UTC is 12:00 at UTC+08:00 and 13:00 in Tokyo,
  // which gives the times expected further down.
  await page.clock.setFixedTime('2026-01-15T04:00:00Z')
  // muMint is the one collected skin, so the test has both a theme it may choose and one that is
  // refused.
  await seed(page, { monthly_skin_data: { claimedDays: [], openedBoxes: [3], collectedSkins: [{ key: 'muMint' }], completed: false } })
  await page.goto('/#/pages/index/index')
  await expect(page.getByRole('timer')).toHaveText('12:00:00')
  await page.getByRole('link', { name: '我的' }).click()

  await row(page, '主题换肤').click()
  await sheet(page).getByRole('button', { name: '日系清新' }).click()
  await expect(page.getByText('参加「拾色之旅」就能解锁')).toBeVisible()
  // The refused theme leaves the old class in place, and the sheet stays open for the next choice.
  await expect(page.locator('html')).toHaveClass(/theme-huoCoral/)
  await sheet(page).getByRole('button', { name: '薄荷清新' }).click()
  await expect(sheet(page)).toBeHidden()

  await row(page, '时间基准').click()
  await sheet(page).getByRole('searchbox').fill('tokyo')
  await sheet(page).getByRole('button', { name: '日本 东京' }).click()
  await expect(sheet(page)).toContainText('2026年1月15日 13:00')
  await sheet(page).getByRole('button', { name: '关闭' }).click()

  await row(page, 'Language').click()
  await sheet(page).getByRole('button', { name: 'English' }).click()
  await expect(row(page, 'Time Zone')).toContainText('Tokyo, Japan')
  await expect(row(page, 'Theme')).toContainText('Mint Fresh')

  // Checks time zone, language and theme together, before and after the reload. 13:00 in Tokyo
  // reads 1:00:00 in English.
  const home = async () => {
    await expect(page.getByRole('timer')).toHaveText('1:00:00')
    await expect(page.getByText('Old wisdom, new insight')).toBeVisible()
    await expect(page.locator('html')).toHaveClass(/theme-muMint/)
  }
  await page.getByRole('link', { name: 'Cast' }).click()
  await home()
  await page.reload()
  await home()
})

test('whoever comes back from setting a larger text reads a larger text', async ({ page }) => {
  await seed(page, {})
  await page.goto(profile)
  const size = () => row(page, '关于我们').evaluate((element) => parseFloat(getComputedStyle(element).fontSize))
  const usual = await size()
  await page.evaluate(() => {
    // With the usual root size of 16px, 20px gives 20 / 16 = 1.25. The event stands for the return
    // to the app, and the size is then read once, without retries.
    document.documentElement.style.fontSize = '20px'
    document.dispatchEvent(new Event('visibilitychange'))
  })
  expect((await size()) / usual).toBeCloseTo(1.25)
})

test('a time zone chosen in the casting form changes its clock and nothing else', async ({ page }) => {
  await page.clock.setFixedTime('2026-01-15T04:00:00Z')
  await seed(page, {})
  await page.goto('/#/pages/divination/divination?method=time')
  await page.getByLabel('所问何事').fill('能换工作吗')
  await topic(page, '事业前程盘').click()
  await page.getByRole('button', { name: '当地 2026年1月15日 12:00' }).click()
  await sheet(page).getByRole('searchbox').fill('东京')
  await sheet(page).getByRole('button', { name: '日本 东京' }).click()
  await expect(sheet(page)).toContainText('2026年1月15日 13:00')
  // Emptying the search brings back entries that 东京 had filtered out, while the zone already
  // chosen stays, as the 13:00 below shows.
  await sheet(page).getByRole('button', { name: '清空' }).click()
  await expect(sheet(page).getByRole('button', { name: '中国 上海 自动识别 UTC+08:00' })).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: '当地 2026年1月15日 13:00' })).toBeVisible()
  await expect(page.getByLabel('所问何事')).toHaveValue('能换工作吗')
  await expect(topic(page, '事业前程盘')).toHaveAttribute('aria-pressed', 'true')
})

test('readings are counted and cleared for good', async ({ page }) => {
  // Spreading false adds nothing, so only r4 gets deletedAt, and the count is 3 out of 4 records.
  const history = [1, 2, 3, 4].map((n) => ({ id: `r${n}`, createTime: n, ...(n > 3 && { deletedAt: 9 }) }))
  await seed(page, { velmora_history: history, velmora_favorites: ['r1'] })
  await page.goto(profile)
  await expect(row(page, '排盘历史')).toContainText('3条')
  await row(page, '清除历史记录').click()
  await page.getByRole('button', { name: '取消' }).click()
  await expect(row(page, '排盘历史')).toContainText('3条')

  await row(page, '我的收藏').click()
  await expect(page).toHaveTitle('我的收藏')
  await page.goBack()
  await expect(row(page, '我的收藏')).toContainText('1条')

  await row(page, '清除历史记录').click()
  await page.getByRole('button', { name: '确认清除' }).click()
  await expect(page.getByText('已清除历史记录')).toBeVisible()
  await expect(row(page, '排盘历史')).toContainText('0条')
  // The guide flag is still stored, so the seed doesn't run again and the 0 comes from the app's
  // own records.
  await page.reload()
  await expect(row(page, '排盘历史')).toContainText('0条')
})

test('a guest is led to the login page', async ({ page }) => {
  await page.goto(profile)
  await row(page, '账户中心').click()
  await expect(page.getByText('请先登录账号')).toBeVisible()
  await expect(page).toHaveTitle('登录')
})
