import type { PageQuery } from '@/api/model'
import { withdraw, withdrawList } from '@/api/wallet'
import { userId } from '@/common/profile'
import { countRecords, findRecord } from '@/common/records'
import { longestLate, newKey, untilKnown } from '@/config/sendOnce'
import { isFinalRefusal, onFailure } from '@/host/failure'
import { getStored, removeStored, setStored } from '@/host/storage'

declare module '@/host/storage' {
  interface Stored {
    /**
     * The last withdrawal, until it is known how it ended, and how many there were before it. The app
     * or the login may end first.
     */
    payingOut: { userId: string; key: string; at: number; before: number }
  }
}

type Wish = Parameters<typeof withdraw>[0]

/** The balance wouldn't tell: what comes in meanwhile may make up for what left. */
export const countWithdrawals = () => countRecords(askPage)
const askPage = (page: PageQuery) => withdrawList({ params: page })

/** Answers false where nothing is paid, as the last one has gone through after all. */
async function send(wish: Wish, counted: number) {
  const owner = userId()
  const last = getStored('payingOut')
  // Whoever asks later wants another one.
  const isOpen = last && last.userId === owner && Date.now() - last.at < longestLate
  const open = isOpen ? last : undefined
  if (open && (await countWithdrawals()) > open.before) {
    removeStored('payingOut')
    return false
  }
  const before = open?.before ?? counted
  // Under one key only one is paid: this one takes the place of one that hasn't arrived.
  const key = open?.key ?? newKey()
  const note = () => ({ userId: owner, key, at: Date.now(), before })
  setStored('payingOut', note())
  /** Not where the next user has one, or another tab, which sent it too, has told how it ended. */
  const isNoted = () => (getStored('payingOut') || undefined)?.key === key
  try {
    await withdraw(wish, { whatBecame: async () => (await countWithdrawals()) > before, key })
  } catch (error) {
    if (isNoted()) setStored('payingOut', isFinalRefusal(error) ? (open ?? '') : note())
    throw error
  }
  // The last one may have been faster, with another sum.
  const latest = open && (await untilKnown(() => findRecord(askPage, () => true, 1)))
  if (!isNoted()) return false
  removeStored('payingOut')
  return !latest || Number(latest.withdrawAmount) === Number(wish.withdrawAmount)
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
  const sending = send(wish, counted).finally(() => underWay.delete(login))
  const hasGoneThrough = sending.then(
    () => true,
    onFailure(() => false),
  )
  underWay.set(login, hasGoneThrough)
  return sending
}
