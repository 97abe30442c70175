/*
 * Checks the pages about trigrams and hexagrams: the ways between them, a link to a hexagram that
 * doesn't exist, and texts that fail to load. Service workers are blocked throughout, so that
 * requests reach the network and the aborted ones really fail.
 */
import { expect, test } from '@playwright/test'

// What the worker has stored would hide a broken connection.
test.use({ serviceWorkers: 'block' })

const detail = '/#/package-gua/pages/gua-detail/gua-detail'

test('a trigram leads to the hexagrams of its palace, and back to where one was', async ({ page }) => {
  await page.goto('/#/package-gua/pages/bagua-overview/bagua-overview')
  await page.getByRole('button', { name: '离卦' }).click()
  await expect(page).toHaveTitle('离卦')
  const wanderer = page.getByRole('button', { name: '火山旅' })
  await page.getByRole('button', { name: '卦宫' }).click()
  await wanderer.click()
  await expect(page).toHaveTitle('火山旅')
  await expect(page.getByText('旅琐琐，斯其所取灾。').first()).toBeVisible()
  await page.goBack()
  // Being in view, and not just on the page, shows that the old scroll position was restored.
  await expect(wanderer).toBeInViewport()
})

test('any hexagram opens from the overview, and the row of contents leads to its lines', async ({ page }) => {
  await page.goto('/#/package-gua/pages/gua64-overview/gua64-overview')
  await page.getByRole('button', { name: '雷火丰' }).click()
  await page.getByRole('button', { name: '动爻' }).click()
  await expect(page.getByRole('heading', { name: '初九爻动' })).toBeInViewport()
  await expect(page.getByRole('button', { name: '动爻' })).toHaveAttribute('aria-current', 'true')
})

test('a wrong link says what is wrong with it', async ({ page }) => {
  // 65 is the first number past the last hexagram.
  await page.goto(`${detail}?id=65`)
  await expect(page.getByRole('alert')).toContainText('没有这一卦，六十四卦从1数到64')
  await page.getByRole('alert').getByRole('button', { name: '返回' }).click()
  // The link was opened directly, so there is no earlier page and the button leads home.
  await expect(page).toHaveURL(/pages\/index\/index/)
})

test('texts that could not be fetched come with another try', async ({ page }) => {
  await page.route('**/gua64Classics7*', (route) => route.abort())
  await page.goto(`${detail}?id=55`)
  // The name shows although the texts are missing, as it doesn't come with them.
  await expect(page.getByText('雷火丰').first()).toBeVisible()
  const retry = page.getByRole('button', { name: '重试' })
  await expect(retry).toBeVisible()
  // Must come before the tap, or the second try would be aborted as well.
  await page.unroute('**/gua64Classics7*')
  await retry.click()
  await expect(page.getByText('宜日中').first()).toBeVisible()
})
