import path from 'node:path'

/** From the ground up. A file may import from its own floor and from those below it. */
const FLOORS = [
  { name: 'platform', holds: /^platform\// },
  { name: 'core', holds: /^core\// },
  { name: 'app', holds: /^(app\/|main\.ts$)/ },
  { name: 'pages', holds: /\/pages\// },
  { name: 'components', holds: /^components\// },
  { name: 'records', holds: /(Store|Records)\.ts$/ },
  { name: 'tables', holds: /^(calendar|hexagrams)\// },
  { name: 'rules', holds: /./ },
]
const ORDER = ['platform', 'core', 'tables', 'rules', 'records', 'components', 'pages', 'app']

const src = path.resolve(import.meta.dirname, '../src')

function floorOf(file) {
  const inside = path.relative(src, file).replaceAll(path.sep, '/')
  if (inside.startsWith('..')) return null
  return FLOORS.find((floor) => floor.holds.test(inside)).name
}

function resolveImport(source, importer) {
  if (source.startsWith('@/')) return path.join(src, source.slice(2))
  if (source.startsWith('.')) return path.resolve(path.dirname(importer), source)
  return null
}

/** Guards the order of the house: app → pages → components → records → rules → tables → core → platform. */
export default {
  meta: { type: 'problem', schema: [], messages: { up: '{{from}} must not import from {{to}}, which stands above it.' } },
  create(context) {
    const importer = context.filename
    const from = floorOf(importer)
    if (!from || /\.test\.ts$/.test(importer)) return {}

    function check(node, source) {
      if (typeof source?.value !== 'string') return
      const target = resolveImport(source.value, importer)
      const to = target && floorOf(target.endsWith('.vue') || target.endsWith('.json') ? target : `${target}.ts`)
      if (to && ORDER.indexOf(to) > ORDER.indexOf(from)) context.report({ node, messageId: 'up', data: { from, to } })
    }

    return {
      ImportDeclaration: (node) => check(node, node.source),
      ExportNamedDeclaration: (node) => check(node, node.source),
      ExportAllDeclaration: (node) => check(node, node.source),
      ImportExpression: (node) => check(node, node.source),
    }
  },
}
