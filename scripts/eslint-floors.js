import path from 'node:path'

/**
 * The rooms of the house, from the top floor down, each with the neighbours that it may import from.
 * A neighbour always stands further down, so there are no circles.
 */
export const ROOMS = {
  app: ['history', 'meihua', 'liuyao', 'home', 'learn', 'checkin', 'profile', 'chat', 'pets', 'account', 'chance', 'matters', 'hexagrams', 'legal', 'components', 'core', 'platform'],
  history: ['chat', 'meihua', 'liuyao', 'account', 'matters', 'hexagrams', 'calendar', 'components', 'core', 'platform'],
  profile: ['pets', 'account', 'chance', 'calendar', 'hexagrams', 'components', 'core', 'platform'],
  home: ['pets', 'account', 'chance', 'hexagrams', 'calendar', 'components', 'core', 'platform'],
  learn: ['pets', 'hexagrams', 'components', 'core', 'platform'],
  checkin: ['pets', 'account', 'chance', 'hexagrams', 'calendar', 'components', 'core', 'platform'],
  chat: ['account', 'meihua', 'liuyao', 'hexagrams', 'components', 'core', 'platform'],
  meihua: ['matters', 'chance', 'hexagrams', 'calendar', 'components', 'core', 'platform'],
  liuyao: ['matters', 'chance', 'hexagrams', 'calendar', 'components', 'core', 'platform'],
  pets: ['account', 'chance', 'calendar', 'components', 'core', 'platform'],
  account: ['chance', 'components', 'core', 'platform'],
  matters: ['chance', 'hexagrams', 'components', 'core', 'platform'],
  legal: ['components', 'core', 'platform'],
  chance: ['core', 'platform'],
  hexagrams: ['calendar', 'components', 'core', 'platform'],
  calendar: ['components', 'core', 'platform'],
  languages: ['core', 'platform'],
  components: ['core', 'platform'],
  core: ['platform'],
  platform: [],
}

const src = path.resolve(import.meta.dirname, '../src')

/** The room of a file; what stands outside of them, as main.ts, belongs to the app. */
export function roomOf(file) {
  const [room, ...inside] = path.relative(src, file).split(path.sep)
  if (room === '..') return null
  return inside.length ? room : 'app'
}

function resolveImport(source, importer) {
  if (source.startsWith('@/')) return path.join(src, source.slice(2))
  if (source.startsWith('.')) return path.resolve(path.dirname(importer), source)
  return null
}

/** A room's rules know no pages. */
const isPage = (file) => path.relative(src, path.dirname(file)).split(path.sep).includes('pages')

/** Guards the house: imports go down, and only to rooms that are named as neighbours. */
export default {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      stranger: '{{from}} must not import from {{to}}: it is no neighbour below it (scripts/eslint-floors.js).',
      page: 'Only pages and the app import from pages.',
    },
  },
  create(context) {
    const importer = context.filename
    const from = roomOf(importer)
    if (!from || /\.test\.ts$/.test(importer)) return {}

    function check(node, source) {
      if (typeof source?.value !== 'string') return
      const target = resolveImport(source.value, importer)
      const to = target && roomOf(target)
      if (!to) return
      if (to !== from && !ROOMS[from]?.includes(to)) context.report({ node, messageId: 'stranger', data: { from, to } })
      else if (from !== 'app' && isPage(target) && !isPage(importer)) context.report({ node, messageId: 'page' })
    }

    return {
      ImportDeclaration: (node) => check(node, node.source),
      ExportNamedDeclaration: (node) => check(node, node.source),
      ExportAllDeclaration: (node) => check(node, node.source),
      ImportExpression: (node) => check(node, node.source),
    }
  },
}
