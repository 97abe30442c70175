/*
 * Checks what happens before and after a newcomer agrees to the privacy policy. The tests start
 * with empty storage and watch that the app holds back until then: no look for updates, no news of
 * achievements. The last one has parts of the app fail to load and expects them once the network
 * is back.
 */
import { expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { skipGuides } from './steps'

// Replaces any stored state from the configuration, so that consent hasn't been given yet.
test.use({ storageState: { cookies: [], origins: [] } })

test('nothing begins before the user agrees, and he can read to what', async ({ page }) => {
  let looksForUpdate = false
  await page.route('**/version.json', (route) => {
    // Stays false unless the app asks for its version, which makes a request before consent
    // visible.
    looksForUpdate = true
    return route.fulfill({ json: { version: '9.0.1' } })
  })
  await page.goto('/')
  await expect(page).toHaveURL(new RegExp(PAGES.login))
  const consent = page.getByRole('dialog', { name: '隐私政策提示' })

  await consent.getByRole('link', { name: '《隐私政策》' }).click()
  await expect(page).toHaveTitle('隐私政策')
  await expect(consent).toBeHidden()
  await page.goBack()
  // Escape must not get rid of the question; the next tap needs it to be still open.
  await page.keyboard.press('Escape')
  await consent.getByRole('button', { name: '不同意' }).click()
  await page.getByRole('button', { name: '再想想' }).click()
  await consent.getByRole('button', { name: '不同意' }).click()
  await page.getByRole('button', { name: '仍不同意' }).click()
  await expect(page.getByText('未同意隐私协议，部分功能不可用')).toBeVisible()
  // A refusal isn't remembered, so the question comes again.
  await page.reload()
  await expect(consent).toBeVisible()
  expect(looksForUpdate).toBe(false)

  await consent.getByRole('button', { name: '同意并继续' }).click()
  await expect(consent).toBeHidden()
  await page.reload()
  await expect(page.getByText('版本 9.0.1 已经就绪')).toBeVisible()
  await expect(consent).toBeHidden()
})

test('what a newcomer has achieved is told when he has agreed, and never over what he came for', async ({ page }) => {
  // The way back would only close the guide, once that has come.
  await skipGuides(page)
  await page.goto(`/#/${PAGES.home}`)
  const news = page.getByRole('button', { name: '初识灵宠' })
  // The achievement is already stored at this point, so the button is hidden because it is held
  // back and not because it is yet to be earned.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('unlockedAchievements'))).toContain('first_mascot')
  await expect(news).toBeHidden()
  await page.getByRole('button', { name: '同意并继续' }).click()
  await page.getByRole('button', { name: '数字排盘' }).click()
  await expect(page.getByLabel('第一个数字')).toBeVisible()
  await expect(news).toBeHidden()
  await page.goBack()
  await page.getByRole('link', { name: '我的' }).click()
  await news.click()
  await expect(page).toHaveTitle('成就')
})

test('whoever loses the network while the first page still fills up is asked when it returns', async ({ page }) => {
  const lost = /assets\/(PrivacyConsent|privacyModal|MoonClock)/
  await page.route(lost, (route) => route.abort())
  // Waits from before the page opens, since the request may fail at once.
  const isLost = page.waitForEvent('requestfailed', (request) => request.url().includes('MoonClock'))
  await page.goto(`/#/${PAGES.home}`)
  await isLost
  // The network returns before the tap, and the clock has to load after all.
  await page.unroute(lost)
  await page.getByRole('button', { name: '同意并继续' }).click()
  await expect(page.getByRole('timer')).toBeVisible()
})
