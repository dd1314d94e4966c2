import { expect, it } from 'vitest'
import { usePicked } from './usePicked'

const coach = (id: string) => ({ id, name: id, avatar: '' })

/** A letter is a tap on that coach in the list, a capital one in the sheet, "*" on "全选". */
it.each([
  ['', 'ab', 'ab'],
  ['c', 'abc', 'abc'],
  ['aa', 'ba', 'ba'],
  ['A', 'b', 'ab'],
  ['AA', 'ab', 'ab'],
  ['Aa', 'ab', 'ab'],
  ['Ac', 'bc', 'bc'],
  ['*', '', 'ab'],
  ['A*', 'ab', 'ab'],
])('with a and b blocked, "%s" blocks "%s" and lists "%s"', (taps, blocks, lists) => {
  const blocked = [coach('a'), coach('b')]
  const { picked, selected, toggle, coachAllBody, checkboxAll } = usePicked(blocked)
  for (const tap of taps) {
    if (tap === '*') checkboxAll()
    else if (tap < 'a') toggle(coach(tap.toLowerCase()))
    else coachAllBody(coach(tap))
  }
  const ids = [selected.value, picked.value, blocked].map((list) =>
    list.map(({ id }) => id).join(''),
  )
  expect(ids).toEqual([blocks, lists, 'ab'])
})
