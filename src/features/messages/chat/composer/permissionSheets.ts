/** The way through a `<my-permission-sheet>` to the microphone and to the pictures. */
import { ref } from 'vue'
import {
  checkAndroidPermission,
  checkIosPermission,
  gotoAppPermissionSetting,
  hasMicrophone,
  picturePermissions,
  turnMicrophoneOn,
  turnOnForAndroid,
} from '@/common/permission'
import { hideKeyboard } from '@/host/keyboard'
import type { Source } from '@/host/picker'
import { isIos } from '@/host/system'

export function useMicrophoneSheet(onAllowed: () => unknown) {
  const showAudio = ref(false)

  async function permissionMethods() {
    if (await hasMicrophone()) return void onAllowed()
    hideKeyboard()
    showAudio.value = true
  }

  /** The sheet's button. */
  async function clickSportStart() {
    if (isIos()) showAudio.value = false
    if (!(await turnMicrophoneOn())) return
    showAudio.value = false
    onAllowed()
  }

  return { showAudio, permissionMethods, clickSportStart }
}

export function useCameraSheet(getImage: (sources: Source[]) => Promise<void>) {
  const showCamera = ref(false)

  async function permissionIMg(sources: Source[]) {
    if (isIos()) {
      return checkIosPermission('camera') === 2 ? gotoAppPermissionSetting() : getImage(sources)
    }
    const { denied } = await checkAndroidPermission(picturePermissions())
    if (!denied.length) return getImage(sources)
    hideKeyboard()
    showCamera.value = true
  }

  /** The sheet's button. */
  async function allowPictures() {
    showCamera.value = false
    if (await turnOnForAndroid(picturePermissions())) await getImage(['album', 'camera'])
  }

  return { showCamera, permissionIMg, allowPictures }
}
