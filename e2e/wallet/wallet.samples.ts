import { uploads } from '../../sandbox/storage.ts'
import { setPassword } from '../../sandbox/world/account/security.ts'
import { lastCodeOf, sendCode } from '../../sandbox/world/account/smsCodes.ts'
import {
  applicationOf,
  applyForRefund,
  turnApplicationDown,
} from '../../sandbox/world/wallet/minorRefunds.ts'
import type { Account } from '../../sandbox/world/account/accounts.ts'
import { billOf, payInWallet, toWallet } from '../../sandbox/world/pay/payments.ts'
import { androidPackages, orderCoins } from '../../sandbox/world/wallet/coinSales.ts'
import {
  askForInvoice,
  invoiceablesOf,
  invoicesOf,
  issueInvoices,
} from '../../sandbox/world/wallet/invoices.ts'
import { yuanText } from '../../sandbox/world/wallet/money.ts'
import { authorize, alipayApp, holderBy, tokenFor } from '../../sandbox/world/wallet/alipay.ts'
import { bindPayee, payeeOf } from '../../sandbox/world/wallet/withdrawals.ts'
import type { MinorRefundForm } from '../../src/api/wallet.ts'
import { fill, from, over, type Samples } from '../samples.ts'

function boundAccount(userId: string) {
  const token = tokenFor(userId, authorize(alipayApp.appId, '迎风奔跑'))
  const { accountNo } = holderBy(userId, token)
  if (!payeeOf(userId)) bindPayee(userId, accountNo)
  return { accountNo, accountType: 1 }
}

/** The user's latest purchase of coins that has no invoice. Who has none makes one. */
function purchaseOf(userId: string) {
  if (!invoiceablesOf(userId).length)
    payInWallet(toWallet(billOf(userId, orderCoins(userId, androidPackages[0])), 'alipay'))
  const [{ number, fen }] = invoiceablesOf(userId)
  return { amount: yuanText(fen), orderNos: [number] }
}

function invoiceOf({ id, name, phone }: Account) {
  const title = { invoiceType: 1, invoiceTitle: 2, source: 1, titleName: name, phone } as const
  askForInvoice(id, { ...title, ...purchaseOf(id) })
  issueInvoices(id)
  return invoicesOf(id)[0]
}

/** A guardian has asked for the latest purchase back, and was turned down. */
function askRefund({ id, phone }: Account) {
  if (applicationOf(id)) return
  const {
    amount,
    orderNos: [orderNumber],
  } = purchaseOf(id)
  uploads().set('birth.png', { body: new Uint8Array(), type: 'image/png' })
  applyForRefund(id, {
    guardianName: '苏建国',
    guardianId: '11010119700307001X',
    guardianPhone: phone,
    birthCertificate: '/storage/birth.png',
    otherMaterials: '',
    amount,
    list: [{ orderNumber }],
    refundMethod: 1,
    refundMethodAccount: phone,
    uuid: sendCode(phone, 'account', 'guardian'),
    code: lastCodeOf(phone),
  } as MinorRefundForm)
  turnApplicationDown(id, '出生证明不清晰')
}

const refund = 'subPackages/mine/wallet/refund'

export default {
  'subPackages/mine/wallet/account': (user) => void boundAccount(user.id),
  'subPackages/mine/wallet/psw': (user) => {
    setPassword(user, 'withdraw', '246810')
    return { ...boundAccount(user.id), withdrawAmount: '30' }
  },
  'subPackages/mine/wallet/code': (user) => boundAccount(user.id),
  'subPackages/mine/wallet/result': () => ({ withdrawAmount: '30' }),
  'subPackages/mine/wallet/refund/relationship': () =>
    from(`${refund}/index`, '上传监护人关系证明'),
  'subPackages/mine/wallet/refund/prove': () => from(`${refund}/relationship`, '出生证明'),
  'subPackages/mine/wallet/refund/order': (user) => {
    purchaseOf(user.id)
    return over(`${refund}/index`, {
      after: [fill('输入真实姓名', '苏建国'), fill('输入手机号码', '13700003333')],
    })
  },
  'subPackages/mine/wallet/refund/mode': () => from(`${refund}/order`, '全部选择', '下一步'),
  'subPackages/mine/wallet/refund/code': () =>
    from(`${refund}/mode`, fill('支付宝账号', '13700003333'), '下一步'),
  'subPackages/mine/wallet/refund/schedule': (user) => void askRefund(user),
  'subPackages/mine/siderBar/addInvoice': (user) => purchaseOf(user.id),
  'subPackages/mine/siderBar/invoiceDetail': (user) => ({ id: invoiceOf(user).id }),
} satisfies Samples
