/*
 * Walks through the app in WebKit, with a `phone` that is already signed in to an account of its
 * own. The fixture registers the account, plants its token and settings in localStorage, and lets
 * the app take it over before a journey begins. The phone offers no locators, so most checks are
 * scripts that `until` repeats in the page until they return something true.
 */
import { expect, test as base } from '@playwright/test'
import { hasWebKit } from '../scripts/webkit.mjs'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { findLooseLines } from './steps'
import { openWebKit } from './webkit'

// The engine of every browser on iPhones draws and answers in its own way. These are the places where it once did.

const test = base.extend<{ phone: Awaited<ReturnType<typeof openWebKit>> }>({
  async phone({ baseURL }, use) {
    const service = serviceAt(baseURL!)
    const { token } = await service.register()
    // A failure is kept as a value, so that the lines below can tell missing libraries from all
    // else.
    const phone = await openWebKit(baseURL!).catch((error: Error) => error)
    // Playwright's own comes without the libraries that it needs.
    if (phone instanceof Error) {
      // When its condition holds, `test.skip` ends the test here, and only other failures reach
      // the `throw`.
      test.skip(/missing (dependencies|libraries)/i.test(phone.message), phone.message)
      throw phone
    }
    await phone.open(PAGES.home)
    // The reload waits for a timeout so that the script can return before its page goes away.
    // Token and language are stored as JSON, hence the quotes within quotes.
    await phone.run(`localStorage.vlmq_token = JSON.stringify(arguments[0]); localStorage.privacyAgreed = 'true'; localStorage.app_locale = '"zh-CN"'; setTimeout(() => location.reload())`, token)
    // Until the device is the account's, what a journey writes there is a guest's, and goes with him.
    await phone.until('the account', `return /\\d/.test(localStorage.bizCloudActiveAccount)`)
    await use(phone)
    await phone.close()
  },
})

test.skip(!hasWebKit(), 'There is no WebKit on this machine.')

test('WebKit: the first Liuyao board stays when its guide is skipped, and the answer about it becomes whole though the connection breaks', async ({ phone }) => {
  await phone.run(`localStorage.liuyao_guide_v3 = 'true'`)
  await phone.open(PAGES.liuyao)
  await phone.write('textarea', '能换工作吗')
  await phone.tap('自动连摇')
  await phone.sees('先看本卦与变卦')
  await phone.tap('跳过引导')
  await phone.until('the line under words that open something', `return getComputedStyle(document.querySelector('.view:not(.covered) .opens')).textDecorationLine === 'underline'`)
  await phone.tap('问道AI')
  await phone.tap('问道')
  await phone.tap('继续问道')
  await phone.sees('现在能做哪一件事。')
  await phone.write('textarea', '#break-done 何时')
  await phone.tap('问道')
  // Text that holds a sentence twice splits into three parts, so this waits for exactly two
  // copies: the earlier answer and the new one.
  await phone.until('the whole answer', `return document.body.innerText.replaceAll('\u200B', '').split('现在能做哪一件事。').length === 3`)
})

test('WebKit: the card of the day can be saved', async ({ phone }) => {
  await phone.open(PAGES.checkIn)
  await phone.sees('今日打卡签')
  // Debian's small browser can break at a download, so the picture is looked at just before.
  await phone.run(`URL.createObjectURL = (file) => ((window.saved = file.size), ''); HTMLAnchorElement.prototype.click = () => {}`)
  await phone.tap('分享图片')
  await phone.tap('保存到相册')
  // Until the size is noted, `undefined > 100_000` is false and the wait goes on. A file of 20,000
  // bytes wouldn't pass either.
  await phone.until('the picture', 'return window.saved > 100_000')
})

test('WebKit: icons are letters of their own font', async ({ phone }) => {
  await phone.open(PAGES.home)
  // The loop at the end would pass with no icons at all, so their number is settled first.
  await phone.until('the tabs', `return document.querySelectorAll('.tabbar .icon').length === 4`)
  await phone.until('the font', `return [...document.fonts].some(({ family, status }) => family === 'icons' && status === 'loaded')`)
  const letters = await phone.run(`return [...document.querySelectorAll('.tabbar .icon')].map((icon) => getComputedStyle(icon, '::before').content)`)
  // The computed `content` comes with its quotes. Between them must stand a single sign from
  // Unicode's private use area.
  for (const letter of letters as string[]) expect(letter).toMatch(/^"[\ue000-\uf8ff]"/)
})

test('WebKit: however large the text, Japanese breaks between phrases', async ({ phone }) => {
  // `open` loads the app anew, so the language has to be stored before it.
  await phone.run(`localStorage.app_locale = '"ja-JP"'`)
  await phone.open(PAGES.guide)
  await phone.until('the guide', `return document.body.innerText.replaceAll('\u200B', '').includes('梅花心易の占い方')`)
  for (const scale of [1, 1.5]) {
    await phone.run(`document.documentElement.style.setProperty('--text-scale', arguments[0])`, scale)
    // The function travels as its source text, so it can use nothing from outside its own body.
    expect(await phone.run(`return (${findLooseLines})()`)).toEqual([])
  }
})
