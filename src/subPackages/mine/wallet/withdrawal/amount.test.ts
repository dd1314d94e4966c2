import { expect, it } from 'vitest'
import { faultOfAmount, mostOf } from './amount'

const none = '请输入提现金额或提现金额不可为0'
const tooMuch = '请输入小于可提现金额的金额'
const uneven = '提现金额必须是10的倍数'

it.each([
  ['', none],
  ['0', none],
  ['0.00', none],
  ['-10', none],
  ['.', none],
  ['1e2', none],
  ['十', none],
  ['110', tooMuch],
  ['100.5', tooMuch],
  ['25', uneven],
  ['10.5', uneven],
  ['30', undefined],
  ['30.0', undefined],
  ['100', undefined],
])('%j out of 100 yuan: %s', (typed, fault) => {
  expect(faultOfAmount(typed, '100.00')).toBe(fault)
})

it('offers the most that can be paid out', () => {
  expect(['38.50', 9, '40.00'].map(mostOf)).toEqual([30, 0, 40])
})
