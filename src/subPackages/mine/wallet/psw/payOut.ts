import { withdraw, withdrawList } from '@/api/wallet'
import { countRecords } from '@/common/records'
import { onFailure } from '@/host/failure'
import { getStored } from '@/host/storage'

/** The balance wouldn't tell: what comes in meanwhile may make up for what left. */
const countWithdrawals = () => countRecords((page) => withdrawList({ params: page }))

async function send(wish: Parameters<typeof withdraw>[0]) {
  const before = await countWithdrawals()
  await withdraw(wish, { whatBecame: async () => (await countWithdrawals()) > before })
}

/** By login: whether the withdrawal that still waits for its answer has gone through. */
const underWay = new Map<string, Promise<boolean>>()

/**
 * Pays the balance out. Whoever went back from a slow withdrawal and asks again hasn't heard of the
 * first one: when that goes through nothing more is paid, and the answer is false.
 */
export async function payOut(wish: Parameters<typeof withdraw>[0]) {
  const login = getStored('token')
  if (await underWay.get(login)) return false
  const sending = send(wish)
  underWay.set(
    login,
    sending.then(
      () => true,
      onFailure(() => false),
    ),
  )
  await sending.finally(() => underWay.delete(login))
  return true
}
