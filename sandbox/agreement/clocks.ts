import { afterAll, beforeAll, describe, vi } from 'vitest'
import { callAs } from '../asApp'
import { advance, reset } from '../control'
import { wholeWorld } from '../world/state'

/** When the world begins, and for how many minutes it has run when it is read. */
const clocks: [name: string, start: string, minutes?: number][] = [
  ['just after midnight on the first of a month', '2027-05-01 00:05'],
  ['on a Monday morning', '2027-01-04 07:20'],
  ['in the last minutes of a year', '2026-12-31 23:55'],
  ['on a leap day', '2028-02-29 09:00'],
  ['at midday', '2026-06-17 12:35'],
  ['when it has run into a new week and month', '2027-02-28 23:55', 10],
]

/** Runs tests that only read, as the demo user, once by each clock. */
export function byEveryClock(tests: () => void) {
  describe.each(clocks)('%s', (_, start, minutes = 0) => {
    beforeAll(() => {
      vi.useFakeTimers({ now: new Date(start), toFake: ['Date'] })
      reset()
      callAs()
      wholeWorld()
      advance(minutes * 60_000)
    }, 60_000)
    afterAll(() => vi.useRealTimers())
    tests()
  })
}

export const everything = { current: 1, size: 1000 }

export const read = <Query, Reply>(
  endpoint: (options: { params: Query }) => Promise<Reply | false>,
  params = {} as NoInfer<Query>,
) =>
  endpoint({ params }).then((reply) => {
    if (reply === false) throw new Error('Nobody is signed in')
    return reply
  })

/** To two places, as the pages show it. */
export const sum = <Item>(items: Item[], figure: (item: Item) => unknown) =>
  Number(items.reduce((all, item) => all + Number(figure(item)), 0).toFixed(2))
