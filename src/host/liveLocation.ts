import { backing } from './backing'
import type { Notice } from './background'
import { addControls, device } from './device'
import { ignoreFailure } from './failure'
import type { Point } from './geometry'
import { locationAuthorization } from './location'
import { requestPermissions } from './permissions'
import './runner'

export interface Fix extends Point {
  /** The true place lies within so many metres. */
  accuracy: number
  /** Metres above the sea, where the phone can tell. */
  altitude?: number
  /** Ms since the epoch. */
  at: number
}

/** A fix that may be more than 50 m off is of no use to a workout. */
export const isPrecise = ({ accuracy }: Fix) => accuracy <= 50

declare module './device' {
  interface Device {
    /** Of the fixes, in metres. Poor ones are also off by about as much. */
    accuracy: number
    /** How many parts of the app listen to the receiver. */
    locationListeners: number
    /** The notification under which location goes on in the background. */
    locationNotice: Notice | null
  }
}

addControls({ accuracy: 6 })
// Neither outlives the app.
Object.assign(device, { locationListeners: 0, locationNotice: null })

function simulatedFix(): Fix {
  const { position, accuracy, altitude } = device
  const astray = () => ((Math.random() - 0.5) * Math.max(accuracy - 10, 0) * 2) / 111_000
  const [latitude, longitude] = [position.latitude + astray(), position.longitude + astray()]
  return { latitude, longitude, accuracy, altitude, at: Date.now() }
}

const listen = backing({
  simulated: (interval: number, hear: (fix: Fix) => void) => {
    const look = () => device.locationService && device.locationSignal && hear(simulatedFix())
    const [first, next] = [setTimeout(look), setInterval(look, interval)]
    device.locationListeners++
    return () => {
      clearTimeout(first)
      clearInterval(next)
      device.locationListeners--
    }
  },
  real: (interval, hear) => {
    let heardAt = 0
    const watch = navigator.geolocation.watchPosition(
      ({ coords: { latitude, longitude, accuracy, altitude } }) => {
        // A receiver's own beat is never quite even.
        if (Date.now() - heardAt < interval * 0.8) return
        heardAt = Date.now()
        hear({ latitude, longitude, accuracy, altitude: altitude ?? undefined, at: heardAt })
      },
      undefined,
      { enableHighAccuracy: true, maximumAge: 0 },
    )
    return () => navigator.geolocation.clearWatch(watch)
  },
})

/**
 * Tells of a fix about every `interval` ms until the answer is called: of none while the phone
 * can't or mustn't tell where it is.
 */
export const watchFixes = (interval: number, hear: (fix: Fix) => void) =>
  listen(interval, (fix) => locationAuthorization() === 'authorized' && hear(fix))

/** Whether the app may follow the phone. Asks the user first, where the system still would. */
export async function checkLocationPermission() {
  await requestPermissions(['location']).catch(ignoreFailure)
  return locationAuthorization() === 'authorized'
}

let stopWatching: (() => void) | undefined

/** The app's one continuous location: a second start takes the place of the first. */
export function startLocation(hear: (fix: Fix) => void, { interval = 2000 } = {}) {
  stopLocation()
  stopWatching = watchFixes(interval, hear)
}

export function stopLocation() {
  stopWatching?.()
  stopWatching = undefined
}

export const isLocationRunning = () => Boolean(stopWatching)

/** A stand-in on both phones: no browser goes on locating behind another app. */
export function enableBackgroundLocation(notice: Notice) {
  device.locationNotice = notice
}

/** On Android and iOS alike. */
export function disableBackgroundLocation() {
  device.locationNotice = null
}
