/*
 * Casts readings in a browser and checks how the topic, and whatever the reader taps afterwards,
 * changes what is shown and stored. The guides are skipped before each journey, which then casts
 * through `castNow` or `castByNumbers` and compares the open view with the first record in
 * localStorage. Where a journey reloads the page, it proves that the outcome was kept in the store
 * and not just in memory.
 */
import { type Page, expect, test } from '@playwright/test'
import { castByNumbers, skipGuides, start, topic, view } from './steps'
import { PAGES } from '../src/core/pages'

test.beforeEach(({ page }) => skipGuides(page))

/**
 * A topic has to be tapped before the cast. The wait for the result's address comes last, because
 * callers go straight on to the store and the view.
 */
const castNow = async (page: Page, question: string, chosen?: string) => {
  await start(page, PAGES.liuyao)
  await page.getByLabel('所问何事').fill(question)
  if (chosen) await topic(page, chosen).click()
  await page.getByRole('button', { name: '时间起卦' }).click()
  await page.getByRole('button', { name: '跳过动画' }).click()
  await expect(page).toHaveURL(/liuyao-result\?id=/)
}
/**
 * This needs a finished cast: without any history, `JSON.parse(null)` gives null, and taking its
 * first entry throws.
 */
const stored = (page: Page) => page.evaluate(() => (JSON.parse(localStorage.getItem('velmora_history')!) as Record<string, unknown>[])[0]!)
const sentence = (page: Page) => view(page).locator('.sentence')

test('nobody knows what it is about: one tap tells, and the same cast is read for it, for good', async ({ page }) => {
  await start(page, `${PAGES.divination}?method=number`)
  await castByNumbers(page, '灰的怎么样')
  const ask = view(page).getByRole('group', { name: '问的是这个吗？' })
  await expect(ask.getByRole('button')).toHaveCount(4)
  await expect(view(page).getByText('体用分析')).toBeHidden()
  const before = await sentence(page).innerText()
  await ask.getByRole('button', { name: '别的事' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '饮食宴客盘' }).click()

  await expect(ask).toBeHidden()
  await expect(view(page).getByText('雷火丰').first()).toBeVisible()
  await expect(view(page).getByText('体用分析')).toBeVisible()
  const answer = await sentence(page).innerText()
  expect(answer).not.toBe(before)
  // Name and question are still those of the cast above, so it was read anew and not cast again.
  // Fields that aren't named here may differ.
  expect(await stored(page)).toMatchObject({ divinationType: 'yinshi', divinationTypeName: '饮食宴客盘', benGua: { name: '雷火丰' }, question: '灰的怎么样' })
  await page.reload()
  await expect(sentence(page)).toHaveText(answer)
  await expect(view(page).getByRole('button', { name: '饮食宴客盘' })).toBeVisible()
})

test('what is understood is asked about no more, though there is no topic for it', async ({ page }) => {
  await start(page, `${PAGES.divination}?method=number`)
  await castByNumbers(page, '电脑开不了机')
  // This wait comes first because `toBeHidden` also passes for what hasn't been drawn yet.
  await expect(view(page).getByRole('button', { name: '东西坏了' })).toBeVisible()
  await expect(view(page).getByRole('group', { name: '问的是这个吗？' })).toBeHidden()
})

test('a board rests on another line for another topic, and on whose love it is', async ({ page }) => {
  await castNow(page, '能录用吗', '事业前程盘')
  // The board is taken before the topic changes, since the same record holds the new one
  // afterwards.
  const { pan } = await stored(page)
  await view(page).getByRole('button', { name: '事业前程盘' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '婚恋感情盘' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '女占' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
  const after = await stored(page)
  expect(after).toMatchObject({ meta: { categoryId: 'hunyin', gender: 'female' }, pan: { yongShenTargets: ['官鬼'] } })
  // Only what the cast itself decided is compared, as the rest of a row may follow the topic. A
  // row with `yang: true, moving: false` becomes `[true, false]`.
  const linesOf = (board: unknown) => (board as { rows: { yang: boolean; moving: boolean }[] }).rows.map(({ yang, moving }) => [yang, moving])
  expect(linesOf(after.pan)).toEqual(linesOf(pan))
})

test('whoever says that he is safe sees his reading, and isn’t asked again', async ({ page }) => {
  await castNow(page, '老公又打我了')
  await expect(sentence(page)).toContainText('打110')
  await expect(view(page).locator('.pan-board')).toHaveCount(0)
  await view(page).getByRole('button', { name: '我没有危险，看这一卦' }).click()
  await expect(view(page).locator('.pan-board')).toBeVisible()
  await page.reload()
  await expect(view(page).locator('.pan-board')).toBeVisible()
  // Names match in part, so this also covers the longer label that was tapped above.
  await expect(view(page).getByRole('button', { name: '我没有危险' })).toHaveCount(0)
  await expect(sentence(page)).not.toContainText('打110')
})

test('above the help nobody is wished a pleasant reading', async ({ page }) => {
  await start(page, `${PAGES.divination}?method=number`)
  await castByNumbers(page, '老公又打我了')
  await expect(sentence(page)).toContainText('打110')
  await expect(view(page).getByText('如你心意')).toHaveCount(0)
  await view(page).getByRole('button', { name: '我没有危险，看这一卦' }).click()
  await expect(view(page).getByText('如你心意')).toBeVisible()
})

test('what a reading begins with stays with it, and the next one begins with something else', async ({ page }) => {
  const sentences: string[] = []
  for (let cast = 0; cast < 3; cast++) {
    await start(page, `${PAGES.divination}?method=number`)
    await castByNumbers(page, '灰的好不好')
    sentences.push(await sentence(page).innerText())
    // The next cast waits until this record says what its reading began with.
    await expect.poll(async () => (await stored(page)).begun).toMatch(/^counsel 雷火丰 \d/)
  }
  // A set drops duplicates: two equal sentences among the three would leave a size of 2.
  expect(new Set(sentences).size).toBe(3)
  await page.reload()
  await expect(sentence(page)).toHaveText(sentences[2]!)
})
