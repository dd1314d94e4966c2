import type { Locator, Page, Request } from '@playwright/test'
import { addressFor } from '../../src/api/address.ts'
import { courseKind } from '../../src/api/booking'
import { doorSave, getFare, gymsiteSave, myCards } from '../../src/api/booking.ts'
import { bookingMode } from '../../src/api/order.ts'
import { buildRoute } from '../../src/host/address.ts'
import { demoUser, userWith } from '../../sandbox/world/account/accounts.ts'
import { addressesOfType, removeAddress } from '../../sandbox/world/account/addresses.ts'
import { coachNamed, resting } from '../../sandbox/world/booking/coaches.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { courseNamed, type CourseName } from '../../sandbox/world/booking/courses.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { placeOrder } from '../../sandbox/world/orders/place.ts'
import { billOf, payInWallet, toWallet } from '../../sandbox/world/pay/payments.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

const latestOrder = () => ordersOf(demoUser.id)[0]

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open()
})

/** Opens the order page of a course from the coach tab. */
async function book(view: Locator, coach: string, kind: string, course: string) {
  await view.getByRole('article').filter({ hasText: coach }).getByText('去下单').click()
  const sheet = view.getByRole('dialog', { name: '预约课程' })
  await sheet.getByRole('tab', { name: kind }).click()
  await sheet.getByRole('button', { name: course }).click()
  await sheet.getByText('确认下单').click()
}

/** A tap right after another one does nothing. */
async function pay(page: Page, view: Locator) {
  await page.clock.fastForward(1000)
  await view.getByRole('button', { name: '立即支付' }).click()
}

async function chooseTime(view: Locator) {
  await view.getByRole('button', { name: '课程开始时间' }).click()
  await view.getByText('明天').click()
  await view.getByRole('radio', { disabled: false }).first().click()
  await view.getByText('确定').click()
}

function count(page: Page, path: string) {
  const seen: Request[] = []
  page.on('request', (request) => request.url().includes(path) && seen.push(request))
  return seen
}

const checkout = ['pages/coach/index', 'subPackages/pay/pay']

