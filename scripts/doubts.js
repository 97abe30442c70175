import ts from 'typescript'

const SWAPPED = {
  ...{ '+': '-', '-': '+', '<': '<=', '<=': '<', '>': '>=', '>=': '>', '===': '!==', '!==': '===', '&&': '||', '||': '&&' },
  ...{ min: 'max', max: 'min', find: 'findLast', findLast: 'find', some: 'every', every: 'some' },
}
const REVERSED = { '<': '>', '<=': '>', '>': '<', '>=': '<' }
const KINDS = { '+': 'sign', '-': 'sign', '<': 'limit', '<=': 'limit', '>': 'limit', '>=': 'limit', min: 'limit', max: 'limit', find: 'order', findLast: 'order' }

// ---------- What would change nothing ----------

const isText = (node) => ts.isStringLiteralLike(node) || ts.isTemplateExpression(node)
/** What is said to the user or to the log has tests of its own. */
const isSaid = (node) =>
  (ts.isCallExpression(node) && /^(t|showToast|log(ger)?\.\w+|\w*Error)$/.test(node.expression.getText())) ||
  (ts.isIfStatement(node) && ts.isExpressionStatement(node.thenStatement) && isSaid(node.thenStatement.expression))
/** A limit is a number or has a name, as MOST. Of two other values, of a time and of a mere sign only the direction is a rule. */
const isLimit = ({ left, right }) => [left, right].some((side) => /^([1-9][\d_.]*|[A-Z][A-Z_]+)$/.test(side.getText())) && !/\bnow\(\)|random\(/.test(left.getText())
/** Among things that are told apart by their ids, the first is the last as well. */
const isSearch = (node) => /^find/.test(node.expression.name.text) && !/[<>]/.test(node.arguments[0]?.getText().replaceAll('=>', '') ?? '')
/** At noon and at midnight it is the same day. */
const isHour = ({ parent }) => ts.isNewExpression(parent) && parent.expression.getText() === 'Date'

/** What has never been lies far back, a millisecond more or less. */
const isNever = ({ text, parent }) => text === '0' && ts.isBinaryExpression(parent) && /(At|Time)\)?$/.test(parent.left.getText())

/** Any made-up id is as good as another. */
const isMadeUp = (node) => ts.isCallExpression(node) && /Math\.random\(\).*\.toString\(36\)/s.test(node.getText())
/** Pictures are looked at, also where they stand among letters. */
const isPicture = (text) => /\p{Extended_Pictographic}/u.test(text)

/** As `if (…) return …`: of two such the first that holds counts. */
const isAnswer = (node) => ts.isIfStatement(node) && !node.elseStatement && ts.isReturnStatement(node.thenStatement)

/** What is one thing isn't the other: either may be asked first. */
const isEither = (...answers) => {
  const asked = answers.map(({ expression }) => (ts.isBinaryExpression(expression) && isText(expression.right) ? expression.getText().split(' === ') : []))
  return asked[0].length === 2 && asked[0][0] === asked[1][0] && asked[0][1] !== asked[1][1]
}

/** Every way in which one rule of a file can be wrong: a number, a sign, a limit, an order, a key. */
export function findDoubts(source) {
  const file = ts.createSourceFile('rules.ts', source, ts.ScriptTarget.Latest, true)
  const doubts = []
  const doubt = (kind, node, text, end = node.end) => doubts.push({ kind, start: node.getStart(), end, text })
  const swap = (node) => Object.hasOwn(SWAPPED, node.getText()) && doubt(KINDS[node.getText()] ?? 'condition', node, SWAPPED[node.getText()])
  const exchange = (first, second) =>
    doubt('order', first, second.getText() + source.slice(first.end, second.getStart()) + first.getText(), second.end)

  /** The values of each property that several rows of a table share, as their type or rarity. */
  const shared = new Map()
  function count(node) {
    if (ts.isPropertyAssignment(node) && ts.isStringLiteral(node.initializer)) {
      const values = shared.get(node.name.getText()) ?? new Map()
      shared.set(node.name.getText(), values.set(node.initializer.getText(), (values.get(node.initializer.getText()) ?? 0) + 1))
    }
    ts.forEachChild(node, count)
  }

  function look(node) {
    if (ts.isTypeNode(node) || ts.isInterfaceDeclaration(node) || ts.isTypeAliasDeclaration(node) || ts.isImportDeclaration(node) || isSaid(node) || isMadeUp(node)) return
    if (ts.isNumericLiteral(node) && !isHour(node) && !isNever(node)) {
      const value = Number(node.text.replaceAll('_', ''))
      // One more of ten thousand is nothing that anybody could notice.
      doubt('weight', node, String(Number.isInteger(value) && value < 1000 ? value + 1 : value * 2))
    }
    if (ts.isPrefixUnaryExpression(node) && node.operator === ts.SyntaxKind.MinusToken) doubt('sign', node, node.operand.getText())
    if (ts.isBinaryExpression(node) && !isText(node.left) && !isText(node.right) && !ts.isForStatement(node.parent)) {
      if (REVERSED[node.operatorToken.getText()] && !isLimit(node)) doubt('limit', node.operatorToken, REVERSED[node.operatorToken.getText()])
      else swap(node.operatorToken)
    }
    if (ts.isCallExpression(node) && ts.isPropertyAccessExpression(node.expression) && !isSearch(node)) swap(node.expression.name)
    if (ts.isConditionalExpression(node)) exchange(node.whenTrue, node.whenFalse)
    if (ts.isBlock(node)) {
      node.statements.forEach((statement, place) => {
        const next = node.statements[place + 1]
        if (next && isAnswer(statement) && isAnswer(next) && !isEither(statement, next)) exchange(statement, next)
      })
    }
    if (ts.isArrayLiteralExpression(node) && node.elements.length > 1 && node.elements.every(ts.isStringLiteral)) {
      doubt('key', node, `[${node.elements.slice(1).map((element) => element.getText()).join(', ')}]`)
    }
    if (ts.isPropertyAssignment(node) && ts.isStringLiteral(node.initializer) && !isPicture(node.initializer.text)) {
      const others = [...shared.get(node.name.getText())].filter(([value, times]) => times > 1 && value !== node.initializer.getText())
      if (others.length) doubt('key', node.initializer, others[0][0])
    }
    ts.forEachChild(node, look)
  }

  count(file)
  look(file)
  return doubts
}
