import { expect, it } from 'vitest'
import { choiceIn, isNumeric, isText, jsonIn, listOf, numberIn, optional, recordOf } from './query'

const isLesson = recordOf<{ price: number | string; tags?: string[] | null }>({
  price: isNumeric,
  tags: optional(listOf(isText)),
})

it.each(['{"price":0}', '{"price":"9.90","tags":null}', '{"price":1,"tags":["a"],"more":1}'])(
  'reads %s',
  (text) => expect(jsonIn(text, isLesson)).toEqual(JSON.parse(text)),
)

it.each([
  undefined,
  '{"price":',
  'null',
  '[]',
  '{}',
  '{"price":""}',
  '{"price":null}',
  '{"price":1e999}',
  '{"price":1,"tags":"a"}',
  '{"price":1,"tags":[1]}',
])('reads nothing in %s', (text) => expect(jsonIn(text, isLesson)).toBeUndefined())

it.each([
  ['0', 0],
  ['-31.5', -31.5],
  ['', undefined],
  [' ', undefined],
  ['0x10', undefined],
  ['Infinity', undefined],
  ['3px', undefined],
])('reads "%s" as the number %s', (text, number) => expect(numberIn(text)).toBe(number))

it('reads only the choices, each in its own type', () => {
  const read = ['0', 'euro', '', '2', 'constructor'].map((text) => choiceIn(text, [0, 'euro']))
  expect(read).toEqual([0, 'euro', undefined, undefined, undefined])
})
