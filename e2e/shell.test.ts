import { type Page, expect, test } from '@playwright/test'

const seenGuides = () => {
  localStorage.setItem('divination_guide_completed', 'true')
  localStorage.setItem('liuyao_guide_v3', 'true')
}

const view = (page: Page) => page.locator('.view:not(.covered)')

test.beforeEach(({ page }) => page.addInitScript(seenGuides))

test('tabs and pages keep their place, and the back button finds the way', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 600 })
  await page.goto('/')
  await expect(page).toHaveTitle('Velmora国学')
  await page.getByRole('tab', { name: '六爻纳甲' }).click()
  await view(page).evaluate((element) => (element.scrollTop = 90))

  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveTitle('我的')
  await page.getByRole('link', { name: '工具' }).click()
  await expect(page.getByRole('tab', { name: '六爻纳甲' })).toHaveAttribute('aria-selected', 'true')
  expect(await view(page).evaluate((element) => element.scrollTop)).toBe(90)

  await page.getByRole('button', { name: '登录后可进行打卡' }).click()
  await expect(page).toHaveTitle('登录')
  await expect(page.locator('.tabbar')).toBeHidden()
  await page.reload()
  await expect(page).toHaveTitle('登录')
  await page.goBack()
  await expect(page).toHaveTitle('Velmora国学')
  await expect(page.locator('.view')).toHaveCount(1)

  await page.getByRole('button', { name: '登录后可进行打卡' }).click()
  await expect(page).toHaveTitle('登录')
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveTitle('Velmora国学')
})

test('a quick second tap opens nothing more', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '登录后可进行打卡' }).dblclick()
  await expect(page).toHaveTitle('登录')
  await expect(page.locator('.view')).toHaveCount(2)
})

test('a newer version offers itself once', async ({ page }) => {
  await page.route('**/version.json', (route) => route.fulfill({ json: { version: '9.0.1' } }))
  await page.goto('/')
  await expect(page.getByText('版本 9.0.1 已经就绪')).toBeVisible()
  await page.getByRole('button', { name: '稍后' }).click()
  await expect(page.getByText('版本 9.0.1 已经就绪')).toBeHidden()
})

test('a first page that cannot be fetched says so', async ({ page }) => {
  await page.route('**/assets/IndexPage-*.js', (route) => route.abort())
  await page.goto('/')
  await expect(page.getByText('内容没能载入')).toBeVisible()
  await page.unroute('**/assets/IndexPage-*.js')
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByRole('button', { name: '快速数字排盘按钮' })).toBeVisible()
})

test.describe('the app opens whatever it finds', () => {
  for (const [what, address, title] of [
    ['an unknown page', '/#/pages/nowhere', '找不到页面'],
    ['a broken address', '/#/pages/login/login?mode=%E4%Z', '登录'],
  ]) {
    test(what!, async ({ page }) => {
      await page.goto(address!)
      await expect(page).toHaveTitle(title!)
    })
  }

  test('damaged records and a store that refuses', async ({ page }) => {
    await page.addInitScript(() => {
      for (const key of ['app_theme', 'app_locale', 'velmora_settings', 'velmora_history', 'liuyao_last_system']) localStorage.setItem(key, '{"broken')
      Storage.prototype.setItem = () => {
        throw new Error('full')
      }
    })
    await page.goto('/')
    await expect(page.getByRole('button', { name: '快速数字排盘按钮' })).toBeVisible()
    expect(await page.evaluate(() => localStorage.getItem('velmora_history'))).toBe('{"broken')
  })
})
