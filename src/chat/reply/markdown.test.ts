/*
 * Checks the blocks that parseMore makes of an answer: what each kind of markup becomes, that long
 * or repetitive answers are still shown and in time, and that the way a text is cut on arrival
 * makes no difference. Most tests parse a whole text in one step from NOTHING; the last one
 * carries the result of each step into the next.
 */
import fc from 'fast-check'
import { expect, test } from 'vitest'
import { type Block, NOTHING, parseMore } from './markdown'

const parse = (text: string) => {
  const { closed, open } = parseMore(NOTHING, text)
  return [...closed, ...open]
}
const text = (...parts: unknown[]) => ({ kind: 'text', parts })

// A blank line ends a list, so "3. 三" and "4. 四" are two lists, each with its own start. Bold
// words without an end run to the end of their line. A link needs a full http or https address:
// "//example.com" can't be parsed alone, so only its label stays.
test.each<[string, unknown[]]>([
  ['## 结论 ##\n**吉**。\n第二行', [{ kind: 'heading', level: 2, parts: ['结论'] }, text({ kind: 'strong', parts: ['吉'] }, '。\n第二行')]],
  ['1. 先谈\n2. 再签\n   - 职责\n   - 薪水', [{ kind: 'list', start: 1, items: [[text('先谈')], [text('再签'), { kind: 'list', items: [[text('职责')], [text('薪水')]] }]] }]],
  ['3. 三\n\n4. 四', [{ kind: 'list', start: 3, items: [[text('三')]] }, { kind: 'list', start: 4, items: [[text('四')]] }]],
  ['> 引文\n> - 一项', [{ kind: 'quote', blocks: [text('引文'), { kind: 'list', items: [[text('一项')]] }] }]],
  ['| 卦 | 吉凶 |\n|---|---|\n| 泰 | 吉 |', [{ kind: 'table', rows: [[['卦'], ['吉凶']], [['泰'], ['吉']]] }]],
  ['见下：\n```json\n{\n\n}\n```\n完', [text('见下：'), { kind: 'code', text: '{\n\n}' }, text('完')]],
  ['一\n\n---\n二', [text('一'), { kind: 'rule' }, text('二')]],
  ['`a*b*` 与 *斜* 与 2 * 3 * 4', [text({ kind: 'code', parts: ['a*b*'] }, ' 与 ', { kind: 'em', parts: ['斜'] }, ' 与 2 * 3 * 4')]],
  ['**还没写完', [text({ kind: 'strong', parts: ['还没写完'] })]],
  ['<img src=x onerror=alert(1)>', [text('<img src=x onerror=alert(1)>')]],
  ['[**详情**](https://example.com/a?b=1)', [text({ kind: 'link', parts: [{ kind: 'strong', parts: ['详情'] }], address: 'https://example.com/a?b=1', host: 'example.com' })]],
  ['[点我](javascript:alert(1))', [text('点我')]],
  ['[点我](//example.com)', [text('点我')]],
])('%j is read for what it is', (markdown, blocks) => {
  expect(parse(markdown)).toEqual(blocks)
})

test.each(['> ', '- ', '1. ', '**好**'])('thousands of "%s" in a row are no reason to show nothing', (mark) => {
  // Quotes and lists nest 12 deep at most and the rest stays as text, so the last character must
  // turn up somewhere, at whatever depth.
  expect(JSON.stringify(parse(`${mark.repeat(5000)}末`))).toContain('末')
})

// No sample has a blank line, so nothing closes and all 20,000 lines are parsed as one open part.
test.each(['话', '- 一项', '1. 一项', '| 泰 | 吉 |', '**好', '[好', '> 引文', '  - 二'])('an answer of 20,000 lines "%s" takes no longer for each than a short one', (line) => {
  const began = performance.now()
  parse(`${line}\n`.repeat(20_000))
  expect(performance.now() - began).toBeLessThan(1000)
})

/**
 * Has a blank line inside the code, which must not close it, and one between two numbered items,
 * which does end the list.
 */
const LONG = '# 一\n\n**二** [三](https://a.b/)\n\n1. 四\n   - 五\n\n2. 五\n\n> 五\n\n```\n六\n\n七\n```\n\n> 八\n\n| 九 |\n|---|\n| 十 |\n\n末'

test('however it arrives, an answer comes out the same, and what is closed is never made again', () => {
  const whole = parse(LONG)
  fc.assert(
    fc.property(fc.uniqueArray(fc.integer({ min: 1, max: LONG.length }), { maxLength: 20 }), (cuts) => {
      let parsed = NOTHING
      // Sorted as numbers, since the default order would put 10 before 9. The full length comes
      // last, so every run ends with the whole text.
      for (const cut of [...cuts.sort((a, b) => a - b), LONG.length]) {
        const next = parseMore(parsed, LONG.slice(0, cut))
        // toBe asks for the same object, not just an equal one.
        parsed.closed.forEach((block: Block, at) => expect(next.closed[at]).toBe(block))
        parsed = next
      }
      expect([...parsed.closed, ...parsed.open]).toEqual(whole)
    }),
  )
})
