/*
 * Checks the script that foreign web pages include to show announcements. openPage serves a small
 * made-up page with the script tag, while the script and, in the first test, the list come from
 * the service. What a reader has closed must stay closed on the next visit until the version
 * changes, and a page without a usable list must be left untouched.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'

const NOTICE = { id: 'a', version: 1, level: 'notice', title: '周日维护', body: '第一行\n<b>第二行</b>' }
const ALERT = { id: 'b', version: 1, level: 'important', title: '请更新', body: '' }

/** Some web page that includes the script, and asks the service for nothing else. Old ones are written in other encodings. */
async function openPage(page: Page, tag = 'data-app="vlmq"') {
  // The heading is written as character references, so it reads 正文 whatever encoding the page
  // declares.
  await page.route('**/some-page', (route) => route.fulfill({ contentType: 'text/html; charset=gbk', body: `<html lang="zh"><script src="/static/announce.js" ${tag}></script><h1>&#27491;&#25991;</h1>` }))
  await page.goto('/some-page', { waitUntil: 'networkidle' })
}

test('a web page shows what is announced until the reader has closed it, and again when it changes', async ({ page, baseURL }) => {
  const service = serviceAt(baseURL!)
  const rows = page.locator('.tessly-ann-item')
  await service.setAnnouncements([NOTICE, ALERT])
  await openPage(page)
  await expect(rows).toHaveText([/周日维护第一行\n<b>第二行<\/b>/, /📢 请更新/])
  await expect(page.locator('body > :first-child')).toHaveClass('tessly-ann')

  // Closing the first row leaves one, and closing the next leaves none.
  for (const left of [1, 0]) {
    await rows.getByRole('button', { name: '朕知道了' }).first().click()
    await expect(rows).toHaveCount(left)
  }
  await expect(page.locator('.tessly-ann')).toHaveCount(0)
  await openPage(page)
  await expect(rows).toHaveCount(0)

  // One version goes from 1 to 2, the other from the number 1 to the text '1'. Both rows return,
  // so a change of type counts as well.
  await service.setAnnouncements([{ ...NOTICE, version: 2 }, { ...ALERT, version: '1' }])
  await openPage(page)
  await expect(rows).toHaveCount(2)
})

for (const [what, tag, answer] of [
  ['names no app', '', undefined],
  ['gets no list', 'data-app="x"', '{}'],
  ['gets something else', 'data-app="x"', '<h1>'],
] as const) {
  test(`a page that ${what} stays as it is`, async ({ page }) => {
    const faults: Error[] = []
    let calls = 0
    page.on('pageerror', (error) => faults.push(error))
    await page.route('**/api/announcements?*', (route) => {
      calls++
      return route.fulfill({ body: answer })
    })
    await openPage(page, tag)
    await expect(page.locator('body > *')).toHaveText(['正文'])
    // Without an app name the list is not even asked for; in the other two cases it is asked for
    // once.
    expect([faults, calls]).toEqual([[], answer ? 1 : 0])
  })
}
