import type { Locator } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import {
  courseKind,
  doorSave,
  gymsiteSave,
  onlineSave,
  siteSave,
  sjkbOrderSave,
} from '../../src/api/booking.ts'
import { saveDoorOrders, saveFieldOrders, saveOnlineOrders } from '../../src/api/order.ts'
import type { Send } from '../sends.ts'
import { lesson, order, ordering } from './order.samples.ts'

const kept = ({ id }: { id: string }) => ordersOf(id).length
const agree = (view: Locator) => view.getByRole('checkbox').last().click()
const haveContact = async () => addContact(userWith(), { name: '苏大强', mobile: '13900139000' })
const aFreeHour = (view: Locator) => view.getByRole('radio', { disabled: false }).first().click()
const course = (name: string) => (view: Locator) => view.getByRole('radio', { name }).click()
/** Confirms the hour in its sheet. */
const sure = (view: Locator) => view.getByRole('dialog').getByText('确定').click()
const theOrder = { tap: '立即支付', kept, shows: '支付订单' } as const

export default {
  'the order of a lesson at home': {
    ...theOrder,
    at: 'subPackages/coachOrUser/freeCreateOrder',
    endpoint: doorSave,
    before: [haveContact, '课程开始时间', '明天', aFreeHour, '确定', agree],
  },
  'the order of a free coach': {
    ...theOrder,
    at: 'subPackages/coachOrUser/gymCreateOrder',
    endpoint: gymsiteSave,
    before: [agree],
  },
  'the order of an online lesson': {
    ...theOrder,
    at: [order, ordering(lesson('林知远', '线上减脂私教'), courseKind.online)],
    endpoint: onlineSave,
    before: ['课程开始时间', '明天', aFreeHour, '确定'],
  },
  'the order of a lesson at a gym': {
    ...theOrder,
    at: [order, ordering(lesson('林知远', '增肌力量私教'), courseKind.gym)],
    endpoint: siteSave,
    before: [
      ...['请选择健身房', '归巢运动空间', '私教小教室', '课程开始时间', '明天'],
      aFreeHour,
      '确定',
      agree,
    ],
  },
  'the order of a package': {
    ...theOrder,
    at: [order, ordering(lesson('林知远', '减脂塑形课包'), courseKind.package)],
    endpoint: sjkbOrderSave,
    before: [agree],
  },
  'an order for any coach to take': {
    ...theOrder,
    at: 'subPackages/order/orders/field',
    endpoint: saveFieldOrders,
    before: ['预约课程', course('瑜伽私教')],
    tap: '确定支付',
  },
  'a lesson at home for any coach to take': {
    ...theOrder,
    at: 'subPackages/order/orders/door',
    endpoint: saveDoorOrders,
    before: [
      haveContact,
      ...['选择上课地址', '梧桐里小区', '预约课程'],
      course('上门减脂塑形'),
      '预约时间',
      aFreeHour,
      sure,
      agree,
    ],
  },
  'an online lesson for any coach to take': {
    ...theOrder,
    at: 'subPackages/order/orders/online',
    endpoint: saveOnlineOrders,
    before: ['预约课程', course('线上瑜伽私教'), '预约时间', aFreeHour, sure],
    tap: '确定支付',
  },
} satisfies Record<string, Send>
