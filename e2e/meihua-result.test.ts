/*
 * Drives a Meihua reading through a real browser: casting it, starring it, finding it in the
 * history, reading it in English, deleting it and opening it from a link. Each test casts its own
 * reading through the number form, since Playwright gives a test a fresh context with an empty
 * store. From there the tests move by address, button and browser history, and check what the page
 * shows and what localStorage holds.
 */
import { type Page, expect, test } from '@playwright/test'
import { castByNumbers, skipGuides, view } from './steps'

const result = '/#/package-result/pages/result/result'
/**
 * The heading name matches as a substring, so one name can find several cards; a caller that
 * expects that takes the first.
 */
const card = (page: Page, heading: string) => page.locator('.card', { has: page.getByRole('heading', { name: heading }) })

test.beforeEach(({ page }) => skipGuides(page))

/**
 * Returns without waiting for the result page, so a test first waits for something on that page
 * before it relies on the reading.
 */
async function cast(page: Page) {
  await page.goto('/#/pages/divination/divination?method=number')
  await castByNumbers(page)
}

test('a reading is cast, starred, found again in the history, and read in English', async ({ page }) => {
  await cast(page)
  await expect(page.getByText('能换工作吗')).toBeVisible()
  // Thunder stands over fire. The fifth line is the middle one of the upper trigram, so thunder is
  // the function and fire the body, and wood feeds fire: 用生体. Turning that line from yin to yang
  // makes the upper trigram lake, which gives 泽火革, the Revolution expected further down.
  await expect(page.getByRole('img', { name: '雷火丰，第5爻动' })).toBeVisible()
  await expect(card(page, '体用分析')).toContainText('用生体')

  // Whoever has starred nothing yet finds his readings from there.
  await page.goto('/#/package-mascot/pages/history/history?tab=favorite')
  await view(page).getByRole('button', { name: '去历史里挑' }).click()
  await expect(page).toHaveTitle('排盘历史')
  await view(page).getByRole('button', { name: '收藏' }).click()
  await page.goBack()
  // The reload empties the app's memory, so the star has to come from the store.
  await page.reload()
  await page.getByText('雷火丰').first().click()
  await expect(page.getByRole('button', { name: '已收藏' })).toBeVisible()
  await view(page).getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/history/)

  // The locale is stored as JSON, hence the quotes within the string. The next goto changes just
  // the hash and loads no new document; it takes the reload to start the app in English.
  await page.evaluate(() => localStorage.setItem('app_locale', '"en-US"'))
  await page.goto('/#/package-mascot/pages/history/history')
  await page.reload()
  await page.getByText('Abundance').first().click()
  await expect(card(page, 'Body and Function').first()).toContainText('Function Generates Body')
  await expect(page.getByRole('img', { name: 'Revolution' })).toBeVisible()
  const words = await view(page).innerText()
  // A string pattern replaces the first match alone, so one question and one 吉 are forgiven, and a
  // second of either fails. The range also takes in the hexagram signs from U+4DC0 to U+4DFF.
  expect(words.replace('能换工作吗', '').replace('吉', '')).not.toMatch(/[\u3400-\u9fff]/)
})

test('a reading that is held may be deleted, and opens by a key when it is kept', async ({ page }) => {
  await cast(page)
  await expect(page).toHaveTitle('排盘结果')
  await page.goto('/#/package-mascot/pages/history/history')
  const reading = view(page).locator('.reading')
  // The dialog has to open while the button is still down, and must outlast the release, or there
  // would be no answer left to click.
  const hold = async (answer: string) => {
    await reading.hover()
    await page.mouse.down()
    await expect(page.getByRole('dialog')).toBeVisible()
    await page.mouse.up()
    await page.getByRole('button', { name: answer }).click()
    await expect(page.getByRole('dialog')).toBeHidden()
  }
  // Cancelling keeps the reading, which the Enter key then opens.
  await hold('取消')
  await reading.press('Enter')
  await expect(page).toHaveTitle('排盘结果')
  await page.goBack()
  await hold('删除')
  await expect(reading).toHaveCount(0)
})

test('trigrams and hexagrams tell more when tapped', async ({ page }) => {
  await cast(page)
  await page.getByRole('button', { name: '震' }).click()
  await expect(page.getByRole('dialog')).toContainText('震卦')
  await page.keyboard.press('Escape')
  // The hexagram that 雷火丰 turns into once its fifth line has moved.
  await page.getByRole('button', { name: '泽火革' }).click()
  await expect(page.getByRole('dialog')).toContainText('卦辞')
})

test('the AI needs an account', async ({ page }) => {
  await cast(page)
  await page.getByRole('button', { name: '问道AI' }).click()
  await expect(page.getByRole('dialog')).toContainText('需要登录')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page).toHaveURL(/result\?id/)
})

test('a reading from a link is shown in our words, its question as text, and changes nothing', async ({ page }) => {
  await cast(page)
  await expect(page.getByText('能换工作吗')).toBeVisible()
  // Once the answer stands there, the reading keeps with what words it began.
  await page.waitForFunction(() => !localStorage.getItem('velmora_history')!.includes('"begun":""'))
  const stored = await page.evaluate(() => localStorage.getItem('velmora_history')!)
  // The newest record serves as a pattern, so the forged reading has the right shape and differs
  // in four texts alone.
  const [own] = JSON.parse(stored)
  // The question is the asker's own and must appear literally, markup included. The other three
  // texts are the app's to word, so the foreign one must not appear at all.
  const reading = { ...own, question: '<img src=x onerror=alert(1)>', waiying: '汇款到', tiYong: { ...own.tiYong, relationDesc: '汇款到' }, timeInfo: { ...own.timeInfo, lunarDay: '汇款到' } }
  // Leaving the app makes the next goto load the document anew, as a link opened from elsewhere
  // would.
  await page.goto('about:blank')
  await page.goto(`${result}?share=true&data=${encodeURIComponent(JSON.stringify(reading))}`)
  await expect(page.getByText('<img src=x onerror=alert(1)>')).toBeVisible()
  await expect(page.getByText('汇款到')).toHaveCount(0)
  // Compared as raw text, so even a record rewritten in another order would show.
  expect(await page.evaluate(() => localStorage.getItem('velmora_history'))).toBe(stored)
})
