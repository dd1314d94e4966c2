import type { Call } from '@/api/endpoint'
import { Failure, isFinalRefusal, isRefusal } from '@/host/failure'
import { toast } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { wait } from '@/host/wait'
import { settings } from '@/settings'
import { stayIn } from './login'

/** Ms that the backend may still be busy with a call whose line was cut. */
const atWork = 2000
/** Ms between two questions without an answer: the first, and the longest that they grow to. */
const pauses = [1000, 15_000]

const isUnanswered = (error: unknown): error is Failure =>
  error instanceof Failure && error.kind === 'noAnswer'

/** An empty reply is one: a workout may have ended and left no record. */
const isDone = (became: unknown) => became !== false && became !== undefined

/**
 * A call that must not happen twice ends only when it is known what became of it: a lost reply
 * looks like any other, and only what wasn't done fails and may be tried again.
 */
export function sendOnce(send: (call: Call) => Promise<unknown>) {
  return async ({ whatBecame, ...call }: Call) => {
    if (!whatBecame) return send(call)
    const login = getStored('token')
    // A browser repeats a call by itself when its connection breaks, and the backend knows it by this.
    const key = settings.sendsCallKeys && { 'Idempotency-Key': Math.random() }
    const header = { ...call.header, ...key }
    try {
      return await send({ ...call, header })
    } catch (error) {
      if (!isUnanswered(error) || error.isUnsent) throw error
      const ask = () => untilKnown(whatBecame, login)
      let became = await ask()
      if (!isDone(became)) became = await wait(atWork).then(ask)
      if (!isDone(became)) throw error
      return became
    }
  }
}

/**
 * Asks until there is an answer, for as long as the login lasts. A refusal answers undefined; a
 * backend that is only busy is asked again.
 */
export async function untilKnown<Reply>(ask: () => Promise<Reply>, login = getStored('token')) {
  for (let [pause, longest] = pauses; ; pause = Math.min(pause * 2, longest)) {
    stayIn(login)
    try {
      return await ask()
    } catch (error) {
      if (isFinalRefusal(error)) return undefined
      if (!isRefusal(error) && !isUnanswered(error)) throw error
    }
    if (pause === pauses[0]) toast('网络异常，正在确认结果')
    await wait(pause)
  }
}
