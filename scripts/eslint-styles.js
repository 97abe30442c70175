/** Selectors of a style sheet, each with its place. Steps of an animation are none. */
function* selectorsOf(css) {
  const bare = css.replace(/\/\*.*?\*\/|"[^"]*"|:lang\([^)]*\)/gs, (part) => ' '.repeat(part.length))
  for (const { 1: list, index } of bare.matchAll(/([^{};]+)\{/g)) {
    if (/^\s*(?:@|from|to|\d)/.test(list)) continue
    let at = index
    for (const selector of list.split(/,(?![^(]*\))/)) {
      yield { selector: selector.trim(), at: at + selector.search(/\S/) }
      at += selector.length + 1
    }
  }
}

/** Colours that a component would have for itself. A mask only asks how dense one is. */
const OWN_COLOR = /#(?!0{3,4}\b)[\dA-Fa-f]{3,8}\b|\b(?:rgb|hsl)a?\(/g

/** The styles of a component also reach the root elements of those that it shows: its `header` is the bar's, too. */
export default {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      bare: '"{{selector}}" also hits the components inside. Give the element a class.',
      color: '"{{color}}" is a colour of its own. Give it a name in src/app/styles/.',
      follower: '"{{selector}}" makes a browser style the whole app anew whenever an element comes. Name what may follow.',
    },
  },
  create(context) {
    const { text } = context.sourceCode
    return {
      Program() {
        for (const { 0: block, 1: css, index } of text.matchAll(/<style scoped>(.*?)<\/style>/gs)) {
          const start = index + block.indexOf(css)
          for (const { 0: color, index: at } of css.matchAll(OWN_COLOR)) context.report({ loc: context.sourceCode.getLocFromIndex(start + at), messageId: 'color', data: { color } })
          for (const { selector, at } of selectorsOf(css)) {
            const messageId = (!/[.[]/.test(selector) && 'bare') || (/[+~]\s*\*/.test(selector) && 'follower')
            if (messageId) context.report({ loc: context.sourceCode.getLocFromIndex(start + at), messageId, data: { selector } })
          }
        }
      },
    }
  },
}
