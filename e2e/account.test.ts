/*
 * Checks, through the browser, how the app deals with a stored session and with the account pages.
 * Three of the tests register a fresh user at the service and put the token into storage before
 * the page opens, so the app starts signed in; the last one starts as a guest. Failures are queued
 * for that username ahead of the step that meets them.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { remember, view } from './steps'

const VERIFY = '/api/auth/verify'
const tokenOf = (page: Page) => page.evaluate(() => localStorage.getItem('vlmq_token'))

/** Opens the app as somebody who has signed in at an earlier run. */
async function openSignedIn(page: Page, baseURL: string, address = '/#/pages/index/index') {
  const service = serviceAt(baseURL)
  const user = await service.register()
  await remember(page, { vlmq_token: user.token })
  return { service, user, open: () => page.goto(address) }
}

test('the session of the last run is checked behind the first page', async ({ page, baseURL }) => {
  const { service, user, open } = await openSignedIn(page, baseURL!)
  // The check is held back for 1.5 seconds, so the button on the next lines has to show without
  // waiting for it.
  await service.failNext(VERIFY, { delay: 1500 }, { for: user.username })
  await open()
  await expect(page.getByRole('button', { name: '快速数字排盘按钮' })).toBeVisible()
  await expect.poll(() => page.evaluate(() => localStorage.getItem('currentUser'))).toContain(user.username)
  // A refresh brings a new token.
  await expect.poll(() => tokenOf(page)).not.toContain(user.token)

  await service.failNext(VERIFY, 401, { for: user.username })
  await page.reload()
  await expect.poll(() => tokenOf(page)).toBeNull()
})

test('the account centre opens in place of its page, and the way back leads to the profile', async ({ page, baseURL }) => {
  const { service, user, open } = await openSignedIn(page, baseURL!, '/#/pages/profile/profile')
  // The one queued failure is used up by the first tap, so the reload button then gets through.
  await service.failNext('/api/auth/sso-ticket', 503, { for: user.username })
  await open()
  await page.getByRole('button', { name: '账户中心' }).click()
  await expect(page.getByRole('alert')).toContainText('账户中心没打开')
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(page).toHaveURL(/account-centre/)
  await expect(page.getByText(user.username)).toBeVisible()
  // One step back must reach the profile, which fails if the account centre was put on top of its
  // own page in the history.
  await page.goBack()
  await expect(page).toHaveTitle('我的')
})

test('the way to close an account begins in the profile and in the privacy policy, with a letter that only needs to be sent', async ({ page, baseURL }) => {
  const { user, open } = await openSignedIn(page, baseURL!, `/#/${PAGES.profile}`)
  await open()
  await page.getByRole('button', { name: '注销账号' }).click()
  const letter = page.getByRole('link', { name: '打开邮件' })
  await expect(letter).toHaveAttribute('href', new RegExp(`^mailto:hello@velmora.example\\?subject=.+&body=.+${user.username}`))
  await expect(view(page).getByText(`用户名：${user.username}`)).toBeVisible()

  await page.goto(`/#/${PAGES.privacy}`)
  await view(page).getByRole('link', { name: '去注销账号' }).click()
  // The locator is looked up anew, so it finds the link on this second way too.
  await expect(letter).toBeVisible()
})

test('a guest is asked to sign in first', async ({ page }) => {
  await page.goto('/#/pages/account/account')
  await expect(page.getByText('请先登录账号')).toBeVisible()
  await expect(page).toHaveTitle('登录')
})
