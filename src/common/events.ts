import { getCurrentScope, onScopeDispose } from 'vue'
import type { GymChoice } from '@/api/gym'

/** What one page tells others without knowing them, each with what it carries. */
export interface AppEvents {
  /** The address list closed: what is shown of an address may have changed. */
  'address:refresh': []
  /** Music was chosen for a workout. */
  addMUseic: [choice: { data: unknown }]
  /** Finishing a tracked workout failed. */
  delMove: [failure: { data: 0 }]
  /** A gym and a room were chosen for an order. */
  gymInfo: [choice: { data: GymChoice }]
}

type Handler<Event extends keyof AppEvents> = (...carried: AppEvents[Event]) => void

const handlers: { [Event in keyof AppEvents]: Set<Handler<Event>> } = {
  'address:refresh': new Set(),
  addMUseic: new Set(),
  delMove: new Set(),
  gymInfo: new Set(),
}

/** Heard until the page or component that listens is gone, or until the answer is called. */
export function onAppEvent<Event extends keyof AppEvents>(event: Event, handler: Handler<Event>) {
  const stop = () => void handlers[event].delete(handler)
  handlers[event].add(handler)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

export function emitAppEvent<Event extends keyof AppEvents>(
  event: Event,
  ...carried: AppEvents[Event]
) {
  for (const handler of [...handlers[event]]) handler(...carried)
}
