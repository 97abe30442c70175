import path from 'node:path'
import { ROOMS, roomOf } from './eslint-floors.js'

/** The rooms whose rules write no sentences. What they find is said by `words/`, from the texts of each language. */
const SILENT = ['liuyao', 'meihua']

const unknown = SILENT.filter((room) => !Object.hasOwn(ROOMS, room))
if (unknown.length) throw new Error(`No such room: ${unknown} (scripts/eslint-sentences.js)`)

/** Here a room speaks. Everything else in it is a rule or a record. */
const SPEAKING = ['words', 'pages']
const isRule = (file) => SILENT.includes(roomOf(file)) && !/\.(test|bench)\.ts$/.test(file) && !file.split(path.sep).some((folder) => SPEAKING.includes(folder))

/** Errors and the log are read by those who mend the app. */
const isForUs = ({ type, callee }) => (type === 'NewExpression' && callee.name === 'Error') || (type === 'CallExpression' && callee.object?.name === 'logger')

/** Rules hand on keys and terms, so that a text can be mended without touching a rule. */
export default {
  meta: {
    type: 'problem',
    schema: [],
    messages: { sentence: 'A rule names what it has found. The sentence belongs to the texts of each language (texts/), and words/ says it.' },
  },
  create(context) {
    if (!isRule(context.filename)) return {}
    const check = (node, text) => {
      if (/[，。]/.test(text) && !context.sourceCode.getAncestors(node).some(isForUs)) context.report({ node, messageId: 'sentence' })
    }
    return {
      Literal: (node) => check(node, String(node.value)),
      TemplateElement: (node) => check(node, node.value.raw),
    }
  },
}
