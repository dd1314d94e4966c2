import { lateComponent } from '@/host/lateCode'
import { createOverlay, type Overlay } from '@/host/overlays'
import {
  isAuthorized,
  onPermissionRequest,
  permissionNamed,
  type Permission,
} from '@/host/permissions'
import { usePermissionToast, type Explanation } from '@/store/permissionToast'

const reasons: Partial<Record<Permission, Explanation>> = {
  location: {
    title: '获取位置权限说明:',
    text: 'Sorvek访问您的位置信息，用于查找附近的教练和场馆，以及记录您的运动轨迹。',
  },
  camera: {
    title: '获取相机权限说明:',
    text: 'Sorvek需要打开相机权限，用于拍摄照片、线上直播使用。',
  },
  album: { title: '获取相册权限说明:', text: 'Sorvek需要使用您的相册,用于上传/保存图片' },
  microphone: {
    title: '获取麦克风权限说明:',
    text: 'Sorvek需要使用您的麦克风权限，用于录音、私信聊天使用。',
  },
  contacts: {
    title: '获取通讯录权限说明:',
    text: 'Sorvek需要获取您的通讯录权限，用于联系教练。',
  },
  phone: {
    title: '获取拨打电话权限说明:',
    text: 'Sorvek需要使用您的拨打电话权限，用于您使用拨打电话功能。',
  },
}

/** What to explain of a request, in its order; a request for both locations is explained once. */
function explanationsOf(names: string[]): Explanation[] {
  const wanted = names.map(permissionNamed)
  if (wanted.includes('location') && isAuthorized('location')) return []
  return wanted
    .filter((one, index) => one !== 'location' || index === wanted.indexOf(one))
    .flatMap((one) => (one && reasons[one]) ?? [])
}

const card = lateComponent(() => import('./permissionToast/PermissionReasons.vue'))
let overlay: Overlay | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let stopListening: (() => void) | undefined

function showModal(explanations: Explanation[]) {
  hideModal()
  usePermissionToast().explain(explanations)
  overlay = createOverlay({
    background: 'var(--mask-light)',
    card,
    onBack: 'held',
    // Not every browser makes the user answer before they go on, maybe to call for help.
    letsTapsThrough: true,
  })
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
