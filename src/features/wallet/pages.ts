import type { CoinPurchase, MinorRefundForm } from '@/api/wallet'
import type { ProofKind, Proofs } from './refund/proofs'

interface PayoutAccount {
  accountNo: string
  accountType: number
}

/** The pages of a minors' refund share one form, which each takes from the one below. */
interface RefundStep {
  readonly form: MinorRefundForm | undefined
}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/mine/euroDetail': { orderNumber?: string }
    'subPackages/mine/wallet/psw': PayoutAccount & { withdrawAmount: string }
    'subPackages/mine/wallet/code': PayoutAccount
    'subPackages/mine/wallet/result': { withdrawAmount: string }
    'subPackages/mine/wallet/refund/prove': { type: ProofKind }
    'subPackages/mine/siderBar/addInvoice': { amount: string; orderNos: string[] }
    'subPackages/mine/siderBar/invoiceDetail': { id: string }
  }
  interface Published {
    'subPackages/mine/wallet/refund/index': RefundStep
    /** A working copy, which only "保存" writes into the form. */
    'subPackages/mine/wallet/refund/relationship': { readonly proofs: Proofs }
    'subPackages/mine/wallet/refund/order': RefundStep & { readonly chosen: CoinPurchase[] }
    'subPackages/mine/wallet/refund/mode': RefundStep
  }
}
