/*
 * Tests the pet that floats over the pages: where it stays, how it answers taps, when it moves
 * aside and whether it covers buttons. A script stores the pet before each document load, and the
 * tests then measure the box of .along, the element whose place counts as the pet's. As the pet
 * glides and its counts are stored with a delay, many checks poll instead of looking once.
 */
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'

/** It never holds still. */
const FLOATING = { force: true }

/** A pet of level 8 that wears a whole set. */
function livesWithPet() {
  const slots = { lingguang: 'lingguang_yuehua', ruixiang: 'ruixiang_yinghuo' }
  localStorage.setItem('hasSelectedMascot', 'true')
  localStorage.setItem('mascotData', JSON.stringify({ mascots: { tuan: { level: 8, unlocked: true, formIndex: 2, slots } } }))
}

const petOf = (page: Page) => page.getByRole('button', { name: '巨大团团' })
/**
 * Without stored stats the count is 0, so it can be read before the first tap.
 */
const tapsCounted = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('mascotStats') ?? '{}').totalClicks ?? 0)

/**
 * Waits for the pet before measuring, as boundingBox gives null for an element that isn't shown.
 */
async function placeOf(page: Page) {
  await expect(petOf(page)).toBeVisible()
  const { x, y } = (await page.locator('.along').boundingBox())!
  return { x, y }
}

// The script rewrites mascotData at each load, so anything a test expects to outlast a reload has
// to be stored under another key.
test.beforeEach(({ page }) => page.addInitScript(livesWithPet))

test('the pet stays where it was left, on every page and after a reload', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  expect(await placeOf(page)).toEqual({ x: 304, y: 701 })

  await page.mouse.move(330, 740)
  await page.mouse.down()
  // The way leads past another point first; only the distance between start and end counts.
  await page.mouse.move(200, 400, { steps: 4 })
  await page.mouse.move(80, 500, { steps: 4 })
  await page.mouse.up()
  // The pointer went from (330, 740) to (80, 500), 250 to the left and 240 up, so 304 becomes 54
  // and 701 becomes 461.
  const left = { x: 54, y: 461 }
  expect(await placeOf(page)).toEqual(left)
  // Letting go after a drag must not count as a tap.
  expect(await tapsCounted(page)).toBe(0)

  await page.reload()
  expect(await placeOf(page)).toEqual(left)
  await page.getByRole('link', { name: '我的' }).click()
  expect(await placeOf(page)).toEqual(left)
  await page.getByRole('link', { name: '灵宠屋' }).click()
  await expect(page.locator('.along')).toBeHidden()
})

test('the pet answers a tap, from the finger as from the keyboard, and makes room for what lies over the page', async ({ page }) => {
  await page.goto('/#/pages/index/index')
  await petOf(page).tap(FLOATING)
  await expect.poll(() => tapsCounted(page)).toBe(1)
  await page.waitForTimeout(600)
  await petOf(page).press('Enter')
  await expect.poll(() => tapsCounted(page)).toBe(2)

  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveTitle('我的')
  await page.waitForTimeout(300)
  await petOf(page).tap(FLOATING)
  await expect.poll(() => tapsCounted(page)).toBe(4)
  await page.getByRole('button', { name: '清除历史记录' }).click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await expect(page.locator('.along')).toBeHidden()
})

test('the pet makes room for the reader, and comes out when it is called', async ({ page }) => {
  await page.goto('/#/package-other/pages/privacy/privacy')
  await expect(petOf(page)).toBeVisible()
  await page.mouse.wheel(0, 600)
  // Scrolling sends the pet 42 pixels to the right, from 304 to 346. A tap calls it back, and the
  // next scroll sends it off again.
  await expect.poll(async () => (await placeOf(page)).x).toBe(346)
  await petOf(page).tap(FLOATING)
  await expect.poll(async () => (await placeOf(page)).x).toBe(304)
  await page.mouse.wheel(0, 600)
  await expect.poll(async () => (await placeOf(page)).x).toBe(346)
})

/** What can be tapped and lies under the pet, be it by a corner. The end of a long row without a ground of its own may: one taps the rest of it. */
const findCovered = (page: Page) =>
  page.locator('.along').evaluate((along) => {
    const pet = along.getBoundingClientRect()
    // Two boxes overlap when each begins before the other ends, in both directions. Edges that
    // merely touch don't count.
    const isUnder = ({ left, right, top, bottom }: DOMRect) => left < pet.right && right > pet.left && top < pet.bottom && bottom > pet.top
    // In a window 320 wide, a row counts as long above 224 pixels, and just if its background is
    // fully transparent.
    const isLongRow = (button: Element) => button.getBoundingClientRect().width > innerWidth * 0.7 && getComputedStyle(button).backgroundColor === 'rgba(0, 0, 0, 0)'
    // Leaves out views that lie beneath another and a tab bar that is inert, since nothing there
    // can be tapped.
    const buttons = [...document.querySelectorAll('.view:not(.covered) button, .tabbar:not([inert]) a')]
    // Returns the texts instead of a number, so that a failure names the buttons that are covered.
    return buttons.filter((button) => isUnder(button.getBoundingClientRect()) && !isLongRow(button)).map(({ textContent }) => textContent)
  })

for (const { width, height, text } of [
  { width: 320, height: 568, text: 16 },
  { width: 375, height: 667, text: 24 },
  { width: 390, height: 750, text: 16 },
  { width: 412, height: 785, text: 16 },
  { width: 1440, height: 900, text: 16 },
]) {
  test(`the pet lies on no button in a window of ${width} x ${height} with text of ${text}`, async ({ page }) => {
    await page.setViewportSize({ width, height })
    // The script may run before the root element exists, so it waits for the document's first
    // child, stops watching and sets the size then. 24 instead of 16 makes whatever is measured in
    // rem half as large again.
    await page.addInitScript((size) => new MutationObserver((_, watcher) => {
      watcher.disconnect()
      document.documentElement.style.fontSize = `${size}px`
    }).observe(document, { childList: true }), text)
    for (const path of [PAGES.home, PAGES.achievements, PAGES.shop]) {
      await page.goto(`/#/${path}`)
      await expect(petOf(page)).toBeVisible()
      // Polled to give the pet time to find its place on each page.
      await expect.poll(() => findCovered(page)).toEqual([])
    }
  })
}

test('a pet whose picture is out of reach shows none, and gets it once there is a network again', async ({ page }) => {
  const pictures = '**/static/package-mascot/**'
  await page.route(pictures, (route) => route.abort())
  await page.goto('/#/pages/index/index')
  const picture = petOf(page).locator('img')
  await expect(picture).toBeHidden()
  await page.unroute(pictures)
  // Aborted routes don't change the browser's own idea of being online, so the event has to be
  // sent by hand.
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(picture).toBeVisible()
})
