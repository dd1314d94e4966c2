import { checkIosPermission, gotoAppPermissionSetting } from '@/common/permission'
import { pictures, usePermissionSheet } from '@/composables/usePermissionSheet'
import { pickersNeedCamera } from '@/host/permissions'
import type { Source } from '@/host/picker'
import { isIos } from '@/host/system'

/** Pictures for a message. Who has refused the camera on iOS is led to the settings at once. */
export function useCameraSheet(getImage: (sources?: Source[]) => Promise<void>) {
  const sheet = usePermissionSheet(pictures, getImage)
  const start = (sources?: Source[]) =>
    isIos() && pickersNeedCamera && checkIosPermission('camera') === 2
      ? gotoAppPermissionSetting()
      : sheet.start(sources)
  return { ...sheet, start }
}
