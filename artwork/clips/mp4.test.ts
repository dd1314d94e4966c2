import { expect, test } from 'vitest'
import { box } from '../parts'
import { film } from './film'
import { readClip } from './mp4'

test('a clip lists its key frames, and its frames stay where they were', async () => {
  const draw = film({ width: 32, height: 32, seconds: 5 }, (time) => [
    box(0, 0, 32, 32, { fill: time < 0.5 ? 'red' : 'blue' }),
  ])
  const clip = Buffer.from(await draw('mp4'))
  const { frames } = readClip(clip)
  expect(frames).toHaveLength(120)
  const list = clip.indexOf('stss')
  const count = clip.readUInt32BE(list + 8)
  const listed = Array.from({ length: count }, (_, at) => clip.readUInt32BE(list + 12 + 4 * at))
  expect(listed).toEqual(frames.flatMap((frame, at) => ((frame[4] & 31) === 5 ? at + 1 : [])))
  expect(listed.length).toBeGreaterThan(1)
  // The boxes around it have grown with it: the next one begins where the index ends.
  const index = clip.indexOf('moov') - 4
  const next = index + clip.readUInt32BE(index)
  expect(clip.toString('latin1', next + 4, next + 8)).toBe('free')
})
