import { afterAll, beforeEach, expect, it, vi } from 'vitest'
import { addressFor } from '../../src/api/address'
import { answered } from '../answer'
import { reset } from '../control'
import { ask } from '../shapes/ask'
import { fieldsIn } from '../shapes/fields'
import { inputOf } from '../shapes/inputs'
import { register, signIn, userWith, type Account } from '../world/account/accounts'
import { addressesOfType } from '../world/account/addresses'
import { addContact } from '../world/account/contacts'
import { circlesOf } from '../world/community/circles'
import { postsOf } from '../world/community/posts'
import { classesOnAir } from '../world/live/classes'
import { enter } from '../world/live/room'
import { ordersOf } from '../world/orders/orders'
import { wholeWorld } from '../world/state'
import { owner } from './row'
import { snapshotOf } from './snapshot'
import { isId, rows } from './table'

// The first world takes long: its tracks are drawn once for all.
wholeWorld()

let stranger: Account
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 5, 17, 12), toFake: ['Date', 'setTimeout'] })
  reset()
  // Nothing but whose record it is may stand in the stranger's way.
  stranger = Object.assign(register('13900001111').account, { isRealName: 1 })
})
afterAll(() => vi.useRealTimers())

const isBlank = (data: unknown): boolean =>
  !data || (typeof data === 'object' && Object.values(data).every(isBlank))

it.each(rows.map((row) => [row.endpoint.path, row] as const))(
  '%s serves the owner, and no stranger',
  async (_, { endpoint: { method, path }, input, secret, guarded = wholeWorld }) => {
    const named = input()
    async function outcomeFor(asker: Account) {
      const [token, given] = [signIn(asker), named instanceof Function ? named(asker.id) : named]
      // One seed may add to another.
      wholeWorld()
      const before = snapshotOf(guarded())
      const { text, data, refusal } = await ask(token, [method, path], given)
      const reads = secret ? text.includes(secret) : !isBlank(data)
      return { refusal, reads, changes: snapshotOf(guarded()) !== before }
    }
    const strangers = await outcomeFor(stranger)
    expect(strangers).toMatchObject({ reads: false, changes: false })

    const owners = await outcomeFor(userWith())
    expect(owners.refusal).toBeUndefined()
    expect(owners, 'the row tells the two apart').not.toEqual(strangers)
  },
)

it('tells a stranger no number or address of the owner, whatever is asked about', async () => {
  const user = userWith()
  const contact = { name: '苏妈妈', mobile: '13700002222' }
  addContact(user, contact)
  const [live] = classesOnAir()
  enter(live, owner)
  const secrets = [
    user.phone,
    user.idCard!,
    contact.mobile,
    addressesOfType(owner, addressFor.coach)[0].detail,
  ]
  const evaluated = ordersOf(owner).find(({ stage }) => stage === 'evaluated')!
  const [[post], [circle]] = [postsOf(owner, stranger.id), circlesOf(owner)]
  const things = [owner, post.id, circle.id, live.id, evaluated.coach!.id]
  const leaks = []
  // The reads first: a write may block the owner, and so hide what would have leaked.
  for (const [method, path] of answered().sort()) {
    const { query, body } = inputOf(method, path)
    const ids = [query, body].flatMap(fieldsIn).filter(isId)
    for (const id of ids.length ? things : [owner]) {
      const given = Object.fromEntries(ids.map((field) => [field, id]))
      const { text } = await ask(signIn(stranger), [method, path], given)
      leaks.push(...secrets.filter((one) => text.includes(one)).map((one) => `${path}: ${one}`))
    }
  }
  expect(leaks).toEqual([])
}, 60_000)
