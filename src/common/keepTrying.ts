import { getStored } from '@/host/storage'
import { wait } from '@/host/wait'

/** Ms between two tries, which grow. */
const shortest = 5000
const longest = 60_000

/**
 * Tries what nobody waits for, until it answers something other than undefined. It ends with the
 * login that it belongs to: whoever signs in next has nothing to do with it.
 */
export async function keepTrying<Result>(
  send: (attempt: number) => Promise<Result | undefined>,
  login = getStored('token'),
): Promise<Result | undefined> {
  let pause = shortest
  for (let attempt = 1; getStored('token') === login; attempt++) {
    const result = await send(attempt)
    if (result !== undefined) return result
    await wait(pause)
    pause = Math.min(pause * 2, longest)
  }
  return undefined
}
