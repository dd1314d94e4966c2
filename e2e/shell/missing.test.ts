import { communityShowFollowersList } from '../../src/api/community.ts'
import { getList as getCoupons } from '../../src/api/coupon.ts'
import type { EndpointInfo } from '../../src/api/endpoint.ts'
import { getOrderExpressApi } from '../../src/api/energyStore.ts'
import { groupList, userMessageList } from '../../src/api/message.ts'
import { answerList, feedbackList } from '../../src/api/mine.ts'
import { getList as getOrders } from '../../src/api/order.ts'
import { getSecurityCenterList } from '../../src/api/safety.ts'
import { scheduleDateList } from '../../src/api/trainingCourse.ts'
import { account } from '../../src/api/wallet.ts'
import type { Route } from '../../src/app.config.ts'
import { openSample } from '../openSample.ts'
import { expect, test } from '../phone.ts'

const noRows = { records: [], total: 0 }

/** What a page says when there is nothing, and the replies that tell so. */
const pages: [route: Route, nothing: string, ...replies: [EndpointInfo, unknown][]][] = [
  ['pages/message/message', '暂无消息', [userMessageList, noRows], [groupList, []]],
  ['subPackages/energyStore/routeMes', '暂无物流信息', [getOrderExpressApi, null]],
  ['subPackages/order/order', '暂无订单', [getOrders, noRows]],
  ['subPackages/coupon/quan', '您还没有优惠券', [getCoupons, noRows]],
  ['subPackages/train/follow', '暂无教练', [communityShowFollowersList, {}]],
  ['subPackages/train/schedule', '这一天还没有安排', [scheduleDateList, []]],
  [
    'subPackages/securityCenter/article/list',
    '专栏内容正在精心准备中',
    [getSecurityCenterList, []],
  ],
  ['subPackages/mine/siderBar/helpIndex', '暂无常见问题', [answerList, []]],
  ['subPackages/mine/wallet/account', '暂无账户', [account, []]],
  ['subPackages/mine/siderBar/msgList', '暂无反馈记录', [feedbackList, noRows]],
]

for (const [route, nothing, ...replies] of pages) {
  test(`${route} tells a dead network, a refusal and nothing apart`, async ({
    page,
    phone,
    view,
  }) => {
    const refusal = '您的账号暂时不能查看'
    let end: 'no answer' | 'refused' | 'empty' = 'no answer'
    for (const [{ path }, data] of replies) {
      await page.route(`**${path}*`, (call) => {
        if (end === 'no answer') return call.abort()
        const json = end === 'refused' ? { code: 500, msg: refusal } : { code: 200, data }
        return call.fulfill({ json })
      })
    }
    await phone.signIn()
    await phone.open('/subPackages/mine/setup/about/introduce')
    await openSample(page, route)
    const retry = view.getByRole('button', { name: /重新加载|点击重试/ })
    await expect(retry).toBeVisible()
    await expect(view.getByText(nothing)).toBeHidden()

    end = 'refused'
    // It may just have asked again by itself.
    await retry.click({ timeout: 1000 }).catch(() => undefined)
    // Once, and in the place of what was refused.
    await expect(page.getByText(refusal)).toHaveCount(1)
    await expect(view.getByText(refusal)).toBeVisible()
    await expect(retry.or(view.getByText(nothing))).toBeHidden()

    end = 'empty'
    await phone.back()
    await openSample(page, route)
    await expect(view.getByText(nothing)).toBeVisible()
    await expect(retry).toBeHidden()
  })
}
