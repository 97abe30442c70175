/*
 * Turns a parsed block of a reply into Vue nodes. `node` calls itself for the blocks within lists
 * and quotes, `inlines` for parts within parts. Text is passed on as string children, so markup in
 * it shows as plain characters.
 */
import { type FunctionalComponent, h, type VNode } from 'vue'
import type { Block, Inline } from '../reply/markdown'

/** Under the title of the page and that of the reading. The AI's own titles begin at "##". */
const levelOf = (marks: number) => Math.min(Math.max(marks, 2) + 1, 6)

const inlines = (parts: readonly Inline[]): (VNode | string)[] =>
  parts.map((part) => {
    if (typeof part === 'string') return part
    if (part.kind !== 'link') return h(part.kind, inlines(part.parts))
    return h('a', { href: part.address, target: '_blank', rel: 'noopener noreferrer' }, [...inlines(part.parts), h('small', part.host)])
  })

const rowOf = (cells: readonly (readonly Inline[])[], tag: 'th' | 'td') => h('tr', cells.map((cell) => h(tag, inlines(cell))))

function node(block: Block): VNode {
  switch (block.kind) {
    case 'heading':
      // "#" and "##" both become h3, and five or six marks both h6.
      return h(`h${levelOf(block.level)}`, inlines(block.parts))
    case 'text':
      return h('p', inlines(block.parts))
    case 'list':
      // Compared with `undefined`, so a list that starts at 0 is still a numbered one. For `ul`
      // the attribute is left out.
      return h(block.start === undefined ? 'ul' : 'ol', { start: block.start }, block.items.map((item) => h('li', item.map(node))))
    case 'quote':
      return h('blockquote', block.blocks.map(node))
    case 'table':
      // The first row, at 0, is the head.
      return h('div', { class: 'wide' }, h('table', block.rows.map((row, at) => rowOf(row, at ? 'td' : 'th'))))
    case 'code':
      return h('pre', block.text)
    case 'rule':
      return h('hr')
  }
}

/** Drawn again only when it gets another block. */
export const MarkdownBlock: FunctionalComponent<{ block: Block }> = ({ block }) => node(block)
// Makes `block` a prop at run time; without this Vue would treat all attributes as props.
MarkdownBlock.props = ['block']
