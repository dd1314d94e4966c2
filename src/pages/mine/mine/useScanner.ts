import { role } from '@/api/model'
import { ref } from 'vue'
import { isfollowerSave } from '@/api/community'
import {
  albumPermission,
  checkAndroidPermission,
  checkIosPermission,
  gotoAppPermissionSetting,
  turnOnForAndroid,
} from '@/common/permission'
import { mineClick } from '@/common/usage'
import { usePermissionSheet } from '@/composables/usePermissionSheet'
import { useSubmit } from '@/composables/useSubmit'
import { setFollowing } from '@/features/community/following'
import { isMe, openPerson } from '@/features/community/openPerson'
import { ownerOfCode } from '@/features/mine/codes'
import { ignoreFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { scanCode } from '@/host/scanner'
import { isIos } from '@/host/system'

const camera = 'android.permission.CAMERA'
const androidPermissions = () => [camera, albumPermission('WRITE')]

/** From the scan icon to where a code leads: binding a coach, or following a user. */
export function useScanner() {
  const { isInSight, push } = usePage()
  /** Android's album is missing, and the camera isn't. */
  const cameraPermission = ref(false)
  /** Whether to follow the scanned user is being asked. */
  const showGZ = ref(false)
  let userIdGZ = ''

  const permission = usePermissionSheet(
    {
      async isMissing() {
        cameraPermission.value = false
        if (isIos()) return checkIosPermission('camera') !== 1
        const { authorized, denied } = await checkAndroidPermission(androidPermissions())
        cameraPermission.value = authorized.includes(camera)
        return denied.length > 0
      },
      turnOn() {
        if (!isIos()) return turnOnForAndroid(androidPermissions())
        const isRefused = checkIosPermission('camera') === 2
        if (isRefused) gotoAppPermissionSetting()
        return !isRefused
      },
    },
    () => scan(),
  )
  function start() {
    mineClick('mine_scan')
    return permission.start()
  }

  const { submit: scan } = useSubmit(async () => {
    const text = await scanCode().catch(ignoreFailure)
    if (!text) return toast('扫码失败')
    const owner = ownerOfCode(text)
    if (!owner) toast('本系统暂不支持该码')
    else if (owner.role === 'coach') await push('subPackages/mine/coach', { coachId: text })
    else await meet(owner.id)
  })

  const follows = (id: string) => isfollowerSave({ params: { beFollowersId: id } })

  async function meet(id: string) {
    userIdGZ = id
    const isKnown = isMe(id) || (await follows(id))
    if (!isInSight()) return
    if (isKnown) openPerson(id, role.user)
    else showGZ.value = true
  }

  const { submit: follow } = useSubmit(async () => {
    const id = userIdGZ
    if ((await setFollowing(id, true)) && isInSight()) openPerson(id, role.user)
  })

  return { ...permission, cameraPermission, showGZ, start, follow }
}
