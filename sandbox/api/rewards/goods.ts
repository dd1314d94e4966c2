import {
  getStoreProductCanConversionApi,
  getStoreProductMes,
  integralProductPage,
  type EnergyGoods,
} from '../../../src/api/energyStore'
import { answer, page, refuse } from '../../answer'
import { amountIn, obstacleTo } from '../../world/rewards/exchange'
import {
  catalogue,
  goodsById,
  pictureAs,
  pictureOf,
  rulesOf,
  type Goods,
} from '../../world/rewards/goods'
import { exchanged, stockOf } from '../../world/rewards/storeOrders'

const card = (goods: Goods): EnergyGoods => ({
  id: goods.id,
  storeName: goods.name,
  price: goods.price,
  sale: goods.sold + exchanged(goods),
  image: pictureAs(goods),
})

const closeUp = (goods: Goods) => pictureOf(goods, `${goods.colours[0]}-close`)

function descriptionOf(goods: Goods) {
  const facts = [
    ['材质', goods.material],
    ...rulesOf(goods).map(({ ruleName, list }) => [ruleName, list.join(' / ')]),
    ['发货', '兑换后 7 个工作日内寄出，包邮'],
  ]
  return [
    `<h3>${goods.info}</h3>`,
    `<p><img src="${closeUp(goods)}" alt="细节" width="750" height="750"></p>`,
    '<h3>商品参数</h3>',
    `<table>${facts.map(([name, fact]) => `<tr><th>${name}</th><td>${fact}</td></tr>`).join('')}</table>`,
  ].join('')
}

const references: Record<string, string> = { '&': 'amp', '<': 'lt', '>': 'gt', '"': 'quot' }
const escaped = (html: string) => html.replace(/[&<>"]/g, (sign) => `&${references[sign]};`)

answer(integralProductPage, ({ query }) => page(catalogue.map(card), query))

answer(getStoreProductMes, ({ query }) => {
  const goods = goodsById(query.id)
  const otherColours = goods.colours.slice(1).map((colour) => pictureOf(goods, colour))
  const shown = card(goods)
  return {
    ...shown,
    storeInfo: goods.info,
    // Both pages call their figure "已兑换", so it is the same one.
    monthSales: shown.sale,
    sliderImage: [...otherColours, closeUp(goods)].join(),
    description: escaped(descriptionOf(goods)),
    ruleValue: JSON.stringify(rulesOf(goods)),
    canExchangeGoods: stockOf(goods) > 0,
  }
})

answer(getStoreProductCanConversionApi, ({ query, user }) => {
  const obstacle = obstacleTo(user.id, amountIn(query))
  if (obstacle) refuse(obstacle)
})
