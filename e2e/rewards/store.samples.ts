import { goodsOf } from '../../sandbox/world/rewards/goods.ts'
import { storeOrdersOf } from '../../sandbox/world/rewards/storeOrders.ts'
import { winsOf } from '../../sandbox/world/rewards/wins.ts'
import type { Samples } from '../samples.ts'

const underWay = (userId: string) => storeOrdersOf(userId).find(({ stage }) => stage === 'shipped')!
const thing = (userId: string) => winsOf(userId).find(({ award }) => award.kind === 'thing')!

export default {
  'subPackages/energyStore/productDetail': () => ({ id: goodsOf('bottle').id }),
  'subPackages/energyStore/exchangeResult': () => ({
    res: { successPay: true, payIntegral: 1280 },
  }),
  'subPackages/energyStore/orderDetail': (user) => ({ orderNo: underWay(user.id).number }),
  'subPackages/energyStore/routeMes': (user) => {
    const { number, parcelId } = underWay(user.id)
    return { orderNo: number, packageExpressId: parcelId }
  },
  'subPackages/mine/siderBar/myPrizeDetail': (user) => ({ id: thing(user.id).id }),
  'subPackages/mine/siderBar/myPrizeExchangeThing': (user) => ({ id: thing(user.id).id }),
} satisfies Samples
