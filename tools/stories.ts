/** What unit tests share that play users by chance, on a bad line. */
import { vi } from 'vitest'
import type { Failure } from '../src/host/failure'
import type { Chance } from './chance'

/** So many of them by their numbers, or those that STORIES names. */
export function stories(usual: number) {
  const [first, last] = (process.env.STORIES || `1-${usual}`).split('-').map(Number)
  return Array.from({ length: last - first + 1 }, (_, index) => first + index)
}

export const minute = 60_000
export const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

const fates: [times: number, fate: 'answered' | 'busy' | 'lost' | 'unheard' | 'late'][] = [
  [5, 'answered'],
  [1, 'busy'],
  [1, 'lost'],
  [1, 'unheard'],
  [1, 'late'],
]

let apps = 0

/**
 * How an app that has just started calls the backend, which is busy now and then. The line loses calls and
 * answers, or delivers them minutes later. The app before it has ended: it sends and hears nothing more.
 */
export function connect(chance: Chance, AppsFailure: typeof Failure) {
  const app = ++apps
  const never = new Promise<never>(() => undefined)
  return async function call<Answer>(handle: () => Answer): Promise<Answer> {
    if (app !== apps) return never
    const fate = chance.byOdds(fates)
    const answer = fate === 'answered' || fate === 'unheard' ? handle() : undefined
    const delay = chance.between(100, chance.oneOf([5000, 30_000, 8 * minute]))
    if (fate === 'late') setTimeout(handle, delay)
    await new Promise((resolve) => setTimeout(resolve, chance.between(10, 3000)))
    if (app !== apps) return never
    if (fate === 'answered') return answer as Answer
    if (fate === 'busy') throw new AppsFailure('refused', '服务繁忙')
    // After a silence the phone sends it again by itself.
    if (chance.happens(0.3)) return call(handle)
    throw new AppsFailure('noAnswer', fate)
  }
}

/** Lets the time pass until it has ended, or for so many ms: then there is no answer. */
export async function ended<Answer>(asked: Promise<Answer>, longest = Infinity) {
  let isOver = false
  const end = () => void (isOver = true)
  asked.then(end, end)
  for (let left = longest; !isOver && left > 0; left -= 500) await pass(500)
  return isOver ? asked : undefined
}
