import { addControls, device, leavesPhone } from './device'
import { bringToFront, leaveFor } from './lifecycle'

/** What opens WeChat Pay. */
export interface WechatOrder {
  appid: string
  noncestr: string
  package: string
  partnerid: string
  prepayid: string
  timestamp: string | number
  sign: string
}

/** What is handed to a wallet, signed by its provider. */
export type PaymentRequest =
  { provider: 'wxpay'; orderInfo: WechatOrder } | { provider: 'alipay'; orderInfo: string }

export type Provider = PaymentRequest['provider']

/** What the wallet says. "unreported": the user is back without a word from it, paid or not. */
export type PaymentReport = 'paid' | 'failed' | 'unreported'

declare module './device' {
  interface Device {
    /**
     * What payments come to: the user is asked; paid or cancelled without being asked; paid, but
     * the app isn't told; or the wallet can't be opened.
     */
    wallet: 'ask' | 'pay' | 'cancel' | 'silent' | 'fail'
  }
}

addControls({ wallet: 'ask' })

let inSandbox = false
/** From here on Alipay takes play money. */
export const useAlipaySandbox = () => void (inSandbox = true)

/** Opens a wallet, another app, and waits until this one is in front again. */
export async function requestPayment(request: PaymentRequest): Promise<PaymentReport> {
  const { wallet: answer } = device
  if (answer === 'fail') return 'failed'
  const { default: card } = await import('./wallet/WalletScreen.vue')
  const { provider, orderInfo } = request
  let report: PaymentReport = 'unreported'
  await leaveFor({
    card,
    background: 'var(--white)',
    props: {
      provider,
      answer,
      secret:
        provider === 'wxpay' ? orderInfo.prepayid : new URLSearchParams(orderInfo).get('sign'),
      inSandbox: provider === 'alipay' && inSandbox,
      onPaid: (amount: string) => leavesPhone(provider, `¥${amount}`),
      onLeave(paid: boolean) {
        if (answer !== 'silent') report = paid ? 'paid' : 'failed'
        bringToFront()
      },
    },
  })
  return report
}
