/*
 * Checks that casting still works when reading localStorage throws. The getter is put in place
 * before any script of the page runs, so the app meets the error from its first access on. One
 * test then goes through both methods in turn.
 */
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { castByNumbers, view } from './steps'

/** As in a browser that blocks all site data. */
test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    Object.defineProperty(window, 'localStorage', {
      get() {
        throw new DOMException('Access is denied for this document.', 'SecurityError')
      },
    })
  }),
)

const tap = (page: Page, name: string) => page.getByRole('button', { name }).click()

test('where the browser keeps nothing, both methods work for the moment, and say so', async ({ page }) => {
  await page.goto(`/#/${PAGES.liuyao}`)
  await tap(page, '跳过引导')
  await page.getByLabel('所问何事').fill('能搬家吗')
  await tap(page, '时间起卦')
  await expect(page).toHaveURL(/liuyao-result\?id=div_/)
  await expect(view(page).getByText('能搬家吗')).toBeVisible()
  await expect(page.getByText('这一卦没能存下来')).toBeVisible()

  // Leaves the app, so the second method starts from a fresh document without anything the first
  // held in memory.
  await page.goto('about:blank')
  await page.goto(`/#/${PAGES.divination}?method=number`)
  // The guide is clicked through by hand, as localStorage can't hold a mark that it was seen.
  await tap(page, '下一步')
  await tap(page, '我知道了')
  await castByNumbers(page)
  await expect(page).toHaveTitle('排盘结果')
  await expect(view(page).getByText('能换工作吗')).toBeVisible()
})
