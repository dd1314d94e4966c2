import type { EndpointInfo } from '../src/api/endpoint'
import { keyOf } from './answer'
import { advance, resetWorld } from './world/state'

/** What happens to the next call of an endpoint instead of its answer. */
export interface Mishap {
  /** Ms before anything is answered. */
  wait?: number
  /** Refuses with this message. */
  refuse?: string
  /** Answers with this status and no envelope. */
  status?: number
  times?: number
}

const mishaps = new Map<string, Mishap>()

/** For the server: what the hand planned for this call, counted down. */
export function takeMishap(method: string, path: string) {
  const key = keyOf(method, path)
  const mishap = mishaps.get(key)
  if (mishap && --mishap.times! <= 0) mishaps.delete(key)
  return mishap
}

/**
 * The other side's hand: what coaches, other users, the staff and time itself do. Here is what
 * concerns the whole world; each area has its modules of functions in `sandbox/control/<area>/`.
 * Tests call them directly, the phone frame through the `controls` that they export.
 */

/** Everything as it was at the start. */
export function reset() {
  mishaps.clear()
  resetWorld()
}

export { advance }

/** Lets the next calls of an endpoint fail or wait. */
export function next({ method, path }: Pick<EndpointInfo, 'method' | 'path'>, mishap: Mishap) {
  mishaps.set(keyOf(method, path), { times: 1, ...mishap })
}
