/*
 * Checks that readings, tosses and half-filled forms outlive reloads, trips to other pages, closed
 * tabs, a full store and a result page that fails to load. The two cast helpers bring about a
 * reading by either method, and loops run the same tests over both. Many tests read or write
 * localStorage directly, to set up a state or to compare what was kept with what is shown. Tabs of
 * one context share that store, which several tests build on.
 */
import { type Page, expect, test } from '@playwright/test'
import { castByNumbers, skipGuides, view, topic } from './steps'

test.beforeEach(({ page }) => skipGuides(page))

async function castMeihua(page: Page) {
  await page.goto('/#/pages/divination/divination?method=number')
  await castByNumbers(page)
}

async function castLiuyao(page: Page) {
  await page.goto('/#/pages/liuyao/liuyao?manual=1')
  await page.getByLabel('所问何事').fill('能换工作吗')
  // all() takes the radios that are there at that moment and doesn't wait; the fill before it
  // makes sure that the form stands. Young yang in each line gives a hexagram without moving
  // lines.
  for (const line of await page.getByRole('radio', { name: '少阳' }).all()) await line.click()
  await page.getByRole('button', { name: '成 卦' }).click()
}

// The const assertion keeps each pair a tuple, so that cast is typed as a function and not as a
// string or a function.
for (const [method, cast] of [['Meihua', castMeihua], ['Liuyao', castLiuyao]] as const) {
  test(`a ${method} reading is found again wherever one comes from`, async ({ page, context }) => {
    await cast(page)
    // Takes the page as an argument, because the last check looks at a second tab.
    const isThere = async (where: Page) => {
      await expect(where).toHaveURL(/result\?id=div_/)
      await expect(view(where).getByText('能换工作吗')).toBeVisible()
    }
    await isThere(page)
    await page.reload()
    await isThere(page)

    await view(page).getByRole('button', { name: '首页', exact: true }).click()
    await page.goto('/#/package-mascot/pages/history/history')
    await view(page).getByRole('button', { name: '能换工作吗' }).click()
    await isThere(page)
    await page.goBack()
    await expect(page).toHaveTitle('排盘历史')
    await page.goForward()
    await isThere(page)

    // The new tab shares the store but not the memory of the first, so the address alone must lead
    // to the reading.
    const link = await context.newPage()
    await link.goto(page.url())
    await isThere(link)
  })

  test(`a ${method} reading opens in a full store`, async ({ page }) => {
    await cast(page)
    // Waits for the reading before the store is filled, since it could not be saved afterwards.
    await expect(view(page).getByText('能换工作吗')).toBeVisible()
    await page.evaluate(() => {
      // Starts with strings of 4194304 characters and repeats a size for as long as it fits. Each
      // refusal halves it, down to 1 and then to 0, which ends the loop. By then not even one
      // character under a new key finds room. n grows before setItem throws, so no filler
      // overwrites another.
      for (let size = 2 ** 22, n = 0; size >= 1; ) {
        try {
          localStorage.setItem(`filler${n++}`, 'x'.repeat(size))
        } catch {
          size = Math.floor(size / 2)
        }
      }
    })
    await page.goto('/#/package-mascot/pages/history/history')
    await page.reload()
    await view(page).getByRole('button', { name: '能换工作吗' }).click()
    await expect(page).toHaveURL(/result\?id=div_/)
    await expect(view(page).getByText('能换工作吗')).toBeVisible()
  })
}

test('a reading that is not there says so, leads on, and shows itself when it comes', async ({ page }) => {
  await castMeihua(page)
  await expect(page).toHaveURL(/id=div_/)
  // Keeps the raw text, so that the second tab can later put back exactly what was there.
  const history = await page.evaluate(() => localStorage.getItem('velmora_history')!)
  await page.evaluate(() => localStorage.removeItem('velmora_history'))
  await page.reload()
  await expect(page.getByRole('alert')).toContainText('它不在这台设备上')
  // A storage event reaches the other documents of an origin, not the one that wrote. The write
  // therefore has to come from a second tab for the first to hear of it.
  const other = await page.context().newPage()
  await other.goto('/#/pages/index/index')
  await other.evaluate((text) => localStorage.setItem('velmora_history', text), history)
  await expect(view(page).getByText('能换工作吗')).toBeVisible()

  await page.goto('/#/package-result/pages/liuyao-result/liuyao-result?id=div_none')
  await view(page).getByRole('button', { name: '起一卦' }).click()
  await expect(page).toHaveTitle('六爻摇卦')
})

