import { computed, ref, shallowRef } from 'vue'
import { locationSubmit } from '@/api/pairLink'
import { globalData } from '@/common/globalData'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { failureIn, ignoreFailure, type Failure } from '@/host/failure'
import { metresBetween } from '@/host/geometry'
import { askOnLineBack } from '@/host/lineBack'
import { locate, locationAuthorization } from '@/host/location'
import { getStored, setStored } from '@/host/storage'

/** Left by the city list, and by the last successful location. */
export interface CityChoice {
  cityCode: string
  city: string
}

/**
 * The city in which coaches are searched: one just chosen in the city list, else where the phone
 * is. The last one known serves until that is found out.
 */
export function useCoachCity(on: {
  /** A city is settled. */
  found: () => void
  /** It is still the same, but the phone is elsewhere in it. */
  moved: () => void
  /** There is none. */
  lost: () => void
}) {
  const city = ref('')
  const cityCode = ref('')
  const [latitude, longitude] = [getStored('latitude'), getStored('longitude')]
  /** Where the phone is, or last was, as far as anybody knows. */
  const fix = shallowRef(latitude && longitude ? { latitude, longitude } : undefined)
  /** From where the ways to the coaches in sight were measured. */
  let measuredFrom = fix.value
  const showLocation = ref(false)
  /** Nobody knows yet: the phone is being located, or the user asked whether it may be. */
  const settling = ref(true)
  const cityText = computed(() => city.value || (settling.value ? '定位中' : '选择城市'))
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
    if (!checkSystemEnableLocation() || locationAuthorization() === 'denied') return
    try {
      const point = await locate()
      // Distances are measured from here, also when the map can't name the place. A few steps
      // aside they still hold.
      if (!fix.value || metresBetween(fix.value, point) > 50) fix.value = point
      setStored('longitude', point.longitude)
      setStored('latitude', point.latitude)
      const region = await regeocode(point)
      if (!isLatest() || !region?.adcode) return
      const choice = { cityCode: region.adcode, city: region.city || region.province }
      take(choice)
      setStored('cityCodecoach', choice.cityCode)
      setStored('cityObj', choice)
      locationSubmit({ cityCode: choice.cityCode, ...point }).catch(ignoreFailure)
    } catch (error) {
      const failure = failureIn(error)
      if (isLatest() && failure?.kind === 'noAnswer') mapFailed.value = failure
    }
  }

  /** What is shown stays, unless the phone turns out to be in another city. */
  async function initCityThenFetch() {
    const attempt = ++latest
    const isLatest = () => attempt === latest
    mapFailed.value = undefined
    if (!cityCode.value && tryCache()) on.found()
    settling.value = !cityCode.value
    const shown = city.value
    await tryGeo(isLatest)
    if (!isLatest()) return
    settling.value = false
    const hasMoved = fix.value !== measuredFrom
    measuredFrom = fix.value
    if (!cityCode.value) on.lost()
    else if (city.value !== shown) on.found()
    else if (hasMoved) on.moved()
  }
  askOnLineBack(mapFailed, initCityThenFetch)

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
    cityText,
    fix,
    showLocation,
    settling,
    mapFailed,
    initCityThenFetch,
    applyTappedCity,
    permissionMethods,
  }
}
