/*
 * Renders the components to HTML on the server and reads classes and text out of the string, so no
 * browser is needed. Lines go in bottom first and come out top first, so the expected lists run
 * against the props.
 */
import { expect, test } from 'vitest'
import { createSSRApp, type Component } from 'vue'
import { renderToString } from 'vue/server-renderer'
import SignText from '@/components/SignText.vue'
import HexagramFigure from './HexagramFigure.vue'
import TrigramFigure from './TrigramFigure.vue'

const render = (component: Component, props: Record<string, unknown>) => renderToString(createSSRApp(component, props))
const linesOf = (html: string) => [...html.matchAll(/class="yao ([^"]+)"/g)].map(([, look]) => look)

test('a hexagram is drawn from the top line down, coloured by trigrams, its moving line marked', async () => {
  const html = await render(HexagramFigure, { lines: [1, 0, 1, 1, 0, 0], phases: ['火', '木'], moving: [5], label: '雷火丰' })
  expect(linesOf(html)).toEqual(['yin phase-mu', 'yin phase-mu', 'yang phase-mu', 'yang phase-huo', 'yin phase-huo', 'yang phase-huo'])
  expect(html.split('<i').findIndex((line) => line.includes('moving'))).toBe(2)
  expect(html).toContain('aria-label="雷火丰"')
})

test('a hexagram takes a colour for each line, bottom line first', async () => {
  const html = await render(HexagramFigure, { lines: [1, 1, 1, 0, 0, 0], phases: ['水', '木', '土', '土', '水', '金'] })
  expect(linesOf(html)).toEqual(['yin phase-jin', 'yin phase-shui', 'yin phase-tu', 'yang phase-tu', 'yang phase-mu', 'yang phase-shui'])
})

test('a trigram is drawn from the top line down', async () => {
  expect(linesOf(await render(TrigramFigure, { name: '震' }))).toEqual(['yin phase-mu', 'yin phase-mu', 'yang phase-mu'])
})

test.each([
  ['🪙 六爻纳甲', 'icon-coin'],
  ['✍️ 手动装卦', 'icon-pen'],
  ['⚠️', 'icon-warning'],
  ['六爻 🪙', 'icon-coin'],
  ['', undefined],
])('"%s" shows a drawing for the sign that it begins or ends with, and still reads as the text', async (text, icon) => {
  const html = await render(SignText, { text })
  expect(html.match(/icon-\w+/)?.[0]).toBe(icon)
  // Stripping the tags has to give back the input, so the sign must remain as text beside its
  // drawing.
  expect(html.replace(/<.*?>/g, '')).toBe(text)
})
