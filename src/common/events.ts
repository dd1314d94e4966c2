import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * What one page tells others without knowing them, each with what it carries. Every area adds its
 * own in `features/<area>/events.ts`.
 */
export interface AppEvents {}

type Handler<Event extends keyof AppEvents> = (...carried: AppEvents[Event]) => void

const handlers = new Map<keyof AppEvents, Set<unknown>>()

function handlersOf<Event extends keyof AppEvents>(event: Event) {
  if (!handlers.has(event)) handlers.set(event, new Set())
  return handlers.get(event) as Set<Handler<Event>>
}

/** Heard until the page or component that listens is gone, or until the answer is called. */
export function onAppEvent<Event extends keyof AppEvents>(event: Event, handler: Handler<Event>) {
  const stop = () => void handlersOf(event).delete(handler)
  handlersOf(event).add(handler)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

export function emitAppEvent<Event extends keyof AppEvents>(
  event: Event,
  ...carried: AppEvents[Event]
) {
  for (const handler of [...handlersOf(event)]) handler(...carried)
}
