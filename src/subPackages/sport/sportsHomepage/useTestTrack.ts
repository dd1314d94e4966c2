import { computed } from 'vue'
import { positionMarker, testNotice, useTestLines } from '@/features/sport/early/useTestLines'
import { queryLatestPoint, startGather, stopGather } from '@/features/sport/gather'
import { goOnIn } from '@/features/sport/trackService'
import {
  areNotificationsEnabled,
  isIgnoringBatteryOptimizations,
  requestIgnoreBatteryOptimizations,
} from '@/host/background'
import { ignoreFailure } from '@/host/failure'
import { disableBackgroundLocation, enableBackgroundLocation } from '@/host/liveLocation'
import { locate } from '@/host/location'
import { onLoad, onUnload, usePage } from '@/host/pages'
import { openSettings } from '@/host/systemSettings'
import { pic, settings } from '@/settings'

/** Follows the phone on the track service's test track, between `onStart` and `onStop`. */
export function useTestTrack() {
  const { cachePoints, add, clear } = useTestLines()
  const { pageInterval, isInSight } = usePage()
  let stopPoll: (() => void) | undefined

  const marker = computed(() => {
    const latest = cachePoints.value.at(-1)
    if (latest) return positionMarker(latest)
    return { id: 11, iconPath: pic('sport/dwlogo.png'), ...settings.testPlace }
  })

  onLoad(() => {
    if (!areNotificationsEnabled()) void openSettings('app')
    else if (!isIgnoringBatteryOptimizations()) void requestIgnoreBatteryOptimizations()
    else enableBackgroundLocation(testNotice)
  })
  onUnload(() => {
    onStop()
    disableBackgroundLocation()
  })

  async function onStart() {
    const fix = await locate({ timeout: 16_000 }).catch(ignoreFailure)
    if (!fix) return console.warn('定位失败---')
    if (!isInSight()) return
    onStop()
    add(fix)
    void startGather(undefined, { waits: true })
    goOnIn(settings.testTrack)
    stopPoll = pageInterval(5000, () => {
      const point = queryLatestPoint()
      if (point) add(point)
    })
  }

  function onStop() {
    clear()
    if (stopPoll) stopGather()
    stopPoll?.()
    stopPoll = undefined
  }

  return { marker, onStart, onStop }
}
