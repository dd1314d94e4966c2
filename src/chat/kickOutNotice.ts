import { standsAtLogin } from '@/common/resetSession'
import NoticeCard from '@/common/cards/NoticeCard.vue'
import { isEndedByUser } from '@/config/login'
import { createOverlay } from '@/host/overlays'
import { relaunch } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'

const notice = createOverlay({
  card: NoticeCard,
  onBack: 'held',
  props: {
    title: '账号已在其他设备登录',
    text: '同一账号只能在一台手机上使用。\n如非本人操作，请重新登录并联系客服。',
    onConfirm: confirm,
  },
})

/** The login of which the user has been told. */
let told: string | undefined

/**
 * Tells that the account signed in on another phone. Both chat services report it, each in its
 * time: one notice stands for all reports.
 */
export function kickOutNotice(login = getStored('token') ?? undefined) {
  if (!login || isEndedByUser(login)) return
  if (login !== told) notice.show()
  else if (!notice.isVisible()) leave()
  told = login
}

function confirm() {
  notice.close()
  leave()
}

function leave() {
  // Where the backend couldn't be told to sign out, the user stays signed in.
  if (getStored('token')) return
  setStored('isLogin', '')
  if (!standsAtLogin()) void relaunch('subPackages/login/other')
}
