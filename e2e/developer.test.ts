/*
 * Checks the hidden developer tools: five taps on the logo open them, a number of check-in days
 * can be set, and a reset brings the app back to its beginning.
 */
import { expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'

test('whoever tries out the game gives himself days of check-in, and begins anew', async ({ page }) => {
  await page.goto(`/#/${PAGES.home}`)
  const tools = page.getByRole('dialog', { name: '开发者工具' })
  await expect(async () => {
    // Taps that come too early are lost, so the whole series is repeated until the tools open.
    for (let tap = 0; tap < 5; tap++) await page.getByRole('img', { name: 'Velmora梅花六爻国学助手品牌Logo' }).dispatchEvent('click')
    await expect(tools).toBeVisible({ timeout: 5000 })
  }).toPass()

  await tools.getByRole('button', { name: '模拟打卡天数' }).click()
  const days = page.getByRole('dialog', { name: '模拟打卡天数' })
  // The refused number leaves the dialog open, and the same field is filled again.
  await days.getByRole('textbox').fill('3651')
  await days.getByRole('button', { name: '确定' }).click()
  await expect(days.getByText('天数过大')).toBeVisible()
  // The number is taken from the text, so 36天 counts as 36.
  await days.getByRole('textbox').fill('36天')
  await days.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('已设置打卡 36 天')).toBeVisible()

  await tools.getByRole('button', { name: '重置所有数据' }).click()
  await page.getByRole('button', { name: '确定重置' }).click()
  await expect(page.getByRole('dialog', { name: '隐私政策提示' })).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('userSeed'))).toBe(null)
})
