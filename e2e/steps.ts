import { type Page, expect } from '@playwright/test'
import { PAGES } from '../src/core/pages'

/** The build that the journeys see. What is published lies elsewhere. */
export const BUILT = 'node_modules/.cache/journeys'

/** The page that is seen. Those that it covers are kept alive beneath it. */
export const view = (page: Page) => page.locator('.view:not(.covered)')

/** One of the topics on a casting page. */
export const topic = (page: Page, name: string) => view(page).locator('.matters').getByRole('button', { name })

/** Starts the app on one of its pages. Without the stop between, a running one would only change its page. */
export async function start(page: Page, address: string) {
  await page.goto('/manifest.webmanifest')
  await page.goto(`/#/${address}`)
}

/** What the phone remembers when the app starts. */
export async function remember(page: Page, records: object) {
  await page.goto('/manifest.webmanifest')
  await page.evaluate((given) => Object.entries(given).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), records)
}

/** For those who know both methods already. */
export const skipGuides = (page: Page) =>
  page.addInitScript(() => {
    for (const guide of ['divination_guide_completed', 'liuyao_guide_v3', 'meihua_result_guide_v3', 'liuyao_result_guide_v3']) localStorage.setItem(guide, 'true')
  })

interface User {
  username: string
  password: string
}

/** On the sign-in page. */
export async function signIn(page: Page, { username, password }: User) {
  await page.getByLabel('用户名、邮箱或 8 位用户编号').fill(username)
  await page.getByLabel('请输入密码（至少8位）').fill(password)
  await view(page).getByRole('button', { name: '登录', exact: true }).click()
}

/** Starts the app and signs in, which leads to the home page. */
export async function startSignedIn(page: Page, user: User) {
  await start(page, PAGES.login)
  await signIn(page, user)
  await expect(page).toHaveURL(new RegExp(`${PAGES.home}$`))
}

/** On the casting page: from the question to the result of two numbers, 雷火丰 with its fifth line moving. Without a question it is one whose topic was chosen by hand. */
export async function castByNumbers(page: Page, question?: string) {
  await page.getByLabel('所问何事').fill(question ?? '能换工作吗')
  if (!question) await topic(page, '事业前程盘').click()
  await page.getByLabel('第一个数字').fill('12')
  await page.getByLabel('第二个数字').fill('35')
  await view(page).getByRole('button', { name: '开始排盘' }).click()
  await page.getByRole('button', { name: '跳过动画' }).click()
}

/** Lines that begin with a mark, or within a Chinese or Japanese phrase, in the page that is seen. */
export const findLooseLines = () => {
  const range = document.createRange()
  const loose: string[] = []
  const texts = document.createTreeWalker(document.querySelector('.view:not(.covered)')!, NodeFilter.SHOW_TEXT)
  for (let before = { top: 0, right: 0 }; texts.nextNode(); ) {
    const { data, parentElement } = texts.currentNode as Text
    // Long Chinese texts break anywhere.
    const hasPhrases = ['ja-JP', 'zh-CN'].includes(document.documentElement.lang) && !parentElement!.closest('.prose:lang(zh)')
    for (let i = 0; i < data.length; i++) {
      range.setStart(texts.currentNode, i)
      range.setEnd(texts.currentNode, i + 1)
      const place = [...range.getClientRects()].find(({ width }) => width)
      if (!place) continue
      const isLoose = /[，。、；：！？）」”]/.test(data[i]!) || (hasPhrases && /^[\p{L}ー]{2}$/u.test(data.slice(i - 1, i + 1)))
      if (isLoose && place.top > before.top + place.height / 2 && place.right < before.right) loose.push(data)
      before = place
    }
  }
  return loose
}
