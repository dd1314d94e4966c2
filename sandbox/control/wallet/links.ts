import { links } from '../../links'

export const controls = [
  links({
    我的发票: 'subPackages/mine/siderBar/myInvoice',
    我的卡包: 'subPackages/mine/card/card',
    旧版卡包: 'subPackages/cards/card',
    选择次卡: 'subPackages/cards/list',
    提现结果: ['subPackages/mine/wallet/result', () => ({ withdrawAmount: '30' })],
  }),
]
