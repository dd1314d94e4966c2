import { expect, it } from 'vitest'
import { drills } from './drills'
import type { Exercise } from './exercises'
import { figure } from './figure'
import { lookOf } from './looks'
import { red } from '../palette'
import { svg } from '../parts'

const look = lookOf('test-f', { tops: [red], isBarefoot: false })

it.each(Object.entries<Exercise>(drills))(
  '%s can be drawn at any moment, and moves',
  (_, drill) => {
    const frames = Array.from({ length: 24 }, (_, i) => svg(1, 1, figure(drill, i / 24, look)))
    // A hand or a foot that can't reach its place has no angle.
    expect(frames.filter((frame) => frame.includes('NaN'))).toEqual([])
    expect(new Set(frames).size).toBeGreaterThan(4)
  },
)
