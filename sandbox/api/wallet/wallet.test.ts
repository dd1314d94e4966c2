import dayjs from 'dayjs'
import { beforeEach, describe, expect, it } from 'vitest'
import { sendValidate } from '../../../src/api/account'
import { dwalletList, invoicedetail, invoiceSave } from '../../../src/api/mine'
import * as api from '../../../src/api/wallet'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { bounce, review, turnDown } from '../../control/wallet/staff'
import { uploads } from '../../storage'
import { demoUser, register, userWith } from '../../world/account/accounts'
import { setPassword } from '../../world/account/security'
import { lastCodeOf } from '../../world/account/smsCodes'
import { alipayApp, authorize } from '../../world/wallet/alipay'
import { buyInStore } from '../../world/wallet/appStore'
import { coinEntriesOf, spendCoins } from '../../world/wallet/coins'
import { androidPackages, iosPackages } from '../../world/wallet/coinSales'
import { invoicesOf } from '../../world/wallet/invoices'

const all = { current: 1, size: 100 }
const wallet = () => api.walletDetail().then(answered)
const becomeStranger = () => callAs(register('13900001111').account.phone)

beforeEach(() => {
  reset()
  callAs()
})

describe('withdrawing', () => {
  async function bound() {
    const code = authorize(alipayApp.appId, '迎风奔跑')
    const { accessToken } = await api.authToken({ code, type: 1 })
    const { userId: accountNo, nickName } = await api.authInfo({ accessToken, type: 1 })
    await api.bindAccount({ accountNo, accountType: 1, nickName, realname: '' }, once)
    setPassword(userWith(), 'withdraw', '246810')
    return { accountNo, accountType: 1, withdrawAmount: '100', password: '246810' }
  }

  it.each([
    [{ password: '000000' }, '密码错误'],
    [{ accountNo: '2088000000000001' }, '未绑定'],
    [{ withdrawAmount: '-10' }, '10的倍数'],
    [{ withdrawAmount: '25' }, '10的倍数'],
    [{ withdrawAmount: '190' }, '不足'],
  ])('refuses %j', async (wrong, refusal) => {
    await expect(api.withdraw({ ...(await bound()), ...wrong }, once)).rejects.toThrow(refusal)
    expect((await wallet()).balance).toBe('188.50')
  })

  it('pays the same money out once, and returns what did not arrive', async () => {
    const request = await bound()
    await Promise.allSettled([api.withdraw(request, once), api.withdraw(request, once)])
    expect((await wallet()).balance).toBe('88.50')
    bounce()
    expect((await wallet()).balance).toBe('188.50')
    expect(bounce).toThrow('没有处理中的提现')
  })

  it('binds no account whose holder has not agreed', async () => {
    const { accountNo } = await bound()
    becomeStranger()
    await expect(
      api.bindAccount({ accountNo, accountType: 1, nickName: '我', realname: '' }, once),
    ).rejects.toThrow('授权')
  })

  it("unbinds only by a code sent to the user's own number", async () => {
    const { accountNo } = await bound()
    const { id: uuid } = await sendValidate({ phone: '13900002222' })
    const request = { accountNo, accountType: 1, uuid, code: lastCodeOf()! }
    await expect(api.unbind(request, once)).rejects.toThrow('验证码错误')
  })
})

describe('coins', () => {
  it("counts a receipt once, for one user, and only the store's own", async () => {
    const purchase = buyInStore(iosPackages[0].productId)
    const forged = { ...purchase, receipt: btoa(atob(purchase.receipt).replace('.42', '.686')) }
    await expect(api.applePay(forged)).rejects.toThrow('无效')
    await api.applePay(purchase)
    await api.applePay(purchase)
    await expect(api.applePay({ ...purchase, transactionId: '1' })).rejects.toThrow('无效')
    expect((await wallet()).euro).toBe('1142')
    becomeStranger()
    await expect(api.applePay(purchase)).rejects.toThrow('已被使用')
  })

  it.each([{ coinAmount: 1 }, { coinNum: 600 }])('sells nothing at %j', async (wrong) => {
    const order = { coinId: androidPackages[0].id, coinAmount: 6, coinNum: 60, ...wrong }
    await expect(api.recharge(order)).rejects.toThrow('金额有误')
  })

  it('spends no coin that is not there', () => {
    const coach = { name: '林知远', avatar: '' }
    expect(() => spendCoins(demoUser.id, 1101, '礼物', coach)).toThrow('不足')
    expect(() => spendCoins(demoUser.id, -5, '礼物', coach)).toThrow('有误')
  })

  it("has the months' totals add up to the balance", async () => {
    const monthOf = ({ at }: { at: number }) => dayjs(at).format('YYYY-MM')
    let left = 0
    for (const createTime of new Set(coinEntriesOf(demoUser.id).map(monthOf))) {
      const month = answered(await api.euroList({ params: { current: 1, size: 1, createTime } }))
      left += Number(month.totalPayEuro) - Number(month.totalExpense)
    }
    expect(String(left)).toBe((await wallet()).euro)
  })
})

