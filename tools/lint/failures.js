/** The functions that swallow a failure and report everything else. */
const listeners = new Set(['failureIn', 'failureOf', 'ignoreFailure', 'tellFailure', 'reportError'])
/** The functions that make such a handler. */
const makers = new Set(['onFailure', 'unlessDeclined', 'failAs'])

/** A catch must throw on what it caught, or hand it to somebody who tells failures from mistakes. */
const noBlindCatch = {
  meta: {
    type: 'problem',
    messages: {
      blind:
        'This would swallow our own mistakes too: use ignoreFailure, onFailure or failureIn of @/host/failure, or throw the error on.',
    },
  },
  create(context) {
    const isPassedOn = ({ identifier: { parent } }) =>
      parent.type === 'ThrowStatement' ||
      (parent.type === 'CallExpression' && listeners.has(parent.callee.name))

    const passesOn = (handler, caught) =>
      context.sourceCode
        .getDeclaredVariables(handler)
        .some(({ name, references }) => name === caught?.name && references.some(isPassedOn))

    function checkHandler(node) {
      const isHeard =
        listeners.has(node.name) ||
        makers.has(node.callee?.name) ||
        passesOn(node, node.params?.[0])
      if (!isHeard) context.report({ node, messageId: 'blind' })
    }

    return {
      CatchClause(node) {
        if (!passesOn(node, node.param)) context.report({ node, messageId: 'blind' })
      },
      'CallExpression[callee.property.name="catch"][arguments.length=1]': (call) =>
        checkHandler(call.arguments[0]),
      'CallExpression[callee.property.name="then"][arguments.length=2]': (call) =>
        checkHandler(call.arguments[1]),
      'CallExpression[callee.property.name="allSettled"]': (node) =>
        context.report({ node, messageId: 'blind' }),
    }
  },
}

export default {
  files: ['src/**'],
  ignores: ['src/**/*.test.ts'],
  plugins: { failures: { rules: { 'no-blind-catch': noBlindCatch } } },
  rules: { 'failures/no-blind-catch': 'error' },
}
