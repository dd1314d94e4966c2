import { ref } from 'vue'
import { checkSystemEnableLocation, turnLocationOn } from '@/common/permission'
import { regeocode } from '@/common/regeocode'
import { tellFailure } from '@/composables/useSubmit'
import { ignoreFailure } from '@/host/failure'
import { locate, locationAuthorization } from '@/host/location'
import { askUser, showLoading, toast } from '@/host/overlays'
import { onShow, usePage } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'

export const whyLocate = '获取用户当前城市的课程配置, 需授权【设备位置信息】'

/**
 * The city whose courses are offered: where the phone is, or the one that the user chooses from the
 * list. `found` also learns whether the user waits for it.
 */
export function useLocatedCity(found: (cityCode: string, isAwaited: boolean) => unknown) {
  const { isInSight, push } = usePage()
  /** The sheet that says why, before the system asks. */
  const showLocation = ref(false)
  let underWay: Promise<string> | undefined
  let isChosen = false

  /** Empty where nobody can tell; rejects when only the map can't be asked. */
  const locateCity = () =>
    (underWay ??= locate()
      .catch(ignoreFailure)
      .then((point) => point && regeocode(point))
      .then((region) => region?.adcode ?? '')
      .finally(() => (underWay = undefined)))

  /** Behind another city's courses. */
  async function getLocal() {
    if (isChosen || underWay) return
    if (!checkSystemEnableLocation()) return toast('手机定位服务未开启')
    const cityCode = await locateCity().catch(ignoreFailure)
    if (cityCode && !isChosen) found(cityCode, false)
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
    const cityCode = await locateCity()
      .finally(showLoading('正在定位', { after: 300 }))
      .catch(tellFailure)
    if (cityCode) found(cityCode, true)
    else if (cityCode === '') await offerCities()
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
    isChosen = true
    found(chosen.cityCode, true)
  })

  return { showLocation, getLocal, permissionMethods, offerCities, chooseCity }
}
