import { ignoreFailure } from '@/host/failure'

/** What a chat tells the backend changes the pool's list, and may still be on its way there. */
const onTheirWay = new Set<Promise<unknown>>()

/** Undefined when it failed. */
export function report<Reply>(call: Promise<Reply>) {
  const settled = call.catch(ignoreFailure).finally(() => onTheirWay.delete(settled))
  onTheirWay.add(settled)
  return settled
}

export const reportsArrived = () => Promise.all(onTheirWay)
