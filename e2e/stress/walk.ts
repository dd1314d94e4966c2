import type { Page } from '@playwright/test'
import { register, type Account } from '../../sandbox/world/account/accounts.ts'
import { male } from '../../src/api/model.ts'
import type { Route } from '../../src/app.config.ts'
import type { Device } from '../../src/host/device.ts'
import { test, type Phone } from '../phone.ts'
import type { Step } from '../samples.ts'
import type { Chance } from './chance.ts'
import { handOn } from './hand.ts'
import { movesOf, type Move } from './moves.ts'
import type { Sight } from './sight.ts'
import { wayTo } from './tour.ts'
import { networks, type Network, type Running } from './watch.ts'

const login = 'subPackages/login/other'
const guide = 'subPackages/login/guide'
const settings = 'subPackages/mine/setup/index'

/** Their search for a scale outlives them by five minutes, for whoever steps on it later. */
const outliving = ['subPackages/login/searchDevice', 'subPackages/mine/body']

/** Each of the known ones excuses one that is like it. */
function without(known: Running[], things: Running[]) {
  const left = [...things]
  for (const { what, from } of known) {
    const index = left.findIndex((thing) => thing.what === what && thing.from[0] === from[0])
    if (index >= 0) left.splice(index, 1)
  }
  return left
}

interface Setting {
  page: Page
  phone: Phone
  faults: string[]
  chance: Chance
  platform: Device['platform']
  /** The number of who walks. */
  who: string
  /** The sockets are lost, and the backend hears no goodbye. */
  cutLine: () => void
}

/** The steps of a walk. What they find is collected, with the moves that led there. */
export async function startWalk(setting: Setting) {
  const { page, phone, faults, chance, platform, who, cutLine } = setting
  const hand = await handOn(page, chance, cutLine)
  const moves = movesOf(page, hand, chance, platform)
  const trail: string[] = []
  const seen = new Set<string>()
  const findings = new Map<string, string>()
  let sight: Sight
  let walker: Account

  function found(what: string) {
    const moved = trail.slice(-25).join('\n  ')
    if (!findings.has(what)) findings.set(what, `${what}\nafter move ${trail.length}:\n  ${moved}`)
  }

  async function look() {
    sight = await hand.look()
    seen.add(sight.route)
    faults.splice(0).forEach(found)
  }

  async function make(move: Move, pause = 450) {
    trail.push(`${sight.route}: ${await move(sight)}`)
    await hand.pass(pause)
    await look()
  }

  /** Lets time pass until the screen is so: the machine's too, which a poster or a stream takes. */
  async function until(isSo: () => boolean, ms = 300) {
    for (let time = 0; time < 60 && !isSo(); time++) {
      await page.waitForTimeout(10 * time)
      await hand.skip(ms)
      await look()
    }
    return isSo()
  }

  async function startApp(isThere: () => boolean) {
    await page.goto('about:blank')
    await phone.open()
    await look()
    if (!(await until(isThere))) throw new Error(`The app starts on "${sight.route}"`)
  }

  async function signIn() {
    walker = register(who).account
    // Links open only for whoever has answered the first questions.
    walker.sex ||= male
    await phone.signIn(who)
    await startApp(() => sight.route.startsWith('pages/'))
    trail.push('the app starts')
  }

  async function follow(link: string, network: Network = 'good') {
    await hand.setNetwork(network, { spared: true })
    await make(() => phone.follow(link).then(() => `link to ${link}, network ${network}`), 900)
  }

  /** What the walk has changed may bar a sample's step: it goes on from where it stands. */
  async function take(step: Step) {
    const view = page.locator('.page:not([aria-hidden])')
    const tap = (text: string) => view.getByText(text).filter({ visible: true }).last().click()
    const taken = typeof step === 'string' ? tap(step) : step(view)
    return taken.then(
      () => `on the way: ${typeof step === 'string' ? step : 'a step'}`,
      () => 'the way is barred',
    )
  }

  async function open(route: Route) {
    const way = wayTo(route, walker)
    for (const leg of way) {
      // A way over other pages needs their replies.
      const isBad = way.length === 1 && chance.happens(0.3)
      const network = isBad ? chance.oneOf(networks.slice(1)) : 'good'
      if ('link' in leg) await follow(leg.link, network)
      else await make(() => take(leg.step), 900)
    }
  }

  /** Once the network is back, nothing waits for longer than a call may take. */
  async function checkWaits() {
    await hand.setNetwork('good')
    if (await until(() => !sight.waits.length, 4000)) return
    found(`${sight.route} waits for ever: ${[...new Set(sight.waits)].join(', ')}`)
  }

  /** Every open page can be left and every card closed, until the tab bar takes a tap. */
  async function checkWayBack() {
    // Alone, the guide is where the app begins: its cards lead on, and nothing lies behind it.
    const isAtStart = () => !sight.user || (sight.route === guide && sight.depth === 1)
    // It leads on to the login, also whom a link has brought there signed in: they sign in again.
    const isAtLogin = () => sight.route === login && sight.depth === 1
    const isOut = () => isAtStart() || sight.targets.some(({ kind }) => kind === 'tab')
    await hand.setNetwork('good')
    moves.forgetWaysOut()
    for (let left = 30 + 10 * sight.depth; left && !isOut() && !isAtLogin(); left--)
      await make(moves.out)
    if (isOut()) return
    if (isAtLogin()) return signIn()
    found(`${sight.route} has no way back`)
    const path = test.info().outputPath(`stuck-${trail.length}.png`)
    await page.screenshot({ path, timeout: 0 })
    await signIn()
  }

  /** Signing out closes every page, the tabs too: then only runs what ran before anybody came. */
  async function checkLeftovers() {
    await hand.setNetwork('good')
    await hand.skip(outliving.some((route) => seen.has(route)) ? 300_000 : 60_000)
    let left = without(ofTheApp, await hand.running())
    for (let time = 1; time < 10 && left.length; time++) {
      await page.waitForTimeout(50 * time)
      await hand.skip(1000)
      left = without(ofTheApp, await hand.running())
    }
    for (const { what, from } of left) found(`${what} of ${from.join(' < ')} is left running`)
    await look()
  }

  async function end() {
    await checkWayBack()
    if (sight.user) {
      await follow(`/${settings}`)
      await until(() => sight.route === settings)
      await page
        .getByRole('button', { name: '退出登录' })
        .dispatchEvent('click', {}, { timeout: 30_000 })
      if (!(await until(() => sight.route === login))) found('Signing out leads nowhere')
    }
    await checkLeftovers()
  }

  await phone.store({ oneOpen: true, clickAgree: true })
  await startApp(() => sight.route === login)
  await hand.skip(60_000)
  const ofTheApp = await hand.running()
  await signIn()

  return {
    trail,
    seen,
    findings,
    end,

    /** Opens a page over whatever is there, and makes some moves from it. */
    async visit(route: Route, steps: number) {
      await open(route)
      const { depth } = sight
      for (let step = 0; step < steps; step++) {
        // Else the tabs would get most of the moves.
        if (sight.depth < depth && sight.user && chance.happens(0.5)) await open(route)
        await make(moves.any, chance.oneOf([10, 450, 450, 450, 1500]))
      }
      await checkWaits()
      if (sight.depth > 5 || chance.happens(0.6)) await checkWayBack()
      if (sight.user === walker.id) return
      // The walker has signed out, or in as somebody else, for whom links may not open yet.
      if (!sight.user) await checkLeftovers()
      await signIn()
    },
  }
}
