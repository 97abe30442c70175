/*
 * Tests the pages for learning: reading the book and the hexagram list, the user guide with its
 * reward, a passage opened by itself, and the counting of study time. Each test acts through
 * buttons of the current view and then reads either the screen or the JSON that the app keeps in
 * localStorage. The stored records are the evidence for what the screen doesn't show, such as
 * rewards given once and seconds studied.
 */
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { view } from './steps'

const button = (page: Page, name: string | RegExp) => view(page).getByRole('button', { name })
const place = (page: Page) => view(page).evaluate((element) => element.scrollTop)
/**
 * A missing key becomes the text 'null' and so parses to null, which lets callers use ?. on it.
 * The value must be JSON; a bare word would throw.
 */
const stored = (page: Page, key: string) => page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? 'null'), key)

test('a passage is found again in another language, and the list of hexagrams where it was left', async ({ page }) => {
  await page.goto(`/#/${PAGES.learn}`)
  await button(page, '进入《梅花易数》正文学习').click()
  await button(page, '二十三、占例').click()
  const knock = button(page, '3. 邻夜扣门借物占')
  // The passage is already open when its chapter appears, so the first click closes it and the
  // second opens it again. That makes the open state the reader's own choice, which must then
  // survive the change of language.
  await knock.click()
  await expect(knock).toHaveAttribute('aria-expanded', 'false')
  await knock.click()
  await expect(view(page).getByText('先生方拥炉，有扣门者').first()).toBeVisible()

  await page.getByRole('link', { name: '我的' }).click()
  await button(page, 'Language').click()
  await page.locator('.sheet').getByRole('button', { name: '한국어' }).click()
  await page.getByRole('link', { name: '배우기' }).click()
  // The label is translated, so just its number and the title in traditional characters are
  // matched. The same passage must be the open one.
  await expect(button(page, /^3\. .*隣夜扣門借物占/)).toHaveAttribute('aria-expanded', 'true')
  await expect(view(page).getByText('先生方擁爐，有扣門者').first()).toBeVisible()
  await expect(view(page).getByText('이 밤에 괭이를 어디에 쓰겠느냐').first()).toBeVisible()

  await button(page, '주역 64괘').click()
  const standstill = button(page, /^제12괘: 비\(否\)/)
  // Scrolls before measuring, as a click scrolls to its target by itself if that is out of sight.
  // The position noted here is then the one the list is really left at.
  await standstill.scrollIntoViewIfNeeded()
  const before = await place(page)
  await standstill.click()
  await expect(page).toHaveTitle(/否/)
  await page.goBack()
  await expect(standstill).toBeInViewport()
  expect(await place(page)).toBe(before)
  // The record may be written a little later than the page is shown, hence the polling. Exactly
  // [12] means that the visit counted this one hexagram and that the scrolling past others counted
  // none.
  await expect.poll(async () => (await stored(page, 'hidden_achievement_tracker'))?.learning.gua_studied_set).toEqual([12])
  await button(page, '매화역수').click()
  await expect(button(page, /^3\. /)).toBeVisible()
})

test('a volume that can’t be had leaves five spines and another try', async ({ page }) => {
  // Fails just the file of the second volume. The other volumes and the list of five stay usable,
  // and once the route is lifted the retry must fetch the file anew rather than repeat the
  // remembered failure.
  await page.route('**/meihuaBook2*', (route) => route.abort())
  await page.goto(`/#/${PAGES.learn}`)
  await button(page, '梅花易数').first().click()
  await button(page, '卷二').click()
  await expect(button(page, '重试')).toBeVisible()
  await expect(button(page, /^卷/)).toHaveCount(5)
  await page.unroute('**/meihuaBook2*')
  await button(page, '重试').click()
  await expect(button(page, /^一、心易占卜玄机/).first()).toBeVisible()
})

test('the end of the guide brings the first pet and its gift once, and leads home', async ({ page }) => {
  await page.goto(`/#/${PAGES.guide}`)
  await button(page, 'AI辅助解读功能说明').click()
  await expect(page.getByRole('heading', { name: 'AI辅助解读功能说明' })).toBeInViewport()
  // A double click could end the guide twice. The balance of 50 and the count of 1 below show that
  // the second click gave nothing.
  await button(page, '我已了解，开始体验').dblclick()
  await expect(page).toHaveTitle(/^Velmora国学/)
  await expect(page.locator('.page:not(.with-tabs)')).toHaveCount(0)
  // Reads both records without guarding against null, so a reward that was not stored makes the
  // test fail with an error instead of passing as zero.
  const rewards = async () => [(await stored(page, 'mascotData')).qiYun.balance, (await stored(page, 'hidden_achievement_tracker')).learning.read_guide_complete_times]
  expect(await rewards()).toEqual([50, 1])
  await page.goto(`/#/${PAGES.guide}`)
  await expect(page).toHaveTitle('使用说明')
  await expect(view(page).getByText('梅花照见心')).toBeVisible()
  await expect(button(page, '我已了解，开始体验')).toHaveCount(0)
  expect(await rewards()).toEqual([50, 1])
})

