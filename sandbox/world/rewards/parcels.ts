/** The way of a store order's parcel. It moves with the clock, up to the user's own street. */
import type { EnergyExpress } from '../../../src/api/energyStore'
import { now, timeText } from '../state'
import type { StoreOrder } from './storeOrders'

type Station = [minutes: number, stage: string, text: string]

const stations = ({ address: { city, district } }: StoreOrder): Station[] => [
  [0, '已发货', '商品已出库，等待快递员揽收'],
  [47, '已揽件', '【苏州市】能量商城华东仓 已揽收'],
  [312, '', '快件已到达【苏州转运中心】'],
  [498, '运输中', `快件已离开【苏州转运中心】，发往【${city}】`],
  [1436, '', `快件已到达【${city}转运中心】`],
  [2391, '', `快件已到达【${district}营业点】，等待派送`],
]

export function parcelOf(order: StoreOrder): EnergyExpress {
  const { shipped = Infinity, delivered } = order.times
  const passed = stations(order)
    .map(([minutes, stage, text]) => ({ at: shipped + minutes * 60_000, stage, text }))
    .filter(({ at }) => at <= (delivered ?? now()))
  if (delivered) passed.push({ at: delivered, stage: '已送达', text: '快件已送达，祝您运动愉快' })
  return {
    deliveryName: '迅达快递',
    deliveryNo: `XD73${order.parcelId.slice(-10)}`,
    expressList: passed.reverse().map(({ at, stage, text }) => ({
      actionName: stage,
      acceptStation: text,
      acceptTime: timeText(at),
    })),
  }
}
