import { withdraw, withdrawList } from '@/api/wallet'
import { countRecords } from '@/common/records'
import { isUnanswered } from '@/config/keepTrying'
import { longestLate, newKey } from '@/config/sendOnce'
import { isRefusal, onFailure } from '@/host/failure'
import { getStored, removeStored, setStored } from '@/host/storage'

declare module '@/host/storage' {
  interface Stored {
    /** The last withdrawal, until it is known how it ended: the app may end before. */
    payingOut: {
      key: string
      /** How many there were before it. */
      before: number
      /** When it was sent, or failed without an answer. */
      at: number
    }
  }
}

type Wish = Parameters<typeof withdraw>[0]

/** The balance wouldn't tell: what comes in meanwhile may make up for what left. */
export const countWithdrawals = () => countRecords((page) => withdrawList({ params: page }))

/** Answers false where nothing is paid, as the last one has gone through after all. */
async function send(wish: Wish, counted: number) {
  const last = getStored('payingOut')
  // Whoever asks later wants another one.
  const open = last && Date.now() - last.at < longestLate ? last : undefined
  if (open && (await countWithdrawals()) > open.before) {
    removeStored('payingOut')
    return false
  }
  // Another sum takes its place: should the first one still arrive, only one of them is paid.
  const { key, before } = open ?? { key: newKey(), before: counted }
  const note = () => setStored('payingOut', { key, before, at: Date.now() })
  note()
  try {
    await withdraw(wish, { whatBecame: async () => (await countWithdrawals()) > before, key })
  } catch (error) {
    if (isUnanswered(error)) note()
    if (isRefusal(error)) setStored('payingOut', open ?? '')
    throw error
  }
  removeStored('payingOut')
  return true
}

/** By login: whether the withdrawal that still waits for its answer has gone through. */
const underWay = new Map<string, Promise<boolean>>()

/**
 * Pays the balance out, given how many withdrawals there were before. Whoever asks again after a slow
 * one hasn't heard of that: when it goes through nothing more is paid, and the answer is false.
 */
export async function payOut(wish: Wish, counted: number) {
  const login = getStored('token')
  // Several may wait for the same one, and another of them may have begun in its place.
  while (underWay.has(login)) if (await underWay.get(login)) return false
  const sending = send(wish, counted)
  const hasGoneThrough = sending
    .then(
      () => true,
      onFailure(() => false),
    )
    .finally(() => underWay.delete(login))
  underWay.set(login, hasGoneThrough)
  return sending
}
