import { addressFor } from '../../../src/api/address'
import { signIn } from '../../../src/api/energy'
import * as store from '../../../src/api/energyStore'
import * as mine from '../../../src/api/mine'
import { signToday } from '../../../src/api/mineSettings'
import * as cards from '../../../src/api/myCountCards'
import * as api from '../../../src/api/wallet'
import { uploads } from '../../storage'
import { accountById, demoUser, userWith } from '../../world/account/accounts'
import { addressesOfType, saveAddress, demoParcelAddress } from '../../world/account/addresses'
import { setPassword } from '../../world/account/security'
import { bookEnergy } from '../../world/rewards/energy'
import { awaits } from '../../world/rewards/prizes'
import { hasSignedToday, signForToday } from '../../world/rewards/signIns'
import { keepStoreOrder, storeOrdersOf } from '../../world/rewards/storeOrders'
import { win, winsOf } from '../../world/rewards/wins'
import { alipayApp, authorize, holderBy, tokenFor } from '../../world/wallet/alipay'
import { payIn } from '../../world/wallet/balance'
import { demoUsedCardNo } from '../../world/wallet/countCards'
import { invoiceablesOf, invoicesOf } from '../../world/wallet/invoices'
import { yuanText } from '../../world/wallet/money'
import { bindPayee } from '../../world/wallet/withdrawals'
import { owner, row } from '../row'
import { smsCode } from './account'

function consent() {
  const accessToken = tokenFor(owner, authorize(alipayApp.appId, '小满'))
  return { accessToken, accountType: 1 as const, ...holderBy(owner, accessToken) }
}

function payee() {
  const given = consent()
  bindPayee(owner, given.accountNo)
  return given
}

function purchase() {
  const [{ number, fen }] = invoiceablesOf(owner)
  return { orderNos: [number], list: [{ orderNumber: number }], amount: yuanText(fen) }
}

function guardian() {
  uploads().set('proof.png', { body: new Uint8Array(), type: 'image/png' })
  return {
    ...smsCode(),
    guardianName: '苏建国',
    guardianId: userWith().idCard,
    guardianPhone: demoUser.phone,
    birthCertificate: '/storage/proof.png',
    refundMethodAccount: demoUser.phone,
  }
}

const shipped = () => storeOrdersOf(owner).find(({ stage }) => stage === 'shipped')!
const prize = () => winsOf(owner).find((won) => awaits(won, 'claimed'))!
const addressId = () => addressesOfType(owner, addressFor.parcels)[0].id

export const rows = [
  row(api.authInfo, consent),
  row(api.bindAccount, consent),
  row(api.unbind, () => ({ ...payee(), ...smsCode() })),
  row(api.withdraw, () => {
    const account = payee()
    return (asker) => {
      payIn(asker, 10, '红包')
      setPassword(accountById(asker)!, 'withdraw', '135790')
      return { ...account, withdrawAmount: 10, password: '135790' }
    }
  }),
  row(api.refundsave, () => ({ ...purchase(), ...guardian() })),
  row(mine.invoiceSave, () => ({
    ...purchase(),
    invoiceTitle: 2 as const,
    titleName: '苏小满',
    phone: demoUser.phone,
  })),
  row(mine.invoicedetail, () => ({ invoiceId: invoicesOf(owner)[0].id })),
  row(cards.getDetail, () => ({ cardNo: demoUsedCardNo })),
  row(cards.getUse, () => ({ cardNo: demoUsedCardNo })),

  row(signIn, () => ({ userId: owner }), { guarded: () => hasSignedToday(owner) }),
  row(signToday, () => {
    signForToday(owner)
    return { userId: owner }
  }),

  row(store.getOrderDetailApi, () => ({ orderNo: shipped().number })),
  row(store.getOrderExpressApi, () => ({ orderExpressId: shipped().parcelId })),
  row(store.clickConfirmReceiveOrderApi, () => ({ orderNo: shipped().number })),
  row(store.ensurePayApi, () => {
    const orderNo = keepStoreOrder(shipped()).number
    return (asker) => {
      bookEnergy(asker, { reason: '赠送', change: 99_999 })
      return { orderNo }
    }
  }),
  row(store.createOrderApi, () => {
    const { goods, specs } = shipped()
    const line = { goodsId: goods.id, goodsNum: '1', goodsSpecValue: JSON.stringify(specs) }
    return { orderGoodsList: [line], addressId: addressId() }
  }),

  row(mine.prizeWinningDetail, () => ({ prizeId: prize().id })),
  row(mine.getAwardReceive, () => {
    const { id } = prize()
    return (asker) => ({ id, addressId: saveAddress(asker, demoParcelAddress)!.id })
  }),
  row(mine.getAwardReceive, () => (asker) => ({
    id: win(asker, prize().award, '抽奖').id,
    addressId: addressId(),
  })),
]
