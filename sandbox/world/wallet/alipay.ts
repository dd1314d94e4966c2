import { createHash, randomUUID } from 'node:crypto'
import { refuse } from '../../answer'
import { seeded } from '../state'

/** Somebody's account at Alipay. */
export interface Holder {
  accountNo: string
  nickName: string
}

/** How Alipay knows the app. */
export const alipayApp = { appId: '2021000000000000', scope: 'auth_user' }

const codes = seeded(() => new Map<string, Holder>())
const tokens = seeded(() => new Map<string, { userId: string; holder: Holder }>())

function holderNamed(nickName: string): Holder {
  const digits = createHash('sha256').update(nickName).digest().readUIntBE(0, 4)
  return { accountNo: `2088${String(digits).padStart(12, '0')}`, nickName }
}

/** Alipay's side: the holder has agreed. Answers a code that is good once. */
export function authorize(appId: string, nickName: string) {
  if (appId !== alipayApp.appId) refuse('应用未获得支付宝授权')
  if (!nickName.trim()) refuse('请先登录支付宝')
  const code = randomUUID()
  codes().set(code, holderNamed(nickName))
  return code
}

export function tokenFor(userId: string, code: string) {
  const holder = codes().get(code) ?? refuse('支付宝授权已失效，请重新授权')
  codes().delete(code)
  const token = randomUUID()
  tokens().set(token, { userId, holder })
  return token
}

export function holderBy(userId: string, token: string) {
  const grant = tokens().get(token)
  return grant?.userId === userId ? grant.holder : refuse('支付宝授权已失效，请重新授权')
}

/** Only an account whose holder agreed, and to this user, can be bound. The consent is used up. */
export function takeConsent(userId: string, accountNo: string) {
  for (const [token, grant] of tokens()) {
    if (grant.userId !== userId || grant.holder.accountNo !== accountNo) continue
    tokens().delete(token)
    return grant.holder
  }
  return refuse('请先完成支付宝授权')
}
