import { shallowRef } from 'vue'

/** The simulated phone's own clock, in the zone in which it stands: "9:05". */
export const wallClock = (now: Date) =>
  `${now.getHours()}:${String(now.getMinutes()).padStart(2, '0')}`

/** Ms by which the phone's clock runs ahead of the machine's. */
export const clockAhead = shallowRef(0)

const machine = Date
const now = () => machine.now() + clockAhead.value

/** The backend in a box says how far its hand has moved the time, and every phone goes along. */
export function followClock(headers: Headers) {
  const ahead = Number(headers.get('X-Clock-Ahead') ?? clockAhead.value)
  if (ahead === clockAhead.value) return
  // First the clock, since whoever watches how far it is ahead reads it at once.
  globalThis.Date = new Proxy(machine, {
    construct: (_, given) => Reflect.construct(machine, given.length ? given : [now()]) as Date,
    get: (_, name) => (name === 'now' ? now : Reflect.get(machine, name)),
  })
  clockAhead.value = ahead
}
