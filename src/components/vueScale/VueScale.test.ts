// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import { scaleOf } from './scale'
import VueScale from './VueScale.vue'

const tenths = scaleOf({ min: 'none', max: 0, int: false, single: 10 })
const heights = scaleOf({ min: 30, max: 230, int: true, single: 10 })

afterEach(() => void vi.useRealTimers())

it('reads the value under the line, and never one beyond the ends', () => {
  expect([370, 37, -20, 10_050].map(tenths.valueAt)).toEqual(['3.7', '0.4', '0.0', 100])
  expect([123, 2400].map(heights.valueAt)).toEqual([42, 230])
  expect([heights.labels.length, heights.labels[1], heights.labels.at(-1)]).toEqual([21, 40, 230])
})

it('starts in the middle when its start lies outside', () => {
  const starts = ['min', 'max', 'center', '', '165', 250]
  expect(starts.map(heights.startOf)).toEqual([30, 230, 130, 30, 165, 130])
})

it('tells every move, and settles on a tick once it rests', () => {
  vi.useFakeTimers()
  const [root, onValue] = [document.createElement('div'), vi.fn()]
  createApp(VueScale, { min: 30, max: 230, int: true, active: 50, onValue }).mount(root)
  const strip = root.querySelector('.strip')!
  expect(strip.scrollLeft).toBe(200)

  for (const offset of [160, 123]) {
    strip.scrollLeft = offset
    strip.dispatchEvent(new Event('scroll'))
    vi.advanceTimersByTime(99)
  }
  expect(strip.scrollLeft).toBe(123)
  vi.advanceTimersByTime(1)
  expect([strip.scrollLeft, onValue.mock.calls.flat()]).toEqual([120, [46, 42, 42]])
})
