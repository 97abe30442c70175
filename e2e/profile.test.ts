/*
 * Signs a fresh user in and changes the avatar and the password from the profile page. Each test
 * registers its own account, so neither depends on what the other left behind. The avatar journey
 * draws its picture in the browser, sends it through the file chooser and the crop dialog, and
 * after a reload reads the result back as pixels from localStorage.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { PAGES } from '../src/core/pages'
import { start, startSignedIn, view } from './steps'

/**
 * startSignedIn returns only once the home address is reached, so the second start, which loads
 * the app anew, cannot cut off a sign-in under way.
 */
async function openProfile(page: Page, user: { username: string; password: string }) {
  await startSignedIn(page, user)
  await start(page, PAGES.profile)
}

/** Left half red, right half blue. */
const picture = (page: Page) =>
  page.evaluate(() => {
    const canvas = document.createElement('canvas')
    ;[canvas.width, canvas.height] = [400, 200]
    const brush = canvas.getContext('2d')!
    for (const [color, x] of [['#ff0000', 0], ['#0000ff', 200]] as const) {
      brush.fillStyle = color
      brush.fillRect(x, 0, 200, 200)
    }
    // A data URL is a header, a comma and the base64 text. Only the last part may reach
    // Buffer.from.
    return canvas.toDataURL('image/png').split(',')[1]!
  })

/** Red, green and blue of a stored picture, at parts of its width and height. */
const colorsAt = (page: Page, places: [number, number][]) =>
  page.evaluate(async (places) => {
    const image = new Image()
    image.src = JSON.parse(localStorage.getItem('currentUser')!).customAvatarUrl
    // Until the image is decoded its width and height may still be 0, and the canvas would stay
    // empty.
    await image.decode()
    const canvas = document.createElement('canvas')
    ;[canvas.width, canvas.height] = [image.width, image.height]
    const brush = canvas.getContext('2d')!
    brush.drawImage(image, 0, 0)
    // Places are fractions of the size. Alpha is dropped and each channel rounded to 0 or 1, so
    // the small losses of JPEG don't matter: 250, 8, 3 becomes '100'.
    return places.map(([x, y]) => [...brush.getImageData(x * image.width, y * image.height, 1, 1).data.slice(0, 3)].map((part) => (part > 127 ? 1 : 0)).join(''))
  }, places)

test('the picture that was cut is the one that is worn, also after a reload', async ({ page, baseURL }) => {
  const user = await serviceAt(baseURL!).register()
  await openProfile(page, user)
  await view(page).getByRole('button', { name: '更换头像' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '更换头像' }).click()
  const pick = async (buffer: Buffer) => {
    // The wait starts before the click, since the event may fire during it.
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '从相册选择' }).click()
    await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer })
  }
  await pick(Buffer.from('no picture'))
  await expect(page.getByText('这张图片打不开')).toBeVisible()
  await view(page).getByRole('button', { name: '更换头像' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '更换头像' }).click()
  await pick(Buffer.from(await picture(page), 'base64'))

  const crop = page.getByRole('dialog', { name: '调整头像' })
  await expect(crop.locator('img')).toBeVisible()
  const box = (await crop.locator('.window').boundingBox())!
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + box.width / 4, y, { steps: 4 })
  await page.mouse.up()
  await crop.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('头像已更新')).toBeVisible()

  // A quarter to the right: white, then red in the middle, blue at the edge; white above and below a wide picture.
  await page.reload()
  // A 2:1 picture as wide as a square cut fills heights 0.25 to 0.75. Moved by a quarter, it
  // starts at 0.25 and turns blue at 0.75, so 0.1 is white, 0.5 red and 0.9 blue.
  expect(await colorsAt(page, [[0.1, 0.5], [0.5, 0.5], [0.9, 0.5], [0.5, 0.1]])).toEqual(['111', '100', '001', '111'])
  await expect(view(page).getByRole('button', { name: '更换头像' }).locator('img')).toHaveAttribute('src', /^data:image\/jpeg/)
})

test('a new password opens the account, and a wrong old one changes nothing', async ({ page, baseURL }) => {
  const user = await serviceAt(baseURL!).register()
  await openProfile(page, user)

  async function change(before: string, next: string) {
    await view(page).getByRole('button', { name: '修改密码' }).click()
    for (const typed of [before, next, next]) {
      await page.getByRole('dialog').locator('input').fill(typed)
      await page.getByRole('button', { name: '下一步' }).click()
    }
  }
  await change('something else', 'winter-plum')
  await expect(page.locator('.toast')).toBeVisible()
  await expect(view(page).getByRole('button', { name: '退出登录' })).toBeVisible()
  // This succeeds only if the failed attempt left the old password in force.
  await change(user.password, 'winter-plum')
  await expect(page.getByText('密码修改成功')).toBeVisible()

  await view(page).getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '退出' }).click()
  await expect(view(page).getByRole('button', { name: '登录 / 注册' })).toBeVisible()
  await openProfile(page, { ...user, password: 'winter-plum' })
  await expect(view(page).getByRole('button', { name: '退出登录' })).toBeVisible()
})
