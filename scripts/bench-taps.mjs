import { readFileSync } from 'node:fs'

/** Time for code and texts of the next pages to arrive, as they do while somebody reads. */
const REST = 2500
/** Until a page or a sheet that was opened on the way lies still. */
const SETTLING = 500
/** From the first touch of a finger until it lifts. */
const TOUCH = 60
const READINGS = 100

const SEEN = ['privacyAgreed', 'divination_guide_completed', 'liuyao_guide_v3', 'meihua_result_guide_v3', 'liuyao_result_guide_v3']
const { home, learn, mascotHouse, profile, divination, liuyao, history, gua64Overview } = Object.fromEntries(
  [...readFileSync(new URL('../src/core/pages.ts', import.meta.url), 'utf8').matchAll(/(\w+): '(\w[\w/-]+)'/g)].map(([, name, path]) => [name, `#/${path}`]),
)

const view = (page) => page.locator('.view:not(.covered)')
const button = (page, name) => view(page).getByRole('button', { name })

async function fillNumbers(page) {
  await page.getByLabel('所问何事').fill('能换工作吗')
  await page.getByLabel('第一个数字').fill('12')
  await page.getByLabel('第二个数字').fill('35')
}

async function beginCast(page) {
  await fillNumbers(page)
  await page.getByRole('button', { name: '开始排盘' }).click()
}

async function writeLines(page) {
  await page.getByLabel('所问何事').fill('能换工作吗')
  for (const line of await page.getByRole('radio', { name: '少阳' }).all()) await line.click()
}

async function openReading(page) {
  await view(page).locator('.reading').first().click()
  await page.waitForTimeout(REST)
}

/** Somebody who is signed in, with a pet that can grow. */
async function keepPet(page) {
  const pet = { level: 8, qiYun: 100, unlocked: true, formIndex: 2, lastMaxForm: 2, slots: { lingguang: 'lingguang_yuehua', ruixiang: 'ruixiang_yinghuo' } }
  const game = { qiYun: { balance: 500 }, mascots: { tuan: pet }, ownedItems: Object.values(pet.slots) }
  const session = { vlmq_token: 'x', currentUser: { uid: 'u', id: 'u', username: 'u' }, bizCloudActiveAccount: 'u', velmora_exchanges: { biz: { at: 1 } } }
  const records = { ...session, hasSelectedMascot: true, hasEnteredMascotHouse: true, newbieGiftClaimed: true, mascotData: game }
  await page.evaluate((given) => Object.entries(given).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), records)
  await page.reload()
  await page.waitForTimeout(REST)
}

const SHEET_TEXT = ':is(dialog, [role="dialog"]) h3'

/** Where one is, what is tapped, the last thing to come on the first screen of the answer, and what is done before. */
const TAPS = [
  ['profile tab', home, (page) => page.getByRole('link', { name: '我的' }), '.guest'],
  ['Meihua casting', home, (page) => view(page).locator('.cast'), '.question'],
  ['result of a Meihua cast', `${divination}?method=number`, (page) => page.getByRole('button', { name: '跳过动画' }), '.trio .hexagram', beginCast],
  ['Liuyao page', home, (page) => view(page).locator('.cast'), '.stage', (page) => page.getByRole('tab', { name: '六爻' }).click()],
  ['Liuyao by hand: result', `${liuyao}?manual=1`, (page) => page.getByRole('button', { name: '成 卦' }), '.pan-board', writeLines],
  [`history with ${READINGS} readings`, profile, (page) => button(page, '排盘历史'), '.reading'],
  ['a reading of the history', history, (page) => view(page).locator('.reading').first(), '.trio .hexagram'],
  ['star in the history', history, (page) => view(page).locator('.star').first(), '.star[aria-pressed="true"]'],
  ["a hexagram's sheet", history, (page) => view(page).locator('.trio .name').first(), SHEET_TEXT, openReading],
  ["a trigram's sheet", history, (page) => view(page).locator('.trio .part').first(), SHEET_TEXT, openReading],
  ['learn tab', home, (page) => page.getByRole('link', { name: '学习' }), '.emblems'],
  ['the classic book', learn, (page) => button(page, '梅花易数').first(), '.passage'],
  ['a long chapter', learn, (page) => button(page, '二十三、占例'), '.fold + .fold + .fold', (page) => button(page, '梅花易数').first().click()],
  ['a volume of the book', learn, (page) => button(page, '卷二'), '.shelf:has(.spine:nth-child(2)[aria-current="true"]) ~ .fold', (page) => button(page, '梅花易数').first().click()],
  ['the list of hexagrams', learn, (page) => button(page, '六十四卦'), '.row .hexagram'],
  ['the 64 hexagrams', learn, (page) => button(page, '六十四卦综述'), '.rules', (page) => button(page, '六十四卦').click()],
  ["a hexagram's texts", gua64Overview, (page) => view(page).locator('.grid button').nth(5), '.classic'],
  ['the eight trigrams', learn, (page) => button(page, '八卦万物类象综述'), '.grid .trigram', (page) => button(page, '八卦类象').click()],
  ['mascot house', profile, (page) => page.getByRole('link', { name: '灵宠屋' }), '.scene', keepPet],
  ['a meal for the pet', mascotHouse, (page) => button(page, '灵气露珠'), '.toast', keepPet],
  ['gear for the pet', mascotHouse, (page) => button(page, '月华清辉'), 'dialog .thing', keepPet],
  ['the pet itself', mascotHouse, (page) => button(page, '巨大团团'), '.resident .picture[class*=" "]', keepPet],
  ['time zones', profile, (page) => button(page, '时间基准'), '.zones .row'],
]

