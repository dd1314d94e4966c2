import { expect, it } from 'vitest'
import type { PairLinkProfile } from '@/api/pairLink'
import { formOf, tellsOwnSide, tellsWishes } from './profileForm'

const stored: PairLinkProfile = {
  showPhotoList: ['a.png'],
  introduction: '',
  cityCode: '',
  sportsPreference: '11,12',
  sportsFrequency: '21',
  sportsLevel: '31',
  sexPreference: 0,
  sportsLevelPreference: '41',
  sportsTarget: '51',
}

it.each<[Partial<PairLinkProfile>, boolean, boolean]>([
  [{}, true, true],
  [{ showPhotoList: [] }, false, true],
  [{ sportsPreference: '' }, false, true],
  [{ sportsFrequency: '' }, false, true],
  [{ sportsLevel: '' }, false, true],
  [{ sexPreference: '' }, true, false],
  [{ sportsLevelPreference: '' }, true, false],
  [{ sportsTarget: '' }, true, false],
])('with %j the first step is complete: %s, the second: %s', (change, first, second) => {
  const form = formOf({ ...stored, ...change })
  expect([tellsOwnSide(form), tellsWishes(form)]).toEqual([first, second])
})

it('shows labels as chosen that came as numbers', () => {
  const numbers = { sportsPreference: 11, sportsFrequency: 21, sportsLevel: 31, sportsTarget: 51 }
  expect(formOf({ ...stored, ...(numbers as object) })).toEqual(
    formOf({ ...stored, sportsPreference: '11' }),
  )
})
