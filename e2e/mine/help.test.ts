import { handleComplaint, replyToFeedback } from '../../sandbox/control/mine/help.ts'
import { uploads } from '../../sandbox/storage.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { feedbackFrom } from '../../sandbox/world/mine/feedback.ts'
import { complain } from '../../sandbox/world/safety/complaints.ts'
import { getcredential } from '../../src/api/common.ts'
import { male } from '../../src/api/model.ts'
import { pickPhotos } from '../album.ts'
import { doubleTap } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const helpCentre = '/subPackages/mine/siderBar/helpIndex'

test('a feedback waits for its four pictures, keeps their order and gets its reply', async ({
  page,
  phone,
  view,
}) => {
  // In journeys all pictures are alike; these say which they are.
  await page.route('**/phone/album/*', (route) =>
    route.fulfill({ body: route.request().url().split('/').at(-1) }),
  )
  await phone.signIn()
  await phone.open(helpCentre)
  await tap(view, '意见反馈')
  await view.getByRole('textbox').fill('排行榜打不开')
  await tap(view, '提交反馈')
  await expect(page.getByText('请选择反馈类型')).toBeVisible()

  await view.getByRole('radio', { name: '功能异常' }).click()
  await tap(view, '添加图片')
  control.next(getcredential, { wait: 1500 })
  await pickPhotos(page, [5, 2, 7, 3])
  await expect(view.getByText('上传中')).toHaveCount(4)
  await doubleTap(view.getByRole('button', { name: '提交反馈' }))
  await expect(page.getByText('操作成功')).toBeVisible()

  const sent = feedbackFrom(demoUser.id).filter(({ content }) => content === '排行榜打不开')
  const stored = sent.flatMap(({ pictures }) =>
    pictures.map((at) => Buffer.from(uploads().get(at.replace('/storage/', ''))!.body).toString()),
  )
  expect(stored).toEqual(['5.jpg', '2.jpg', '7.jpg', '3.jpg'])

  await tap(view, '反馈记录')
  const record = view.getByRole('button', { name: '排行榜打不开' })
  await expect(record).toContainText('待解决')
  replyToFeedback('已经修复，请再试一次。')
  await record.click()
  await expect(view.getByText('已经修复，请再试一次。')).toBeVisible()
  await phone.back()
  await expect(record).toContainText('已解决')
})

test('a feedback that is left while its picture uploads is not sent without it', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(helpCentre)
  const before = feedbackFrom(demoUser.id)
  await tap(view, '意见反馈')
  await view.getByRole('radio', { name: '功能异常' }).click()
  await tap(view, '添加图片')
  control.next(getcredential, { wait: 1500 })
  await pickPhotos(page, [1])
  await tap(view, '提交反馈')
  await phone.back()
  await expect.poll(() => uploads().size).toBe(1)
  await tap(view, '反馈记录')
  await expect(view.getByRole('button', { name: '解决' })).toHaveCount(before.length)
  expect(feedbackFrom(demoUser.id)).toEqual(before)
})

test('a complaint is followed step by step to its answer', async ({ phone, view }) => {
  const { account } = register('13900139000')
  account.sex = male
  complain(account.id, { type: 1, serviceId: '', cause: '费用争议', content: '', imgUrls: '' })
  await phone.signIn(account.phone)
  await phone.open(helpCentre)
  await tap(view, '处理进度')
  const card = view.getByRole('button', { name: '费用争议' })
  const steps = view.getByRole('listitem').getByRole('heading')
  await expect(card).toContainText('已提交')

  handleComplaint(account.id)
  await card.click()
  await expect(steps).toHaveText(['已提交', '处理中'])
  await phone.back()
  await view.getByRole('tab', { name: '已完成' }).click()
  await expect(view.getByText('暂无已完成投诉～')).toBeVisible()

  handleComplaint(account.id)
  await view.getByRole('tab', { name: '已完成' }).click()
  await card.click()
  await expect(steps).toHaveText(['已提交', '处理中', '已处理'])
})

for (const platform of ['android', 'ios'] as const)
  test(`on ${platform} a question is answered and the service is called`, async ({
    page,
    phone,
    view,
  }) => {
    await phone.device({ platform })
    await phone.signIn()
    await phone.open(helpCentre)
    await tap(view, '为什么我的运动没有生成记录？')
    await expect(view.locator('strong').first()).toHaveText('0.10 公里')
    await phone.back()
    await tap(view, '联系客服')
    if (platform === 'android') await page.getByRole('button', { name: '拨打' }).click()
    await expect
      .poll(() => page.evaluate(() => window.device.log.filter(({ what }) => what === 'call')))
      .toHaveLength(1)
  })
