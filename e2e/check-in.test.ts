/*
 * Checks the daily check-in: once a day for an account, with a streak that goes on across devices
 * and midnight. The browser's clock is set to noon and moved by a whole day, so the tests don't
 * depend on when they run. The rest covers an account whose data can't be read, and a guest.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { start, startSignedIn, view } from './steps'

const DAY = 24 * 60 * 60 * 1000
/** Noon in Shanghai, so that no midnight comes between. */
const NOON = Date.parse(`${new Date().toISOString().slice(0, 10)}T04:00Z`)

/** The ceremony takes five seconds. */
const seesSlip = (page: Page) => expect(view(page).getByRole('heading', { name: '今日打卡签' })).toBeVisible()
/**
 * Finds the entry by its label and returns the value beside it.
 */
const sumOf = (page: Page, label: string) => view(page).locator('dl div', { hasText: label }).locator('dd')

test('a day is checked in once, on all devices, and tomorrow the streak goes on', async ({ page, browser, baseURL }) => {
  test.slow()
  const anna = await serviceAt(baseURL!).register()
  // The clock has to be in place before the app loads and reads the date.
  await page.clock.install({ time: NOON })
  await startSignedIn(page, anna)
  await start(page, PAGES.checkIn)
  await expect(page.getByText('一切发生都有利于我')).toBeVisible()
  await seesSlip(page)
  await expect(sumOf(page, '连续打卡')).toHaveText('1 天')
  // Kept to compare with later: opening the page again the same day must show the same sum.
  const earned = await sumOf(page, '今日积攒气运数').innerText()
  expect(Number(earned)).toBeGreaterThan(1)

  // Listens before the tap, or a quick download would be missed.
  const download = page.waitForEvent('download')
  await view(page).getByRole('button', { name: '分享图片' }).click()
  await page.getByRole('button', { name: '保存到相册' }).click()
  expect((await download).suggestedFilename()).toMatch(/^velmora_checkin_\d+\.png$/)

  await start(page, PAGES.home)
  await expect(view(page).getByText('已打卡')).toBeVisible()
  await start(page, PAGES.checkIn)
  await seesSlip(page)
  await expect(sumOf(page, '今日积攒气运数')).toHaveText(earned)

  // Tomorrow, on another phone.
  const other = await (await browser.newContext()).newPage()
  // This context has empty storage, so a streak of 2 can only stem from the account.
  await other.clock.install({ time: NOON + DAY })
  await startSignedIn(other, anna)
  await start(other, PAGES.checkIn)
  await seesSlip(other)
  await expect(sumOf(other, '连续打卡')).toHaveText('2 天')
  await other.context().close()
})

test('a page that was left open overnight checks in the new day', async ({ page, baseURL }) => {
  test.slow()
  const dora = await serviceAt(baseURL!).register()
  await page.clock.install({ time: NOON })
  await startSignedIn(page, dora)
  await start(page, PAGES.checkIn)
  await seesSlip(page)
  // This changes the date without firing timers, so the page has to notice the new day when it is
  // shown again.
  await page.clock.setSystemTime(NOON + DAY)
  for (const state of ['hidden', 'visible']) {
    await page.evaluate((now) => {
      // The real property is read-only, so one on the document itself covers it. It must be
      // configurable, because the loop defines it twice.
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: now })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  }
  await expect(page.getByText('一切发生都有利于我')).toBeVisible()
  await seesSlip(page)
  await expect(sumOf(page, '连续打卡')).toHaveText('2 天')
})

test('without the cloud nothing is credited, and another try is offered', async ({ page, baseURL }) => {
  const service = serviceAt(baseURL!)
  const ben = await service.register()
  await startSignedIn(page, ben)
  // Repeated tries must fail too, hence the high count.
  await service.failNext('GET /api/apps/data', 503, { for: ben.username, times: 50 })
  await start(page, PAGES.checkIn)
  // Over another page nobody would know what has failed.
  await page.goto(`/#/${PAGES.about}`)
  // Longer than the ceremony, so that a dialog due after it would have appeared by now.
  await page.waitForTimeout(6500)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await page.goBack()
  await expect(page.getByRole('dialog')).toContainText('今天还没打卡')
  // A check-in that wasn't credited must not be kept on the phone either.
  expect(await page.evaluate(() => localStorage.getItem('todayCheckInResult'))).toBeNull()
  await page.getByRole('dialog').getByRole('button', { name: '稍后再来' }).click()
  await expect(page).toHaveURL(new RegExp(`${PAGES.home}$`))
})

test('a guest reads at once that it takes an account, and waits for nothing', async ({ page }) => {
  await page.goto(`/#/${PAGES.checkIn}`)
  await expect(page.getByRole('dialog')).toContainText('登录')
  // No sign of waiting may show, as there is nothing to wait for.
  await expect(view(page).getByRole('status')).toHaveCount(0)
})
