import { expect, it } from 'vitest'
import { ref } from 'vue'
import { useSelection } from './useSelection'

const [a, b, c, refunded] = [
  { id: 'a', amount: '0.10' },
  { id: 'b', amount: 0.2 },
  { id: 'c', amount: '68.00' },
  { id: 'refunded', amount: '6.00' },
]

function setUp() {
  const rows = ref([a, b, c, refunded])
  const selection = useSelection(
    () => rows.value,
    ({ id }) => id,
    ({ id }) => id !== 'refunded',
  )
  return { rows, ...selection }
}

it('ticks the box for all exactly while all that it offers are chosen', () => {
  const { numbers, all, total } = setUp()
  all.value = true
  expect([numbers.value, total.value]).toEqual([['a', 'b', 'c'], '68.30'])
  numbers.value = ['a', 'b']
  expect([all.value, total.value]).toEqual([false, '0.30'])
  numbers.value.push('c')
  expect(all.value).toBe(true)
})

it('counts nothing that has left the list', () => {
  const { rows, numbers, chosen, total, all } = setUp()
  numbers.value = ['c', 'a']
  rows.value = [a, b]
  expect([chosen.value, total.value]).toEqual([[a], '0.10'])
  rows.value = []
  expect([chosen.value, all.value]).toEqual([[], false])
})
