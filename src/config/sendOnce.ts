import type { Call } from '@/api/endpoint'
import { isFinalRefusal, isRefusal } from '@/host/failure'
import { unsay } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { wait } from '@/host/wait'
import { isUnanswered, keepTrying } from './keepTrying'
import { beginWish } from './wishes'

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

/**
 * A call that must not happen twice ends only when it is known what became of it: a lost reply
 * looks like any other, and only what wasn't done fails and may be tried again.
 */
export function sendOnce(send: (call: Call) => Promise<unknown>) {
  return async ({ whatBecame, orByOthers, ...call }: Call) => {
    if (!whatBecame) return send(call)
    const login = getStored('token')
    const wish = beginWish(call)
    let isKnown = true
    try {
      return await send({ ...call, key: wish.key, once: true })
    } catch (error) {
      isKnown = !isUnanswered(error)
      if (orByOthers && isRefusal(error)) {
        const became = await whatBecame()
        if (isDone(became)) return became
      }
      if (!isUnanswered(error) || error.isUnsent) throw error
      const ask = () => untilKnown(unheard(whatBecame), login)
      let became = await ask()
      if (!isDone(became)) became = await wait(atWork).then(ask)
      if (!isDone(became)) throw error
      isKnown = true
      return became
    } finally {
      wish.end({ isKnown })
    }
  }
}

/** Asks how something has ended. The user may go on meanwhile, and reads that it isn't known yet. */
export const untilKnown = <Reply>(ask: () => Promise<Reply>, login?: string) =>
  keepTrying(ask, { login, saying: '网络异常，正在确认结果' })
