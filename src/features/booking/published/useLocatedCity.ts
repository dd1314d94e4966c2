import { ref } from 'vue'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { tellFailure } from '@/composables/useSubmit'
import { ignoreFailure } from '@/host/failure'
import { locate, locationAuthorization } from '@/host/location'
import { askUser, showLoading } from '@/host/overlays'
import { onShow, onUnload, usePage } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'
import type { CityChoice } from '../search/useCoachCity'

export const whyLocate = '获取用户当前城市的课程配置, 需授权【设备位置信息】'

/** The city whose courses are offered: where the phone is, or the one chosen from the list. */
export function useLocatedCity(found: (city: CityChoice) => unknown) {
  const { isInSight, push } = usePage()
  /** The sheet that says why, before the system asks. */
  const showLocation = ref(false)
  /** How often the user has chosen one from the list. */
  let choices = 0

  /** Undefined where nobody can tell; rejects when only the map can't be asked. */
  async function locateCity() {
    const point = await locate().catch(ignoreFailure)
    const region = point && (await regeocode(point))
    // A municipality has no city above its districts.
    return region?.adcode
      ? { cityCode: region.adcode, city: region.city || region.province }
      : undefined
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
    if (!checkSystemEnableLocation()) return offerCities('手机定位服务未开启')
    const before = choices
    try {
      const city = await locateCity().finally(showLoading('正在定位', { after: 300 }))
      // Who has chosen one meanwhile means that.
      if (choices === before) await (city ? found(city) : offerCities())
    } catch (error) {
      tellFailure(error)
    }
  }

  /** Whoever can't or won't be located says where they are. */
  async function offerCities(title = '没有定位到您所在的城市') {
    if (!isInSight()) return
    const question = { title, content: '请选择上课的城市', confirmText: '选择城市' }
    if (await askUser(question)) await chooseCity()
  }

  const chooseCity = () => push('subPackages/coachOrUser/cityList')

  onShow(() => {
    const chosen = getStored('isTapCity') && getStored('cityObj')
    if (!chosen) return
    setStored('isTapCity', false)
    setStored('cityCode', chosen.cityCode)
    choices++
    found(chosen)
  })
  // The coaches below are then looked for in the same city, unless the user has signed out.
  onUnload(() => choices && getStored('cityObj') && setStored('isTapCity', true))

  return { showLocation, permissionMethods, offerCities, chooseCity }
}
