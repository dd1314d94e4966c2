// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { runsOf } from '@/features/sport/record/track'
import { useReplay } from './useReplay'

test('plays run after run without joining them, skips single points, and can start again', async () => {
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] })
  const track = [0, 0, 1, 0, 0, 2].map((pauseFlag, latitude) => ({
    latitude,
    longitude: 0,
    pauseFlag,
  }))
  const { playFn, isStop, passedArr } = effectScope().run(() => useReplay(runsOf(track)))!
  const reached = () =>
    passedArr.value?.map((run) => [run[0], run.at(-1)!].map((it) => it.latitude))
  expect(reached()).toBeUndefined()

  playFn()
  await vi.advanceTimersByTimeAsync(2700)
  expect(isStop.value).toBe(false)
  expect(reached()).toEqual([
    [0, 1],
    [3, expect.closeTo(3.5, 1)],
  ])
  await vi.advanceTimersByTimeAsync(1100)
  expect(isStop.value).toBe(true)
  expect(reached()).toEqual([
    [0, 1],
    [3, 4],
  ])

  playFn()
  expect(reached()).toEqual([[0, 0]])
})
