/*
 * Walks through the legal pages in Korean: from the profile to the list of documents, into a
 * policy and back, straight to a section by its address, and to the licenses, which open as a
 * dialog. Each way back is one history step, so the tests also fix how many entries a visit may
 * leave.
 */
import { expect, test } from '@playwright/test'
import { view } from './steps'

test.use({ locale: 'ko-KR' })

test('from the profile to the privacy policy and back', async ({ page }) => {
  const top = view(page)
  const title = (level: number, name: string) => top.getByRole('heading', { level, name })
  await page.goto('/#/pages/profile/profile')
  await page.getByRole('button', { name: '약관 및 정책' }).click()
  await expect(title(2, '약관 및 정책')).toBeVisible()
  // Two taps in quick succession count as one.
  await page.waitForTimeout(400)
  await top.getByRole('button', { name: '개인정보 처리방침' }).click()
  await expect(top.getByText('시행일: 2026년 10월 11일')).toBeVisible()

  // The jump within the document must not cost a step: the single goBack below has to reach the
  // list of documents, not the top of the policy.
  await top.getByRole('link', { name: '제8조' }).click()
  await expect(title(3, '8 문의')).toBeFocused()
  await expect(top.getByRole('link', { name: 'hello@velmora.example' })).toBeInViewport()

  await page.goBack()
  await expect(title(2, '약관 및 정책')).toBeVisible()
  await page.goBack()
  await expect(title(1, '내 정보')).toBeVisible()
})

test('a link leads to a section of a document', async ({ page }) => {
  await page.goto('/#/package-other/pages/agreement/agreement?section=7')
  await expect(page.getByRole('heading', { name: '7 분쟁 해결' })).toBeInViewport()
})

test('the licenses of others open over the page and close again, for a phone has no other way back', async ({ page }) => {
  await page.goto('/#/package-other/pages/about/about')
  await view(page).getByRole('button', { name: '오픈소스 라이선스' }).click()
  await expect(page.getByRole('dialog')).toContainText('MIT License')
  // The dialog takes this step for itself, so the page beneath keeps its title.
  await page.goBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveTitle('앱 소개')
})
