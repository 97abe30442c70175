/*
 * Follows people from the login page to the home page: by registering, signing in, resetting a
 * password or entering as a guest. The page does the typing, while the test service supplies
 * existing users, mailed codes and delayed or failing replies. Each new account gets a random
 * name, and most journeys end in isHome, which checks both the address and what is on screen.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { castByNumbers, signIn, skipGuides, view } from './steps'

const PASSWORD = 'plum-blossom'

/**
 * exact keeps 登录 from also matching longer names that contain it, such as 返回登录.
 */
const tap = (page: Page, name: string) => view(page).getByRole('button', { name, exact: true }).click()
const open = (page: Page, address: string) => page.goto(`/#/${address}`)
/**
 * Eight hex digits, as in mei-1a2b3c4d, keep accounts apart when tests share one service.
 */
const newName = () => `mei-${crypto.randomUUID().slice(0, 8)}`

async function isHome(page: Page) {
  await expect(page).toHaveURL(new RegExp(`${PAGES.home}$`))
  await expect(view(page).getByRole('button', { name: '快速数字排盘按钮' })).toBeVisible()
}

/** Fills in the form, without the name, and ticks the terms. */
async function fillRegistration(page: Page, baseURL: string, email: string) {
  // An unfinished address must send the focus back to its field.
  await page.getByLabel('常用邮箱').fill('mei@')
  await tap(page, '获取验证码')
  await expect(page.getByLabel('常用邮箱')).toBeFocused()
  await page.getByLabel('常用邮箱').fill(email)
  await tap(page, '获取验证码')
  // The countdown shows that the request for a code went through, so the service can be asked for
  // it next.
  await expect(view(page).getByRole('button', { name: /重新获取 \d+s/ })).toBeDisabled()
  // Fills in the code with its label, as if copied from the mail. The field has to pick out the
  // six digits, or the registration would fail.
  await page.getByLabel('输入 6 位验证码').fill(`验证码：${await serviceAt(baseURL).codeOf(email)}`)
  await page.getByLabel('请输入密码（至少8位）').fill(PASSWORD)
  await page.getByLabel('请再次输入密码').fill(PASSWORD)
  // Clicks near the upper left corner, and not in the middle of the text as a plain click would.
  await page.getByText('我同意').click({ position: { x: 4, y: 8 } })
}

/** As on a device that has never seen him. */
async function leave(page: Page) {
  // The manifest has the same origin and so the same localStorage, but runs no app that could
  // write to it while it is cleared.
  await page.goto('/manifest.webmanifest')
  await page.evaluate(() => {
    localStorage.clear()
    localStorage.setItem('privacyAgreed', 'true')
  })
  await open(page, PAGES.login)
}

test('somebody registers, stays signed in, and gets in again with a new password', async ({ page, baseURL }) => {
  const service = serviceAt(baseURL!)
  const other = await service.register()
  const name = newName()
  const email = `${name}@example.com`

  await page.goto('/')
  await tap(page, '立即注册')
  await page.getByLabel('用户名（登录用').fill(other.username)
  await fillRegistration(page, baseURL!, email)
  await tap(page, '立即注册')
  await expect(page.getByRole('alert')).toContainText('这个用户名已经有人用了')
  // Only the name is corrected. The code and the passwords in the form must still be good after
  // the refusal.
  await page.getByLabel('用户名（登录用').fill(name)
  await tap(page, '立即注册')
  await isHome(page)
  for (const address of ['/', `/#/${PAGES.login}`]) {
    await page.goto(address)
    await isHome(page)
  }

  await leave(page)
  await signIn(page, { username: email, password: 'something-else' })
  await expect(page.getByRole('alert')).toContainText('用户名或密码不对')
  await signIn(page, { username: email, password: PASSWORD })
  await isHome(page)

  await leave(page)
  await page.getByRole('link', { name: '忘记密码' }).click()
  await page.getByLabel('请输入注册邮箱').fill(email)
  await tap(page, '发送验证码')
  // A wrong code passes this step and is refused only when the password is reset, which leads back
  // to the code.
  await page.getByLabel('6 位验证码').fill('000000')
  await tap(page, '下一步')
  await page.getByLabel('新密码（至少8位）').fill('winter-plum')
  await page.getByLabel('确认新密码').fill('winter-plum')
  await tap(page, '重置密码')
  await tap(page, '重新输入验证码')
  await page.getByLabel('6 位验证码').fill(await service.codeOf(email, 'reset'))
  await tap(page, '下一步')
  // The new password isn't typed again, so the form must have kept it through the second round.
  await tap(page, '重置密码')
  await tap(page, '返回登录')
  await signIn(page, { username: name, password: 'winter-plum' })
  await isHome(page)
})

