import { expect, it } from 'vitest'
import { answered, keyOf } from '../answer'
import '../server'
import { fieldsIn, isListOfTexts } from '../shapes/fields'
import { inputOf } from '../shapes/inputs'
import { publicEndpoints } from './public'
import { isId, rows } from './table'

it('leaves no endpoint that takes an id undecided: it has a row, or is listed as public', () => {
  const decided = [...rows.map(({ endpoint }) => endpoint), ...publicEndpoints].map(
    ({ method, path }) => keyOf(method, path),
  )
  const undecided = answered().filter(([method, path]) => {
    const { query, body } = inputOf(method, path)
    const takesId = isListOfTexts(body) || [query, body].flatMap(fieldsIn).some(isId)
    return takesId && !decided.includes(keyOf(method, path))
  })
  expect(undecided.map(([method, path]) => keyOf(method, path))).toEqual([])
})
