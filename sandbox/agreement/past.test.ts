import { expect, it } from 'vitest'
import { answered } from '../answer'
import { ask } from '../shapes/ask'
import { fieldsIn } from '../shapes/fields'
import { inputOf } from '../shapes/inputs'
import { demoUser, signIn, userWith } from '../world/account/accounts'
import { ordersOf } from '../world/orders/orders'
import { dateOf } from '../world/sport/days'
import { now, timeText, wholeWorld } from '../world/state'
import { byEveryClock } from './clocks'

/** Every value in a record, however deep, with the record that holds it. */
function* fieldsOf(record: unknown, seen = new Set()): Generator<[string, unknown, object]> {
  if (typeof record !== 'object' || !record || seen.has(record)) return
  seen.add(record)
  const holder = record instanceof Map || record instanceof Set ? [...record.values()] : record
  for (const [name, value] of Object.entries(holder)) {
    yield [name, value, holder]
    yield* fieldsOf(value, seen)
  }
}

/** Deadlines, appointments and calendars. Any other time tells of something that has happened. */
const plannedInWorld = /^(valid(From|Until)|payUntil|startsAt|from|until)$/
/** Numbers drawn at random, which now and then look like a time. */
const identifiers = /Id$/
const plannedInReplies =
  /^(startTime|endTime|estimateTime|lastPayTime|orderEndTime|validityEndDate|verifyEndTime|expiration\w+Date|day|sportDate|value)$/
const isScheduled = (holder: object) => 'isFinished' in holder && !holder.isFinished

byEveryClock(() => {
  it('nothing in the world has happened in the future', () => {
    const isAhead = (value: unknown) =>
      typeof value === 'number' && value > now() && value < 2 * now()
    const ahead = [...fieldsOf(wholeWorld())].filter(
      ([name, value, holder]) =>
        isAhead(value) &&
        !plannedInWorld.test(name) &&
        !identifiers.test(name) &&
        !isScheduled(holder),
    )
    expect(ahead.map(([name, , holder]) => `${name} of { ${Object.keys(holder)} }`)).toEqual([])
  })

  it('no reply tells of the future as past, or of a figure that is none', async () => {
    const today = { date: dateOf(), addTime: dateOf(), queryDate: dateOf(), personId: demoUser.id }
    const wrong = new Set<string>()
    for (const [method, path] of answered()) {
      if (method !== 'GET' || path.includes('/schedule/')) continue
      const ofOrders = fieldsIn(inputOf(method, path).query).some((it) => /^orderN/.test(it))
      for (const { number } of ordersOf(demoUser.id).slice(0, ofOrders ? undefined : 1)) {
        const given = { ...today, orderNumber: number, orderNo: number }
        // One of the calls signs out.
        const { data } = await ask(signIn(userWith()), [method, path], given)
        for (const [name, value] of fieldsOf({ data })) {
          if (typeof value !== 'string') continue
          const isAhead = /^\d{4}-\d\d-\d\d/.test(value) && value > timeText()
          if (
            (isAhead && !plannedInReplies.test(name)) ||
            /\b(NaN|Invalid Date|undefined)\b/.test(value)
          )
            wrong.add(`${path}: ${name} is ${value}`)
        }
      }
    }
    expect([...wrong]).toEqual([])
  }, 60_000)
})
