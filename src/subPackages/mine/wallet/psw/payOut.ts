import { withdraw, withdrawList } from '@/api/wallet'
import { countRecords } from '@/common/records'
import { isUnanswered } from '@/config/keepTrying'
import { longestLate, newKey } from '@/config/sendOnce'
import { isRefusal, onFailure } from '@/host/failure'
import { getStored, removeStored, setStored } from '@/host/storage'

declare module '@/host/storage' {
  interface Stored {
    /** The last withdrawal, until it is known how it ended. The app may end before. */
    payingOut: { amount: string; key: string; at: number }
  }
}

type Wish = Parameters<typeof withdraw>[0]

/** The balance wouldn't tell: what comes in meanwhile may make up for what left. */
export const countWithdrawals = () => countRecords((page) => withdrawList({ params: page }))

/** By login: how many there were before the one that seems to have failed, and may only be late. */
const countedBefore = new Map<string, number>()

/** Answers false where nothing is paid, as the last one has gone through after all. */
async function send(wish: Wish, login: string, counted: number) {
  const amount = String(wish.withdrawAmount)
  const last = getStored('payingOut')
  // Whoever asks later wants another one.
  const open = last && Date.now() - last.at < longestLate ? last : undefined
  const beforeFailure = open && countedBefore.get(login)
  const before = beforeFailure === undefined ? counted : await countWithdrawals()
  countedBefore.delete(login)
  if (before > (beforeFailure ?? before)) {
    removeStored('payingOut')
    return false
  }
  // Under one key only one is paid, so another sum takes the place of one that hasn't arrived.
  const isInstead = open && (open.amount === amount || beforeFailure !== undefined)
  const key = isInstead ? open.key : newKey()
  const note = () => setStored('payingOut', { amount, key, at: Date.now() })
  note()
  try {
    await withdraw(wish, { whatBecame: async () => (await countWithdrawals()) > before, key })
  } catch (error) {
    if (isRefusal(error)) setStored('payingOut', open ?? '')
    if (isUnanswered(error)) {
      countedBefore.set(login, before)
      note()
    }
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
  const sending = send(wish, login, counted)
  const hasGoneThrough = sending
    .then(
      () => true,
      onFailure(() => false),
    )
    .finally(() => underWay.delete(login))
  underWay.set(login, hasGoneThrough)
  return sending
}
