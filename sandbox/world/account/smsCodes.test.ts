import { expect, it } from 'vitest'
import { checkCode, lastCodeOf, sendCode } from './smsCodes'

it.each([
  [4, 'right'],
  [5, 'expired'],
])('after %i wrong guesses the code that was sent is %s', (guesses, verdict) => {
  const phone = '13900000001'
  const id = sendCode(phone)
  for (let guess = 0; guess < guesses; guess++) expect(checkCode(id, phone, '0')).toBe('wrong')
  expect(checkCode(id, phone, lastCodeOf(phone)!)).toBe(verdict)
})
