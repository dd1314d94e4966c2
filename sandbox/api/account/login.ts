import { sendValidate, token, userInfoByAuth } from '../../../src/api/account'
import { userLine } from '../../../src/api/background'
import { logOut } from '../../../src/api/common'
import { userOffline, userOnline } from '../../../src/api/userBars'
import { answer, refuse } from '../../answer'
import { throwOut } from '../../chatSocket'
import { isMobile } from '../../checks'
import { endLogins, register, signIn, signOut, type Account } from '../../world/account/accounts'
import { carrierNumber } from '../../world/account/carrier'
import { chatTokens } from '../../world/messages/chatTokens'
import { comeOnline, goOffline } from '../../world/notes/drifters'
import { achievementCountOf } from '../../world/rewards/achievements'
import { checkCode, codeFailures, sendCode, spendCode } from '../../world/account/smsCodes'

answer(
  sendValidate,
  ({ body: { phone }, user, machine }) => {
    if (!isMobile(phone)) refuse('请输入正确的手机号')
    const id = user ? sendCode(phone, 'account', user.id) : sendCode(phone, 'login', machine)
    return { id }
  },
  { open: true },
)

answer(
  token,
  ({ query, isFromHere }) => {
    const phone =
      query.grant_type === 'sms' ? provenBySms(query) : carrierNumber(query.token, isFromHere)
    if (!phone) refuse('一键登录失败，请使用验证码登录')
    const { account, isNew } = register(phone)
    if (account.status === 0) refuse('该账号已被封禁，请联系客服')
    return loginReply(account, isNew)
  },
  { open: true, bare: true },
)

function provenBySms({ id, phone, value }: { id: string; phone: string; value: string }) {
  const verdict = checkCode(id, phone, value, 'login')
  if (verdict !== 'right') refuse(codeFailures[verdict], { wrong: 10001, expired: 10003 }[verdict])
  spendCode(id)
  return phone
}

/** An account is on one phone at a time: the one that it was on hears so at once. */
function loginReply(account: Account, isNew: boolean) {
  endLogins(account)
  throwOut(account.id)
  const login = signIn(account)
  return {
    access_token: login,
    user_id: account.id,
    detail: { rongToken: chatTokens.of(login), isFirstLogin: isNew ? 1 : 0 },
  }
}

// By its status the app learns of a ban, and then signs out.
const evenBanned = { evenBanned: true }
answer(
  userInfoByAuth,
  ({ user }) => ({ ...user, achievementCount: achievementCountOf(user.id) }),
  evenBanned,
)
answer(
  logOut,
  ({ user, token }) => {
    goOffline(user.id)
    signOut(token)
  },
  evenBanned,
)

// Also told by phones that nobody is signed in on.
const open = { open: true }
answer(userLine, () => undefined, open)
answer(userOnline, ({ user, body }) => user && comeOnline(user.id, body.cityCode), open)
answer(userOffline, ({ user }) => user && goOffline(user.id), open)
