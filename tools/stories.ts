/** What unit tests need that play stories by chance. */
import { vi } from 'vitest'
import type { Failure } from '../src/host/failure'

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
export type Chance = ReturnType<typeof chanceOf>

export const oneOf = <Thing>(chance: Chance, things: readonly Thing[]) =>
  things[chance(0, things.length - 1)]

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

interface Tab {
  isClosed?: true
}

/** A browser's locks, for a phone whose tabs share one process. A tab that is closed lets go. */
export function newLocks(tabOf: () => Tab | undefined = () => undefined) {
  const held = new Map<string, { tab?: Tab; work: Promise<unknown> }>()
  const holder = (name: string) => {
    const lock = held.get(name)
    return lock?.tab?.isClosed ? undefined : lock
  }
  return {
    query: async () => ({
      held: [...held.keys()].filter(holder).map((name) => ({ name, mode: 'exclusive' })),
    }),
    async request(name: string, ...how: unknown[]) {
      const tab = tabOf()
      while (holder(name)) await Promise.race([holder(name)!.work, wait(100)])
      const work = Promise.resolve((how.at(-1) as () => unknown)())
      held.set(name, { tab, work: work.catch(() => undefined).then(() => held.delete(name)) })
      return work
    },
  }
}

export const minute = 60_000
export const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

/** Lets the time pass until it has ended, or for so many ms: then there is no answer. */
export async function ended<Answer>(asked: Promise<Answer>, longest = Infinity) {
  let isOver = false
  const end = () => void (isOver = true)
  asked.then(end, end)
  for (let left = longest; !isOver && left > 0; left -= 500) await pass(500)
  return isOver ? asked : undefined
}

const fates = ['answered', 'answered', 'answered', 'answered', 'busy', 'lost', 'unheard', 'late']

let apps = 0

/**
 * How an app that has just started calls the backend, which is busy now and then. The line loses calls and
 * answers, or delivers them minutes later. The app before it has ended: it sends and hears nothing more.
 */
export function badLine(chance: Chance, AppsFailure: typeof Failure) {
  const app = ++apps
  const never = new Promise<never>(() => undefined)
  return async function call<Answer>(handle: () => Answer): Promise<Answer> {
    if (app !== apps) return never
    const fate = oneOf(chance, fates)
    const answer = fate === 'answered' || fate === 'unheard' ? handle() : undefined
    const delay = chance(100, oneOf(chance, [5000, 30_000, 8 * minute]))
    if (fate === 'late') setTimeout(handle, delay)
    await wait(chance(10, 3000))
    if (app !== apps) return never
    if (fate === 'answered') return answer as Answer
    if (fate === 'busy') throw new AppsFailure('refused', '服务繁忙')
    // After a silence the phone sends it again by itself.
    if (chance(1, 3) === 1) return call(handle)
    throw new AppsFailure('noAnswer', fate)
  }
}
