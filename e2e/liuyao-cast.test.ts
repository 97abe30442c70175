/*
 * Tests casting by coins, from the question to the board that is passed on to the result page.
 * open() fixes the three things a cast depends on, the time, the falls of the coins and the
 * guest's id, and records each board written to storage; handedOver() reads that record back. With
 * those fixed, the expected hexagrams can be worked out by hand. Because the browser clock is
 * controlled, the animations move on mostly when a test runs the clock forward.
 */
import { type Page, expect, test } from '@playwright/test'
import { skipGuides, topic, view } from './steps'

interface HandOver {
  pan: { benGua: { name: string }; bianGua: { name: string }; movingPos: number[]; calendar: object; yongShenTargets: string[] }
  meta: object
}

/** Falls of the coins, toss by toss: "b" shows the back, "f" the face. */
const TOSSES = 'bbb bff bbf fff fbf fbb'

/**
 * Must come before any other visit of a test, since the clock and the init script have to be in
 * place when the app loads.
 */
async function open(page: Page, address = '') {
  await page.clock.install({ time: '2026-03-05T14:20:00+08:00' })
  await page.addInitScript((falls) => {
    // Lives in the page's window, so a full load begins with an empty list, while a change of the
    // hash keeps what is in it.
    const handedOver: unknown[] = []
    const write = Storage.prototype.setItem
    Storage.prototype.setItem = function (key, value) {
      if (key === 'liuyao_pan_result') handedOver.push(JSON.parse(value))
      // Passes the write on to the real method with the right storage as this. Without it the
      // result page would find no board.
      write.call(this, key, value)
    }
    // A guest who has his id already draws no lots for one between the tosses.
    localStorage.setItem('user_openid', '"temp_guest"')
    let coin = 0
    Object.assign(window, { handedOver })
    // Each call takes the next letter and starts over after the 18th. A "b" gives 0.2, which lands
    // on the back, and an "f" gives 0.7, the face. Any extra call of Math.random during a cast
    // would shift all the coins after it.
    Math.random = () => (falls[coin++ % falls.length] === 'b' ? 0.2 : 0.7)
  }, TOSSES.replaceAll(' ', ''))
  await page.goto(`/#/pages/liuyao/liuyao${address}`)
}

const handedOver = (page: Page) => page.evaluate(() => (window as unknown as { handedOver: HandOver[] }).handedOver)

