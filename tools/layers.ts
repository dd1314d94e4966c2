/** The lint rule that keeps imports running downwards. It reads paths and resolves nothing. */
import { readdirSync, readFileSync } from 'node:fs'
import { posix, relative, resolve } from 'node:path'
import type { Rule } from 'eslint'
import { pages } from '../src/app.config.ts'

const root = resolve(import.meta.dirname, '..')

/** From the top. A folder of `src` uses its own layer and those below it. */
const layers = [
  ['main', 'App', 'env.d', 'pages', 'subPackages'],
  ['features'],
  ['components', 'composables', 'chat'],
  ['common'],
  ['config', 'utils', 'store'],
  ['api', 'host'],
  ['app.config', 'settings', 'styles'],
]

/** These know even less than their layer allows. */
const narrow: Partial<Record<string, { uses: string[]; reason: string }>> = {
  api: { uses: ['api'], reason: 'The catalogue only declares: the sandbox loads it too.' },
  host: {
    uses: ['host', ...layers.at(-1)!],
    reason: 'The phone knows nothing of the app beyond its configuration.',
  },
}

/** The simulation, and the choice between it and a real phone. */
const ofTheHost = ['src/host/device', 'src/host/backing']

/** What the sandbox runs of the app: contracts and looks, but no check, rule or format. */
const ofBothEnds = [
  /^src\/(api|styles)\//,
  /^src\/(settings|app\.config)$/,
  // The phone's links, the chat service's codes, and the streets of the drawn city.
  /^src\/host\/(address|im\/message|map\/routes)$/,
]

/** Where an area tells the compiler its types. They may name those of any other area. */
const declarations = /^src\/features\/[^/]+\/(pages|storage|events)(\.\w+)?$/

// Paths here begin at the project's root and have no extension.

const bare = (file: string) => file.replace(/(\.(ts|vue))?(\?.*)?$/, '')
const folderOf = (path: string) => (path.startsWith('src/') ? path.split('/')[1] : undefined)
const depthOf = (folder: string) => layers.findIndex((layer) => layer.includes(folder))
const areaOf = (path: string) => (folderOf(path) === 'features' ? path.split('/')[2] : undefined)

/** Nothing for a package. */
function targetOf(source: string, from: string) {
  if (source.startsWith('@/')) return bare(posix.join('src', source.slice(2)))
  if (source.startsWith('/')) return bare(posix.join('.', source))
  if (source.startsWith('.')) return bare(posix.join(posix.dirname(from), source))
}

const pagePaths = new Set(pages.map(({ route }) => `src/${route}`))

/** The page that a file is, or whose folder holds it. */
function pageOf(path: string): string | undefined {
  if (pagePaths.has(path)) return path
  return path.includes('/') ? pageOf(posix.dirname(path)) : undefined
}

const usedAreas = new Map<string, string[]>()

function areasUsedBy(area: string) {
  const known = usedAreas.get(area)
  if (known) return known
  // An editor keeps the rule loaded while the files change.
  if (!usedAreas.size) setTimeout(() => usedAreas.clear(), 5000).unref()
  const used = readdirSync(`${root}/src/features`, { recursive: true, encoding: 'utf8' })
    .map((name) => `src/features/${name.replaceAll('\\', '/')}`)
    .filter((file) => areaOf(file) === area && /(?<!\.test)\.(ts|vue)$/.test(file))
    .filter((file) => !declarations.test(bare(file)))
    .flatMap((file) =>
      [...readFileSync(`${root}/${file}`, 'utf8').matchAll(/(?:from|import)[ (]\s*'(.+?)'/g)].map(
        ([, source]) => areaOf(targetOf(source, file) ?? '') ?? area,
      ),
    )
  usedAreas.set(area, [...new Set(used)])
  return usedAreas.get(area)!
}

/** The areas through which imports lead from one area to another. */
function wayBetween(from: string, to: string) {
  const ways = new Map([[from, [from]]])
  for (const [area, way] of ways) {
    for (const next of areasUsedBy(area)) if (!ways.has(next)) ways.set(next, [...way, next])
  }
  return ways.get(to)
}

/** Why one file may not use another. */
function objection(from: string, to: string, isType: boolean) {
  // The search is a page that lives among the components.
  const [own, other] = [from, to].map((path) => (pageOf(path) ? 'pages' : folderOf(path)))
  if (other === 'pages' || other === 'subPackages') {
    const isOwnPart = !pagePaths.has(to) && pageOf(to) && pageOf(to) === pageOf(from)
    if (isOwnPart) return
    return "Nothing imports a page, and only the page its folder: share through the area's feature."
  }
  const isOfSandbox = from.startsWith('sandbox/') && other && !isType
  if (isOfSandbox && !ofBothEnds.some((shared) => shared.test(to)))
    return "With the app's own checks and formats, a fault there would agree with itself."
  if (!own) return
  if (!other) return 'The app imports nothing from outside src.'

  const unplaced = [own, other].find((folder) => depthOf(folder) < 0)
  if (unplaced) return `src/${unplaced} has no layer in tools/layers.ts.`
  if (narrow[own] && !narrow[own].uses.includes(other)) return narrow[own].reason
  if (ofTheHost.includes(to) && own !== 'host') return 'Pages never know which phone they run on.'
  if (depthOf(other) < depthOf(own)) return `Imports run downwards: ${other} stands above ${own}.`

  const [area, used] = [areaOf(from), areaOf(to)]
  if (!area || !used || area === used || (isType && declarations.test(from))) return
  const wayBack = wayBetween(used, area)
  return wayBack && `Features never use each other in a circle: ${[area, ...wayBack].join(' → ')}.`
}

/** What the nodes that name a file have in common. */
interface Import {
  source?: { value?: unknown; quasis?: { value: { cooked?: string | null } }[] } | null
  importKind?: string
}

export const downwards: Rule.RuleModule = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const from = bare(relative(root, context.filename).replaceAll('\\', '/'))

    function check(node: Rule.Node, source: unknown, isType = false) {
      const to = typeof source === 'string' && targetOf(source, from)
      const message = to && objection(from, to, isType)
      if (message) context.report({ node, message })
    }

    const script = {
      'ImportDeclaration, ImportExpression, TSImportType, ExportAllDeclaration, ExportNamedDeclaration'(
        node: Rule.Node,
      ) {
        const { source, importKind } = node as Import
        check(node, source?.value ?? source?.quasis?.[0].value.cooked, importKind === 'type')
      },
    }
    // A global component is imported by its tag.
    const template = {
      'VElement[name=/^my-/]': (node: Rule.Node & { name: string }) =>
        check(node, `@/components/${node.name}`),
    }
    return context.sourceCode.parserServices.defineTemplateBodyVisitor?.(template, script) ?? script
  },
}
