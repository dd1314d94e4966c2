// @vitest-environment happy-dom
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { useRun } from './useRun'

it('moves along a path at an even speed, whatever the length of its parts, and stops at the end', () => {
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] })
  const track = [
    { latitude: '31.20', longitude: '121.4' },
    { latitude: '31.21', longitude: '121.4' },
    { latitude: '31.24', longitude: '121.4' },
  ]
  const run = effectScope().run(() => useRun(track, { seconds: 8 }))!
  run.start()
  vi.advanceTimersByTime(1000)
  expect([run.index.value, run.heading.value]).toEqual([0, 0])
  expect(run.position.value!.latitude).toBeCloseTo(31.205, 3)

  vi.advanceTimersByTime(3000)
  expect([run.index.value, run.passed.value.length]).toEqual([1, 3])
  expect(run.position.value!.latitude).toBeCloseTo(31.22, 3)

  vi.advanceTimersByTime(5000)
  expect([run.index.value, run.isRunning.value]).toEqual([2, false])
  expect(run.position.value).toEqual({ latitude: 31.24, longitude: 121.4 })
})