/**
 * Runs in the page: says how long after the finger's lift the first sign of an answer has been painted, as the head of a new page or the mark
 * of another tab, and how long until the first screen stands.
 */
function watchTap(answer) {
  const times = []
  const isShown = (element) => element.checkVisibility({ visibilityProperty: true })
  const isSeen = () => [...document.querySelectorAll(answer)].some(isShown)
  /** What lies on top. It is asked before the tap, which the question would hold up. */
  const top = () => [...document.querySelectorAll('.view:not(.covered), dialog')].findLast(isShown).className
  const topBefore = top()
  const listen = ({ timeStamp, target }) => {
    const tapped = target.closest('button, a')
    const mark = () => tapped.cloneNode().outerHTML
    const markBefore = mark()
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data: isWhole }) => {
      times.push(performance.now() - timeStamp)
      if (isWhole) console.log('answered', times[0], times.at(-1))
    }
    let isAnswered = false
    function look() {
      const isWhole = isSeen()
      if (isWhole || (!isAnswered && (mark() !== markBefore || top() !== topBefore))) {
        isAnswered = true
        port2.postMessage(isWhole)
      }
      if (!isWhole) requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  }
  addEventListener('pointerup', listen, { capture: true, once: true })
}

async function tap(page, session, target) {
  await target.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const { x, y, width, height } = await target.boundingBox()
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }] })
  await page.waitForTimeout(TOUCH)
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

async function newPhone(browser, records) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'zh-CN', serviceWorkers: 'block' })
  await context.addInitScript((given) => Object.assign(localStorage, given), records)
  return context.newPage()
}

/** What a phone remembers after a hundred readings. */
async function makeRecords(browser, url) {
  const seen = Object.fromEntries(SEEN.map((flag) => [flag, 'true']))
  const page = await newPhone(browser, seen)
  await page.goto(`${url}${divination}?method=number`)
  await beginCast(page)
  await page.getByRole('button', { name: '跳过动画' }).click()
  await page.locator('.trio .hexagram').first().waitFor()
  const [reading] = JSON.parse(await page.evaluate(() => localStorage.velmora_history))
  await page.context().close()
  const readings = Array.from({ length: READINGS }, (_, i) => ({ ...reading, id: `${reading.id}${i}`, createTime: reading.createTime - i * 60_000 }))
  // What is known needs no celebration over the page.
  const unlockedAchievements = JSON.stringify(['first_mascot', 'history_10', 'history_50'])
  return { ...seen, unlockedAchievements, velmora_history: JSON.stringify(readings) }
}

/** One tap in a fresh browser profile: ms until the first sign, and until the first screen stands. */
async function measureTap(browser, url, records, slower, [, address, target, answer, prepare]) {
  const page = await newPhone(browser, records)
  await page.goto(url + address)
  await view(page).locator('h1').first().waitFor()
  await page.waitForTimeout(REST)
  await prepare?.(page)
  await page.waitForTimeout(SETTLING)
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
  const answered = page.waitForEvent('console', (message) => message.text().startsWith('answered'))
  await page.evaluate(watchTap, answer)
  await tap(page, session, target(page))
  const [, sign, whole] = (await answered).text().split(' ').map(Number)
  await page.context().close()
  return { sign, whole }
}

/** Yields the name of each tap with its times. */
export async function* measureTaps(browser, url, { runs, slower, only = '' }) {
  const records = await makeRecords(browser, url)
  for (const step of TAPS.filter(([name]) => name.includes(only))) {
    const times = []
    for (let run = 0; run < runs; run++) times.push(await measureTap(browser, url, records, slower, step))
    yield [step[0], times]
  }
}
