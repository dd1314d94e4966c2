import { userInfoByAuth, type UserInfo } from '@/api/account'
import { disconnect } from '@/chat/connect'
import { directRequest } from '@/config/request'
import { createOverlay, type Overlay } from '@/host/overlays'
import { relaunch } from '@/host/pages'
import { removeStored, setStored } from '@/host/storage'
import { userId } from '@/common/profile'
import { resetSession, standsAtLogin } from '@/common/resetSession'
import { ignoreFailure, onFailure } from '@/host/failure'

const period = 10_000
let poll: ReturnType<typeof setInterval> | undefined

/** From now on, a user whose account is banned is signed out wherever they are in the app. */
export function getUserStatusMethods() {
  clearIntervalMethods()
  poll = setInterval(() => void check(), period)
}

export const clearIntervalMethods = () => clearInterval(poll)

async function check() {
  const id = userId()
  if (!id) return
  const reply = await directRequest('GET', userInfoByAuth.path).catch(ignoreFailure)
  const user = reply?.statusCode === 200 ? (reply.data?.data as UserInfo | undefined) : undefined
  // A late answer must not sign out whoever came next.
  if (user?.status === 0 && userId() === id) await signOut()
}

async function signOut() {
  disconnect({ receivePush: false })
  removeStored('rongCloudToken')
  if (await resetSession('banned')) await accountBannedPopup().catch(onFailure(leaveForLogin))
}

let notice: Overlay | undefined

/** Tells of the ban. Only its button leads on. */
export async function accountBannedPopup({ force = false } = {}) {
  const { default: card } = await import('@/common/cards/NoticeCard.vue')
  if (notice?.isVisible()) return
  notice = createOverlay({
    card,
    onBack: 'held',
    props: {
      text: '很抱歉,您的账户使用权限已被封禁,如有疑问,请与Sorvek工作人员联系',
      button: force ? '确定' : '确认',
      onConfirm() {
        notice?.close()
        leaveForLogin()
      },
    },
  })
  notice.show()
}

function leaveForLogin() {
  if (standsAtLogin()) return
  setStored('isLogin', '')
  void relaunch('subPackages/login/other')
}
