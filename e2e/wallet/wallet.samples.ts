import { invoiceablesOf, invoicesOf } from '../../sandbox/world/wallet/invoices.ts'
import { yuanText } from '../../sandbox/world/wallet/money.ts'
import { authorize, alipayApp, holderBy, tokenFor } from '../../sandbox/world/wallet/alipay.ts'
import { bindPayee, payeeOf } from '../../sandbox/world/wallet/withdrawals.ts'
import type { Samples } from '../samples.ts'

function boundAccount(userId: string) {
  const token = tokenFor(userId, authorize(alipayApp.appId, '迎风奔跑'))
  const { accountNo } = holderBy(userId, token)
  if (!payeeOf(userId)) bindPayee(userId, accountNo)
  return { accountNo, accountType: 1 }
}

export default {
  'subPackages/mine/wallet/psw': (user) => ({ ...boundAccount(user.id), withdrawAmount: '30' }),
  'subPackages/mine/wallet/code': (user) => boundAccount(user.id),
  'subPackages/mine/wallet/result': () => ({ withdrawAmount: '30' }),
  'subPackages/mine/wallet/refund/prove': () => ({ type: 1 }),
  'subPackages/mine/siderBar/addInvoice': (user) => {
    const [{ number, fen }] = invoiceablesOf(user.id)
    return { amount: yuanText(fen), orderNos: [number] }
  },
  'subPackages/mine/siderBar/invoiceDetail': (user) => ({ id: invoicesOf(user.id)[0].id }),
} satisfies Samples
