/**
 * An installed app and the browser's tabs share all that is stored. What one of them is at, the others
 * leave alone; one that ends without a goodbye has let go, too. Only without HTTPS there are no locks.
 */

/** Waits until no other tab has it. Answers how to let go. */
export const hold = (name: string) =>
  new Promise<() => void>((held) => {
    void navigator.locks?.request(name, () => new Promise<void>(held))
  })

/** Works as soon as no tab is at it, and as the only one. */
export const alone = (name: string, work: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request(name, work) : work()

/** Settles as soon as no tab is at it. */
export const untilFree = async (name: string) =>
  void (await navigator.locks?.request(name, { mode: 'shared' }, () => undefined))

/** What any tab is at, this one too. Whoever only waits isn't. */
export async function heldNames() {
  const locks = await navigator.locks?.query()
  return new Set(locks?.held?.filter(({ mode }) => mode === 'exclusive').map(({ name }) => name!))
}
