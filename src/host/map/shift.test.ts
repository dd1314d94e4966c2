import gcoord from 'gcoord'
import { expect, it } from 'vitest'
import { metresBetween } from '../geometry'
import { onChineseMap } from './shift'

it('stays within a metre of the exact place along a long track', () => {
  const errors = Array.from({ length: 5000 }, (_, step) => {
    const [latitude, longitude] = [31 + step * 0.00007, 121 + step * 0.00011]
    const [east, north] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
    const found = onChineseMap(latitude, longitude)
    return metresBetween(
      { latitude: north, longitude: east },
      { latitude: found[0], longitude: found[1] },
    )
  })
  expect(Math.max(...errors)).toBeLessThan(1)
})
