import { account, authInfo, authToken, bindAccount, toSimpleAuth } from '@/api/wallet'
import { alipaySignIn } from '@/host/alipaySignIn'
import { answered } from '@/host/failure'

/** Asks Alipay whose account it is, and binds that, unless the user gives up. */
export async function bindAlipay(isWanted: () => boolean) {
  const { appId, scope } = await toSimpleAuth({ type: 1 })
  if (!isWanted()) return
  const { auth_code: code } = await alipaySignIn({ appId, scheme: 'sorvek', scope, init: 'init' })
  if (!code) return
  const { accessToken } = await authToken({ code, type: 1 })
  const { userId, nickName } = await authInfo({ accessToken, type: 1 })
  const isBound = async () =>
    (await account().then(answered)).some(({ accountNo }) => accountNo === userId)
  await bindAccount(
    { accountNo: userId, accountType: 1, nickName, realname: '' },
    { whatBecame: isBound },
  )
}
