import { ref, shallowRef } from 'vue'
import { locationSubmit } from '@/api/pairLink'
import { globalData } from '@/common/globalData'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { failureIn, ignoreFailure, type Failure } from '@/host/failure'
import { askOnLineBack } from '@/host/lineBack'
import { locate, locationAuthorization, type Point } from '@/host/location'
import { usePage } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'

/** Left by the city list, and by the last successful location. */
export interface CityChoice {
  cityCode: string
  city: string
}

/** Ms for which a page waits to be located, when it knows a city already. */
const patience = 2000

/** Coordinates as a query carries them: empty while the phone wasn't located. */
type Fix = Point | { latitude: ''; longitude: '' }

/**
 * The city in which coaches are searched: one just chosen in the city list, else where the phone
 * is, else the last one known.
 */
export function useCoachCity(on: {
  /** A city is settled. */
  found: () => void
  /** There is none. */
  lost: () => void
}) {
  const { pageTimer } = usePage()
  const city = ref('')
  const cityCode = ref('')
  const fix = ref<Fix>({ latitude: '', longitude: '' })
  const showLocation = ref(false)
  /** Nobody knows yet: the phone is being located, or the user asked whether it may be. */
  const settling = ref(true)
  /** Why the map could not say in which city the phone is. */
  const mapFailed = shallowRef<Failure>()
  /** Whatever settles the city later than the latest attempt comes too late. */
  let latest = 0

  function take(choice: CityChoice) {
    city.value = choice.city
    cityCode.value = choice.cityCode
  }

  function tryCache() {
    const choice: Partial<CityChoice> = getStored('cityObj') || {}
    const code = choice.cityCode || getStored('cityCodecoach')
    if (!code) return false
    take({ cityCode: code, city: choice.city ?? '' })
    return true
  }

  async function tryGeo(isLatest: () => boolean) {
    mapFailed.value = undefined
    if (!checkSystemEnableLocation() || locationAuthorization() === 'denied') return false
    try {
      const point = await locate()
      // Distances are measured from here, also when the map can't name the place.
      fix.value = point
      setStored('longitude', point.longitude)
      setStored('latitude', point.latitude)
      const region = await regeocode(point)
      if (!isLatest() || !region?.adcode) return false
      const choice = { cityCode: region.adcode, city: region.city || region.province }
      take(choice)
      setStored('cityCodecoach', choice.cityCode)
      setStored('cityObj', choice)
      locationSubmit({ cityCode: choice.cityCode, ...point }).catch(ignoreFailure)
      return true
    } catch (error) {
      const failure = failureIn(error)
      if (isLatest() && failure?.kind === 'noAnswer') mapFailed.value = failure
      return false
    }
  }

  const late = () => new Promise<boolean>((tell) => pageTimer(patience, () => tell(true)))

  async function initCityThenFetch() {
    const attempt = ++latest
    const isLatest = () => attempt === latest
    if (getStored('isTapCity')) {
      const isKnown = tryCache()
      setStored('isTapCity', false)
      if (isKnown) {
        settling.value = false
        return on.found()
      }
    }
    settling.value = true
    const locating = tryGeo(isLatest)
    const isLate = await Promise.race([locating.then(() => false), late()])
    if (isLate && isLatest() && tryCache()) {
      settling.value = false
      on.found()
    }
    const shown = cityCode.value
    const isLocated = await locating
    if (!isLatest() || (!settling.value && cityCode.value === shown)) return
    settling.value = false
    if (isLocated || tryCache()) return on.found()
    take({ cityCode: '', city: '' })
    on.lost()
  }

  /** What is shown stays, unless the phone turns out to be elsewhere. */
  async function locateAgain() {
    const shown = cityCode.value
    if (!shown) return initCityThenFetch()
    const attempt = ++latest
    if ((await tryGeo(() => attempt === latest)) && cityCode.value !== shown) on.found()
  }
  askOnLineBack(mapFailed, locateAgain)

  /** At every show: the city list may have left a choice. */
  function applyTappedCity() {
    if (!getStored('isTapCity')) return
    latest++
    mapFailed.value = undefined
    settling.value = false
    const { cityCode = '', city = '' } = getStored('cityObj') || {}
    take({ cityCode, city })
    setStored('isTapCity', false)
    on.found()
  }

  /** Leads to a location. `asked`: the user tapped a button for it. */
  async function permissionMethods(asked = false) {
    const authorization = locationAuthorization()
    if (authorization === 'authorized') {
      showLocation.value = false
      return initCityThenFetch()
    }
    if (authorization === 'denied' && !asked) {
      showLocation.value = false
      if (!cityCode.value) on.lost()
      return
    }
    if (showLocation.value) return goOn()
    showLocation.value = !globalData.appUpdateMaskLayer.isVisible()
  }

  /** The sheet's button. */
  async function goOn() {
    const outcome = await turnLocationOn()
    showLocation.value = outcome === 'refused'
    if (outcome === 'on') return initCityThenFetch()
  }

  return {
    city,
    cityCode,
    fix,
    showLocation,
    settling,
    mapFailed,
    initCityThenFetch,
    applyTappedCity,
    permissionMethods,
  }
}
