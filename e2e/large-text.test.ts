/*
 * Checks that enlarged text still breaks and fits well in Chinese, Japanese and Korean. readLarge
 * sets each scale in turn on the open page and has findLooseLines look at the lines in the
 * browser, where an empty list means that none is broken badly. The tests first wait for a text of
 * the page, as lines that aren't there yet would pass unnoticed.
 */
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { findLooseLines, remember, skipGuides, start, view } from './steps'

const SCALES = [1.125, 1.35, 1.5]

/** The text grows, and every line is looked at. */
async function readLarge(page: Page) {
  for (const scale of SCALES) {
    // The value stays on the page afterwards, so what follows readLarge is seen at 1.5, the last
    // scale.
    await page.evaluate((size) => document.documentElement.style.setProperty('--text-scale', String(size)), scale)
    expect(await page.evaluate(findLooseLines), String(scale)).toEqual([])
  }
}

test('however large the text, no line begins with a comma or within a Chinese word, and no label is cut to its opposite', async ({ page }) => {
  await skipGuides(page)
  await page.goto(`/#/${PAGES.shop}`)
  await expect(view(page).getByText('谷纹细密如新粟').first()).toBeVisible()
  // Waits until the page is marked as phrased before the lines are judged.
  await expect(page.locator('html.phrased')).toBeAttached()
  await readLarge(page)
  await page.goto(`/#/${PAGES.divination}?method=number`)
  await expect(page).toHaveTitle('数字排盘')
  await readLarge(page)

  await remember(page, { app_locale: 'ja-JP' })
  await page.goto(`/#/${PAGES.login}?mode=register`)
  const name = view(page).getByText('変更不可')
  await expect(name).toBeVisible()
  await readLarge(page)
  // Text wider than its box would be cut off, which the look at the line breaks doesn't cover.
  expect(await name.evaluate(({ scrollWidth, clientWidth }) => scrollWidth <= clientWidth)).toBe(true)
})

test('with the largest text, long prices push no button of the shop out of sight', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 })
  for (const language of ['zh-CN', 'ko-KR']) {
    await remember(page, { app_locale: language })
    await start(page, PAGES.shop)
    const buy = view(page).locator('.ware .button').last()
    await expect(buy).toBeAttached()
    // A new start may begin without the scale, so it is set for each language.
    await page.evaluate((size) => document.documentElement.style.setProperty('--text-scale', String(size)), SCALES.at(-1))
    await buy.scrollIntoViewIfNeeded()
    // The whole button has to be in view; a visible edge is not enough.
    await expect(buy).toBeInViewport({ ratio: 1 })
  }
})

test('Japanese lines break between phrases, and whoever copies them gets the words alone', async ({ page }) => {
  await remember(page, { app_locale: 'ja-JP' })
  await page.goto(`/#/${PAGES.guide}`)
  await expect(view(page).getByText('『易経』を学び、使ってみるための道具です。')).toBeVisible()
  await readLarge(page)
  // This one is made ahead, while another is seen.
  await start(page, PAGES.home)
  // Attached but unseen: the page was prepared in the background, and its lines must be right once
  // it is shown.
  await expect(page.locator('.view.unseen').getByText('易経を読む、二つの占い')).toBeAttached()
  await page.getByRole('link', { name: '学ぶ' }).click()
  await expect(view(page).getByText('易経を読む、二つの占い')).toBeVisible()
  await readLarge(page)
  await page.goto(`/#/${PAGES.privacy}`)
  await expect(page).toHaveTitle('プライバシーポリシー')
  await readLarge(page)

  // The app is at rest a moment later.
  await expect(async () => {
    // The promise isn't awaited here, because it resolves with the copy that the keys below set
    // off.
    const copied = page.evaluate(() => new Promise<string>((resolve) => addEventListener('copy', ({ clipboardData }) => resolve(clipboardData!.getData('text/plain')), { once: true })))
    await page.keyboard.press('Control+A')
    await page.keyboard.press('Control+C')
    // No zero-width space may be left anywhere in the copied text, though such characters can mark
    // where a line may break.
    expect(await copied).toMatch(/^[^\u200B]+個人情報[^\u200B]+$/)
  }).toPass()
})
