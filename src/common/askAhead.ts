import { ignoreFailure, onFailure } from '@/host/failure'

/**
 * Asks now for what a later tap needs, so that it leads on at once. Where no answer has come of it,
 * the tap asks again:
 *
 *     const inFull = askAhead(() => courseDetail({ params }))
 *     …
 *     const course = await inFull()
 */
export function askAhead<Reply>(ask: () => Promise<Reply>) {
  const reply = ask()
  reply.catch(ignoreFailure)
  return () => reply.catch(onFailure(ask))
}
