/**
 * An installed app and the browser's tabs share all that is stored. What one of them is at, the others
 * leave alone; one that ends without a goodbye has let go, too. Only without HTTPS there are no locks.
 */
import { failAs, onFailure } from './failure'

/**
 * Waits until no other tab has it, or with `lost` takes it at once from the one that has, which hears of
 * that by its own `lost`. Answers how to let go.
 */
export const hold = (name: string, lost?: () => void) =>
  new Promise<() => void>((held) => {
    void navigator.locks
      ?.request(name, { steal: Boolean(lost) }, () => new Promise<void>(held))
      .catch(failAs('unavailable'))
      .catch(onFailure(() => lost?.()))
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
