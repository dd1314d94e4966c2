// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { systemTime } from '@/api/common'
import { configureRequests } from '@/config/request'
import * as control from '../../sandbox/control'
import { sandboxWire } from '../../sandbox/wire'
import { globalData } from './globalData'
import { getSystemTime } from './systemTime'

const zone = process.env.TZ
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-01-31T08:00:00+08:00') })
  vi.stubGlobal('fetch', sandboxWire)
  vi.spyOn(console, 'error').mockReturnValue()
  setActivePinia(createPinia())
  configureRequests()
  control.reset()
})
afterEach(() => void (process.env.TZ = zone))

const isShown = () => globalData.systemTimeMaskLayer.isVisible()

it.each([
  ['Asia/Shanghai', 599, false],
  ['Asia/Shanghai', 600, true],
  ['America/New_York', 0, false],
  ['America/New_York', 600, true],
])('warns in %s of a clock that is %i s behind: %s', async (here, behind, warned) => {
  process.env.TZ = here
  control.advance(behind * 1000)
  await getSystemTime()
  expect(isShown()).toBe(warned)
})

it('keeps the warning until the backend says that the clock is right', async () => {
  control.advance(600_000)
  await getSystemTime()
  control.reset()
  control.next(systemTime, { status: 500 })
  await getSystemTime()
  expect(isShown()).toBe(true)
  await getSystemTime()
  expect(isShown()).toBe(false)
})
