import { activity, energy, nextWin } from '../../sandbox/control/rewards/energy.ts'
import { givePrize } from '../../sandbox/control/rewards/prizes.ts'
import { ship } from '../../sandbox/control/rewards/storeOrders.ts'
import { demoUser, type Account } from '../../sandbox/world/account/accounts.ts'
import { demoParcelAddress, saveAddress } from '../../sandbox/world/account/addresses.ts'
import { cashAward } from '../../sandbox/world/rewards/awards.ts'
import { payWithEnergy } from '../../sandbox/world/rewards/exchange.ts'
import { goodsOf } from '../../sandbox/world/rewards/goods.ts'
import { signForToday } from '../../sandbox/world/rewards/signIns.ts'
import { costOf, keepStoreOrder, storeOrdersOf } from '../../sandbox/world/rewards/storeOrders.ts'
import { winsOf } from '../../sandbox/world/rewards/wins.ts'
import { from, type Samples } from '../samples.ts'

function underWay(user: Account) {
  const shipped = storeOrdersOf(user.id).find(({ stage }) => stage === 'shipped')
  if (shipped) return shipped
  const address = saveAddress(user.id, demoParcelAddress)!
  const order = keepStoreOrder({ ...storeOrdersOf(demoUser.id)[0], userId: user.id, address })
  energy(costOf(order), user.phone)
  payWithEnergy(user.id, order.number)
  ship(user.phone)
  return order
}

const thing = (user: Account) =>
  winsOf(user.id).find(({ award }) => award.kind === 'thing') ?? givePrize('bottle', user.phone)

export default {
  'subPackages/power/index': (user) => {
    activity(60, user.phone)
    signForToday(user.id)
  },
  'subPackages/power/scratch': (user) => nextWin(cashAward(6.6), user.phone),
  'subPackages/power/lottery': (user) => {
    activity(100, user.phone)
    nextWin(cashAward(6.6), user.phone)
  },
  'subPackages/energyStore/productDetail': () => ({ id: goodsOf('bottle').id }),
  'subPackages/energyStore/exchangeResult': () => ({
    res: { successPay: true, payIntegral: 1280 },
  }),
  'subPackages/energyStore/orderDetail': (user) => ({ orderNo: underWay(user).number }),
  'subPackages/energyStore/routeMes': (user) => {
    const { number, parcelId } = underWay(user)
    return { orderNo: number, packageExpressId: parcelId }
  },
  'subPackages/mine/siderBar/myPrizeDetail': (user) => ({ id: thing(user).id }),
  'subPackages/mine/siderBar/myPrizeExchangeThing': (user) => ({ id: thing(user).id }),
  'subPackages/energyStore/energyOrder': (user) => {
    energy(9000, user.phone)
    return from('subPackages/energyStore/productDetail', '已选择', '立即兑换')
  },
} satisfies Samples
