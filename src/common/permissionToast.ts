import { lateComponent } from '@/host/lateCode'
import { createOverlay, type Overlay } from '@/host/overlays'
import { isAuthorized, onPermissionRequest } from '@/host/permissions'
import { usePermissionToast, type Explanation } from '@/store/permissionToast'

const fineLocation = 'android.permission.ACCESS_FINE_LOCATION'
const locations = [fineLocation, 'android.permission.ACCESS_COARSE_LOCATION']

const reasons: [string[], Explanation][] = [
  [
    locations,
    {
      title: '获取位置权限说明:',
      text: 'Sorvek访问您的位置信息，用于给您匹配精准距离的课程订单，方便您就近接单。',
    },
  ],
  [
    ['android.permission.CAMERA'],
    {
      title: '获取相机权限说明:',
      text: 'Sorvek需要打开相机权限，用于拍摄照片、线上直播使用。',
    },
  ],
  [
    [
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.WRITE_EXTERNAL_STORAGE',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
    ],
    { title: '获取相册权限说明:', text: 'Sorvek需要使用您的相册,用于上传/保存图片' },
  ],
  [
    ['android.permission.RECORD_AUDIO'],
    {
      title: '获取麦克风权限说明:',
      text: 'Sorvek需要使用您的麦克风权限，用于录音、私信聊天使用。',
    },
  ],
  [
    ['android.permission.READ_CONTACTS'],
    {
      title: '获取通讯录权限说明:',
      text: 'Sorvek需要获取您的通讯录权限，用于联系教练。',
    },
  ],
  [
    ['android.permission.CALL_PHONE'],
    {
      title: '获取拨打电话权限说明:',
      text: 'Sorvek需要使用您的拨打电话权限，用于您使用拨打电话功能。',
    },
  ],
]

/** What to explain of a request, in its order; a request for both locations is explained once. */
function explanationsOf(names: string[]): Explanation[] {
  const [, second] = names.filter((name) => locations.includes(name))
  if (names.some((name) => locations.includes(name)) && isAuthorized(fineLocation)) return []
  return names
    .filter((name) => name !== second)
    .flatMap((name) => reasons.filter(([guarded]) => guarded.includes(name)))
    .map(([, explanation]) => explanation)
}

const card = lateComponent(() => import('./permissionToast/PermissionReasons.vue'))
let overlay: Overlay | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let stopListening: (() => void) | undefined

function showModal(explanations: Explanation[]) {
  hideModal()
  usePermissionToast().explain(explanations)
  overlay = createOverlay({ background: 'var(--mask-light)', card, onBack: 'held' })
  overlay.show()
}

export function hideModal() {
  overlay?.close()
  overlay = undefined
}

/** Explains at the top of the screen why the app asks, while Android's own dialog is open. */
export function startPermissionListener() {
  stopListening ??= onPermissionRequest({
    shown(names) {
      const explanations = explanationsOf(names)
      if (explanations.length) timer = setTimeout(() => showModal(explanations), 100)
    },
    completed() {
      clearTimeout(timer)
      hideModal()
    },
  })
}

export function stopPermissionListener() {
  stopListening?.()
  stopListening = undefined
}
