import type { InvoiceRequest } from '../../../src/api/mine'
import { refuse } from '../../answer'
import { isMobile } from '../../checks'
import { demoUser } from '../account/accounts'
import { newId, now, seeded } from '../state'
import { purchasesAmong, purchasesOf, type CoinEntry } from './coins'
import { isRefunded } from './minorRefunds'
import { daysAgo, fenOf, ownedBy, toFen } from './money'

export interface Invoice {
  id: string
  userId: string
  at: number
  purchases: CoinEntry[]
  /** The company or the person to whom it is made out. */
  buyer: string
  issuedAt?: number
}

/** The demo user's two oldest purchases. */
function demoInvoices(): Invoice[] {
  const purchases = purchasesOf(demoUser.id).slice(-2)
  const times = { at: daysAgo(90), issuedAt: daysAgo(88) }
  return [{ id: newId(), userId: demoUser.id, purchases, buyer: '苏小满', ...times }]
}

const invoices = seeded(demoInvoices)

export const invoicesOf = (userId: string) => ownedBy(invoices(), userId)

const isInvoiceable = (purchase: CoinEntry) =>
  !isRefunded(purchase) && !invoices().some(({ purchases }) => purchases.includes(purchase))

export const invoiceablesOf = (userId: string) => purchasesOf(userId).filter(isInvoiceable)

export function askForInvoice(userId: string, request: InvoiceRequest) {
  const buyer = request.titleName.trim()
  if (!buyer || buyer.length > 50) refuse('请填写50字以内的发票抬头')
  if (request.invoiceTitle === 1 && !request.firmTaxNo?.trim()) refuse('请填写企业税号')
  if (!isMobile(request.phone)) refuse('手机号码不正确')
  const purchases = purchasesAmong(userId, request.orderNos)
  if (!purchases.every(isInvoiceable)) refuse('所选订单已申请开票或已退款')
  if (toFen(request.amount) !== fenOf(purchases)) refuse('开票金额与所选订单不符')
  invoices().push({ id: newId(), userId, at: now(), purchases, buyer })
}

/** Issues all that the user has asked for. */
export function issueInvoices(userId: string) {
  const waiting = invoicesOf(userId).filter(({ issuedAt }) => !issuedAt)
  if (!waiting.length) refuse('没有开票中的发票')
  for (const invoice of waiting) invoice.issuedAt = now()
}
