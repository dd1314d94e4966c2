import { beforeEach, expect, test } from 'vitest'
import { grantPackage } from '../../control/orders/gym'
import { demoUser } from '../account/accounts'
import { resetWorld } from '../state'
import { cancel } from './cancelling'
import { happen } from './orders'
import { bookLesson, lessonsLeft, packageOf, refundPackage } from './packages'
import { amountOf, refundOf } from './refunds'
import { voucherOf, writeOff } from './vouchers'

beforeEach(resetWorld)

const granted = (isGift = false) => packageOf(demoUser.id, grantPackage(demoUser.id, { isGift }))

test('a lesson that is cancelled is back in its package, without money and without voucher', () => {
  const pack = granted()
  const lesson = bookLesson(pack)
  expect(lessonsLeft(pack)).toBe(9)
  expect(() => writeOff(lesson)).toThrow('券码未生效')

  cancel(lesson, {})
  expect(lessonsLeft(pack)).toBe(10)
  expect(refundOf(lesson)).toBeUndefined()
  expect(voucherOf(lesson)).toBeUndefined()
})

test('the lessons left are paid back once, when none is open', () => {
  const pack = granted()
  const lesson = bookLesson(pack)
  expect(refundPackage(pack)).toBe(false)
  expect(pack.stage).toBe('paid')

  for (const step of ['prepare', 'start', 'finish'] as const) happen(lesson, step, 'coach')
  expect(refundPackage(pack)).toBe(true)
  expect(amountOf(refundOf(pack)!)).toBeCloseTo(pack.price.total * 0.9)
  expect(() => refundPackage(pack)).toThrow('该课包已退款')
  expect(() => bookLesson(pack)).toThrow('课包没有剩余课时')
})

test('a gift is not paid back, and nobody reaches the package of another', () => {
  const pack = granted(true)
  expect(() => refundPackage(pack)).toThrow('不支持退款')
  expect(() => packageOf('somebody else', pack.number)).toThrow('课包不存在')
})
