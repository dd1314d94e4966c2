/** What opens a page once a reply is there asks first whether the user is still where it was asked. */
const openers = new Set(['push', 'replace', 'pushAddress'])

const noLateOpening = {
  meta: {
    type: 'problem',
    messages: {
      late: 'The user may have gone elsewhere during the wait: take {{ name }} from usePage().',
    },
  },
  create(context) {
    const imported = new Set()
    /** The waits of each function, and what it opens. */
    const waits = new Map()
    const openings = []

    function functionAround(node) {
      let around = node.parent
      while (around && !/Function/.test(around.type)) around = around.parent
      return around
    }
    const followsAReply = ({ parent }) =>
      parent?.type === 'CallExpression' && parent.callee.property?.name === 'then'

    return {
      'ImportDeclaration[source.value="@/host/pages"] > ImportSpecifier'({ local }) {
        if (openers.has(local.name)) imported.add(local.name)
      },
      AwaitExpression(node) {
        const around = functionAround(node)
        waits.set(around, [...(waits.get(around) ?? []), node])
      },
      CallExpression(node) {
        if (imported.has(node.callee.name)) openings.push(node)
      },
      'Program:exit'() {
        for (const node of openings) {
          const around = functionAround(node)
          const waited = waits.get(around)?.some((wait) => wait.range[1] < node.range[0])
          if (!waited && !(around && followsAReply(around))) continue
          context.report({ node, messageId: 'late', data: { name: node.callee.name } })
        }
      },
    }
  },
}

export default {
  files: ['src/pages/**', 'src/subPackages/**', 'src/features/**', 'src/components/**'],
  ignores: ['**/*.test.ts'],
  plugins: { late: { rules: { 'no-late-opening': noLateOpening } } },
  rules: { 'late/no-late-opening': 'error' },
}
