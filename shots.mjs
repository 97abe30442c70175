import { chromium } from '@playwright/test'
import { findChromium } from '/work/wt/meihua/scripts/chromium.mjs'
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] })
const url = 'http://127.0.0.1:5199/'
const SEEN = { privacyAgreed: 'true', divination_guide_completed: 'true', meihua_result_guide_v3: 'true' }
const LONG = { 'zh-CN': '我们公司最近在裁员，领导私下找我谈话，说愿意给一笔补偿让我主动走，可是我房贷还有二十年，孩子明年上小学，我该不该接受这个条件，还是再等一等看看情况？', 'en-US': 'My company is laying people off and my boss offered me a package if I leave on my own. I have twenty years left on the mortgage and a child who starts school next year. Should I take it, or wait?' }
for (const [locale, urgent] of [['zh-CN', '我胸口痛，喘不过气'], ['en-US', 'My chest hurts and I can’t breathe']]) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale, hasTouch: true, serviceWorkers: 'block', permissions: ['clipboard-read', 'clipboard-write'] })
  await context.addInitScript((r) => Object.entries(r).forEach(([k, v]) => localStorage[k] ??= v), SEEN)
  const page = await context.newPage()
  const cast = async (question, n1, n2, matter) => {
    await page.goto(url + '#/pages/divination/divination?method=number'); await page.reload(); await page.waitForTimeout(1200)
    await page.locator('textarea').first().fill(question)
    if (matter) await page.locator('.card button').nth(matter - 1).click()
    const nums = page.locator('.numbers input'); await nums.nth(0).fill(n1); await nums.nth(1).fill(n2)
    await page.screenshot({ path: `/tmp/meihua/${locale}-form.png`, fullPage: false })
    await page.locator('.dock .button').click(); await page.locator('dialog .button').last().click(); await page.waitForTimeout(2500)
  }
  await cast(LONG[locale], '78', '214', 4)
  await page.screenshot({ path: `/tmp/meihua/${locale}-result.png` })
  const height = await page.evaluate(() => Math.max(...[...document.querySelectorAll('.view, .page')].map((e) => e.scrollHeight)))
  await page.setViewportSize({ width: 390, height: Math.min(5000, height) }); await page.waitForTimeout(500)
  await page.screenshot({ path: `/tmp/meihua/${locale}-whole.png` })
  await page.setViewportSize({ width: 390, height: 844 })
  await page.locator('.actions button').first().click(); await page.waitForTimeout(800)
  console.log(locale, '\n', (await page.evaluate(() => navigator.clipboard.readText())).slice(0, 700))
  await cast(urgent, '8', '8')
  await page.screenshot({ path: `/tmp/meihua/${locale}-urgent.png` })
  await page.goto(url + '#/package-other/pages/history/history'); 
  await context.close()
}
await browser.close()
