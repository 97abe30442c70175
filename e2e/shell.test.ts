/*
 * Walks through the app's frame: tabs, page stack, browser history, focus, late or failing page
 * chunks and damaged storage. Guides are skipped before each test, so that no introduction covers
 * the page. A page's title tells which one is seen, while the views and pages in the document tell
 * what is kept alive beneath it. Several tests act faster than a person would, or hold back a
 * response, to catch navigation in the middle.
 */
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { castByNumbers, skipGuides, view } from './steps'

test.beforeEach(({ page }) => skipGuides(page))

test('tabs and pages keep their place, and the back button finds the way', async ({ page }) => {
  // A low window makes the home page taller than its view. Browsers limit scrollTop to what can be
  // scrolled, so 90 would not hold on a page that fits.
  await page.setViewportSize({ width: 390, height: 600 })
  await page.goto('/#/pages/index/index')
  await expect(page).toHaveTitle(/^Velmora国学/)
  await page.getByRole('tab', { name: '六爻纳甲' }).click()
  await view(page).evaluate((element) => (element.scrollTop = 90))

  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveTitle('我的')
  await page.getByRole('link', { name: '工具' }).click()
  await expect(page.getByRole('tab', { name: '六爻纳甲' })).toHaveAttribute('aria-selected', 'true')
  expect(await view(page).evaluate((element) => element.scrollTop)).toBe(90)

  await page.getByRole('button', { name: '登录后打卡' }).click()
  await expect(page).toHaveTitle('登录')
  await expect(page.locator('.tabbar')).toBeHidden()
  // The reload drops the running app but not the browser's history, so the step back must rebuild
  // the home page from its address.
  await page.reload()
  await expect(page).toHaveTitle('登录')
  await page.goBack()
  await expect(page).toHaveTitle(/^Velmora国学/)
  await expectOnlyTabs(page)

  // The same way again, now back with the page's own button in place of the browser's.
  await page.getByRole('button', { name: '登录后打卡' }).click()
  await expect(page).toHaveTitle('登录')
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveTitle(/^Velmora国学/)
})

const HOME = 'Velmora国学 · 易经'
const OVERVIEW = '六十四卦综述'
const HEXAGRAM = '雷火丰'

/** The tabs stay open; all other pages have been closed. */
const expectOnlyTabs = (page: Page) => expect(page.locator('.page:not(.with-tabs)')).toHaveCount(0)

/**
 * Ways to move through the history, by the names that the journeys below use. Those with two steps
 * or two taps don't wait between them, so the second arrives while the first may still be under
 * way.
 */
const MOVES = {
  back: (page: Page) => page.evaluate(() => history.back()),
  forward: (page: Page) => page.evaluate(() => history.forward()),
  'two back': (page: Page) => page.evaluate(() => history.go(-2)),
  'two forward': (page: Page) => page.evaluate(() => history.go(2)),
  'back and back': (page: Page) =>
    page.evaluate(() => {
      // Both calls run in one task, unlike history.go(-2), which asks for two steps at once.
      // Either way the app must end two pages back.
      history.back()
      history.back()
    }),
  reload: (page: Page) => page.reload(),
  'back button': (page: Page) => page.getByRole('button', { name: '返回' }).click(),
  'back button, twice': (page: Page) => page.getByRole('button', { name: '返回' }).dblclick(),
  'the hexagram, twice': (page: Page) => page.getByRole('button', { name: HEXAGRAM }).dblclick(),
}

test.describe('a hexagram opens from the overview, and then', () => {
  // Each journey is a name followed by pairs of a move and the title expected after it. All start
  // from home, overview, hexagram, with the hexagram on top, so 'two back' gives HOME and 'two
  // forward' then gives HEXAGRAM.
  const journeys: [what: string, ...moves: [move: keyof typeof MOVES, seen: string][]][] = [
    ['back and forward', ['back', OVERVIEW], ['forward', HEXAGRAM], ['back', OVERVIEW], ['back', HOME]],
    ['two pages at once', ['two back', HOME], ['two forward', HEXAGRAM], ['back and back', HOME]],
    ['a reload in the middle', ['back', OVERVIEW], ['reload', OVERVIEW], ['forward', HEXAGRAM], ['reload', HEXAGRAM], ['two back', HOME]],
    ['a quick second tap does nothing more', ['back button, twice', OVERVIEW], ['the hexagram, twice', HEXAGRAM], ['back', OVERVIEW], ['back button', HOME]],
  ]
  for (const [what, ...moves] of journeys) {
    test(what, async ({ page }) => {
      await page.goto('/#/pages/index/index')
      await expect(page).toHaveTitle(HOME)
      // Changing the hash adds a history entry without loading a new document, so the home page
      // stays beneath the overview for the moves back.
      await page.evaluate((address) => (location.hash = address), PAGES.gua64Overview)
      await page.getByRole('button', { name: HEXAGRAM }).click()
      await expect(page).toHaveTitle(HEXAGRAM)
      for (const [move, seen] of moves) {
        await MOVES[move](page)
        // The move is passed as the message, so a failure names the step of the journey that went
        // wrong.
        await expect(page, move).toHaveTitle(seen)
      }
      // Every journey ends at home, where a page left over from a move would show up in this
      // count.
      await expectOnlyTabs(page)
    })
  }
})

