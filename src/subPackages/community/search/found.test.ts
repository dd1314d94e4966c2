// @vitest-environment phone
import { expect, it } from 'vitest'
import { nameSegments } from './found'

it.each([
  ['快乐跑步', '跑', '快乐|[跑]|步'],
  ['abab', 'ab', '[ab]|[ab]'],
  ['Abc', 'ab', 'Abc'],
  ['a.c abc', '.', 'a|[.]|c abc'],
  ['小林', '', '小林'],
])('marks in %s the word "%s"', (name, word, marked) => {
  const pieces = nameSegments(name, word).map(({ text, highlight }) =>
    highlight ? `[${text}]` : text,
  )
  expect(pieces.join('|')).toBe(marked)
})
