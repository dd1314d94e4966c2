import { advance, reset } from '../../control'
import { button, choice } from '../../controls'
import { phones } from '../../world/state'

const minute = 60_000

export const controls = [
  choice('时间前进', { 十分钟: 10, 一小时: 60, 一天: 24 * 60 }, (_, minutes) => {
    advance(minutes * minute)
    phones.ahead += minutes * minute
  }),
  button('恢复初始数据', reset),
]