test.describe('who knows the page', () => {
  test.beforeEach(({ page }) => skipGuides(page))

  test('a typed question finds its topic, and a tap changes it', async ({ page }) => {
    // The app catches its own errors, and logs them.
    const errors: string[] = []
    // Has to listen before the page is opened, or errors of the start would go unnoticed.
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
    await open(page)
    await page.getByLabel('所问何事').fill('她喜欢我吗')
    await expect(page.getByRole('status').filter({ hasText: '听起来问的是婚恋感情盘' })).toBeVisible()
    await expect(topic(page, '婚恋感情盘')).toHaveAttribute('aria-pressed', 'true')
    // The question has said enough: the other topics make room for the coins.
    await expect(topic(page, '谋划决策盘')).toBeHidden()
    await expect(page.getByRole('heading', { name: '未起卦' })).toBeInViewport()
    await view(page).getByRole('button', { name: '更多事项' }).click()
    await topic(page, '谋划决策盘').click()
    await expect(page.getByText('问的是：谋划决策盘')).toBeVisible()
    await expect(page.getByText('听起来问的是')).toBeHidden()
    // Lets timers that are still pending fire before the errors are counted.
    await page.clock.runFor(1000)
    expect(errors).toEqual([])
  })

  test('six tosses become the board of the question', async ({ page }) => {
    await open(page)
    await expect(page).toHaveTitle('六爻摇卦')
    await page.getByLabel('所问何事').fill('  我们能走到一起吗 ')
    await topic(page, '婚恋感情盘').click()
    await page.getByRole('button', { name: '男占' }).click()

    // Each row holds the button to press, the button that must follow and the result of the toss.
    // The number of backs decides the line: 3 is a moving yang, 2 a resting yin, 1 a resting yang
    // and 0 a moving yin.
    for (const [toss, next, news] of [
      ['摇 第一爻', '摇 第 2 爻', '3 背 → 老阳 ○（重）'],
      ['摇 第 2 爻', '摇 第 3 爻', '1 背 → 少阳 —（单）'],
      ['摇 第 3 爻', '摇 第 4 爻', '2 背 → 少阴 ⚋（拆）'],
      ['摇 第 4 爻', '摇 第 5 爻', '0 背 → 老阴 ×（交）'],
      ['摇 第 5 爻', '摇 第 6 爻', '1 背 → 少阳 —（单）'],
    ]) {
      await page.getByRole('button', { name: toss }).click()
      await page.clock.runFor(800)
      await expect(page.getByRole('button', { name: next })).toBeEnabled()
      await expect(page.getByText(news!)).toBeVisible()
    }
    await page.getByRole('button', { name: '摇 第 6 爻' }).click()
    await page.clock.runFor(800 + 500)
    await expect(page.getByText('凝卦成象')).toBeVisible()
    // The board must not be passed on while the ceremony is still running; skipping it is what
    // releases the board here.
    expect(await handedOver(page)).toEqual([])
    await page.getByRole('button', { name: '跳过动画' }).click()

    await expect(page).toHaveURL(/liuyao-result/)
    // Splits off the first board so that the rest can be checked as empty: one cast, one board.
    const [{ pan, meta }, ...more] = (await handedOver(page)) as [HandOver]
    expect(more).toEqual([])
    expect(meta).toEqual({ question: '我们能走到一起吗', categoryId: 'hunyin', categoryName: '婚恋感情盘', gender: 'male' })
    expect([pan.benGua.name, pan.bianGua.name]).toEqual(['水泽节', '泽水困'])
    expect(pan).toMatchObject({
      movingPos: [1, 4],
      yongShenTargets: ['妻财'],
      calendar: { dayGan: '戊', dayZhi: '寅', monthZhi: '寅', hourZhi: '未', tz: 'Asia/Shanghai', castCivil: { year: 2026, month: 3, day: 5 } },
    })
  })

  test('a new question gets lines of its own', async ({ page }) => {
    await open(page)
    const question = page.getByLabel('所问何事')
    const toss = async (name: string) => {
      await page.getByRole('button', { name }).click()
      await page.clock.runFor(800)
    }
    await question.fill('面试能过吗')
    await toss('摇 第一爻')
    // Adding to the question keeps the line already tossed, so the button asks for the second. A
    // different question, further down, drops the lines and starts again at the first.
    await question.fill('面试能过吗，下周二')
    await toss('摇 第 2 爻')
    await question.fill('要不要搬家')
    await expect(page.getByRole('status').filter({ hasText: '这一次从头开始' })).toBeVisible()
    await toss('摇 第一爻')
    await expect(page.getByText('第 1 / 6 爻')).toBeVisible()

    // The button leaves nothing behind; and what was tossed yesterday isn't today's.
    await page.getByRole('button', { name: '换一个问题' }).click()
    await expect(question).toHaveValue('')
    await question.fill('要不要搬家')
    await toss('摇 第一爻')
    // Moves the date to the next day without running timers. After the reload the question is
    // still there, but the toss of the day before is not.
    await page.clock.setSystemTime('2026-03-06T09:00:00+08:00')
    await page.reload()
    await expect(page.getByRole('button', { name: '摇 第一爻' })).toBeVisible()
    await expect(question).toHaveValue('要不要搬家')
  })

  test('a finger that slips away tosses nothing', async ({ page }) => {
    await open(page)
    const button = page.getByRole('button', { name: '摇 第一爻' })
    /** Presses it where it lies now, as parts that come late may move it, and slips aside by so many pixels. */
    const press = async (time: number, slip: number) => {
      await button.hover({ position: { x: 30, y: 20 } })
      // Measured after the hover, which waits until the button has stopped moving and scrolls it
      // into view. The mouse works in coordinates of the window, so an older position could miss
      // it.
      const { x, y } = (await button.boundingBox())!
      await page.mouse.down()
      await page.clock.runFor(time)
      await page.mouse.move(x + 30 + slip, y + 20)
      await page.mouse.up()
      await page.clock.runFor(1000)
    }
    // An immediate release 15 pixels aside tosses nothing, while the second press, held for 800 ms
    // with a drift of 7 pixels, does count.
    await press(0, 15)
    await expect(button).toBeEnabled()
    await press(800, 7)
    await expect(page.getByRole('button', { name: '摇 第 2 爻' })).toBeEnabled()
  })

  test('tosses are written down as the hexagram stands, two taps open one reading, and a step back leads to them', async ({ page }) => {
    await open(page, '?manual=1')
    const rows = page.getByRole('radiogroup')
    await expect(rows).toHaveCount(6)
    // The rows run from the top line down, as a hexagram is drawn, although the lines are written
    // from the bottom up.
    expect(await rows.evaluateAll((all) => all.map((row) => row.ariaLabel))).toEqual(['上爻', '五爻', '四爻', '三爻', '二爻', '初爻'])
    const write = (line: string, value: string) => page.getByRole('radiogroup', { name: line }).getByRole('radio', { name: value }).click()
    for (const line of ['初爻', '二爻', '三爻', '四爻', '五爻']) await write(line, '少阳')
    await expect(page.getByRole('button', { name: '请记满六爻' })).toBeDisabled()
    await write('上爻', '老阳')
    await page.getByRole('button', { name: '成 卦' }).dblclick()
    await expect(page).toHaveURL(/liuyao-result/)
    // The array must match in length too, so the double click has opened one reading. Six yang
    // lines are 乾为天, and the moving top line turns to yin: 泽天夬.
    expect(await handedOver(page)).toMatchObject([{ pan: { benGua: { name: '乾为天' }, bianGua: { name: '泽天夬' } } }])

    // A slip of the finger is mended without writing all of it again, also after a reload.
    await page.reload()
    await expect(page).toHaveTitle(/六爻/)
    await page.goBack()
    await expect(page.getByRole('radio', { checked: true })).toHaveCount(6)
    await write('初爻', '少阴')
    await page.getByRole('button', { name: '成 卦' }).click()
    await expect(page).toHaveURL(/liuyao-result/)
    // Again a list of one, as the reload emptied the record. The first line is now yin under five
    // yang lines, which makes 天风姤.
    expect(await handedOver(page)).toMatchObject([{ pan: { benGua: { name: '天风姤' } } }])

    // Whoever comes anew begins anew.
    await page.goto('/#/pages/index/index')
    await page.goto('/#/pages/liuyao/liuyao?manual=1')
    await expect(view(page).getByText('请记满六爻')).toBeVisible()
    await expect(view(page).getByRole('radio', { checked: true })).toHaveCount(0)
  })

  test('whoever leaves takes the cast along', async ({ page }) => {
    await open(page)
    const tossAll = page.getByRole('button', { name: '自动连摇' })
    await expect(tossAll).toBeVisible()
    // From here on time stands still between two steps, however long they take.
    await page.clock.pauseAt('2026-03-05T15:00:00+08:00')
    await tossAll.click()
    await page.clock.runFor(3000)
    await expect(page.getByText('第 2 / 6 爻')).toBeVisible()
    await page.getByRole('button', { name: '返回' }).click()
    // Two lines took up to three seconds, so ten more would be ample for the other four. If the
    // cast went on after its page was left, the address or the record would show it.
    await page.clock.runFor(10000)
    await expect(page).toHaveURL(/pages\/index\/index/)
    expect(await handedOver(page)).toEqual([])
  })
})

test('the guide shows a newcomer his first cast', async ({ page }) => {
  await open(page)
  await page.clock.runFor(400)
  const guide = page.getByRole('dialog')
  await expect(guide).toContainText('你点开六爻啦')
  for (const title of ['选事项，不是选答案', '三枚铜钱，摇六次', '摇完以后怎么看？']) {
    await guide.getByRole('button', { name: '下一步' }).click()
    await expect(guide).toContainText(title)
  }
  await guide.getByRole('button', { name: '看团团摇第一卦' }).click()
  // Long enough for all six tosses and the ceremony in one go. The coins fall as in the other
  // tests, so the board is 水泽节 again.
  await page.clock.runFor(12000)
  await expect(page).toHaveURL(/liuyao-result/)
  expect(await handedOver(page)).toMatchObject([{ pan: { benGua: { name: '水泽节' } }, meta: { categoryId: 'qiucai', question: '' } }])
  expect(await page.evaluate(() => localStorage.getItem('liuyao_guide_v3'))).toBe('true')
})