test('a link leads to its page, and from there to the home page', async ({ page }) => {
  await page.goto(`/#/${PAGES.guaDetail}?id=55`)
  await expect(page).toHaveTitle(HEXAGRAM)
  // The app was opened right on this page and has none of its own before it, so its back button
  // must go to the home page.
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveTitle(HOME)
  const tabs = page.locator('.page.with-tabs')
  await expect(tabs).toHaveCount(4)
  await page.goto('/#/pages/nowhere')
  // The second tap comes while the first is already leading home, and must not open or close
  // anything more.
  await page.getByRole('button', { name: '回到首页' }).dblclick()
  await expect(page).toHaveTitle(HOME)
  await expectOnlyTabs(page)
  // All pages were closed, and the tabs get ready again.
  await expect(tabs).toHaveCount(4)
})

test('where pages don\'t slide, the old one stays in sight until the new one is whole', async ({ page }) => {
  await page.setViewportSize({ width: 900, height: 800 })
  await page.goto(`/#/${PAGES.profile}`)
  await expect(page).toHaveTitle('我的')
  await page.evaluate(() => {
    // Kept on window, so that the later evaluate can read what the frames have recorded.
    const seen = ((window as unknown as { seen: number[] }).seen = [] as number[])
    const look = () => {
      const shown = [...document.querySelectorAll('.view')].filter((view) => view.checkVisibility({ visibilityProperty: true }))
      // Takes the last visible view in document order and counts its elements, once per frame. A
      // new page shown before its content is there would leave a small number in the list.
      seen.push(shown.at(-1)!.querySelectorAll('*').length)
      requestAnimationFrame(look)
    }
    look()
  })
  await page.getByRole('button', { name: '使用说明' }).click()
  await expect(page).toHaveTitle('使用说明')
  await expect(page.getByRole('button', { name: '我已了解' })).toBeVisible()
  // The minimum covers all frames since before the tap, so a single one with 20 elements or fewer
  // fails the test.
  expect(Math.min(...(await page.evaluate(() => (window as unknown as { seen: number[] }).seen)))).toBeGreaterThan(20)
})

test('what moves on a page rests while another one covers it', async ({ page }) => {
  // Counts only animations that are running now. One that is paused under a covering page still
  // exists but drops out, so the count goes from 1 to 0 and back to 1.
  const ringsThatOpen = () => page.evaluate(() => document.getAnimations().filter((animation) => animation instanceof CSSAnimation && animation.animationName.startsWith('ring') && animation.playState === 'running').length)
  await page.goto(`/#/${PAGES.divination}?method=number`)
  await castByNumbers(page)
  await expect.poll(ringsThatOpen).toBe(1)
  await page.getByRole('button', { name: '使用说明' }).click()
  await expect.poll(ringsThatOpen).toBe(0)
  await page.goBack()
  await expect.poll(ringsThatOpen).toBe(1)
})

test('of two links that are tapped at once the second counts', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  const [first, second] = ['快速数字排盘按钮', '登录后打卡'].map((name) => page.getByRole('button', { name }))
  const handles = [await first!.elementHandle(), await second!.elementHandle()]
  // Clicks both elements in one task. Two clicks by Playwright would each wait for the page and
  // leave time for the first navigation to finish.
  await page.evaluate((buttons) => buttons.forEach((button) => (button as HTMLElement).click()), handles)
  await expect(page).toHaveTitle('登录')
  // A single step back reaches home, so the link that lost has left no entry in the history.
  await page.goBack()
  await expect(page).toHaveTitle(HOME)
})

test('the focus goes to the page that is seen, and back to where it was', async ({ page }) => {
  await page.goto(`/#/${PAGES.gua64Overview}`)
  const hexagram = page.getByRole('button', { name: HEXAGRAM })
  // press focuses the button before it sends the key, so there is a place for the focus to return
  // to.
  await hexagram.press('Enter')
  await expect(page).toHaveTitle(HEXAGRAM)
  await expect(page.getByRole('heading', { level: 1 })).toBeFocused()
  await page.goBack()
  await expect(hexagram).toBeFocused()
})

