import { expect, type Locator } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { keep, ordersOf } from '../../sandbox/world/orders/orders.ts'
import { isRefunded, packagesOf } from '../../sandbox/world/orders/packages.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import type { Stage } from '../../sandbox/world/orders/stages.ts'
import { now } from '../../sandbox/world/state.ts'
import { commentSubmit } from '../../src/api/booking.ts'
import { saveCommon } from '../../src/api/evaluation.ts'
import { refundOrder } from '../../src/api/lessons.ts'
import {
  cancelNewDoor,
  cancelSites,
  startLessons,
  userCancel,
  userEndLessons,
  userFieldEndLessons,
} from '../../src/api/order.ts'
import { fillScreening } from '../safety/screen.ts'
import { from } from '../samples.ts'
import type { Send } from '../sends.ts'

const at =
  (...stages: Stage[]) =>
  ({ id }: { id: string }) =>
    ordersOf(id).filter(({ stage }) => stages.includes(stage)).length

/** Gives the user another lesson, some minutes ago. */
const give =
  (course: '增肌力量私教' | '上门增肌力量', stage: Stage, minutes = 10) =>
  async () => {
    const coach = coachNamed('林知远')
    keep(pastOrder({ userId: userWith().id, course, coach, stage, at: now() - minutes * 60_000 }))
  }
const radio = (name: string) => (view: Locator) => view.getByRole('radio', { name }).first().click()
const tab = (name: string) => (view: Locator) => view.getByRole('tab', { name }).click()
/** On the latest card. */
const press = (name: string) => (view: Locator) =>
  view.getByRole('button', { name }).first().click()
const list = 'subPackages/order/order'
const latestCard = (view: Locator) => view.getByRole('article').first()
const openLatest = (view: Locator) => latestCard(view).click()
const latestIs = (status: string) => (view: Locator) =>
  latestCard(view).getByText(status, { exact: true }).waitFor()

export default {
  'an order that is given up': {
    at: list,
    endpoint: cancelNewDoor,
    before: [give('上门增肌力量', 'unpaid'), tab('待付款'), press('取消订单')],
    tap: '放弃支付',
    kept: at('givenUp'),
  },
  'a lesson that is ended': {
    at: list,
    endpoint: userFieldEndLessons,
    before: [give('增肌力量私教', 'running'), tab('上课中'), '确认下课'],
    tap: '确认',
    kept: at('finished'),
  },
  'the stars of a lesson': {
    at: list,
    endpoint: commentSubmit,
    before: [give('增肌力量私教', 'finished'), tab('已完成'), press('前往评价'), radio('5星')],
    tap: '提交评价',
    kept: at('evaluated'),
  },
  'the scored evaluation of a lesson': {
    at: 'subPackages/order/evaluate',
    endpoint: saveCommon,
    before: [
      async (view) => {
        for (const group of await view.getByRole('radiogroup').all())
          await group.getByRole('radio').first().click()
      },
    ],
    tap: '提交',
    kept: at('evaluated'),
  },
  'a paid lesson that is cancelled late': {
    at: 'subPackages/order/cancelOrder',
    endpoint: cancelNewDoor,
    before: [radio('想换一位教练'), '确认取消'],
    tap: (view) => view.page().getByRole('button', { name: '确定' }).click({ timeout: 2000 }),
    kept: at('refunding', 'refunded'),
  },
  'a paid lesson that is cancelled at once': {
    at: [
      'subPackages/order/cancelOrder',
      from(list, give('上门增肌力量', 'paid', 1), tab('全部'), press('取消订单')),
    ],
    endpoint: cancelNewDoor,
    before: [radio('想换一位教练')],
    tap: '确认取消',
    below: latestIs('退款中'),
  },
  'a lesson that is cancelled on the older page': {
    at: 'subPackages/order/calloff',
    endpoint: userCancel,
    before: [radio('地址填写错误'), '确认取消'],
    tap: '确认',
    kept: at('refunding', 'refunded'),
  },
  'a coach who is replaced': {
    at: [
      'subPackages/order/doorDetail',
      from(list, give('上门增肌力量', 'paid', 1), tab('全部'), openLatest),
    ],
    endpoint: cancelNewDoor,
    before: ['更换教练'],
    tap: '确认',
    kept: at('refunding', 'refunded'),
  },
  'the start of a lesson': {
    at: 'subPackages/order/evaluation',
    endpoint: startLessons,
    before: [
      (view) => view.page().evaluate(() => void (window.device.permissions.microphone = 'allowed')),
      fillScreening,
    ],
    tap: '确认',
    comesSecond: true,
    kept: at('running'),
  },
  'the refund of a package': {
    at: ['subPackages/Private/Records', from('subPackages/Private/index', '上课记录')],
    endpoint: refundOrder,
    before: ['申请退款'],
    tap: '确认',
    kept: ({ id }) => packagesOf(id).filter(isRefunded).length,
    below: '已退款',
  },
  'an unpaid lesson at a gym that is given up': {
    at: list,
    endpoint: cancelSites,
    before: [give('增肌力量私教', 'unpaid'), tab('待付款'), press('取消订单')],
    tap: '放弃支付',
    kept: at('givenUp'),
    shows: (view) => expect(view.getByRole('dialog')).toBeHidden(),
  },
  'a lesson at home that is ended': {
    at: list,
    endpoint: userEndLessons,
    before: [give('上门增肌力量', 'running'), tab('上课中'), '确认下课'],
    tap: '确认',
    kept: at('finished'),
    shows: '操作成功',
  },
} satisfies Record<string, Send>
