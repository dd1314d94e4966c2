// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import type { NoticeRecord } from '@/api/message'
import type { Route } from '@/app.config'
import { buildRoute } from '@/host/address'
import { openNotice } from './openNotice'

const opened = vi.hoisted(() => [] as string[])
vi.mock('@/host/pages', () => ({
  push: (route: Route, query?: object) => opened.push(buildRoute(route, query)),
  switchTab: (route: Route) => opened.push(`tab ${route}`),
}))

function tap(type: unknown, serviceTag: string) {
  const extraData = { reportDate: '2026-06-10' }
  openNotice({ id: '9', serviceTag, content: { type }, extraData } as NoticeRecord)
  return opened.splice(0).join().replace('/subPackages/', '')
}

it.each<[types: unknown[], tag: string, opens: string | RegExp]>([
  [[11, 15, 24, 41, 52, 102], 'X1', 'order/doorDetail?orderNumber=X1'],
  [[48, 87], 'SM1', 'order/doorDetail?orderNumber=SM1'],
  [[10, 12, 50, 51, 48], 'X1', 'order/onlineDetail?orderNumber=X1'],
  [[55, 56, 57, 65, 66, 101, 87], 'XSM', 'order/siteDetail?orderNumber=XSM'],
  [[64], 'X1', 'order/PrivateDetail?orderNumber=X1'],
  [[26, 28], 'SM1', 'order/refundDetail?orderNumber=SM1'],
  [[6, 83], 'X1', /^message\/coach\?info=[^&]+&coachId=X1&messageId=9$/],
  [[13], 'X1', 'message/content?id=X1'],
  [[17], 'X1', 'message/auditing?id=X1'],
  [[93], '', 'message/week?time=2026-06-10'],
  [[0], '', 'tab pages/community/index'],
  [[1], '', 'live/index/index'],
  [[7], '', 'mine/siderBar/myCoach'],
  [[18, 21, 32], '', 'power/index'],
  [[100], '', 'power/detail'],
  [[19], 'X1', 'energyStore/orderDetail?orderNo=X1'],
  [[46], '', 'coupon/quan'],
  [[22, 23], '', 'mine/card/card'],
  [[49], '', 'mine/wallet/index'],
  [[88], '', 'food/detail?type=1'],
  [[89, 90], '', 'train/schedule'],
  [[40, 999, '11', undefined], 'SM1', ''],
])('notices of the types %j about "%s" open %s', (types, tag, opens) => {
  const expected = typeof opens === 'string' ? opens : expect.stringMatching(opens)
  expect(types.map((type) => tap(type, tag))).toEqual(types.map(() => expected))
})
