import { expect, it } from 'vitest'
import { red } from '../palette'
import { group, svg } from '../parts'
import { pixels } from '../render'
import { exercises, type Exercise } from './exercises'
import { figure, middleOf } from './figure'
import { lookOf } from './looks'

const look = lookOf('test-m', { tops: [red], isBarefoot: false })
const [width, floor, zoom] = [480, 560, 0.25]

it.each(Object.entries<Exercise>(exercises))(
  '%s stays in the picture and above the floor, between its poses too',
  async (_, exercise) => {
    for (let phase = 0; phase < 1; phase += 1 / 7) {
      const place = { x: width / 2 - middleOf(exercise), y: floor }
      const drawing = svg(width, floor + 40, [group(place, ...figure(exercise, phase, look))])
      expect(drawing).not.toContain('NaN')
      const image = await pixels(drawing, zoom)
      const strays = image.data.filter((alpha, at) => {
        const [x, y] = [(at >> 2) % image.width, Math.floor((at >> 2) / image.width)]
        const isOutside = x === 0 || x === image.width - 1 || y === 0 || y > (floor + 12) * zoom
        return at % 4 === 3 && alpha > 128 && isOutside
      })
      expect(strays).toHaveLength(0)
    }
  },
)