test('the focus is never under a bar, nor on a page that nobody sees', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 664 })
  await page.goto(`/#/${PAGES.profile}`)
  await page.getByRole('button', { name: '排盘历史' }).waitFor()
  // Returns an empty string when the focused element can be seen, otherwise its text, which then
  // appears in the failure.
  const findHidden = () => {
    const element = document.activeElement!
    const { left, top, width, height } = element.getBoundingClientRect()
    // Probes the middle at 10% and 90% of the height. A button 40 high at top 640 is probed at 644
    // and 676; the second lies below the window of 664, gives null, and counts as hidden.
    const isSeen = [0.1, 0.9].every((part) => element.contains(document.elementFromPoint(left + width / 2, top + height * part)))
    return isSeen || element === document.body ? '' : element.textContent
  }
  for (const key of ['Tab', 'Shift+Tab'])
    for (let press = 0; press < 20; press++) {
      await page.keyboard.press(key)
      expect(await page.evaluate(findHidden), `${key} ${press}`).toBe('')
    }
})

test('who goes another way while a page loads arrives there', async ({ page }) => {
  let arrive = () => {}
  // The executor runs at once, so arrive is already the real resolve before the route below can be
  // asked for anything.
  const late = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/LearnPage-*.js', (route) => late.then(() => route.continue()))
  await page.goto('/#/pages/index/index')
  await page.getByRole('link', { name: '学习' }).click()
  // Waits until the page is really loading; otherwise the next tap might come before the chunk was
  // requested.
  await expect(page.locator('.loading')).toBeAttached()
  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveTitle('我的')
  // The chunk comes only after the user has moved on. It must neither replace the profile page nor
  // upset the history, which the steps back and forward then check.
  arrive()
  await page.getByRole('button', { name: '登录 / 注册' }).click()
  await expect(page).toHaveTitle('登录')
  await page.goBack()
  await page.goForward()
  await expect(page).toHaveTitle('登录')
  await page.goBack()
  await expect(page).toHaveTitle('我的')
  await expect(page.locator('.toast')).toHaveCount(0)
})

test('a newer version offers itself once', async ({ page }) => {
  await page.route('**/version.json', (route) => route.fulfill({ json: { version: '9.0.1' } }))
  await page.goto('/#/pages/index/index')
  await expect(page.getByText('版本 9.0.1 已经就绪')).toBeVisible()
  await page.getByRole('button', { name: '稍后' }).click()
  await expect(page.getByText('版本 9.0.1 已经就绪')).toBeHidden()
})

test('a phone whose web view is too old reads what to update, in place of a broken app', async ({ page }) => {
  // Every feature test now answers no, and does so before the app's own scripts run.
  await page.addInitScript(() => (CSS.supports = () => false))
  // It stops loading.
  await page.goto('/#/pages/index/index', { waitUntil: 'commit' })
  await expect(page.getByRole('alert')).toContainText('请到应用商店更新 Android System WebView')
  // A count of 0 would also pass before anything was drawn, so the app first gets time to appear
  // if it were going to.
  await page.waitForTimeout(500)
  await expect(page.locator('.view')).toHaveCount(0)
})

test('a page that is gone since an update offers to reload the app', async ({ page }) => {
  const chunk = '**/assets/ProfilePage-*.js'
  const openProfile = () => page.getByRole('link', { name: '我的' }).click()
  await page.route(chunk, (route) => route.fulfill({ status: 404 }))
  await page.goto('/#/pages/index/index')
  await openProfile()
  await expect(page.getByRole('alert')).toContainText('这一页没能载入')
  // From here the chunk can be fetched, so the reload offered by the page is enough to open it.
  await page.unroute(chunk)
  await page.getByRole('button', { name: '重新载入' }).click()
  await expect(page.getByRole('alert')).toBeHidden()
  await openProfile()
  await expect(page).toHaveTitle('我的')
})

test.describe('the app opens whatever it finds', () => {
  // %E4%Z is no valid percent encoding, and decodeURIComponent throws on it. The login page must
  // open all the same.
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
      // The broken values have to be written first, since after the next statement every setItem
      // throws, here as well as in the app.
      for (const key of ['app_theme', 'app_locale', 'velmora_settings', 'velmora_history', 'liuyao_last_system']) localStorage.setItem(key, '{"broken')
      Storage.prototype.setItem = () => {
        throw new Error('full')
      }
    })
    await page.goto('/#/pages/index/index')
    await expect(page.getByRole('button', { name: '快速数字排盘按钮' })).toBeVisible()
    // setItem can't change the record here, so this guards against the app removing what it failed
    // to read.
    expect(await page.evaluate(() => localStorage.getItem('velmora_history'))).toBe('{"broken')
  })
})
