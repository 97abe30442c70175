import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { remember, skipGuides, view } from './steps'

/** Lines that begin with a mark, in the page that is seen. */
const findLooseMarks = () => {
  const range = document.createRange()
  const loose: string[] = []
  const texts = document.createTreeWalker(document.querySelector('.view:not(.covered)')!, NodeFilter.SHOW_TEXT)
  for (let before = { top: 0, right: 0 }; texts.nextNode(); ) {
    const { data } = texts.currentNode as Text
    for (let i = 0; i < data.length; i++) {
      range.setStart(texts.currentNode, i)
      range.setEnd(texts.currentNode, i + 1)
      const place = [...range.getClientRects()].find(({ width }) => width)
      if (!place) continue
      if (/[，。、；：！？）」”]/.test(data[i]!) && place.top > before.top + place.height / 2 && place.right < before.right) loose.push(data)
      before = place
    }
  }
  return loose
}

const SCALES = [1.125, 1.35, 1.5]

/** The text grows, and every line is looked at. */
async function readLarge(page: Page) {
  for (const scale of SCALES) {
    await page.evaluate((size) => document.documentElement.style.setProperty('--text-scale', String(size)), scale)
    expect(await page.evaluate(findLooseMarks), String(scale)).toEqual([])
  }
}

test('however large the text, no line begins with a comma, and no label is cut to its opposite', async ({ page }) => {
  await skipGuides(page)
  await page.goto(`/#/${PAGES.shop}`)
  await expect(view(page).getByText('谷纹细密如新粟').first()).toBeVisible()
  await readLarge(page)
  await page.goto(`/#/${PAGES.divination}?method=number`)
  await expect(page).toHaveTitle('数字排盘')
  await readLarge(page)

  await remember(page, { app_locale: 'ja-JP' })
  await page.goto(`/#/${PAGES.login}?mode=register`)
  const name = view(page).getByText('変更不可')
  await expect(name).toBeVisible()
  await readLarge(page)
  expect(await name.evaluate(({ scrollWidth, clientWidth }) => scrollWidth <= clientWidth)).toBe(true)
})
