/*
 * Checks that readings, stars and the theme follow the account from phone to phone. A phone is a
 * browser context with its own storage, and what one of them saves reaches another through the
 * service. Tests therefore wait with isSaved before they move on where the next step depends on
 * the upload, and use finds where a phone has to hear of something first.
 */
import { type Browser, type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { castByNumbers, skipGuides, start, startSignedIn, view } from './steps'

const tap = (page: Page, name: string) => view(page).getByRole('button', { name }).click()

/** Each has a store of its own. */
async function newPhone(browser: Browser) {
  const page = await (await browser.newContext()).newPage()
  await skipGuides(page)
  return page
}

const signOut = async (page: Page) => {
  // The manifest has the same origin, so its page reaches the same storage, but no app runs there
  // that could write the keys back while they are removed.
  await page.goto('/manifest.webmanifest')
  await page.evaluate(() => ['vlmq_token', 'currentUser'].forEach((key) => localStorage.removeItem(key)))
}

async function cast(page: Page, question: string) {
  await start(page, `${PAGES.divination}?method=number`)
  await castByNumbers(page, question)
  await expect(page).toHaveTitle('排盘结果')
}

/** Phones hear of each other only after some rest: opens the history until it has come. */
const finds = (page: Page, question: string, address: string = PAGES.history) =>
  expect(async () => {
    // Each attempt opens the page again, as toPass repeats the whole block, and gives the text 20
    // seconds to appear.
    await start(page, address)
    await expect(view(page).getByText(question)).toBeVisible({ timeout: 20_000 })
  }).toPass()

/**
 * Searches the recorded uploads as one JSON text, so a fragment such as a key with its value will
 * do.
 */
const isSaved = (service: ReturnType<typeof serviceAt>, { username }: { username: string }, text: string) =>
  expect.poll(async () => JSON.stringify(await service.calls({ path: 'POST /api/apps/data', for: username }))).toContain(text)

const storedTexts = (page: Page) => page.evaluate(() => JSON.stringify({ ...localStorage }))

test('two phones with one account have the same readings, stars and theme', async ({ browser, baseURL }) => {
  const service = serviceAt(baseURL!)
  const anna = await service.register()
  // The account owns this theme from the start, so the first phone can choose it without having to
  // unlock it.
  await service.call('POST /api/apps/data', { app_id: 'vlmq', key: 'biz', data: { monthlySkinData: { claimedDays: [3], openedBoxes: [3], collectedSkins: [{ key: 'muMint' }] } } }, anna.token)
  const [here, there] = [await newPhone(browser), await newPhone(browser)]
  await startSignedIn(here, anna)
  await cast(here, '能换工作吗')
  await tap(here, '收藏')
  await start(here, PAGES.profile)
  await tap(here, '主题换肤')
  const theme = here.locator('.sheet').getByRole('button', { name: '薄荷清新' })
  await expect(theme).not.toContainText('拾色之旅解锁')
  await theme.click()
  // The second phone can't take over the theme before it has been uploaded.
  await isSaved(service, anna, '"theme":"muMint"')

  await startSignedIn(there, anna)
  await finds(there, '能换工作吗', `${PAGES.history}?tab=favorite`)
  await expect(there.locator('html')).toHaveClass(/theme-muMint/)
  await cast(there, '何时动身')
  await finds(here, '何时动身')
})

test('somebody else on the same phone finds nothing of the one before, who finds everything again', async ({ browser, baseURL }) => {
  const service = serviceAt(baseURL!)
  const [anna, bert] = [await service.register(), await service.register()]
  const page = await newPhone(browser)
  await startSignedIn(page, anna)
  await cast(page, '能换工作吗')
  // Signing in as somebody else empties the phone of this reading, so it has to be in the account
  // by then.
  await isSaved(service, anna, '能换工作吗')

  await signOut(page)
  await startSignedIn(page, bert)
  expect(await storedTexts(page)).not.toContain('能换工作吗')
  await signOut(page)
  await startSignedIn(page, anna)
  await finds(page, '能换工作吗')
})

test('a guest takes his readings along to those that his account has, and clearing the phone loses none', async ({ browser, baseURL }) => {
  const anna = await serviceAt(baseURL!).register()
  const [old, page] = [await newPhone(browser), await newPhone(browser)]
  await startSignedIn(old, anna)
  await cast(old, '何时动身')
  // This reading is cast as a guest and joins the account's own when the same phone signs in.
  await cast(page, '能换工作吗')
  await startSignedIn(page, anna)
  for (const question of ['何时动身', '能换工作吗']) await finds(page, question)
  await finds(old, '能换工作吗')

  await start(page, PAGES.profile)
  await tap(page, '清除历史记录')
  await page.getByRole('button', { name: '确认清除' }).click()
  await expect(page.getByText('已清除历史记录')).toBeVisible()
  // Proves that the phone itself is empty, so what is found afterwards has come back from the
  // account.
  expect(await storedTexts(page)).not.toContain('能换工作吗')
  for (const question of ['何时动身', '能换工作吗']) await finds(page, question)
})