const purchases = async () => answered(await api.euroBuy({ params: { ...all, type: 0 } })).records
const invoiceables = async () => answered(await dwalletList({ params: all })).records

describe("the minors' refund", () => {
  /** Over the two latest purchases: 18 and 30 yuan. */
  async function application(): Promise<api.MinorRefundForm> {
    uploads().set('birth.png', { body: new Uint8Array(), type: 'image/png' })
    const guardianPhone = '13700003333'
    advance(60_000)
    const { id: uuid } = await sendValidate({ phone: guardianPhone })
    return {
      guardianName: '苏建国',
      guardianId: '11010119700307001X',
      guardianPhone,
      explains: '',
      householdPhotoGuardian: '',
      householdPhotoUnder: '',
      birthCertificate: '/storage/birth.png',
      otherMaterials: '',
      amount: '48.00',
      list: (await purchases()).slice(0, 2).map((row) => ({ ...row, orderAmount: row.amount })),
      refundMethod: 1,
      refundMethodAccount: 'su@example.com',
      uuid,
      code: lastCodeOf()!,
    }
  }

  it.each<[(form: api.MinorRefundForm) => object, string]>([
    [() => ({ guardianPhone: '13700004444' }), '验证码错误'],
    [() => ({ amount: '480.00' }), '不符'],
    [() => ({ list: [], amount: '0.00' }), '请选择订单'],
    [({ list }) => ({ list: [list[0], list[0]], amount: '36.00' }), '订单不存在'],
    [() => ({ birthCertificate: 'https://elsewhere.example/a.png' }), '图片无效'],
  ])('refuses a wrong application (%#)', async (wrong, refusal) => {
    const form = await application()
    await expect(api.refundsave({ ...form, ...wrong(form) }, once)).rejects.toThrow(refusal)
  })

  it("refunds nobody another's purchases", async () => {
    const form = await application()
    becomeStranger()
    await expect(api.refundsave(form, once)).rejects.toThrow('订单不存在')
  })

  it('takes one application at a time, and refunds a purchase once', async () => {
    const before = await invoiceables()
    await api.refundsave(await application(), once)
    await expect(api.refundsave(await application(), once)).rejects.toThrow('正在处理')
    turnDown('证明不清晰')
    await api.refundsave(await application(), once)
    review()
    review()
    expect(await wallet()).toMatchObject({ euro: '620', refundStatus: '已退款' })
    const marks = (await purchases()).map((row) => row.hasSuccessRefund && row.isDisplay)
    expect(marks).toEqual([true, true, false, false])
    expect(await invoiceables()).toEqual(before.slice(2))
    await expect(api.refundsave(await application(), once)).rejects.toThrow('已退款')
  })
})

it("invoices a purchase once, at its own amount, and shows nobody another's invoice", async () => {
  const [{ orderNo, amount }] = await invoiceables()
  const [{ id: invoiceId }] = invoicesOf(demoUser.id)
  const request = {
    ...({ invoiceType: 1, invoiceTitle: 2, source: 1 } as const),
    amount: String(amount),
    orderNos: [orderNo],
    titleName: '苏小满',
    phone: demoUser.phone,
  }
  await expect(invoiceSave({ ...request, amount: '1800.00' }, once)).rejects.toThrow('不符')
  await invoiceSave(request, once)
  await expect(invoiceSave(request, once)).rejects.toThrow('已申请')
  becomeStranger()
  await expect(invoiceSave(request, once)).rejects.toThrow('不存在')
  await expect(invoicedetail({ params: { invoiceId } })).rejects.toThrow('不存在')
})