test('what another part hands over is found again, too', async ({ page }) => {
  await castLiuyao(page)
  await expect(page).toHaveURL(/id=div_/)
  await page.evaluate(() => {
    const [{ pan, meta }] = JSON.parse(localStorage.getItem('velmora_history')!)
    // A question of its own tells the handed-over reading from the one that is already in the
    // history.
    localStorage.setItem('liuyao_pan_result', JSON.stringify({ pan, meta: { ...meta, question: '何时动身' } }))
  })
  // The address carries no id, so the page has to take the reading from the key just written.
  await page.goto('/#/package-result/pages/liuyao-result/liuyao-result')
  await expect(view(page).getByText('何时动身')).toBeVisible()
  await page.reload()
  await expect(view(page).getByText('何时动身')).toBeVisible()
})

test('three tosses survive the way back and a reload, and nobody tosses them again', async ({ page }) => {
  const toss = (name: string) => view(page).getByRole('button', { name }).click()
  // The count is of lines already tossed: 1 after the first toss, not 5.
  const isLeft = (count: number) => expect(view(page).getByText(`第 ${count} / 6 爻`)).toBeVisible()
  await page.goto('/#/pages/index/index')
  await page.getByRole('tab', { name: '六爻纳甲' }).click()
  await page.getByRole('button', { name: '六爻摇卦' }).click()
  await page.getByLabel('所问何事').fill('能换工作吗')
  await toss('摇 第一爻')
  await isLeft(1)
  await toss('摇 第 2 爻')
  await isLeft(2)
  await toss('摇 第 3 爻')
  // The third coins are still in the air.
  await expect(view(page).getByRole('button', { name: '摇卦中' })).toBeVisible()
  await page.goBack()
  await expect(page).toHaveTitle(/^Velmora国学/)
  await page.getByRole('button', { name: '六爻摇卦' }).click()
  // The third line counts although the page was left during its animation.
  await isLeft(3)
  await page.reload()
  await isLeft(3)
  await expect(page.getByLabel('所问何事')).toHaveValue('能换工作吗')
  // With lines already tossed, the other ways to cast are withdrawn.
  await expect(view(page).getByRole('button', { name: '手动装卦' })).toBeHidden()
  await expect(view(page).getByRole('button', { name: '时间起卦' })).toBeHidden()

  // Read before the remaining lines are tossed, so that the first three can be compared with the
  // finished board.
  const lines = await page.evaluate(() => JSON.parse(localStorage.getItem('liuyao_draft')!).tossed as number[])
  await toss('自动摇完')
  await page.getByRole('button', { name: '跳过动画' }).click()
  await expect(page).toHaveURL(/liuyao-result\?id=div_/)
  const rows = await page.evaluate(() => JSON.parse(localStorage.getItem('velmora_history')!)[0].pan.rows as { pos: number; yang: boolean; moving: boolean }[])
  // Turns each row back into the sum of its coins: 9 for moving yang, 6 for moving yin, 7 for
  // resting yang, 8 for resting yin. Sorting by pos puts the rows in the order of the tosses.
  const cast = rows.sort((a, b) => a.pos - b.pos).map(({ yang, moving }) => (moving ? (yang ? 9 : 6) : yang ? 7 : 8))
  expect(cast.slice(0, 3)).toEqual(lines)

  // Once the board is made the draft is spent, and the form starts empty.
  await page.goto('/#/pages/liuyao/liuyao')
  await expect(view(page).getByRole('button', { name: '摇 第一爻' })).toBeVisible()
  await expect(view(page).getByLabel('所问何事')).toHaveValue('')
})

