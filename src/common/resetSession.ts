import { isIos } from '@/host/system'
import { failureIn } from '@/host/failure'
import { emptyShelf } from '@/host/keptFiles'
import { setBadge } from '@/host/lifecycle'
import { dropQuestions } from '@/host/overlays'
import { afterReturn, relaunch, stack } from '@/host/pages'
import { clearNotifications } from '@/host/push'
import { clearStorage, getStored, setAllStored, setStored, type StoredValues } from '@/host/storage'
import { settings } from '@/settings'
import { useStore } from '@/store'
import { globalData } from './globalData'
import { getSoundList } from './recording'

/** What ends the signed-in state. */
export type SignOutTrigger =
  | 'settings'
  | 'account'
  | 'deletion'
  /** The backend no longer knows the login. */
  | 'expired'
  | 'banned'
  /** The account signed in on another phone. */
  | 'kickedOut'

const remembered = () => ({
  versionName: getStored('versionName'),
  clickAgree: Boolean(getStored('clickAgree')),
  oneOpen: Boolean(getStored('oneOpen')),
  isLogin: getStored('isLogin'),
})
type Remembered = ReturnType<typeof remembered>

/** Whether the next login skips the first-run guide. */
function firstRunStaysOver(trigger: SignOutTrigger, before: Remembered) {
  if (trigger === 'account') return isIos() || before.clickAgree
  if (trigger === 'expired') return before.oneOpen || (!isIos() && before.clickAgree)
  return true
}

/** The few values that outlive a sign-out. */
function keptValues(trigger: SignOutTrigger, before: Remembered) {
  const kept: StoredValues = {
    imgUrl: settings.imgUrl,
    imgUrlAPP: settings.imgUrlAPP,
    versionName: before.versionName,
  }
  // Who has paid unheard is told so after the next login. Nobody else needs to know where to.
  const exchange = getStored('exchangeToPay')
  if (exchange) kept.exchangeToPay = { ...exchange, wish: '' }
  const orders = getStored('ordersToPay')
  if (orders) kept.ordersToPay = orders.map((order) => ({ ...order, wish: '' }))
  const withdrawal = getStored('payingOut')
  if (withdrawal) kept.payingOut = withdrawal
  if (!isIos()) kept.clickAgree = before.clickAgree
  if (firstRunStaysOver(trigger, before)) kept.oneOpen = true
  switch (trigger) {
    case 'expired':
      if (before.oneOpen) kept.isLogin = before.isLogin
      break
    case 'banned':
    case 'kickedOut':
      // The login page closes the carrier's page once, so that the notice stays in sight.
      kept.isLogin = '1'
      break
    default:
      kept.androidOneAgreeDealBol = true
      kept.isLogin = ''
  }
  return kept
}

const loginPages = ['subPackages/login/other', 'subPackages/login/code']
/** Texts that are read at the way in, and anywhere else. */
const readingPages = ['pages/webView/webview', 'subPackages/power/xieyi']
const isReading = (route = '') => readingPages.includes(route)

/** Whether a signed-out user is at the way in already, or reads something above it. */
export const standsAtLogin = () =>
  loginPages.includes(stack().findLast((route) => !isReading(route)) ?? '')

function leadToLogin() {
  const lead = () => void relaunch('subPackages/login/other')
  if (standsAtLogin()) return
  if (isReading(stack().at(-1))) afterReturn(lead)
  else lead()
}

/**
 * The local sign-out: empties the storage but for what must outlive it. A ban and a kick-out leave
 * the way to the login page to their notice. Answers whether the user is signed out.
 */
export async function resetSession(trigger: SignOutTrigger): Promise<boolean> {
  getSoundList(3)
  const kept = keptValues(trigger, remembered())
  const hasNotice = trigger === 'banned' || trigger === 'kickedOut'
  try {
    await clearStorage()
  } catch (error) {
    console.error('清除失败', failureIn(error))
    if (hasNotice) setStored('oneOpen', true)
    return false
  }
  setAllStored(kept)
  void emptyShelf('chats')
  void globalData._tim.logout()
  // Else the next user would begin with this one's messages.
  useStore().updataMsgNum(0)
  setBadge(-1)
  clearNotifications()
  dropQuestions()
  if (!hasNotice) leadToLogin()
  return true
}
