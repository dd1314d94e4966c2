import type { Page } from '@playwright/test'
import type { Device } from '../../src/host/device.ts'
import type { Chance } from './chance.ts'
import type { Hand } from './hand.ts'
import type { Sight, Target } from './sight.ts'
import { networks, type Network } from './watch.ts'

/** Makes one move and tells which it was. */
export type Move = (sight: Sight) => Promise<string>

const texts = [
  ...['20', '168', '0', '-1', '0.001', '1e9', '99999999999999999999', '13800138000'],
  ...['你好', ' ', '\n', '😀👨‍👩‍👧', '<b>&%"\\', '[(*?', 'null', '../?a=#', '长'.repeat(300)],
]
const ways = [
  { x: 0, y: -300 },
  { x: 0, y: -300 },
  { x: 0, y: 200 },
  { x: -220, y: 0 },
  { x: 220, y: 0 },
]
/** What a person who wants to get away would tap. */
const leadsOut = /返回|关闭|退出|离开|结束|放弃|跳过|展开|取消/

export function movesOf(page: Page, hand: Hand, chance: Chance, platform: Device['platform']) {
  const anywhere = () => ({ x: chance.between(40, 335), y: chance.between(100, 780) })
  const toFront = () => page.evaluate(() => window.device.foreground())

  /** How often each thing was tried: what was tried least comes first. */
  const tried = new Map<string, number>()
  function leastTried<Thing extends { name: string }>(place: string, things: Thing[]) {
    const times = ({ name }: Thing) => tried.get(`${place} ${name}`) ?? 0
    const [thing] = things.toSorted((one, other) => times(one) - times(other))
    tried.set(`${place} ${thing.name}`, times(thing) + 1)
    return thing
  }

  const tapAnywhere: Move = async () => {
    const point = anywhere()
    await hand.tap(point)
    return `tap at ${point.x},${point.y}`
  }

  async function type(field: Target) {
    const text = chance.oneOf(texts)
    await hand.tap(field)
    if (chance.happens(0.5)) await page.keyboard.press('ControlOrMeta+a')
    await page.keyboard.insertText(text)
    if (chance.happens(0.3)) await page.keyboard.press('Enter')
    return `type ${JSON.stringify(text.slice(0, 12))} into ${field.name}`
  }

  const tap: Move = async (sight) => {
    // Leaving comes by itself.
    const targets = sight.targets.filter(({ name }) => name !== '返回')
    if (!targets.length) return swipe(sight)
    const target = leastTried(sight.route, chance.shuffled(targets))
    if (target.kind === 'field') return type(target)
    await hand.tap(target)
    if (chance.happens(0.85)) return `tap ${target.name}`
    await hand.pass(chance.oneOf([10, 100, 450]))
    await hand.tap(target)
    return `tap ${target.name} twice`
  }

  const hold: Move = async ({ targets }) => {
    const target = chance.oneOf(targets) ?? { ...anywhere(), name: 'the screen' }
    await hand.hold(target, 1500)
    return `hold ${target.name}`
  }

  const swipe: Move = async () => {
    const [from, by] = [anywhere(), chance.oneOf(ways)]
    await hand.swipe(from, by)
    return `swipe by ${by.x},${by.y} from ${from.x},${from.y}`
  }

  /** An iPhone has no button for it. Where it leaves the app, the user returns. */
  const back: Move = async () => {
    if (platform === 'ios') await hand.swipe({ x: 5, y: 400 }, { x: 250, y: 0 })
    else await page.evaluate(() => window.device.back())
    await toFront()
    return 'back'
  }

  const background: Move = async () => {
    const seconds = chance.oneOf([1, 20, 120])
    await page.evaluate(() => window.device.background())
    await hand.skip(seconds * 1000)
    await toFront()
    return `${seconds} s in the background`
  }

  const network: Move = async () => {
    const to = chance.oneOf<Network>(['good', ...networks])
    await hand.setNetwork(to)
    return `network ${to}`
  }

  return {
    /** Somebody who taps, types and swipes without thinking. */
    any: (sight: Sight) =>
      chance.byOdds<Move>([
        [26, tap],
        [2, tapAnywhere],
        [1, hold],
        [5, swipe],
        [2, back],
        [1, background],
        [3, network],
      ])(sight),

    /** Somebody who wants to get away: by back, by what offers it, by answering what asks. */
    out(sight: Sight) {
      const offers = sight.targets.filter(
        ({ name, kind }) => kind === 'answer' || leadsOut.test(name),
      )
      const slider = sight.targets.find(({ name }) => name.startsWith('滑动'))
      const by = (name: string, act: () => Promise<unknown>) => ({ name, act })
      const tapOn = (target: Target) => by(`tap ${target.name}`, () => hand.tap(target))
      const options = [
        by('back', () => back(sight)),
        ...offers.filter(({ name }) => leadsOut.test(name)).map(tapOn),
        ...(slider ? [by('slide', () => hand.swipe({ ...slider, x: 70 }, ways.at(-1)!))] : []),
        by('tap beside', () => hand.tap({ x: 187, y: 70 })),
        ...offers.map(tapOn),
      ]
      const place = `out of ${sight.depth} ${sight.route} ${offers.length}`
      const { name, act } = leastTried(place, options)
      return act().then(() => name)
    },
    /** The next way out is sought afresh. */
    forgetWaysOut() {
      for (const key of tried.keys()) if (key.startsWith('out of')) tried.delete(key)
    },
  }
}
