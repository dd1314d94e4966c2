import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
} from 'node:fs'
import { join, relative, resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')
const builds = join(root, '.cache/builds')
const day = 24 * 60 * 60 * 1000

/**
 * The folder of the app as its sources stand, built if it has to be, for journeys and measurements.
 * `DIST` names another build. Each state of the sources has a folder of its own, so who builds the
 * next one takes nothing from a run that is under way.
 */
export function freshBuild(): string {
  if (process.env.DIST) return process.env.DIST
  const state = stateOfSources()
  const folder = join(builds, state)
  if (!existsSync(folder)) {
    const draft = `${folder}.${process.pid}`
    buildInto(draft)
    const isWhole = stateOfSources() === state
    // Another run may have built the same meanwhile.
    if (isWhole && !existsSync(folder)) renameSync(draft, folder)
    else rmSync(draft, { recursive: true })
    // Somebody wrote on while it was built: it may be half of the one and half of the other.
    if (!isWhole) return freshBuild()
    forgetOldBuilds()
  }
  utimesSync(folder, new Date(), new Date())
  return folder
}

function stateOfSources() {
  const hash = createHash('sha1')
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  hash.update(JSON.stringify(settings.sort()))
  for (const file of sources()) hash.update(file).update(readFileSync(join(root, file)))
  return hash.digest('hex')
}

/** Whatever a build may read. */
function sources() {
  const inFolders = ['src', 'hybrid', 'tools'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile() && !entry.name.endsWith('.test.ts'))
      .map((entry) => relative(root, join(entry.parentPath, entry.name))),
  )
  const besides = readdirSync(root).filter((name) =>
    /\.(html|json|ts|webmanifest)$|^\.env/.test(name),
  )
  return [...besides, ...inFolders].sort()
}

function buildInto(folder: string) {
  console.log('Building the app …')
  const vite = join(root, 'node_modules/vite/bin/vite.js')
  // Vite lets only one build run in a project, as two would write the same folder; these don't.
  const options = ['--bypass-lock', '--logLevel', 'error', '--outDir', folder]
  const { status } = spawnSync(process.execPath, [vite, 'build', ...options], {
    cwd: root,
    stdio: 'inherit',
  })
  if (status !== 0) {
    rmSync(folder, { recursive: true, force: true })
    throw new Error('The app could not be built: see above.')
  }
}

/** A run that is under way began with one of today's. */
function forgetOldBuilds() {
  for (const name of readdirSync(builds)) {
    const build = join(builds, name)
    if (Date.now() - statSync(build).mtimeMs > day) rmSync(build, { recursive: true, force: true })
  }
}

// `npm test` builds while the unit tests run.
if (process.argv[1] === import.meta.filename) freshBuild()
