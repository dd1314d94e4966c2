import type { Locator } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { doorSave, gymsiteSave } from '../../src/api/booking.ts'
import { saveFieldOrders } from '../../src/api/order.ts'
import type { Send } from '../sends.ts'

const kept = ({ id }: { id: string }) => ordersOf(id).length
const agree = (view: Locator) => view.getByRole('checkbox').last().click()
const haveContact = async () => addContact(userWith(), { name: '苏大强', mobile: '13900139000' })
const aFreeHour = (view: Locator) => view.getByRole('radio', { disabled: false }).first().click()

export default {
  'the order of a lesson at home': {
    at: 'subPackages/coachOrUser/freeCreateOrder',
    endpoint: doorSave,
    before: [haveContact, '课程开始时间', '明天', aFreeHour, '确定', agree],
    tap: '立即支付',
    kept,
    shows: '支付订单',
  },
  'the order of a free coach': {
    at: 'subPackages/coachOrUser/gymCreateOrder',
    endpoint: gymsiteSave,
    before: [agree],
    tap: '立即支付',
    kept,
    shows: '支付订单',
  },
  'an order for any coach to take': {
    at: 'subPackages/order/orders/field',
    endpoint: saveFieldOrders,
    before: ['预约课程', (view) => view.getByRole('radio', { name: '瑜伽私教' }).click()],
    tap: '确定支付',
    kept,
    shows: '支付订单',
  },
} satisfies Record<string, Send>
