/*
 * Checks the invitation's address and the outcomes of sharing, with the browser's `navigator` and
 * `location` replaced by stubs.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { buildInviteUrl, shareText } from './shareText'

const writeText = vi.fn(async () => {})
/**
 * Called without `share`, it stands for a browser that has no share sheet.
 */
const useBrowser = (share?: () => Promise<void>) => vi.stubGlobal('navigator', { share, clipboard: { writeText } })

beforeEach(() => {
  writeText.mockClear()
  vi.stubGlobal('location', { origin: 'https://app.example', pathname: '/' })
})
afterEach(() => vi.unstubAllGlobals())

test('an invitation names who invites', () => {
  expect(buildInviteUrl()).toBe('https://app.example/')
  // The `&` inside the code must be escaped, or it would begin another option.
  expect(buildInviteUrl({ code: 'a&b', uid: '7' })).toBe('https://app.example/?code=a%26b&from=7')
})

/**
 * Browsers reject with `AbortError` when the user closes the sheet; another error counts as a
 * failure and leads to the clipboard.
 */
const leave = () => Promise.reject(new DOMException('', 'AbortError'))
const fail = () => Promise.reject(new TypeError())

test.each([
  ['shared', async () => {}, 0],
  ['dismissed', leave, 0],
  ['copied', fail, 1],
  ['copied', undefined, 1],
])('a text is %s, and the clipboard is written only where the sheet fails', async (outcome, share, copies) => {
  useBrowser(share)
  expect(await shareText({ text: '来看看', url: 'https://app.example/' })).toBe(outcome)
  expect(writeText).toHaveBeenCalledTimes(copies)
  if (copies) expect(writeText).toHaveBeenCalledWith('来看看 https://app.example/')
})
