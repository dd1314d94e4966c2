import { courseDetail } from '../../src/api/booking.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { personNamed } from '../../sandbox/world/community/people.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { control, expect, tap, test } from '../phone.ts'

const homepageOf = (name: string) => `/subPackages/coachOrUser/detail?id=${coachNamed(name).id}`

test.beforeEach(({ phone }) => phone.signIn())

test('from the coach tab over homepage and course to the order page, and back', async ({
  page,
  phone,
  view,
}) => {
  await phone.open()
  await view.getByText('林知远').first().click()
  await view.getByText('增肌力量私教').first().click()
  const precautions = view.getByRole('img', { name: '注意事项' })
  await expect(precautions).toBeVisible()
  await page.waitForLoadState('networkidle')
  await expect(async () => {
    await precautions.evaluate((picture) => picture.scrollIntoView())
    await expect(view.getByRole('tab', { selected: true })).toHaveText(/注意事项|购买须知/, {
      timeout: 500,
    })
  }).toPass()
  await view.getByRole('tab', { name: '适合人群' }).click()
  await expect(view.getByRole('img', { name: '适合人群' })).toBeInViewport({ ratio: 1 })
  await expect(view.getByRole('tab', { selected: true })).toHaveText('适合人群')

  await tap(view, '立即预约')
  await expect(view).toHaveAttribute('data-route', 'subPackages/coachOrUser/gymCreateOrder')
  await expect(view.getByText('增肌力量私教')).toBeVisible()
  await view.getByLabel('返回').click()
  await expect(view).toHaveAttribute('data-route', 'subPackages/course/courseDetail')
  const reloaded = page.waitForResponse(/coach\/home-page/)
  await view.getByLabel('返回').click()
  await reloaded

  control.next(courseDetail, { wait: 2000, times: 9 })
  await view.getByRole('tab', { name: '教练到家' }).click()
  await view.getByRole('article').last().getByText('去下单').click()
  await view.getByRole('article').filter({ hasText: '上门增肌力量' }).getByText('去下单').click()
  await expect(view).toHaveAttribute('data-route', 'subPackages/coachOrUser/freeCreateOrder')
  await expect(view.getByText('上门增肌力量')).toBeVisible()
})

for (const [name, address] of [
  ['秦朗', homepageOf('秦朗')],
  ['跳绳的阿凯', `/subPackages/coachOrUser/userInfo?id=${personNamed('跳绳的阿凯').id}`],
])
  test(`${name} is followed, unfollowed, renamed and blocked`, async ({ phone, view }) => {
    await phone.open(address)
    await view.getByRole('button', { name: '关注', exact: true }).click()
    await tap(view, '已关注')
    await view.getByRole('button', { name: '不再关注' }).click()
    await expect(view.getByRole('button', { name: '关注', exact: true })).toBeVisible()

    await view.getByLabel('资料设置').click()
    await tap(view, '设置备注')
    await view.getByPlaceholder('请输入备注').fill('周三的搭子')
    await tap(view, '保存')
    await tap(view, '屏蔽')
    await tap(view, '确认')
    await expect(view.getByText('取消屏蔽')).toBeVisible()
    await view.getByLabel('返回').click()
    await expect(view.getByRole('heading', { name: '周三的搭子' })).toBeVisible()
    await expect(view.getByText(`昵称：${name}`)).toBeVisible()
    await expect(view.getByText('已屏蔽，无法查看对方动态')).toBeVisible()
  })

test('a course that did not arrive is not put up for payment', async ({ phone, view }) => {
  const { id: coachId, courses } = coachNamed('林知远')
  const query = `id=${courses[0].id}&coachId=${coachId}&courseType=1`
  await phone.open(`/subPackages/coachOrUser/gymCreateOrder?${query}`)
  await expect(view.getByText('没有找到课程信息')).toBeVisible()
  await expect(view.getByText('立即支付')).toBeHidden()
  await tap(view, '重新选择课程')
  await expect(view).toHaveAttribute('data-route', 'pages/coach/index')

  control.next(courseDetail, { status: 500 })
  await phone.open(`/subPackages/course/courseDetail?${query}`)
  await expect(view.getByText('立即预约')).toBeDisabled()
  await tap(view, '重新加载')
  await expect(view.getByText('立即预约')).toBeEnabled()
})

test('comments come page by page, and keep the anonymous unnamed', async ({ phone, view }) => {
  await phone.open(homepageOf('顾清和'))
  await view.getByRole('button', { name: /评价 2\d/ }).click()
  await expect(view.getByText('共 6 张').first()).toBeVisible()
  await expect(view.getByText('匿名用户').first()).toBeVisible()
  await expect(view.getByRole('article')).toHaveCount(10)
  await view.getByRole('article').last().scrollIntoViewIfNeeded()
  await view.locator('.list-end').scrollIntoViewIfNeeded()
  await expect(view.getByRole('article').nth(19)).toBeAttached()
})

test('only the gallery turns with the phone', async ({ page, phone, view }) => {
  const isTurned = () => page.evaluate(() => window.device.landscape)
  await phone.device({ sideways: true })
  await phone.open(homepageOf('林知远'))
  await expect(view.getByText('累计上课')).toBeVisible()
  expect(await isTurned()).toBe(false)
  await view.getByRole('button', { name: '赛事荣誉 2' }).click()
  await expect(view.getByRole('img', { name: /赛事荣誉/ })).toHaveCount(2)
  expect(await isTurned()).toBe(true)
  await page.setViewportSize({ width: 812, height: 375 })
  await expect.poll(async () => (await view.boundingBox())?.width).toBe(812)
  await view.getByLabel('返回').click()
  await expect.poll(isTurned).toBe(false)
})

test.describe('bought again', () => {
  for (const [way, route] of [
    ['online', 'onlineDetail'],
    ['package', 'PrivateDetail'],
  ])
    test(`the course card of the ${way} order leads to a new order`, async ({ phone, view }) => {
      const order = ordersOf(demoUser.id).find(
        ({ course, coach, packageNumber }) => course.way === way && coach && !packageNumber,
      )!
      await phone.open(`/subPackages/order/${route}?orderNumber=${order.number}`)
      await view.getByText(order.course.name).first().click()
      await expect(view.getByRole('img', { name: '课程介绍' })).toBeVisible()
      await tap(view, '立即预约')
      await expect(view).toHaveAttribute('data-route', 'subPackages/coachOrUser/freeCreateOrder')
      await expect(view.getByText(order.course.name).first()).toBeVisible()
    })
})
