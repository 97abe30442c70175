import type { Page } from '@playwright/test'

/** The build that the journeys see. What is published lies elsewhere. */
export const BUILT = 'node_modules/.cache/journeys'

/** The page that is seen. Those that it covers are kept alive beneath it. */
export const view = (page: Page) => page.locator('.view:not(.covered)')

/** On the casting page: from the question to the result of two numbers, 雷火丰 with its fifth line moving. */
export async function castByNumbers(page: Page, question = '能换工作吗') {
  await page.getByLabel('所问何事').fill(question)
  await page.getByLabel('第一个数字').fill('12')
  await page.getByLabel('第二个数字').fill('35')
  await view(page).getByRole('button', { name: '开始排盘' }).click()
  await page.getByRole('button', { name: '跳过动画' }).click()
}