test('a guest casts a reading, registers, and still has it', async ({ page, baseURL }) => {
  await skipGuides(page)
  await page.goto('/')
  await tap(page, '游客模式进入')
  await isHome(page)
  // Guests choose anew at every start, and read that nothing is lost.
  await page.goto('/')
  await expect(page.getByText('上次的记录都还在这部手机上')).toBeVisible()
  await tap(page, '游客模式进入')
  await page.getByRole('button', { name: '快速数字排盘按钮' }).click()
  await castByNumbers(page)
  await expect(page).toHaveTitle('排盘结果')

  const name = newName()
  await open(page, `${PAGES.login}?mode=register`)
  await page.getByLabel('用户名（登录用').fill(name)
  await fillRegistration(page, baseURL!, `${name}@example.com`)
  await tap(page, '立即注册')
  await isHome(page)
  await open(page, PAGES.history)
  // This is the question that castByNumbers fills in by default, asked while still a guest.
  await expect(view(page).getByText('能换工作吗')).toBeVisible()
})

test('a form that lacks something leads there, and keeps what outlives it', async ({ page, baseURL }) => {
  await open(page, `${PAGES.login}?mode=register`)
  const submit = view(page).getByRole('button', { name: '立即注册' })
  await expect(submit).toBeDisabled()
  // force skips the wait for an enabled button, which would otherwise run into the timeout.
  await submit.click({ force: true })
  await expect(page.getByLabel('用户名（登录用')).toBeFocused()
  await expect(view(page).getByText('用户名至少需要3个字符')).toBeVisible()
  // One character is also too short, but the message about Chinese comes first.
  await page.getByLabel('用户名（登录用').fill('梅')
  await expect(view(page).getByText('用户名不能有中文')).toBeVisible()

  await fillRegistration(page, baseURL!, `${newName()}@example.com`)
  // Changing forms and back empties the fields, while the countdown and the ticked terms stay.
  await tap(page, '返回登录')
  await tap(page, '立即注册')
  await expect(page.getByLabel('常用邮箱')).toHaveValue('')
  await expect(view(page).getByRole('button', { name: /重新获取 \d+s/ })).toBeVisible()
  await expect(page.getByRole('checkbox')).toBeChecked()
})

test('a registration goes on though the phone has closed the app while its owner read his mail', async ({ page, baseURL }) => {
  const name = newName()
  await open(page, `${PAGES.login}?mode=register`)
  await page.getByLabel('用户名（登录用').fill(name)
  await fillRegistration(page, baseURL!, `${name}@example.com`)
  // Leaving for the manifest ends the app, and the next start has no mode in its address. The form
  // and its entries can only come from what was stored.
  await page.goto('/manifest.webmanifest')
  await page.goto('/')
  await expect(page.getByLabel('用户名（登录用')).toHaveValue(name)
  await expect(page.getByLabel('常用邮箱')).toHaveValue(`${name}@example.com`)
  await tap(page, '返回登录')
  await expect(page.getByLabel('用户名、邮箱或 8 位用户编号')).toHaveValue('')
})

test('a sign-in that ends elsewhere leaves that page open', async ({ page, baseURL }) => {
  const service = serviceAt(baseURL!)
  const user = await service.register()
  // The delay leaves time to follow a link while the sign-in is still under way.
  await service.failNext('/api/auth/login', { delay: 1000 }, { for: user.username })
  await open(page, PAGES.login)
  await signIn(page, user)
  await view(page).getByRole('link', { name: '隐私政策' }).click()
  await expect(page).toHaveTitle('隐私政策')
  await expect(page.getByText('已登录', { exact: true })).toBeVisible()
  // Checked again after the message, since the finished sign-in could have led away only then. The
  // step back finds the home page in place of the form.
  await expect(page).toHaveTitle('隐私政策')
  await page.goBack()
  await isHome(page)
})

test('a service that is slow or out of reach is told apart from a wrong password', async ({ page, baseURL }) => {
  const service = serviceAt(baseURL!)
  const user = await service.register()
  await open(page, PAGES.login)
  await service.failNext('/api/auth/login', 'offline', { for: user.username })
  await signIn(page, user)
  await expect(page.getByRole('alert')).toContainText('网络异常，请检查网络后重试')
  await service.failNext('/api/auth/login', { delay: 4500 }, { for: user.username })
  // The form is still filled after the failure, so one tap is enough. The slow reply brings a
  // notice and then still signs in.
  await tap(page, '登录')
  await expect(view(page).getByText('服务回得有点慢')).toBeVisible()
  await isHome(page)
})

test('who is registered without being signed in finds his name in the other form', async ({ page, baseURL }) => {
  // Reports success but carries no user or session, so the app can only offer the login form, with
  // the name filled in.
  await page.route('**/api/auth/register', (route) => route.fulfill({ json: { success: true, data: {} } }))
  const name = newName()
  await open(page, `${PAGES.login}?mode=register`)
  await page.getByLabel('用户名（登录用').fill(name)
  await fillRegistration(page, baseURL!, `${name}@example.com`)
  await tap(page, '立即注册')
  await expect(page.getByLabel('用户名、邮箱或 8 位用户编号')).toHaveValue(name)
})