test('who learns before he has seen the home page still meets his first pet at the end of the guide', async ({ page }) => {
  // The wait is set up before the visit and awaited after it. Started later, it could miss a
  // request that had already finished and would hang until the timeout.
  const greetings = page.waitForEvent('requestfinished', (request) => /HomeGreetings-.*js/.test(request.url()))
  await page.goto(`/#/${PAGES.learn}`)
  // The home page lies ready beneath, and has nothing to give yet.
  await greetings
  await page.goto(`/#/${PAGES.guide}`)
  await button(page, '我已了解，开始体验').click()
  await expect(page).toHaveTitle(/^Velmora国学/)
  expect([(await stored(page, 'mascotData')).qiYun.balance, await stored(page, 'newbieGiftClaimed')]).toEqual([50, true])
})

test('a full store keeps nobody in the guide', async ({ page }) => {
  await page.addInitScript(() => {
    // Replaces the method on the prototype before the app starts, so each write through setItem
    // throws, as it does when the quota is used up. Finishing the guide must not depend on a write
    // that succeeds.
    Storage.prototype.setItem = () => {
      throw new Error('full')
    }
  })
  await page.goto(`/#/${PAGES.guide}`)
  await button(page, '我已了解，开始体验').click()
  await expect(page).toHaveTitle(/^Velmora国学/)
})

test('a passage that was handed over stands on a page of its own; without one the way leads home', async ({ page }) => {
  const address = `/#/${PAGES.meihuaDetail}`
  const section = { id: 'sec_volume1_ch_volume1_0_1', title: '周易卦数', content: '乾一，兑二。', tags: ['原文', '卦数'] }
  await page.goto(`/#/${PAGES.home}`)
  await page.evaluate((given) => {
    localStorage.setItem('current_meihua_section', JSON.stringify(given))
    // Stored as JSON, with the quotes inside the string. The app is already running at this point,
    // and the reload below starts it anew with this language and shows that the passage outlasts a
    // reload.
    localStorage.setItem('app_locale', '"ko-KR"')
  }, section)
  await page.goto(address)
  await page.reload()
  await expect(view(page).getByText('역문(譯文): 건(乾)은 하나')).toBeVisible()
  // A tag with a translation is translated and one without is shown as it is: 原文 becomes 원문, while
  // 卦数 stays.
  await expect(view(page).locator('.tag')).toHaveText(['원문', '卦数'])
  await button(page, '뒤로').click()
  await expect(page).toHaveTitle(/^Velmora/)
  // Sets the hash from inside the page, with nothing newly handed over. The user gets a message
  // and stays on the home page.
  await page.evaluate((hash) => (location.hash = hash), PAGES.meihuaDetail)
  await expect(page.getByText('이 글을 열지 못했습니다')).toBeVisible()
  await expect(page).toHaveTitle(/^Velmora/)
})

test('study time counts for as long as there is something to study', async ({ page }) => {
  // Rounds down to whole minutes, because the installed clock also runs on between the jumps and
  // adds stray seconds. No record yet counts as 0.
  const minutes = async () => Math.floor(((await stored(page, 'hidden_achievement_tracker'))?.learning.total_time_seconds ?? 0) / 60)
  await page.clock.install()
  await page.goto(`/#/${PAGES.learn}`)
  await expect(page).toHaveTitle('学习')
  await page.clock.fastForward('05:00')
  await page.getByRole('link', { name: '我的' }).click()
  await expect.poll(minutes).toBe(5)
  // These ten minutes pass on the profile page and must not count. The sum at the end is 5 + 3 + 4
  // = 12: the list, the list again, and the page of a hexagram.
  await page.clock.fastForward('10:00')
  await page.getByRole('link', { name: '学习' }).click()
  await expect(page).toHaveTitle('学习')
  await page.clock.fastForward('03:00')
  await button(page, '六十四卦').click()
  await button(page, /^卦二：坤为地/).click()
  await expect(page).toHaveTitle(/坤为地/)
  await page.clock.fastForward('04:00')
  await button(page, '返回').click()
  await page.getByRole('link', { name: '我的' }).click()
  await expect.poll(minutes).toBe(12)
})
