/** What the compiler can't see of routes: which page a file is, and ways around their types. */
import { readdirSync, readFileSync } from 'node:fs'
import { relative, resolve } from 'node:path'
import { tsImport } from 'tsx/esm/api'

const src = resolve(import.meta.dirname, '../../src')
const { pages } = await tsImport('../../src/app.config.ts', import.meta.url)
/** The longest first: a page may lie in the folder of another. */
const routes = pages.map(({ route }) => route).sort((a, b) => b.length - a.length)

/** The routes that the areas name under `Published`. */
function publishingRoutes() {
  return readdirSync(`${src}/features`, { recursive: true })
    .filter((file) => /pages(\.\w+)?\.ts$/.test(file))
    .map((file) => readFileSync(`${src}/features/${file}`, 'utf8'))
    .flatMap((text) => text.match(/^ {2}interface Published \{$.*?^ {2}\}/gms) ?? [])
    .flatMap((block) => [...block.matchAll(/^ {4}'(.+?)':/gm)].map(([, route]) => route))
}
const publishing = new Set(publishingRoutes())

/** The page that a file is, or in whose folder it lies. */
function pageOf(filename) {
  const path = relative(src, filename).replaceAll('\\', '/')
  const route = routes.find((route) => path === `${route}.vue`)
  if (route) return { route, isPage: true }
  return { route: routes.find((route) => path.startsWith(`${route}/`)) }
}

const ownRoute = {
  meta: { type: 'problem', fixable: 'code' },
  create(context) {
    const { route, isPage } = pageOf(context.filename)
    if (!route) return {}
    let exposes = false

    function expect(node, type) {
      const { callee, typeArguments } = node
      const given = typeArguments && context.sourceCode.getText(typeArguments).replace(/\s/g, '')
      if (given === `<${type}>`) return
      context.report({
        node: callee,
        message: `A page names its own route: ${callee.name}<${type}>.`,
        fix: (fixer) =>
          typeArguments
            ? fixer.replaceText(typeArguments, `<${type}>`)
            : fixer.insertTextAfter(callee, `<${type}>`),
      })
    }

    return {
      CallExpression(node) {
        const { name } = node.callee
        const readsQuery = node.typeArguments || node.arguments[0]?.params?.length
        if (name === 'useQuery' || (name === 'onLoad' && readsQuery)) expect(node, `'${route}'`)
        if (name === 'defineExpose' && isPage) {
          exposes = true
          expect(node, `Publishes<'${route}'>`)
        }
      },
      'Program:exit'(node) {
        if (!isPage || exposes || !publishing.has(route)) return
        const message = `Other pages rely on this one: defineExpose<Publishes<'${route}'>>({ … }).`
        context.report({ node, message })
      },
    }
  },
}

const oneStyle = {
  meta: { type: 'problem' },
  create(context) {
    const forbid = (message) => (node) => context.report({ node, message })
    const typed = forbid('Pages are opened by push(route, query), which the compiler checks.')
    const faults = {
      'ImportSpecifier[imported.name="buildRoute"]': typed,
      'CallExpression[callee.name="pushAddress"] > :matches(Literal, TemplateLiteral, BinaryExpression)':
        typed,
      'TSAsExpression > TSTypeReference[typeName.name=/^(Page|Plain|Tab)?Route$/]': forbid(
        'An address from outside goes to pushAddress; any other is a route already.',
      ),
      'CallExpression[callee.object.name="JSON"][callee.property.name="parse"] MemberExpression[object.name="query"]':
        forbid('A link may put anything into a query: read it with jsonIn.'),
    }
    return context.sourceCode.parserServices.defineTemplateBodyVisitor?.(faults, faults) ?? faults
  },
}

export const routeRules = {
  files: ['src/**'],
  ignores: ['src/host/**', 'src/app.config.ts', 'src/**/*.test.ts'],
  plugins: { routes: { rules: { 'own-route': ownRoute, 'one-style': oneStyle } } },
  rules: { 'routes/own-route': 'error', 'routes/one-style': 'error' },
}
