/*
 * Follows a new account from the registration form to a theme won on the first day. The form is
 * filled in as a person would do it, except that the mail code is asked from the test service.
 * After that one long test goes through welcome, guide, check-in, gifts and theme choice, where
 * each stage needs what the one before it brought about.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'

/** It never holds still. */
const MOVING = { force: true }

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name })

async function register(page: Page, baseURL: string) {
  // A random part in name and address keeps accounts apart when several runs share one service.
  const name = `mei-${crypto.randomUUID().slice(0, 8)}`
  const email = `${name}@example.com`
  await page.goto(`/#/${PAGES.login}?mode=register`)
  await page.getByLabel('用户名（登录用').fill(name)
  await page.getByLabel('常用邮箱').fill(email)
  await page.getByRole('button', { name: '获取验证码' }).click()
  // The button changes its words once a code has been requested. Asking the service for the code
  // before that could come too early.
  await expect(page.getByRole('button', { name: /重新获取/ })).toBeVisible()
  await page.getByLabel('输入 6 位验证码').fill(await serviceAt(baseURL).codeOf(email))
  await page.getByLabel('请输入密码（至少8位）').fill('plum-blossom')
  await page.getByLabel('请再次输入密码').fill('plum-blossom')
  // Clicks near the top left corner of the text instead of its middle.
  await page.getByText('我同意').click({ position: { x: 4, y: 8 } })
  await page.getByRole('button', { name: '立即注册' }).click()
  return name
}

test('a newcomer is welcomed and shown around, takes his gifts, and wears the theme from a box', async ({ page, baseURL }) => {
  // Triples the time limit, as this one test walks through many pages.
  test.slow()
  const name = await register(page, baseURL!)
  const welcome = dialog(page, '欢迎来到')
  await expect(welcome).toContainText(name)
  await welcome.getByRole('button', { name: '开始探索' }).click()

  // Picks the dialog that carries a step count such as 1/3. The locator is resolved anew at each
  // use, so it follows the guide from step to step.
  const guide = page.getByRole('dialog').filter({ hasText: /\d\/\d/ })
  await guide.getByRole('button', { name: '下一步' }).click()
  // Goes into the 六爻 branch and back again, to show that the choice can still be changed.
  await guide.getByRole('button', { name: '先体验六爻' }).click()
  await guide.getByRole('button', { name: '上一步' }).click()
  await guide.getByRole('button', { name: '先体验梅花' }).click()
  await guide.getByRole('button', { name: '走，去梅花排盘' }).click()
  await expect(dialog(page, '梅花排盘台，到啦')).toBeVisible()

  await page.goto('/')
  await page.getByRole('button', { name: '团团坨坨' }).tap(MOVING)
  await page.getByRole('button', { name: '吸引力打卡按钮' }).click()
  await expect(page.getByRole('heading', { name: '今日打卡签' })).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('button', { name: '今日已打卡，累计1天' })).toBeVisible()
  await page.getByRole('button', { name: '七日礼' }).click()
  await page.getByRole('button', { name: /^Day1/ }).click()
  const prize = dialog(page, '领取成功')
  await expect(prize).toContainText('30气运')
  await prize.getByRole('button', { name: '太棒了' }).click()

  await page.getByRole('button', { name: '拾色之旅' }).click()
  // The word boundary keeps D10 and its like from matching.
  await page.getByRole('button', { name: /^D1\b/ }).click()
  const box = dialog(page, '盲盒开启')
  // The test doesn't fix which theme the box holds, so it reads the name here and looks for that
  // name in the theme dialog later.
  const theme = await box.locator('.name').innerText()
  await box.getByRole('button', { name: '太美了' }).click()
  await expect(box).toBeHidden()

  await page.getByRole('link', { name: '我的' }).click()
  await page.getByRole('button', { name: '主题换肤' }).click()
  await dialog(page, '主题换肤').getByRole('button', { name: theme }).click()
  await expect(page.getByRole('button', { name: '主题换肤' })).toContainText(theme)
})
