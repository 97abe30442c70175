/*
 * Tests the pet's house with accounts whose pets already live on the test service. openHouse
 * registers somebody, stores pet data under that account, hands the token to the browser and
 * clicks through the first dialogs. Tests that need another beginning, signed out or with a slow
 * service, set it up themselves. The numbers on the page follow from the stored balance, level and
 * days.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { remember, signIn, view } from './steps'

const HOUSE = `/#/${PAGES.mascotHouse}`

const button = (page: Page, name: string | RegExp) => view(page).getByRole('button', { name })
/**
 * The exact name keeps 知道了 from also matching 我知道了.
 */
const answer = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
/**
 * The label and the amount are separate texts, so the step up to the parent takes in both.
 */
const purse = (page: Page) => page.getByText('气运', { exact: true }).locator('..')

/** Somebody who has checked in on another phone: a pet of level 4, nearly grown, and a glow that it is still too small for. */
async function openHouse(page: Page, baseURL: string, totalDays = 3) {
  const service = serviceAt(baseURL)
  const { token } = await service.register()
  const mascotData = { qiYun: { balance: 60, updatedAt: Date.now() }, mascots: { tuan: { level: 4, qiYun: 90, unlocked: true, formIndex: 1, lastMaxForm: 1 } }, ownedItems: ['lingguang_yuehua'] }
  // Stored before the page opens, so that the app finds the pet on the service at its first
  // request.
  await service.call('POST /api/apps/data', { app_id: 'vlmq', key: 'biz', data: { mascotData, checkInData: { continuousDays: 3, totalDays } } }, token)
  // No meal is a lucky one.
  await page.addInitScript(() => (Math.random = () => 0.99))
  await remember(page, { vlmq_token: token })
  await page.goto(HOUSE)
  // The dialogs come in this order, and each has to be answered before the next can be. The last
  // one accepts a gift.
  for (const step of ['下一步', '下一步', '下一步', '我知道了', '收下']) await answer(page, step)
}

test('a pet is welcomed, fed until it grows, dressed and named, and is still the same after a reload', async ({ page, baseURL }) => {
  await openHouse(page, baseURL!)
  // 60 were stored, and the gift accepted on the way in adds 50.
  await expect(purse(page)).toContainText('110')
  // The pet is at level 4, so the glow it owns still names the level it needs.
  await expect(button(page, /灵光/)).toContainText('5级')

  // Each tap is a meal, however quickly they come.
  for (let meal = 0; meal < 4; meal++) await button(page, /灵气露珠/).tap()
  await expect(page.getByRole('dialog')).toContainText('灵华')
  await answer(page, '太棒了！')
  // Four meals at 3 each take 12 from 110. A tap lost in the quick row would leave more than 98.
  await expect(purse(page)).toContainText('98')

  // The same button opens a choice now, since the meals have brought the pet to level 5.
  await button(page, /灵光/).click()
  await page.getByRole('dialog').getByRole('button', { name: /月华清辉/ }).click()
  await expect(button(page, /灵光/)).toContainText('月华清辉')
  await button(page, '给它起个名字').click()
  // Two characters with two blanks on either side are six in all, which just fits the limit.
  await page.getByLabel('最多6个字').fill('  小胖  ')
  await answer(page, '确定')
  await expect(page.getByRole('heading', { name: '小胖' })).toBeVisible()

  await page.reload()
  await expect(page.getByRole('heading', { name: '小胖' })).toBeVisible()
  await expect(page.getByText('LV·5 · 灵华')).toBeVisible()
  await expect(button(page, /灵光/)).toContainText('月华清辉')
  await expect(purse(page)).toContainText('98')
})

// Seven days of check-ins open the second pet, while the third asks for 36 and stays closed.
test('after a week another pet moves in, and takes its turn in the room', async ({ page, baseURL }) => {
  await openHouse(page, baseURL!, 7)
  // Nobody chooses among shadows.
  await expect(button(page, /啾啾/).locator('img')).toHaveCSS('filter', 'none')
  await button(page, /咪咪/).click()
  await answer(page, '结缘')
  await expect(button(page, /咪咪/)).toContainText('LV·1')
  // Taking a pet in doesn't put it into the room; that needs a second click.
  await button(page, /咪咪/).click()
  await expect(page.getByRole('heading', { name: '咪咪坨坨' })).toBeVisible()

  await button(page, /啾啾/).click()
  await expect(page.getByRole('dialog')).toContainText('打卡满36天')
  await answer(page, '知道了')
})

test('whoever has no account is led to the door, and finds the house open once he has signed in', async ({ page, baseURL }) => {
  const user = await serviceAt(baseURL!).register()
  await page.goto(HOUSE)
  await answer(page, '去登录')
  await signIn(page, user)
  // Signing in leads to the home page and not back to the house, so the house is opened again.
  await expect(page).toHaveURL(new RegExp(`${PAGES.home}$`))
  await page.goto(HOUSE)
  await expect(button(page, /灵气露珠/)).toBeVisible()
})

test('a pet that is still on its way is waited for, and nobody is shown a newborn one', async ({ page, baseURL }) => {
  const service = serviceAt(baseURL!)
  const { token, username } = await service.register()
  await service.call('POST /api/apps/data', { app_id: 'vlmq', key: 'biz', data: { mascotData: { qiYun: { balance: 959 }, mascots: { tuan: { level: 8, unlocked: true } } }, settings: { allGuideCompleted: true } } }, token)
  // Three requests for the data fail, and for this user alone, so tests that share the service are
  // not disturbed.
  await service.failNext('GET /api/apps/data', 503, { for: username, times: 3 })
  await remember(page, { vlmq_token: token })
  await page.goto(HOUSE)
  await expect(page.getByText('你的灵宠和气运正在路上')).toBeVisible()
  // A pet of level 1 here would mean that the app took missing data for a new account.
  await expect(page.getByText(/LV·1/)).toBeHidden()
  // It comes by itself.
  await expect(page.getByText('LV·8 · ')).toBeVisible()
  await expect(purse(page)).toContainText('959')
})
