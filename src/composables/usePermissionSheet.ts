import { ref } from 'vue'
import {
  checkAndroidPermission,
  checkIosPermission,
  gotoAppPermissionSetting,
  hasMicrophone,
  picturePermissions,
  turnLocationOn,
  turnMicrophoneOn,
  turnOnForAndroid,
} from '@/common/permission'
import { hideKeyboard } from '@/host/keyboard'
import { locationAuthorization } from '@/host/location'
import { isIos } from '@/host/system'

/** After a refusal that may be thought over, the sheet comes back. */
type Answer = boolean | 'refused'

interface Permission {
  isMissing: () => boolean | Promise<boolean>
  /** The sheet's button was tapped. Answers whether the user may go on at once. */
  turnOn: () => Answer | Promise<Answer>
  /** The sheet waits for the system's answer, and stays after a refusal. */
  staysOpen?: () => boolean
}

/** iOS asks by itself when the picker opens. */
export const pictures: Permission = {
  isMissing: async () =>
    !isIos() && (await checkAndroidPermission(picturePermissions())).denied.length > 0,
  turnOn: () => turnOnForAndroid(picturePermissions()),
}

/** The same, but the sheet also tells who has refused both on iOS. */
export const refusedPictures: Permission = {
  isMissing: () =>
    isIos()
      ? checkIosPermission('camera') === 2 && checkIosPermission('photoLibrary') === 2
      : pictures.isMissing(),
  turnOn() {
    if (!isIos()) return pictures.turnOn()
    gotoAppPermissionSetting()
    return false
  },
}

export const microphone: Permission = {
  isMissing: async () => !(await hasMicrophone()),
  turnOn: turnMicrophoneOn,
  staysOpen: () => !isIos(),
}

export const position: Permission = {
  isMissing: () => locationAuthorization() !== 'authorized',
  async turnOn() {
    const outcome = await turnLocationOn()
    return outcome === 'refused' ? outcome : outcome === 'on'
  },
}

/**
 * Explains why a permission is wanted, has the system ask for it, and goes on:
 *
 *     const { show, start, allow } = usePermissionSheet(pictures, choose)
 *
 *     <my-permission-sheet v-model:show="show" kind="camera" text="…" @open="allow" />
 */
export function usePermissionSheet<Wish extends unknown[]>(
  { isMissing, turnOn, staysOpen }: Permission,
  goOn: (...wish: Wish | []) => unknown,
) {
  const show = ref(false)

  async function start(...wish: Wish) {
    if (!(await isMissing())) return void (await goOn(...wish))
    hideKeyboard()
    show.value = true
  }

  async function allow() {
    show.value = Boolean(staysOpen?.())
    const answer = await turnOn()
    if (answer) show.value = answer === 'refused'
    if (answer === true) await goOn()
  }

  return { show, start, allow }
}
