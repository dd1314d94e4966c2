export type Chance = ReturnType<typeof chanceOf>

/** The same seed makes the same choices. */
export function chanceOf(seed: number) {
  let state = ((seed * 2_654_435_761) % 2_147_483_646) + 1
  const next = () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647
  const between = (least: number, most: number) => least + Math.floor(next() * (most - least + 1))
  const oneOf = <T>(things: readonly T[]) => things[between(0, things.length - 1)]
  return {
    between,
    oneOf,
    happens: (share: number) => next() < share,
    byOdds: <T>(odds: [times: number, thing: T][]) =>
      oneOf(odds.flatMap(([times, thing]) => Array<T>(times).fill(thing))),
    shuffled: <T>(things: readonly T[]) =>
      things
        .map((thing) => ({ thing, place: next() }))
        .sort((one, other) => one.place - other.place)
        .map(({ thing }) => thing),
  }
}
