/*
 * Takes a pet with a purse of 500 through the shop and the achievements, and checks that a
 * purchase is paid once and a reward given once. The pet is placed in localStorage before the app
 * starts. What is bought, refused and rewarded adds up to the balance compared at the end, so each
 * step depends on those before it.
 */
import { expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { view } from './steps'

test('what a rich pet buys is paid once, and a deed brings its reward once', async ({ page }) => {
  // This runs at each document load. The early return keeps the purchase; without it the reload
  // below would put the first state back.
  await page.addInitScript(() => {
    if (localStorage.getItem('mascotData')) return
    localStorage.setItem('hasSelectedMascot', 'true')
    localStorage.setItem('mascotData', JSON.stringify({ qiYun: { balance: 500, updatedAt: 1 }, mascots: { tuan: { level: 4, unlocked: true } } }))
  })
  await page.goto(`/#/${PAGES.shop}`)
  const ware = view(page).locator('li', { hasText: '月华清辉' })
  await ware.getByRole('button', { name: '预览' }).click()
  await expect(page.getByRole('dialog')).toContainText('清冷蓝色光环')
  await page.keyboard.press('Escape')
  const names = () => view(page).locator('li h3').allTextContents()
  // The order is noted before buying, to show that the list isn't sorted anew under the buyer's
  // hand.
  const before = await names()
  // The pet is too small for it, and whoever pays knows that.
  await ware.getByRole('button', { name: '购买' }).click()
  await expect(page.getByRole('dialog')).toContainText('团团长到5级才能穿上它')
  await page.getByRole('button', { name: '先买下' }).click()
  await expect(ware).toContainText('已拥有')
  // Nothing else has slid under the finger.
  expect(await names()).toEqual(before)
  // Its button is gone, and the focus stays with the thing.
  await expect(ware.locator(':focus')).toBeVisible()
  // 500 less the price of 280.
  await expect(view(page).getByText('220', { exact: true })).toBeVisible()
  // This ware costs more than the 220 left, so it is refused.
  await view(page).locator('li', { hasText: '五行轮转' }).getByRole('button', { name: '购买' }).click()
  await expect(page.getByText('气运不足')).toBeVisible()

  await page.goto(`/#/${PAGES.achievements}`)
  const deed = view(page).locator('li', { hasText: '初次购物' })
  await deed.getByRole('button', { name: '领取奖励' }).click()
  await expect(page.getByRole('dialog')).toContainText('+30气运')
  await page.getByRole('button', { name: '太棒了！' }).click()
  await expect(deed).toContainText('已领取')
  await expect(deed).toBeFocused()
  await page.reload()
  await expect(deed).toContainText('已领取')
  await page.goto(`/#/${PAGES.shop}?kind=ruixiang`)
  await expect(view(page).getByRole('button', { name: '瑞象' })).toHaveAttribute('aria-current', 'true')
  // 500 - 280 + 30 = 250: the refused purchase took nothing, and the reward was added a single
  // time.
  expect(await page.evaluate(() => JSON.parse(localStorage.getItem('mascotData')!).qiYun.balance)).toBe(250)
})
