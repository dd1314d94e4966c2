import { expect, test } from 'vitest'
import { codeStatus } from './voucherState'

const lesson = { startTime: '2026-05-01 09:00:00', endTime: '2026-05-01 10:00:00' }

test.each([
  ['05:59:59.999', '未生效', '未生效'],
  ['06:00:00.000', '未核销', '已核销'],
  ['09:30:00.000', '未核销', '已核销'],
  ['10:00:00.000', '未核销', '已核销'],
  ['10:00:00.001', '已失效', '已过期'],
])('at %s a voucher for 09:00 to 10:00 is %s, or written off %s', (time, unused, used) => {
  const now = new Date(`2026-05-01T${time}+08:00`).getTime()
  expect(codeStatus({ ...lesson, buyCodeStatus: 0 }, now)).toBe(unused)
  expect(codeStatus({ ...lesson, buyCodeStatus: 1 }, now)).toBe(used)
})

test('a lesson without an end gives its voucher no state', () => {
  expect(codeStatus({ ...lesson, endTime: null, buyCodeStatus: 1 })).toBeUndefined()
})
