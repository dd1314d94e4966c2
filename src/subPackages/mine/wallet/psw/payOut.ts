import { withdraw, withdrawList } from '@/api/wallet'
import { countRecords } from '@/common/records'
import { isRefusal, onFailure } from '@/host/failure'
import { getStored } from '@/host/storage'

type Wish = Parameters<typeof withdraw>[0]

/** The balance wouldn't tell: what comes in meanwhile may make up for what left. */
const countWithdrawals = () => countRecords((page) => withdrawList({ params: page }))

/** By login: how many there were before the one that seems to have failed, and may only be late. */
const countedBefore = new Map<string, number>()

/** Answers false where nothing is paid, as the last one has gone through after all. */
async function send(wish: Wish, login: string) {
  const before = await countWithdrawals()
  const isLate = before > (countedBefore.get(login) ?? before)
  countedBefore.delete(login)
  if (isLate) return false
  try {
    await withdraw(wish, { whatBecame: async () => (await countWithdrawals()) > before })
  } catch (error) {
    if (!isRefusal(error)) countedBefore.set(login, before)
    throw error
  }
  return true
}

/** By login: whether the withdrawal that still waits for its answer has gone through. */
const underWay = new Map<string, Promise<boolean>>()

/**
 * Pays the balance out. Whoever asks again after a slow withdrawal hasn't heard of that one: when it
 * goes through nothing more is paid, and the answer is false.
 */
export async function payOut(wish: Wish) {
  const login = getStored('token')
  // Several may wait for the same one, and another of them may have begun in its place.
  while (underWay.has(login)) if (await underWay.get(login)) return false
  const sending = send(wish, login)
  const hasGoneThrough = sending
    .then(
      () => true,
      onFailure(() => false),
    )
    .finally(() => underWay.delete(login))
  underWay.set(login, hasGoneThrough)
  return sending
}
