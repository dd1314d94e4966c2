import { watch } from 'vue'
import { isFinalRefusal, isMissingCode, isRefusal, Failure } from '@/host/failure'
import { nextTry } from '@/host/line'
import { toastUntil } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { stayIn } from './login'

/** Ms between two tries, on a line that works: the first, and the longest that they grow to. */
const pauses = [1000, 30_000]
/** Ms without an answer after which whoever waits reads why. A slow answer is no fault yet. */
const patience = 4000

interface Trying {
  /** It ends with the login that it belongs to: whoever signs in next has nothing to do with it. */
  login?: string
  isFinal?: (error: unknown) => boolean
  /** What the user reads while it lasts. */
  saying?: string
}

export const isUnanswered = (error: unknown): error is Failure =>
  error instanceof Failure && error.kind === 'noAnswer'

/**
 * Tries until there is an answer, whatever it says: on a lost line as soon as that is back, and with
 * a busy backend now and then. A final refusal answers undefined; anything else is thrown.
 */
export async function keepTrying<Reply>(
  send: () => Promise<Reply>,
  { login = getStored('token'), isFinal = isFinalRefusal, saying }: Trying = {},
): Promise<Reply | undefined> {
  const endSaying = saying ? sayLater(saying) : undefined
  try {
    for (let [pause, longest] = pauses; ; pause = Math.min(pause * 2, longest)) {
      stayIn(login)
      try {
        return await send()
      } catch (error) {
        if (isFinal(error)) return undefined
        if (!isRefusal(error) && !isUnanswered(error) && !isMissingCode(error)) throw error
      }
      await nextTry(pause)
    }
  } finally {
    endSaying?.()
  }
}

/** The next user isn't told: it is about the login in which it began. */
function sayLater(text: string) {
  let end = () => undefined as void
  const timer = setTimeout(() => (end = toastUntil(text)), patience)
  const stop = watch(() => getStored('token'), hush, { flush: 'sync' })
  function hush() {
    clearTimeout(timer)
    stop()
    end()
  }
  return hush
}
