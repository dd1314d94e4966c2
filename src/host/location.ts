import { backing } from './backing'
import { cities, pointAt } from './cities'
import { addControls, device } from './device'
import { Failure } from './failure'
import type { Point } from './geometry'
import { grantOf, requestPermissions } from './permissions'

export type { Point }

declare module './device' {
  interface Device {
    /** Where the phone is, wherever the browser may be. */
    position: Point
    /** The phone's own switch: off, nobody learns where it is. */
    locationService: boolean
    /** Off, as in a tunnel: no fix comes, though location is on and allowed. */
    locationSignal: boolean
    /** Takes the phone to a city, or to "latitude,longitude". */
    goTo: (place: string) => void
  }
}

addControls({
  position: cities['上海'],
  locationService: true,
  locationSignal: true,
  goTo: (place) => void (device.position = pointAt(place) ?? device.position),
})

const receiver = backing({
  simulated: {
    isOn: () => device.locationService,
    fix: async (_timeout: number) => (device.locationSignal ? { ...device.position } : undefined),
  },
  real: {
    // A browser doesn't tell of the phone's switch: with it off, no fix comes.
    isOn: () => true,
    fix: (timeout) =>
      new Promise<Point | undefined>((resolve) =>
        navigator.geolocation.getCurrentPosition(
          ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
          () => resolve(undefined),
          { enableHighAccuracy: true, timeout, maximumAge: 10_000 },
        ),
      ),
  },
})

export const isLocationOn = receiver.isOn

const permission = 'android.permission.ACCESS_FINE_LOCATION'

/** What the user has decided on the app's asking where the phone is. */
export function locationAuthorization(): 'authorized' | 'denied' | 'not determined' {
  const grant = grantOf(permission)
  if (!grant) return 'not determined'
  return grant === 'allowed' ? 'authorized' : 'denied'
}

/** Where the phone is now. Asks the user first, if need be; rejects when it can't or mustn't tell. */
export async function locate({ timeout = 10_000 } = {}): Promise<Point> {
  const { granted } = await requestPermissions([permission])
  const point = granted.length && isLocationOn() && (await receiver.fix(timeout))
  if (!point) throw new Failure('unavailable', 'getLocation:fail')
  return point
}
