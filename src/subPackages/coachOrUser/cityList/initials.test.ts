import { expect, it } from 'vitest'
import { getFirstLetter } from './initials'

it('finds the initial of city names', () => {
  const names = '安北长大峨福广杭济昆洛牡南欧攀青日上天无西银中'
  const letters = [...names].map((name) => getFirstLetter(name).firstletter).join('')
  expect(letters).toBe('ABCDEFGHJKLMNOPQRSTWXYZ')
  expect(['q', '1', '・'].map((name) => getFirstLetter(name).firstletter)).toEqual(['Q', '#', '#'])
})
