import { expect, it } from 'vitest'
import { idNumberIn, isIdNumber, isMobile, mobileIn } from './checks'

it.each([
  ['139 0013 9000', '13900139000'],
  ['+86 139-0013-9000', '13900139000'],
  ['8613900139000', '13900139000'],
  // A digit too many, typed into the middle. Cut off, it would leave somebody else's.
  ['139007139000', undefined],
])('the mobile number in "%s" is %s', (text, number) => {
  const found = mobileIn(text)
  expect(isMobile(found) ? found : undefined).toBe(number)
})

it.each([
  ['310101 19900101 001x', '31010119900101001X'],
  ['3101011990010170012', undefined],
])('the identity number in "%s" is %s', (text, number) => {
  const found = idNumberIn(text)
  expect(isIdNumber(found) ? found : undefined).toBe(number)
})
