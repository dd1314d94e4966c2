import { afterAll, beforeEach, expect, it, vi } from 'vitest'
import { reset } from '../control'
import { ask } from '../shapes/ask'
import { signIn, userWith } from '../world/account/accounts'
import { wholeWorld } from '../world/state'
import { snapshotOf } from './snapshot'
import { rows } from './table'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 5, 17, 12), toFake: ['Date', 'setTimeout'] })
  reset()
})
afterAll(() => vi.useRealTimers())

/** These do harmlessly more the second time. */
const harmless: Record<string, string> = {
  '/qen-pay/api/apy/mobilePay': 'The wallet asks again for the same order.',
  '/qen-user/app/user/phone/changeCheck': 'Another proof of the same number.',
  '/qen-track/v1/track/add': 'An empty track more.',
  '/qen-resource/recording/oss/endpoint/put-path-attach':
    'A piece that stands twice lacks nothing.',
  '/qen-resource/sms/endpoint/emergency/send-message': 'Help is better called twice.',
  '/qen-basic-resource/v2/api/action/im/share': 'The same card once more in a chat.',
  '/qen-shop/v1/api/storeOrder/createOrder': 'An unpaid order more, which takes nothing.',
  '/qen-pay/api/reward/createOrder': 'Only the tip that is paid counts.',
  '/sorvek-ai/deepseek/chat': 'A question more.',
}

/** Whatever is declared with `post` or `get`. */
const repeatable = rows.filter(
  ({ endpoint: { method, writes, once, path } }) =>
    (writes || method === 'POST') && !once && !harmless[path],
)

it.each(repeatable.map((row) => [row.endpoint.path, row] as const))(
  '%s may be sent twice, and else needs postOnce',
  async (_, { endpoint: { method, path }, input }) => {
    const user = userWith()
    const token = signIn(user)
    const given = input()
    const call = async () => {
      const sent = given instanceof Function ? given(user.id) : given
      const { refusal } = await ask(token, [method, path], sent)
      return { refusal, world: snapshotOf(wholeWorld()) }
    }
    const before = snapshotOf(wholeWorld())
    const [first, second] = [await call(), await call()]
    const outcome = { refusal: second.refusal, changesMore: second.world !== first.world }
    if (first.world !== before) expect(outcome).toEqual({ refusal: undefined, changesMore: false })
  },
)
