import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { advance, reset } from '../../control'
import { checkCode, lastCodeOf, sendCode } from './smsCodes'

const phone = '13900000001'
// A day's codes: none of them is sent after midnight.
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00+08:00') })
  reset()
})
afterEach(() => vi.useRealTimers())

it.each([
  [4, 'right'],
  [5, 'expired'],
])('after %i wrong guesses the code that was sent is %s', (guesses, verdict) => {
  const id = sendCode(phone)
  for (let guess = 0; guess < guesses; guess++) expect(checkCode(id, phone, '0')).toBe('wrong')
  expect(checkCode(id, phone, lastCodeOf(phone)!)).toBe(verdict)
})

it('sends another code after a pause only, and then the first no longer counts', () => {
  const [first, code] = [sendCode(phone), lastCodeOf(phone)!]
  expect(sendCode(phone)).toBe(first)
  expect(() => sendCode(phone, 'login')).toThrow('秒后再试')
  advance(60_000)
  expect(sendCode(phone)).not.toBe(first)
  expect(checkCode(first, phone, code)).toBe('expired')
})

it('sends a number ten codes a day', () => {
  const sendMany = () => {
    for (let count = 0; count < 10; count++, advance(60_000)) sendCode(phone)
  }
  sendMany()
  expect(sendMany).toThrow('明天再试')
  advance(86_400_000)
  sendMany()
})

it('takes a code for what it was asked for only', () => {
  const id = sendCode(phone)
  expect(checkCode(id, phone, lastCodeOf(phone)!, 'login')).toBe('wrong')
})

it("leaves a number's owner their codes, whatever a stranger asks and guesses", () => {
  const own = sendCode(phone, 'login', 'owner')
  const code = lastCodeOf(phone)!
  for (let count = 0; count < 10; count++) {
    const theirs = sendCode(phone, 'login', 'stranger')
    expect(theirs).not.toBe(own)
    for (let guess = 0; guess < 5; guess++) checkCode(theirs, phone, '0', 'login')
    if (!count) expect(checkCode(own, phone, code, 'login')).toBe('right')
    advance(60_000)
  }
  expect(() => sendCode(phone, 'login', 'stranger')).toThrow('明天再试')
  sendCode(phone, 'login', 'owner')
})
