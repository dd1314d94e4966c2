import { expect, it } from 'vitest'
import { buildRoute, parseAddress, withoutWords } from './address'

const route = 'subPackages/im/imContent'

it.each([
  ['ids, numbers and short codes', { userId: 'dong_5-a', type: 20, km: 5.25, day: '2026-05-04' }],
  ['a time of day, and nothing', { time: '09:30', source: '' }],
])('a link from outside brings %s', (_, query) => {
  const address = buildRoute(route, query)
  expect(withoutWords(address)).toBe(address)
})

it.each([
  ['a name', { name: '林教练' }],
  ['a name that looks like an id', { coachName: 'Lin' }],
  ['a title that looks like one', { title: 'Call-400' }],
  ['a number to call', { coachPhone: '13900139000' }],
  ['a sentence', { text: 'call 400' }],
  ['a record', { info: { id: 1 } }],
  ['a web page', { url: 'https://example.com' }],
  ['the rest of a host', { url: '.example.com' }],
  ['a host as one number', { url: 'http:3232235777' }],
  ['a host as one number in hex', { url: 'https:0xC0A80101' }],
  ['a host by its name', { avatar: 'https:router' }],
  ['a long text without a space', { text: 'a'.repeat(65) }],
])('a link from outside brings no words: %s', (_, words) => {
  expect(withoutWords(buildRoute(route, { ...words, userId: 7 }))).toBe(`/${route}?userId=7`)
})

it('what hides in a link by being encoded is read as its page would read it', () => {
  const { query } = parseAddress(withoutWords(`/${route}?%6eame=Lin&userId=7&userId=%E6%9E%97`))!
  expect(query).toEqual({})
  expect(withoutWords('/nowhere?name=Lin')).toBe('/nowhere?name=Lin')
})
