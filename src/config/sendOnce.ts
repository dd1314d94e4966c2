import type { Call } from '@/api/endpoint'
import { isFinalRefusal, isRefusal } from '@/host/failure'
import { unsay } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { wait } from '@/host/wait'
import { settings } from '@/settings'
import { isUnanswered, keepTrying } from './keepTrying'

/** Ms that the backend may still be busy with a call whose line was cut. */
const atWork = 2000

/** An empty reply is one: a workout may have ended and left no record. */
const isDone = (became: unknown) => became !== false && became !== undefined

/** A refusal only tells that it wasn't done: the user, who has asked nothing, needn't read it. */
const unheard = (ask: () => Promise<unknown>) => async () => {
  try {
    return await ask()
  } catch (error) {
    if (isFinalRefusal(error)) unsay(error.message)
    throw error
  }
}

/** Ms for which a call without an answer may still arrive. */
export const longestLate = 10 * 60_000

/** What has failed without an answer and may still arrive, by what was asked for. */
const late = new Map<string, { key: string; since: number; whatBecame: () => Promise<unknown> }>()

/**
 * A call that must not happen twice ends only when it is known what became of it: a lost reply
 * looks like any other, and only what wasn't done fails and may be tried again. Whoever does so at once
 * sends it under the same key, so it is done once, however late the first call arrives. Any other equal
 * call is a wish of its own.
 */
export function sendOnce(send: (call: Call) => Promise<unknown>) {
  return async function sendWish(wish: Call): Promise<unknown> {
    for (const [asked, { since }] of late) if (Date.now() - since > longestLate) late.delete(asked)
    const { whatBecame, orByOthers, isWanted, ...call } = wish
    if (!whatBecame) return send(call)
    const login = getStored('token')
    const hear = (ask: () => Promise<unknown>) => untilKnown(unheard(ask), login)
    const asked = JSON.stringify([login, call.method, call.path, call.params, call.body, isWanted])
    const earlier = late.get(asked)
    // Equal wishes that are sent beside each other are several.
    late.delete(asked)
    const key = call.key ?? earlier?.key ?? newKey()
    let isRepeated = false
    const ask = () => send({ ...call, key, once: true, onRepeated: () => (isRepeated = true) })
    let reply: unknown
    try {
      reply = await ask()
    } catch (error) {
      let became: unknown
      if (orByOthers && isRefusal(error)) became = await whatBecame()
      if (isUnanswered(error) && !error.isUnsent) {
        became = await hear(whatBecame)
        if (!isDone(became)) became = await wait(atWork).then(() => hear(whatBecame))
        // The records may tell of another wish. Sent again under its key, this one answers for itself.
        if (isDone(became) && late.size && settings.sendsCallKeys && !call.key)
          became = await hear(ask)
      }
      if (isDone(became)) return became
      // A busy backend may have done what the phone has sent before. Whoever has a key of their own keeps it.
      if (!isFinalRefusal(error) && !call.key)
        late.set(asked, { whatBecame, ...earlier, key, since: Date.now() })
      else if (earlier) late.set(asked, earlier)
      throw error
    }
    // What the first call did may have been undone since: then this is another wish.
    if (earlier && isRepeated && !isDone(await hear(earlier.whatBecame))) return sendWish(wish)
    return reply
  }
}

export const newKey = () => String(Math.random()).slice(2)

/** Asks how something has ended. The user may go on meanwhile, and reads that it isn't known yet. */
export const untilKnown = <Reply>(ask: () => Promise<Reply>, login?: string) =>
  keepTrying(ask, { login, saying: '网络异常，正在确认结果' })
