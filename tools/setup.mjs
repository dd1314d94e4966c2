/**
 * Installs what is missing before anything runs: npm packages always, Chinese fonts and a voice
 * where Debian's packages are at hand, with `--browser` the browser that the tests drive, with
 * `--webkit` the engine of an iPhone, and with `--phone` a whole Chromium. Also writes the types of
 * the global components.
 */
import { execFileSync, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { writeComponentTypes } from './componentTypes.mjs'

const root = resolve(import.meta.dirname, '..')
process.chdir(root)

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  stop(`Node.js 20.19 or newer is needed; this is ${process.version}.`)
}

const stamp = 'node_modules/.installed'
const wanted = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')
if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== wanted) {
  console.log('Installing npm packages …')
  const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm'
  const { status } = spawnSync(npm, ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) stop('The npm packages could not be installed. Is the network there?')
  writeFileSync(stamp, wanted)
}

writeComponentTypes()

const has = (command, ...options) => spawnSync(command, options, { stdio: 'ignore' }).status === 0
const isLinux = process.platform === 'linux'

const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const shell = 'chromium-headless-shell'
const isInstalled = (name) => has('sh', '-c', `command -v ${name}`)
// Any of the browsers will do, but the shell runs the journeys for a third less.
const wantsShell =
  process.argv.includes('--browser') && !process.env.CHROMIUM && !isInstalled(shell)
const needsBrowser = wantsShell && !browsers.some(isInstalled)
const needsFonts = isLinux && !execQuietly('fc-list', ':lang=zh-cn').trim()
const needsVoice = isLinux && !isInstalled('espeak-ng')

/** What an option asks for beside the usual, each by the package that it comes in. */
const windowed = {
  '--webkit': { 'webkit2gtk-driver': 'WebKitWebDriver', xvfb: 'Xvfb' },
  '--phone': { chromium: 'chromium', xvfb: 'Xvfb' },
}
const needsWindow = Object.entries(windowed)
  .filter(([option]) => process.argv.includes(option))
  .flatMap(([, packages]) => Object.keys(packages).filter((name) => !isInstalled(packages[name])))

const missing = [
  ...needsWindow,
  ...(wantsShell ? [shell] : []),
  ...(needsFonts ? ['fonts-noto-cjk', 'fontconfig'] : []),
  ...(needsVoice ? ['espeak-ng'] : []),
]
if (missing.length) installFromDebian(missing)

function installFromDebian(packages) {
  const list = packages.join(' ')
  const asRoot = process.getuid?.() === 0 ? [] : ['sudo', '-n']
  const canInstall =
    isLinux && has('apt-get', '--version') && (!asRoot.length || has(...asRoot, 'true'))
  if (canInstall) {
    console.log(`Installing ${list} …`)
    const [command, ...before] = [...asRoot, 'apt-get']
    const apt = (...options) =>
      spawnSync(command, [...before, ...options], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      }).status === 0
    if (apt('update', '-qq') && apt('install', '-y', '-qq', ...packages)) return
  }
  const advice = `Please install: ${list} (on Debian: apt-get install ${list}).`
  if (needsWindow.length) stop(advice)
  if (needsBrowser) stop(`${advice} Or name a Chromium in the variable CHROMIUM.`)
  // Everything runs without them, but drawn pictures lack their text and recordings their words.
  if (needsFonts || needsVoice) console.warn(advice)
}

function execQuietly(command, ...options) {
  try {
    return execFileSync(command, options, { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] })
  } catch {
    return ''
  }
}

function stop(reason) {
  console.error(reason)
  process.exit(1)
}