test('a lesson at home is ordered once, when nothing is missing any more', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  const [home] = addressesOfType(demoUser.id, addressFor.coach)
  removeAddress(demoUser.id, home.id)
  const orders = count(page, doorSave.path)
  const toast = page.locator('.toast')
  resting().add(coachNamed('沈若溪').id)
  await book(view, '沈若溪', '教练到家', '产后恢复训练')

  await pay(page, view)
  await expect(toast).toHaveText('教练暂停接单，请选择其他教练')
  resting().clear()

  await pay(page, view)
  await expect(toast).toHaveText('请选择上课地址')
  await expect(view.getByText('选择地址后计算')).toBeVisible()
  await view.getByRole('button', { name: '请选择上课地址' }).click()
  await view.getByText('星河中心').click()

  await pay(page, view)
  await expect(toast).toHaveText('请选择预计开始时间')
  await expect(view.getByText('选择时间后计算')).toBeVisible()
  await expect(view.getByText('合计¥0.00').first()).toBeVisible()
  await chooseTime(view)
  // The count card pays the lesson, the user the coach's way.
  await expect(view.getByText('往返车费全额支付给教练')).toBeVisible()
  await expect(view.getByText('合计¥0.00')).toHaveCount(0)
  await expect(view.getByText('次卡已抵扣课程费 ¥')).toBeVisible()

  await pay(page, view)
  await page.getByRole('button', { name: '去填写' }).click()
  await expect(view.getByText('管理紧急联系人')).toBeVisible()
  addContact(userWith(), { name: '苏大强', mobile: '13900139000' })
  await view.getByRole('button', { name: '返回' }).click()
  await expect(view.getByText('已添加')).toBeVisible()

  await pay(page, view)
  await expect(toast).toHaveText('请同意协议')
  await view.getByRole('checkbox').click()
  expect(orders).toHaveLength(0)

  let answer!: () => void
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${doorSave.path}`, (route) => answered.then(() => route.continue()))
  await pay(page, view)
  await expect.poll(() => orders.length).toBe(1)
  await page.clock.fastForward(1000)
  await view.getByRole('button', { name: '立即支付' }).click({ force: true })
  answer()
  await expect.poll(phone.stack).toEqual(checkout)
  expect(orders).toHaveLength(1)
  expect(latestOrder()).toMatchObject({ stage: 'unpaid', cardNo: 'CK20260001' })
})

test('while the backend is busy, a count card and the fare to the user are not taken for none', async ({
  page,
  phone,
  view,
}) => {
  addContact(userWith(), { name: '苏大强', mobile: '13900139000' })
  control.next(myCards, { refuse: '服务繁忙', times: 2 })
  control.next(getFare, { refuse: '服务繁忙' })
  await book(view, '沈若溪', '教练到家', '产后恢复训练')
  await chooseTime(view)
  await expect(view.getByRole('button', { name: '服务繁忙，点击重试' })).toBeVisible()
  await view.getByRole('checkbox').click()
  await pay(page, view)
  await expect(page.locator('.toast')).toHaveText('服务繁忙')
  await pay(page, view)
  await expect.poll(phone.stack).toEqual(checkout)
  expect(latestOrder()).toMatchObject({ cardNo: 'CK20260001' })
})

test('a free coach is paid what the chosen coupon says, also after a refusal', async ({
  page,
  phone,
  view,
}) => {
  const payments = count(page, 'toPay')
  await book(view, '沈若溪', '自由教练', '运动后拉伸放松')
  await view.getByRole('button', { name: '优惠券' }).click()
  await view.getByRole('checkbox', { name: '自由教练体验券' }).click()
  await view.getByText('确认使用').click()
  await expect(view.getByText('合计¥99.00')).toBeVisible()
  await view.getByRole('checkbox').click()

  control.next(gymsiteSave, { refuse: '系统繁忙' })
  await pay(page, view)
  await expect(page.getByText('系统繁忙')).toBeVisible()

  // An order for another coach arrives late, in place of this one.
  await page.route(
    `**${gymsiteSave.path}`,
    (call) => {
      const courseId = courseNamed('增肌力量私教').id
      const another = { way: 'free', coachId: coachNamed('林知远').id, courseId } as const
      placeOrder(demoUser.id, another, ({ total }) => [total, total])
      return call.abort()
    },
    { times: 1 },
  )
  await pay(page, view)
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  expect(payments).toHaveLength(0)

  await pay(page, view)
  await expect.poll(phone.stack).toEqual(checkout)
  expect(latestOrder().price.total).toBe(99)
})

const coursePage = 'subPackages/course/courseDetail'
const orderPage = 'subPackages/coachOrUser/freeCreateOrder'

/** Opens the page of a course that the booking sheet doesn't offer. Answers its order page's query. */
async function openCourse(phone: Phone, name: CourseName, courseType: number) {
  const { id } = courseNamed(name)
  const booking = { coachId: coachNamed('林知远').id, coachName: '林知远', courseType }
  await phone.follow(buildRoute(coursePage, { ...booking, id }))
  return { ...booking, courseId: id }
}

test('an online lesson needs a time alone', async ({ page, phone, view }) => {
  await openCourse(phone, '线上减脂私教', courseKind.online)
  await tap(view, '立即预约')
  await pay(page, view)
  await expect(page.getByText('请选择预计开始时间')).toBeVisible()
  await chooseTime(view)
  // Whoever looks at the hours again keeps theirs.
  await view.getByRole('button', { name: '课程开始时间' }).click()
  await expect(view.getByRole('radio', { checked: true })).toBeVisible()
  await page.clock.fastForward(1000)
  await tap(view, '确定')
  await pay(page, view)
  await expect.poll(phone.stack).toEqual([checkout[0], coursePage, checkout[1]])
  expect(latestOrder()).toMatchObject({ kind: 2, price: { total: 142.8 } })
})

test('a lesson that is paid already is known again, though its hour is taken', async ({
  page,
  phone,
  view,
}) => {
  for (const times of [1, 2]) {
    await openCourse(phone, '线上减脂私教', courseKind.online)
    await tap(view, '立即预约')
    await chooseTime(view)
    await pay(page, view)
    if (times === 2) break
    await expect(view.getByText('支付订单')).toBeVisible()
    // The system ends the app before it hears of it.
    payInWallet(toWallet(billOf(demoUser.id, latestOrder().number), 'alipay'))
    await phone.reload()
  }
  await expect(page.getByText('之前的订单已支付')).toBeVisible()
})

test('without a coach, a lesson at home is published for any to take', async ({
  page,
  phone,
  view,
}) => {
  addContact(userWith(), { name: '苏大强', mobile: '13900139000' })
  const { id } = courseNamed('上门增肌力量')
  await phone.follow(buildRoute(coursePage, { id, courseType: courseKind.door }))
  await tap(view, '立即预约')
  await chooseTime(view)
  await view.getByRole('checkbox').click()
  await pay(page, view)
  await expect.poll(phone.stack).toEqual([checkout[0], coursePage, checkout[1]])
  expect(latestOrder()).toMatchObject({ kind: 1, mode: bookingMode.published, coach: undefined })
})

test('a package needs no time, and its order page stays below the checkout', async ({
  page,
  phone,
  view,
}) => {
  await openCourse(phone, '减脂塑形课包', courseKind.package)
  await tap(view, '立即预约')
  await view.getByRole('checkbox').click()
  await pay(page, view)
  await expect.poll(phone.stack).toEqual([checkout[0], coursePage, orderPage, checkout[1]])
  expect(latestOrder()).toMatchObject({ kind: 4, price: { total: 2340 } })

  // Paid, it isn't offered once more on the way back.
  await tap(view, '确认支付')
  await tap(page.getByRole('dialog'), '立即支付')
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await expect(view.getByRole('button', { name: '我知道了' })).toBeVisible()
  await phone.back()
  await expect(view.getByText('支付成功')).toBeVisible()
  await phone.back()
  await expect.poll(phone.stack).toEqual([checkout[0], coursePage])
})

test('a lesson at a gym takes place in the chosen room', async ({ page, phone, view }) => {
  // Only a link leads to this form of the order page. The booking sheet notes the city.
  await book(view, '林知远', '自由教练', '增肌力量私教')
  await tap(view, '返回')
  const query = await openCourse(phone, '增肌力量私教', courseKind.gym)
  await expect(view.getByRole('button', { name: '立即预约' })).toBeEnabled()
  await phone.follow(buildRoute(orderPage, query))
  await view.getByText('课程开始时间').click()
  await expect(page.getByText('请选择健身房后进行预约时间')).toBeVisible()
  await pay(page, view)
  await expect(view.getByText('立即前往')).toBeVisible()
  // Back to the order, not out of it.
  await phone.back()
  await expect(view.getByText('立即前往')).toBeHidden()
  await pay(page, view)
  await page.evaluate(() =>
    Object.assign(window.device, { permissions: {}, permissionAnswer: 'refuse' }),
  )
  await view.getByText('立即前往').click()
  await expect(view.getByText('未获取到定位')).toBeVisible()
  await page.evaluate(() => void (window.device.permissionAnswer = 'allow'))
  await tap(view, '重新定位')
  await tap(view, '开启定位')
  await view.getByText('归巢运动空间').click()
  await view.getByText('私教小教室').click()
  await expect(view.getByText('合计¥398.00').first()).toBeVisible()
  await chooseTime(view)
  await view.getByRole('checkbox').click()
  await pay(page, view)
  await expect.poll(phone.stack).toEqual([checkout[0], coursePage, checkout[1]])
  expect(latestOrder()).toMatchObject({ kind: 7, room: { name: '私教小教室' } })
})

test('the default address is shown and sent with its region', async ({ page, view }) => {
  const home = '上海市  黄浦区 梧桐里小区6号楼 1203室'
  addContact(userWith(), { name: '苏大强', mobile: '13900139000' })
  await book(view, '沈若溪', '教练到家', '产后恢复训练')
  await expect(view.getByText(home)).toBeVisible()
  await chooseTime(view)
  await view.getByRole('checkbox').click()
  const order = page.waitForRequest(`**${doorSave.path}`)
  await pay(page, view)
  expect((await order).postDataJSON().userAddress).toBe(home)
})
