/*
 * Tests casting by numbers and by chance, from the form and its guides to the reading that is
 * handed over. The result page takes the handed value at once, so the tests catch it at the moment
 * it is written instead of looking it up afterwards. Around this they check what belongs to the
 * user and what to the guide's example, and they read the history to see whether a cast has been
 * kept.
 */
import { type Page, expect, test } from '@playwright/test'
import { PAGES } from '../src/core/pages'
import { castByNumbers, remember, skipGuides, topic, view } from './steps'

const casting = '/#/pages/divination/divination'
const history = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('velmora_history') ?? '[]'))

/** What the casting page hands to the result page, which takes it at once. */
const handOver = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<{ id: string; benGua: { name: string }; bianGua: { name: string }; isGuideSample?: boolean }>((resolve) => {
        const write = Storage.prototype.setItem
        Storage.prototype.setItem = function (key, value) {
          // A promise settles once, so just the first reading counts, however many are written
          // later.
          if (key === 'current_divination_result') resolve(JSON.parse(value))
          write.call(this, key, value)
        }
      }),
  )

test('two numbers become a reading that is kept and shown', async ({ page }) => {
  await skipGuides(page)
  await page.goto(`${casting}?method=number`)
  await expect(page).toHaveTitle('数字排盘')
  await expect(page.getByRole('button', { name: '请选择事项或输入问题' })).toBeDisabled()
  await page.getByLabel('所问何事').fill('能换工作吗')
  await page.getByRole('button', { name: '开始排盘' }).click()
  // Stays beside the finger until it is mended.
  await page.getByLabel('第一个数字').fill('12')
  // A message that fades by itself would be gone after this pause. It has to stay while one number
  // is still missing and go once both are there.
  await page.waitForTimeout(2000)
  await expect(page.getByRole('alert')).toHaveText('请输入两个数字')
  await page.getByLabel('第二个数字').fill('35')
  await expect(page.getByRole('alert')).toBeHidden()
  const handedOver = handOver(page)
  // The second click must not cast again; the history below has to hold exactly one entry with the
  // same id.
  await page.getByRole('button', { name: '开始排盘' }).dblclick()
  await page.getByRole('button', { name: '跳过动画' }).click()

  const reading = await handedOver
  // By the usual reckoning 12 leaves 4 when divided by 8, the trigram 震 above, and 35 leaves 3, 离
  // below: 雷火丰. The sum 47 leaves 1 × 5 when divided by 6, so the fifth line turns and 震 becomes
  // 兑: 泽火革.
  expect([reading.benGua.name, reading.bianGua.name]).toEqual(['雷火丰', '泽火革'])
  await expect(page).toHaveURL(/package-result\/pages\/result\/result/)
  expect(await history(page)).toMatchObject([{ id: reading.id, question: '能换工作吗', method: 'meihua' }])
})

test('the tour leads a newcomer to a first reading', async ({ page }) => {
  await page.goto(`${casting}?method=number&fromGuide=true`)
  const guide = page.getByRole('dialog')
  await expect(guide).toContainText('梅花排盘台，到啦')
  for (const title of ['俺已经帮你选好事项啦', '数字也替你准备好了', '最后一步，交给团团']) {
    await guide.getByRole('button', { name: '下一步' }).click()
    await expect(guide).toContainText(title)
  }
  const handedOver = handOver(page)
  await guide.getByRole('button', { name: '开始第一次梅花排盘' }).click()
  // The flag marks the reading as the guide's example; a reading the user asks for himself, as in
  // the next test, has no such property.
  expect(await handedOver).toMatchObject({ benGua: { name: '离为火' }, divinationType: 'qiucai', isGuideSample: true })
  expect(await page.evaluate(() => localStorage.getItem('divination_guide_completed'))).toBe('true')
})

test('whoever skips the tour asks his own question, and no other guide comes', async ({ page }) => {
  // An unfinished entry from before, which must be back in the fields after the tour is skipped,
  // in place of the tour's own numbers.
  await remember(page, { meihua_draft: { question: '', num1: '7', num2: '21' } })
  await page.goto(`${casting}?method=number&fromGuide=true`)
  const guide = page.getByRole('dialog')
  await expect(guide).toContainText('梅花排盘台，到啦')
  await guide.getByRole('button', { name: '跳过引导' }).click()
  await expect(page.getByLabel('第二个数字')).toHaveValue('21')
  await expect(guide).toBeHidden()
  const handedOver = handOver(page)
  await castByNumbers(page)
  expect(await handedOver).not.toHaveProperty('isGuideSample')
  await expect(page).toHaveTitle('排盘结果')
  await page.goto('/#/pages/liuyao/liuyao')
  await expect(page).toHaveTitle('六爻摇卦')
  // A check for no dialog passes at once, so a guide that opens a little late would slip through
  // without this pause.
  await page.waitForTimeout(800)
  await expect(guide).toHaveCount(0)

  // The help page keeps them.
  await page.goto(`/#/${PAGES.guide}`)
  await view(page).getByRole('button', { name: '六爻摇卦' }).click()
  await expect(guide).toContainText('六爻')
})

test('the example of the introduction gives way to what the user asks', async ({ page }) => {
  await page.goto(`${casting}?method=number`)
  const guide = page.getByRole('dialog')
  await guide.getByRole('button', { name: '下一步' }).click()
  await guide.getByRole('button', { name: '我知道了' }).click()
  const money = topic(page, '个人财运盘')
  await expect(money).toHaveAttribute('aria-pressed', 'true')
  // Typing a question of one's own takes back the whole example: the topic is released, the
  // numbers are emptied and a notice says so.
  await page.getByLabel('所问何事').fill('周末适合搬家吗')
  await expect(money).toHaveAttribute('aria-pressed', 'false')
  await expect(page.getByLabel('第一个数字')).toHaveValue('')
  await expect(page.getByText('俺先收回啦')).toBeVisible()
  // From this tap on the topic is the user's choice, and a further change of the question must
  // leave it alone.
  await money.click()
  await page.getByLabel('所问何事').fill('工资会涨吗')
  await expect(money).toHaveAttribute('aria-pressed', 'true')
})

test('a long question sees how much room is left before the field takes no more', async ({ page }) => {
  await skipGuides(page)
  await page.goto(`${casting}?method=number`)
  await page.getByLabel('所问何事').fill('能换工作吗')
  await expect(view(page).getByText('/ 200')).toBeHidden()
  // Five characters times 36 make 180, near enough to the limit of 200 for the counter to appear;
  // with five characters it stays hidden.
  await page.getByLabel('所问何事').fill('能换工作吗'.repeat(36))
  await expect(view(page).getByText('180 / 200')).toBeVisible()
})

test('the way back leads from the ceremony to the form, and nothing has been cast', async ({ page }) => {
  await skipGuides(page)
  await page.goto(`${casting}?method=random`)
  await page.getByLabel('所问何事').fill('能换工作吗')
  await page.getByRole('button', { name: '开始排盘' }).click()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: '跳过动画' })).toBeHidden()
  await expect(page.getByLabel('所问何事')).toHaveValue('能换工作吗')
  // The cast is written down when the ceremony ends, not when it starts, so leaving it early keeps
  // the history empty and the question in the form.
  expect(await history(page)).toEqual([])
})
