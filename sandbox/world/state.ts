import dayjs from 'dayjs'

/** The backend lives in Beijing, wherever this machine stands: its days, hours and texts are those. */
process.env.TZ = 'Asia/Shanghai'

/**
 * The world of the backend in a box: its state, which a reset makes anew, and its clock, which the
 * other side's hand can advance.
 */
const forget = new Set<() => void>()
const parts: (() => unknown)[] = []

/** State that is seeded when it is first asked for, and again after a reset. */
export function seeded<T>(seed: () => T): () => T {
  let value: { state: T } | undefined
  forget.add(() => (value = undefined))
  let isSeeding = false
  const part = () => {
    if (value) return value.state
    if (isSeeding) throw new Error('This part of the world needs itself before it is seeded.')
    isSeeding = true
    try {
      value = { state: seed() }
    } finally {
      isSeeding = false
    }
    return value.state
  }
  parts.push(part)
  return part
}

/** All state, seeded by one clock. */
export const wholeWorld = () => parts.map((part) => part())

let ahead = 0
export const now = () => Date.now() + ahead

/** How far the clocks of phones go along. A test moves the world alone. */
export const phones = { ahead: 0 }

/** A time as the backend writes it and the phone reads it: "2026-01-31 08:30:00". */
export const timeText = (at = now()) => dayjs(at).format('YYYY-MM-DD HH:mm:ss')

interface Plan {
  at: number
  run: () => void
  timer?: NodeJS.Timeout
}
const plans = new Set<Plan>()

/** A timer set for longer, some 25 days, goes off at once. */
const longestWait = 2 ** 31 - 1

function wait(plan: Plan) {
  clearTimeout(plan.timer)
  const left = plan.at - now()
  const next = left > longestWait ? () => wait(plan) : plan.run
  plan.timer = setTimeout(next, Math.min(left, longestWait)).unref()
}

/** When what happens just now was due: what follows from it isn't later by the time that it takes. */
let due: number | undefined

/** Runs when the world's clock is there. Answers how to call it off. */
export function later(ms: number, run: () => void): () => void {
  const plan: Plan = {
    at: (due ?? now()) + ms,
    run() {
      cancel()
      run()
    },
  }
  const cancel = () => {
    clearTimeout(plan.timer)
    plans.delete(plan)
  }
  wait(plan)
  plans.add(plan)
  return cancel
}

/** Moves the clock on; what was planned meanwhile happens in its order. */
export function advance(ms: number) {
  const end = now() + ms
  for (;;) {
    const [next] = [...plans].filter(({ at }) => at <= end).sort((a, b) => a.at - b.at)
    if (!next) break
    ahead += Math.max(next.at - now(), 0)
    due = next.at
    try {
      next.run()
    } finally {
      due = undefined
    }
  }
  ahead += Math.max(end - now(), 0)
  plans.forEach(wait)
}

export function resetWorld() {
  for (const plan of plans) clearTimeout(plan.timer)
  plans.clear()
  ahead = phones.ahead = 0
  forget.forEach((start) => start())
}

/** Of what is kept, the oldest first, what has to go: the oldest of whoever keeps the most. */
export function tooMany<Kept extends { owner?: string; size: number }>(kept: Kept[], most: number) {
  const sizes = new Map<string | undefined, number>()
  for (const { owner, size } of kept) sizes.set(owner, (sizes.get(owner) ?? 0) + size)
  let whole = [...sizes.values()].reduce((sum, size) => sum + size, 0)
  const gone = new Set<Kept>()
  while (whole > most) {
    const [[heaviest, theirs]] = [...sizes].sort(([, a], [, b]) => b - a)
    const old = kept.find((one) => one.owner === heaviest && !gone.has(one))!
    gone.add(old)
    sizes.set(heaviest, theirs - old.size)
    whole -= old.size
  }
  return gone
}

let lastId = 1_871_000_000_000_000_000n
/** Ids are text: they exceed what a number can hold. */
export const newId = () => String((lastId += 4_099n))
