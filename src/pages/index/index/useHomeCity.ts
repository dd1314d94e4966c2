import { ref } from 'vue'
import { locationSubmit } from '@/api/pairLink'
import { globalData } from '@/common/globalData'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { useReply } from '@/composables/useReply'
import { locate, locationAuthorization } from '@/host/location'
import { setStored } from '@/host/storage'
import { isIos } from '@/host/system'

/** Keeps the stored district, and the backend's idea of where the user is, up to date. */
export function useHomeCity() {
  const showLocation = ref(false)
  /** The last one found here. */
  let cityCode = ''
  let isExplained = false

  const { ask: getLocal } = useReply(async () => {
    if (!checkSystemEnableLocation()) return undefined
    const { latitude, longitude } = await locate()
    const region = await regeocode({ latitude, longitude })
    if (region?.adcode) {
      cityCode = region.adcode
      setStored('cityCode', cityCode)
    }
    return locationSubmit({ cityCode, latitude, longitude })
  })

  function askForLocation() {
    if (!globalData.appUpdateMaskLayer.isVisible()) showLocation.value = isExplained = true
  }

  /**
   * Locates the phone if it may; else says why the app would like to, but only once, and on Android
   * never to who has refused.
   */
  function permissionMethods() {
    const authorization = locationAuthorization()
    if (authorization === 'authorized') {
      showLocation.value = false
      void getLocal()
    } else if (!isExplained && (authorization !== 'denied' || isIos())) askForLocation()
  }

  /** The sheet's button. */
  async function sureOpenL() {
    showLocation.value = false
    const outcome = await turnLocationOn()
    if (outcome === 'refused') askForLocation()
    if (outcome === 'on') await getLocal()
  }

  return { showLocation, permissionMethods, sureOpenL }
}
