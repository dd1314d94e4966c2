import type { Account } from '../../sandbox/world/account/accounts.ts'
import { pages, type Route } from '../../src/app.config.ts'
import { buildRoute } from '../../src/host/address.ts'
import { areas, concerns, type Area } from '../../src/host/frame/areas.ts'
import { loadSamples, Way, type Samples, type Step, type Stop } from '../samples.ts'
import type { Chance } from './chance.ts'

const samples: Samples = Object.assign({}, ...(await loadSamples()))

/** All pages in an order of chance, in which the areas take turns: a short walk meets them all. */
export function tourOf(chance: Chance): Route[] {
  const turns = new Map<Area | undefined, number>()
  return chance
    .shuffled(pages)
    .map(({ route }) => {
      const area = (Object.keys(areas) as Area[]).findLast((one) => concerns(one, route))
      turns.set(area, (turns.get(area) ?? 0) + 1)
      return { route, turn: turns.get(area)! }
    })
    .sort((one, other) => one.turn - other.turn)
    .map(({ route }) => route)
}

/** The links to follow and the steps to take, until a page stands with something to show. */
export function wayTo(stop: Stop, user: Account): ({ link: string } | { step: Step })[] {
  const [route, sample] = typeof stop === 'string' ? [stop, sampleOf(stop, user)] : stop
  if (!(sample instanceof Way)) return [{ link: buildRoute(route, sample) }]
  return [
    ...wayTo(sample.below, user),
    ...sample.steps.map((step) => ({ step })),
    ...(sample.link ? [{ link: buildRoute(route, sample.link.query) }] : []),
  ]
}

function sampleOf(route: Route, user: Account) {
  try {
    return samples[route]?.(user)
  } catch {
    // The walk has deleted or used up what the sample is about.
    return undefined
  }
}
