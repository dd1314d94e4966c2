import { ref } from 'vue'
import { locationSubmit } from '@/api/pairLink'
import { globalData } from '@/common/globalData'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { useReply } from '@/composables/useReply'
import { ignoreFailure } from '@/host/failure'
import { locate, locationAuthorization } from '@/host/location'
import { setStored } from '@/host/storage'
import { isIos } from '@/host/system'
import { shortName } from './tabs'

/**
 * The city in which the phone is, which has a tab of its own. `isRead`: the user has it open, and isn't
 * thrown out of it because the map doesn't answer.
 */
export function useCity(isRead: () => boolean) {
  /** Empty: there is no city tab. */
  const city = ref('')
  /** The district last found here. Other pages write the stored one too. */
  const cityCode = ref('')
  const showLocation = ref(false)
  let isExplained = false
  let latest = 0

  const { ask: getLocal } = useReply(async () => {
    if (!checkSystemEnableLocation()) return
    const attempt = ++latest
    const point = await locate().catch(ignoreFailure)
    if (attempt !== latest) return
    if (!point) {
      city.value = ''
      setStored('cityCode', '')
      return
    }
    try {
      const region = await regeocode(point)
      if (attempt !== latest || !region?.adcode) return
      cityCode.value = region.adcode
      setStored('cityCode', region.adcode)
      city.value = shortName(region.city || region.province)
      locationSubmit({ cityCode: region.adcode, ...point }).catch(ignoreFailure)
    } catch (error) {
      if (attempt === latest && !isRead()) city.value = ''
      throw error
    }
  })

  function askForLocation() {
    if (globalData.appUpdateMaskLayer.isVisible()) return
    showLocation.value = isExplained = true
  }

  /**
   * Locates the phone if it may, and answers so; else says why the app would like to, of itself only
   * once. `asked`: the user tapped a button that needs it.
   */
  function permissionMethods(asked = false) {
    const authorization = locationAuthorization()
    if (authorization === 'authorized') {
      showLocation.value = false
      void getLocal()
    } else if ((authorization === 'denied' || isIos()) && (asked || !isExplained)) {
      askForLocation()
    }
    return authorization === 'authorized'
  }

  /** The sheet's button. */
  async function sureOpenL() {
    const outcome = await turnLocationOn()
    if (outcome === 'refused') askForLocation()
    if (outcome !== 'on') return
    showLocation.value = false
    await getLocal()
  }

  return { city, cityCode, showLocation, permissionMethods, sureOpenL }
}
