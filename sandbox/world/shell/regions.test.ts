import { expect, it } from 'vitest'
import { districtAt, districts } from './regions'

it('knows each district by its name and finds it at its centre', () => {
  for (const district of districts) {
    expect(district.name).toMatch(/[区县市]$/)
    expect(districtAt(district)).toBe(district)
  }
  expect(districtAt({ latitude: 0, longitude: 0 })).toBeUndefined()
})
