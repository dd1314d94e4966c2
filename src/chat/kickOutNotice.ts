import { standsAtLogin } from '@/common/resetSession'
import NoticeCard from '@/common/cards/NoticeCard.vue'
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

/**
 * Tells that the account signed in on another phone. Both chat services report it: one notice
 * stands for all reports.
 */
export const kickOutNotice = () => notice.show()

function confirm() {
  notice.close()
  // Where the backend couldn't be told to sign out, the user stays signed in.
  if (getStored('token')) return
  setStored('isLogin', '')
  if (!standsAtLogin()) void relaunch('subPackages/login/other')
}
