import { dwalletList, invoicedetail, invoiceList, invoiceSave } from '../../../src/api/mine'
import { answer, page, refuse } from '../../answer'
import { timeText } from '../../world/state'
import { askForInvoice, invoiceablesOf, invoicesOf } from '../../world/wallet/invoices'
import { fenOf, yuanText } from '../../world/wallet/money'

answer(dwalletList, ({ user, query }) =>
  page(
    invoiceablesOf(user.id).map(({ number, subject, fen, at, coins }) => ({
      orderNo: number,
      orderTypeName: subject,
      amount: yuanText(fen),
      coinDate: timeText(at),
      coinNum: coins,
    })),
    query,
  ),
)

answer(invoiceList, ({ user, query }) =>
  page(
    invoicesOf(user.id).map(({ id, at, issuedAt, purchases, buyer }) => ({
      id,
      createTime: timeText(at),
      status: issuedAt ? 2 : 1,
      amount: yuanText(fenOf(purchases)),
      userRealName: buyer,
    })),
    query,
  ),
)

answer(invoiceSave, ({ user, body }) => askForInvoice(user.id, body))

const taxRate = 0.06

answer(invoicedetail, ({ user, query }) => {
  const { id, purchases, buyer, issuedAt } =
    invoicesOf(user.id).find(({ id }) => id === query.invoiceId) ?? refuse('发票不存在')
  if (!issuedAt) refuse('发票正在开具中')
  const fen = fenOf(purchases)
  const printed = {
    amount: yuanText(fen),
    noTaxAmount: yuanText(Math.round(fen / (1 + taxRate))),
    sellerName: 'Sorvek 体育科技有限公司',
    buyerName: buyer,
    createTime: timeText(issuedAt),
    taxItemName: '*信息技术服务*平台服务费',
    invoiceCode: '031002600111',
    invoiceNo: id.slice(-8),
  }
  const seed = Buffer.from(JSON.stringify(printed)).toString('base64url')
  const pdfUrl = `/files/world/invoices/${seed}.png`
  return { ...printed, orderNum: purchases.length, invoiceType: 1, pdfUrl }
})
