/** What unit tests need that play stories by chance. */

/** The numbers of the stories: `RUNS=1-200` in the environment looks further than usual. */
export function runsOf(usual: string) {
  const [first, last] = (process.env.RUNS ?? usual).split('-').map(Number)
  return Array.from({ length: last - first + 1 }, (_, index) => first + index)
}

/** The same chance for the same number. Answers whole numbers between two, with both. */
export function chanceOf(seed: number) {
  let state = seed * 7919
  const next = () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647
  next()
  return (least: number, most: number) => least + Math.floor(next() * (most - least + 1))
}

/** A browser's locks, for a phone whose tabs share one process. */
export function newLocks() {
  const held = new Map<string, Promise<unknown>>()
  return {
    query: async () => ({ held: [...held.keys()].map((name) => ({ name, mode: 'exclusive' })) }),
    async request(name: string, ...how: unknown[]) {
      while (held.has(name)) await held.get(name)
      const work = (how.at(-1) as () => Promise<void>)().finally(() => held.delete(name))
      held.set(
        name,
        work.catch(() => undefined),
      )
      return work
    },
  }
}