test('six lines whose board was never made get it later, for the day on which they fell', async ({ page }) => {
  // Counted from the bottom, 7, 9, 7 are three yang lines and 6, 8, 8 three yin ones: heaven
  // below, earth above, which is 地天泰.
  const draft = { question: '能换工作吗', matter: 'qiuming', tossed: [7, 9, 7, 6, 8, 8], tossedAt: Date.parse('2026-03-05T14:20:00+08:00') }
  // The script runs at each document load. Assigning just where nothing is stored keeps it from
  // replacing a draft that the app has changed.
  await page.addInitScript((given) => (localStorage.liuyao_draft ??= JSON.stringify(given)), draft)
  await page.goto('/#/pages/liuyao/liuyao')
  await expect(page).toHaveURL(/liuyao-result\?id=div_/)
  const [record] = await page.evaluate(() => JSON.parse(localStorage.getItem('velmora_history')!))
  // The date must be that of tossedAt, not the day on which the test runs.
  expect(record).toMatchObject({ question: '能换工作吗', benGua: { name: '地天泰' }, calendar: { castCivil: { year: 2026, month: 3, day: 5 } } })
  // Polled, because the draft may go a moment after the address has changed.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('liuyao_draft'))).toBeNull()
})

test('a casting form survives a trip to the settings and a reload, until it is cast', async ({ page }) => {
  const form = '/#/pages/divination/divination?method=selectTime'
  const isFilled = async () => {
    await expect(view(page).getByLabel('所问何事')).toHaveValue('能换工作吗')
    await expect(topic(page, '事业前程盘')).toHaveAttribute('aria-pressed', 'true')
    await expect(view(page).getByText('当地 2026年3月8日 12:30')).toBeVisible()
  }
  await page.goto(form)
  await page.getByLabel('所问何事').fill('能换工作吗')
  await topic(page, '事业前程盘').click()
  await page.getByLabel('日期').fill('2026-03-08')
  await page.getByLabel('时间').fill('12:30')
  // Only the hash changes here, so the app keeps running. The first check thus covers a way back
  // within the app, the second a fresh start.
  await page.goto('/#/pages/profile/profile')
  await expect(page).toHaveTitle('我的')
  await page.goBack()
  await isFilled()
  await page.reload()
  await isFilled()

  await page.getByRole('button', { name: '开始排盘' }).click()
  await page.getByRole('button', { name: '跳过动画' }).click()
  await expect(page).toHaveURL(/result\?id=div_/)
  await page.goto(form)
  await expect(view(page).getByLabel('所问何事')).toHaveValue('')
})

test('a reading counts for achievements once, however often it is opened', async ({ page }) => {
  // While nothing is stored the text 'null' parses to null and the result is undefined, so polling
  // can begin before the tracker exists.
  const counted = () => page.evaluate(() => JSON.parse(localStorage.getItem('hidden_achievement_tracker') ?? 'null')?.divination.total)
  await castMeihua(page)
  await expect.poll(counted).toBe(1)
  await page.reload()
  // Waits until the reading is shown again, since a second count would come with its opening;
  // reading the number earlier would prove nothing.
  await expect(view(page).getByText('能换工作吗').first()).toBeVisible()
  expect(await counted()).toBe(1)
})

// The third item is part of the path of the result page's script. Its leading slash matters:
// without it, ResultPage- would match the Liuyao script as well.
for (const [method, cast, result] of [['Meihua', castMeihua, '/ResultPage-'], ['Liuyao', castLiuyao, '/LiuyaoResultPage-']] as const) {
  test(`a ${method} reading whose page never opens is in the history once, left, closed and cast beside another`, async ({ page, context }) => {
    const isListed = async (where: Page, count: number) => {
      await where.goto('/#/package-mascot/pages/history/history')
      await expect(view(where).getByRole('button', { name: '能换工作吗' })).toHaveCount(count)
    }
    // A line so slow that nobody waits for the result page.
    await context.route((url) => url.pathname.includes(result), () => {})
    // The route handler neither answers nor passes on the request, so the result page stays
    // pending while the cast itself goes through.
    await cast(page)
    // Waits for the handover to be written; closing the tab sooner would test a cast that had not
    // finished.
    await expect.poll(() => page.evaluate(() => 'current_divination_result' in localStorage || 'liuyao_pan_result' in localStorage)).toBe(true)
    await page.close()

    const next = await context.newPage()
    await isListed(next, 1)
    // The route belongs to the context, so this result page hangs too, and its reading has to join
    // the first without replacing it.
    await cast(next)
    await isListed(next, 2)
  })
}
