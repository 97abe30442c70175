import { expect, test } from 'vitest'
import { LOCALE_CODES } from '../src/core/locales'
import { earlyWords } from './first-paint.js'

/** What the page's head gets for a build whose words lie in these files. */
function headOf(fileNames: string[]) {
  const bundle = Object.fromEntries(fileNames.map((fileName) => [fileName, { fileName, imports: ['assets/base-BoxT6hk8.js', ...(fileName.includes('ja-JP') ? ['assets/phrases-Dw2b1m_x.js'] : [])] }]))
  const { handler } = earlyWords.transformIndexHtml as unknown as { handler: (html: string, context: object) => { children?: string; attrs?: object }[] }
  return handler('', { bundle })
}

test('each language starts with its own words and what these need, whatever mark the build gives their files', () => {
  const files = LOCALE_CODES.map((code, index) => `assets/first.${code}-${['Bv1m-W2G', '-a-b-c-d', 'Dk3_9xQz', 'abcdefgh'][index]}.js`)
  const [script, ...preloads] = headOf([...files, 'assets/index-Cq1-2345.js'])
  expect(JSON.parse(/\)\((.*)\)$/s.exec(script!.children!)![1]!)).toEqual(Object.fromEntries(LOCALE_CODES.map((code, index) => [code, [`./${files[index]}`, ...(code === 'ja-JP' ? ['./assets/phrases-Dw2b1m_x.js'] : [])]])))
  expect(preloads).toMatchObject([{ attrs: { href: './assets/base-BoxT6hk8.js' } }])
})

test('a build that forgets the words of a language fails', () => {
  expect(() => headOf(LOCALE_CODES.slice(1).map((code) => `assets/first.${code}-Bv1m-W2G.js`))).toThrow(LOCALE_CODES[0])
})
