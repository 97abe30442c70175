/*
 * Checks which greetings a returning user meets, and which he is spared. The account's last
 * check-in is written to the service first, so the app learns of it when it fetches the account's
 * data. Each test then controls when that data arrives, or what the phone itself remembers, and
 * looks for dialogs that come too early or shouldn't come.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { remember, signIn } from './steps'

const DATA = '/api/apps/data'

/**
 * Moves the time to UTC+8 before cutting off the date. At 17:00 UTC on the 1st it is 01:00 on the
 * 2nd there, so daysAgo(0) gives the 2nd.
 */
const daysAgo = (days: number) => new Date(Date.now() + 8 * 3_600_000 - days * 86_400_000).toISOString().slice(0, 10)
const checkIns = (lastDate: string) => ({ lastDate, lastMonth: lastDate.slice(0, 7), continuousDays: 3, totalDays: 9 })
const returnGift = (page: Page) => page.getByRole('dialog', { name: '十日重逢礼' })

/** Somebody whose account remembers his last check-in. */
async function checkedIn(baseURL: string, lastDate: string) {
  const service = serviceAt(baseURL)
  const user = await service.register()
  await service.call('POST /api/apps/data', { app_id: 'vlmq', key: 'biz', data: { checkInData: checkIns(lastDate) } }, user.token)
  return { service, user }
}

test('whoever comes back after days is greeted first, and then given something', async ({ page, baseURL }) => {
  const { service, user } = await checkedIn(baseURL!, daysAgo(12))
  await page.goto(`/#/${PAGES.login}`)
  await signIn(page, user)
  const welcome = page.getByRole('dialog', { name: '欢迎回到' })
  await expect(welcome).toBeVisible()
  // The two dialogs come one after the other, never together.
  await expect(returnGift(page)).toBeHidden()
  await welcome.getByRole('button', { name: '稍后再说' }).click()

  await expect(returnGift(page)).toContainText('12天')
  // However it is closed, the gift is the user's.
  await page.keyboard.press('Escape')
  await expect(page.getByText('+285气运')).toBeVisible()
  await expect(returnGift(page)).toBeHidden()
  // Asks the service and not the phone, so the gift has to have reached the account.
  const kept = async () => JSON.stringify((await service.call('GET /api/apps/data', { app_id: 'vlmq', key: 'biz' }, user.token)).data)
  await expect.poll(kept).toContain('"returnGiftData":{"lastClaimTime"')
  await page.getByRole('link', { name: '我的' }).click()
  await page.getByRole('link', { name: '工具' }).click()
  await expect(page.getByRole('button', { name: '吸引力打卡按钮' })).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a phone that lay in a drawer misses nobody who was there on another one', async ({ page, baseURL }) => {
  const { service, user } = await checkedIn(baseURL!, daysAgo(0))
  // The phone remembers a check-in of twelve days ago, while the account has one of today. Going
  // by the phone alone, the app would offer the gift.
  await remember(page, { vlmq_token: user.token, bizCloudActiveAccount: String(user.user.id), checkInData: checkIns(daysAgo(12)), hasSelectedMascot: true })
  // The answer takes three seconds, which leaves time to see that no dialog opens on the strength
  // of the old date.
  await service.failNext(DATA, { delay: 3000 }, { for: user.username })
  await page.goto(`/#/${PAGES.home}`)
  await expect(page.getByRole('button', { name: '团团坨坨' })).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // This button shows that the account's data has arrived, so the last look for a dialog covers
  // the time after it.
  await expect(page.getByRole('button', { name: '今日已打卡' })).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('whoever knows the app is not shown around on a new phone, though it starts on another tab', async ({ page, baseURL }) => {
  const { user } = await checkedIn(baseURL!, daysAgo(0))
  await remember(page, { vlmq_token: user.token })
  // The home page lies ready beneath before the phone has heard of the others.
  const guide = page.waitForResponse(/overview\.zh-CN-.*js/)
  await page.route(`**${DATA}*`, async (route) => {
    // Holds the account's data back until the guide's script has loaded and half a second more, so
    // the guide would be ready first.
    await guide
    await page.waitForTimeout(500)
    await route.continue()
  })
  await page.goto(`/#/${PAGES.profile}`)
  await guide
  await expect.poll(() => page.evaluate(() => localStorage.getItem('checkInData'))).toContain(daysAgo(0))
  // Lets the handlers that are still waiting finish before they are removed.
  await page.unrouteAll({ behavior: 'wait' })
  await page.getByRole('link', { name: '工具' }).click()
  await page.getByRole('tab', { name: '梅花易数' }).click()
  // A count of zero holds at once, so the guide is given time to appear before it is taken.
  await page.waitForTimeout(800)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})
