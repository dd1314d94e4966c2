import { ref } from 'vue'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { ignoreFailure } from '@/host/failure'
import { locate, locationAuthorization } from '@/host/location'
import { toast } from '@/host/overlays'

export const whyLocate = '获取用户当前城市的课程配置, 需授权【设备位置信息】'

/** Finds the city whose courses are offered, and says why before the system asks. */
export function useLocatedCity(found: (cityCode: string) => unknown) {
  const showLocation = ref(false)
  const locating = ref(false)

  async function getLocal() {
    if (!checkSystemEnableLocation()) return toast('手机定位服务未开启')
    if (locating.value) return
    locating.value = true
    const region = await locate().then(regeocode).catch(ignoreFailure)
    locating.value = false
    if (region?.adcode) found(region.adcode)
  }

  /** Also the sheet's button. */
  async function permissionMethods() {
    if (locationAuthorization() !== 'authorized') {
      if (!showLocation.value) return void (showLocation.value = true)
      const outcome = await turnLocationOn()
      showLocation.value = outcome === 'refused'
      if (outcome !== 'on') return
    }
    showLocation.value = false
    await getLocal()
  }

  return { showLocation, locating, getLocal, permissionMethods }
}
