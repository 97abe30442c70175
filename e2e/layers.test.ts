/*
 * Drives a real browser through the layers that lie over a page: sheets, notices and guides. The
 * tests share a pattern: open a page by its hash address, bring up a layer, take Escape, the back
 * step or a button, then check both the layer and the page beneath, which its title or address
 * identifies. The browser history is the state that matters, so the order of the visits before a
 * layer opens decides what a wrong back step would show.
 */
import { type Page, expect, test } from '@playwright/test'
import { castByNumbers, view } from './steps'

const seen = ['divination_guide_completed', 'meihua_result_guide_v3']
// Init scripts run before the page's own code on every load, so the marks are there again after a
// reload. A visit that changes just the hash loads no new document and keeps the running app.
test.beforeEach(({ page }) => page.addInitScript((names) => names.forEach((name) => localStorage.setItem(name, 'true')), seen))

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name })
const escape = (page: Page) => page.keyboard.press('Escape')
const back = (page: Page) => page.goBack()

test('the focus goes into a sheet, stays there and comes back', async ({ page }) => {
  await page.goto('/#/pages/profile/profile')
  const opener = page.getByRole('button', { name: '主题换肤' })
  const sheet = dialog(page, '主题换肤')
  await opener.focus()
  await page.keyboard.press('Enter')
  await expect(sheet.locator(':focus')).toBeVisible()
  // Twenty presses are meant to carry the focus round the sheet more than once. An element inside
  // the page or the tab bar would make closest() return a node, which fails at the very press that
  // let the focus out.
  for (let press = 0; press < 20; press++) {
    await page.keyboard.press('Tab')
    expect(await page.evaluate(() => document.activeElement?.closest('.view, .tabbar'))).toBe(null)
  }
  await escape(page)
  await expect(sheet).toBeHidden()
  await expect(opener).toBeFocused()
})

for (const [how, leave] of [['Escape', escape], ['the way back', back]] as const) {
  test(`${how} closes the topmost first, and never the page`, async ({ page }) => {
    let tell = () => {}
    // The promise runs its function at once, so tell is the real resolver before the route can be
    // asked. Holding the answer back until the sheet is open puts the version notice above the
    // sheet and not below it.
    const late = new Promise<void>((resolve) => (tell = resolve))
    await page.route('**/version.json', async (route) => {
      await late
      await route.fulfill({ json: { version: '9.0.1' } })
    })
    await page.goto('/#/pages/index/index')
    // Puts the login page into the history right before the profile. A back step that left the
    // page instead of closing a layer would show the title 登录.
    await page.getByRole('button', { name: '登录后打卡' }).click()
    await expect(page).toHaveTitle('登录')
    await page.goto('/#/pages/profile/profile')
    await page.getByRole('button', { name: '主题换肤' }).click()
    const sheet = dialog(page, '主题换肤')
    await expect(sheet).toBeVisible()
    tell()
    const news = dialog(page, '发现新版本')
    await expect(news).toBeVisible()

    await leave(page)
    await expect(news).toBeHidden()
    await expect(sheet).toBeVisible()
    await leave(page)
    await expect(sheet).toBeHidden()
    await expect(page).toHaveTitle('我的')
  })
}

test('on the first page the way back closes a sheet, and leaves the site only afterwards', async ({ page }) => {
  // A plain file of the same site stands in the history before the app, which makes the profile
  // the app's first page and gives the last back step a place to arrive at.
  await page.goto('/manifest.webmanifest')
  await page.goto('/#/pages/profile/profile')
  const open = () => page.getByRole('button', { name: '主题换肤' }).click()
  const sheet = dialog(page, '主题换肤')
  await open()
  await expect(sheet).toBeVisible()
  await back(page)
  await expect(sheet).toBeHidden()
  await open()
  await sheet.getByRole('button', { name: '关闭' }).click()
  await expect(sheet).toBeHidden()
  await expect(page).toHaveTitle('我的')
  // The sheet was closed by its button this time. If its history entry were still there, this one
  // step would be used up by it and the address would not change to the manifest.
  await back(page)
  await expect(page).toHaveURL(/manifest/)
})

test('a sheet that is gone leaves nothing behind in the history', async ({ page }) => {
  await page.goto('/#/pages/profile/profile')
  await page.getByRole('button', { name: '主题换肤' }).click()
  await dialog(page, '主题换肤').getByRole('button', { name: '关闭' }).click()
  await page.getByRole('link', { name: '工具' }).click()
  await expect(page).toHaveTitle(/^Velmora国学/)
  await page.evaluate(() => history.forward())
  // The title is already right before forward() can have any effect, so the checks below would
  // pass at once. The pause gives a wrong navigation time to happen.
  await page.waitForTimeout(500)
  await expect(page).toHaveTitle(/^Velmora国学/)
  await expect(page).toHaveURL(/index\/index/)
})

test('whoever reloads the first page with a sheet open finds it kept, too, when he comes back to it', async ({ page }) => {
  await page.goto('/#/pages/divination/divination?method=number')
  await castByNumbers(page)
  await view(page).locator('.trio .name').first().click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.reload()
  await expect(page.getByRole('dialog')).toBeHidden()
  // The mark sits on the DOM element itself, not in any stored state. A view that was thrown away
  // and built again would come back without it, so finding it later proves that the same element
  // was kept.
  await view(page).evaluate((element) => (element.dataset.kept = 'yes'))
  await view(page).getByRole('button', { name: '使用说明' }).click()
  await expect(page).toHaveTitle('使用说明')
  await page.goBack()
  await expect(view(page)).toHaveAttribute('data-kept', 'yes')
})

test('the result of a cast takes the place of the first page, for a reload and for the way back', async ({ page }) => {
  await page.goto('/manifest.webmanifest')
  await page.goto('/#/pages/divination/divination?method=number')
  await castByNumbers(page)
  const question = page.getByText('能换工作吗').first()
  await expect(question).toBeVisible()
  await page.reload()
  await expect(question).toBeVisible()
  await expect(page).toHaveTitle('排盘结果')
  // One step must reach the manifest. Had the result been added after the casting form instead of
  // replacing it, this step would show the form.
  await back(page)
  await expect(page).toHaveURL(/manifest/)
})

test('a guide that can be skipped ends at the way back, and its page stays', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  await page.goto('/#/pages/liuyao/liuyao')
  await expect(page.getByRole('dialog')).toBeVisible()
  await back(page)
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveTitle('六爻摇卦')
})

test('a guide that wants to be finished says so, however often one presses Escape', async ({ page }) => {
  await page.goto('/#/pages/divination/divination?method=number&fromGuide=true')
  const guide = dialog(page, '梅花排盘台，到啦')
  await expect(guide).toBeVisible()
  // Repeated presses matter because a layer could refuse the first one and give in to the next.
  // The guide must still stand after all three.
  for (let press = 0; press < 3; press++) await escape(page)
  await expect(page.getByRole('status').getByText('请先完成新手引导')).toBeVisible()
  await expect(guide).toBeVisible()
})

test('a double tap is one step of a guide', async ({ page }) => {
  await page.goto('/#/pages/divination/divination?method=number&fromGuide=true')
  const guide = page.getByRole('dialog')
  const count = guide.getByText(/^\d\/\d$/)
  await expect(count).toHaveText(/^1/)
  // Both clicks are over before the count is read, so a guide that took each as a step would stand
  // at 3 and fail the check for 2.
  await guide.getByRole('button', { name: '下一步' }).dblclick()
  await expect(count).toHaveText(/^2/)
})
