/**
 * Signing in, the same for every login page:
 * 1. `prepareCarrierLogin()` when the page loads, `getLoginToken(…, carrierPage, …)` of
 *    `@/host/carrierLogin` to raise the carrier's page;
 * 2. `loginByCarrier(token)` or `loginBySms({ phone, code, id })` answers the backend's reply, and
 *    rejects when there is none or the backend refuses;
 * 3. `finishLogin(reply)` keeps it, opens the chat and leads on: to the fitness profile after an
 *    account's first login, else to the coach tab.
 */
import { token, type LoginReply } from '@/api/account'
import { openChats } from '@/chat/launch'
import { refreshProfile } from '@/common/profile'
import { getSoundList } from '@/common/recording'
import { getLine } from '@/common/usage'
import { pushEvent } from '@/common/pushEvent'
import { keepTrying } from '@/config/keepTrying'
import { checkEnvAvailable, setAuthSDKInfo } from '@/host/carrierLogin'
import { ignoreFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { leadOn, relaunch, switchTab } from '@/host/pages'
import { setStored } from '@/host/storage'
import { isIos, systemName } from '@/host/system'
import { settings } from '@/settings'

/** Gives the carriers' plugin its key, which differs by platform. */
export function prepareCarrierLogin() {
  setAuthSDKInfo(isIos() ? settings.secretKeyIos : settings.secretKeyAndroid)
  checkEnvAvailable(2, () => undefined)
}

const header = () => ({ appRole: 1, os: systemName() })

/** Where the app comes from, as the backend wants to know it. */
const origin = { platform: 'app', drainageChannel: settings.channel } as const

/** Signs in with the number that the carrier vouches for. */
export function loginByCarrier(
  carrierToken: string,
  from: { platform: 'app' | ''; drainageChannel?: string } = origin,
) {
  const fields = {
    grant_type: 'verify',
    code: 'aliyun',
    scope: 'all',
    token: carrierToken,
    ...from,
  } as const
  return token(fields, { params: fields, header: header() })
}

/** Signs in with the code that was sent to the number under this id. */
export function loginBySms({ phone, code, id }: { phone: string; code: string; id: string }) {
  const params = {
    grant_type: 'sms',
    value: code,
    phone,
    id,
    platform: 'app',
    code: 'all',
    scope: 'all',
    port_name: '',
    drainageChannel: settings.channel,
  } as const
  // A code is good for one sign-in, whose answer may be lost: who tries again gets the same one.
  return token({}, { params, header: header(), key: `${id} ${code}` })
}

export function keepLogin(reply: LoginReply) {
  setStored('token', reply.access_token)
  // The whole reply: without an `id` it tells that the fitness profile is still to be added.
  setStored('userInfo', reply)
  // Only the profile tells whether the user is verified or a minor, which gates ask for.
  void keepTrying(refreshProfile).catch(ignoreFailure)
}

/** Settles once the page that follows stands. */
export async function finishLogin(reply: LoginReply) {
  keepLogin(reply)
  initIm(reply.detail.rongToken)
  void getLine('user_on_line')
  getSoundList(1)
  if (Number(reply.detail.isFirstLogin) === 1) {
    setStored('invitCode', '1')
    await relaunch('subPackages/order/orderPersonInfo')
  } else {
    setStored('hiddenNewGuidance', true)
    await leadOn(() => switchTab('pages/coach/index'))
  }
}

function initIm(rongToken: string) {
  if (!rongToken) return toast('无法私信聊天，请联系客服')
  setStored('rongCloudToken', rongToken)
  openChats()
  pushEvent()
}
