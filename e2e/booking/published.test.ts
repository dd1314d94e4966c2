import type { Locator, Page } from '@playwright/test'
import dayjs from 'dayjs'
import { addressFor } from '../../src/api/address.ts'
import { male } from '../../src/api/model.ts'
import { saveDoorOrders, saveFieldOrders, saveOnlineOrders } from '../../src/api/order.ts'
import * as coach from '../../sandbox/control/orders/coach.ts'
import { demoUser, register, userWith } from '../../sandbox/world/account/accounts.ts'
import { addressesOfType } from '../../sandbox/world/account/addresses.ts'
import { coaches, coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { doubleTap } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

test.beforeEach(({ page }) => page.clock.install())

/** The bodies sent to an endpoint. */
function sentTo(page: Page, { path }: { path: string }) {
  const bodies: Record<string, unknown>[] = []
  page.on('request', (call) => call.url().includes(path) && bodies.push(call.postDataJSON()))
  return bodies
}

/** A tap on the pay button counts only a second after the last. */
async function payButton(view: Locator) {
  await view.page().clock.fastForward(1000)
  return view.getByRole('button', { name: /^(立即|确定)支付$/ })
}

async function expectRefusal(view: Locator, text: string) {
  await (await payButton(view)).click()
  await expect(view.page().locator('.toast')).toHaveText(text)
}

async function chooseCourse(view: Locator, name: string) {
  await tap(view, '预约课程')
  await view.getByRole('radio', { name }).click()
}

const timeSheet = (view: Locator) => view.getByRole('dialog', { name: '请选择预约时间' })
const freeHour = (view: Locator) => timeSheet(view).getByRole('radio', { disabled: false }).last()

test('a newcomer orders with one tap, and a blocked coach doesn’t get it', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  const { account } = register('13900139000')
  account.sex = male
  const orders = sentTo(page, saveFieldOrders)
  await phone.signIn(account.phone)
  await phone.open()
  // What greets newcomers: a draw, and a word on minors.
  await tap(view, '关闭')
  await tap(view, '我知道了')
  await tap(view, '一键下单')

  await expectRefusal(view, '请先选择健身课程')
  await chooseCourse(view, '增肌力量私教')
  await view.getByRole('radio', { name: '男' }).click()

  await test.step('blocks coaches of two searches', async () => {
    await tap(view, '屏蔽教练')
    await view.getByRole('checkbox', { name: '林知远' }).click()
    // What is typed but not yet searched leaves the next page alone.
    await view.getByPlaceholder('搜索').fill('孟')
    await view.getByRole('checkbox').last().scrollIntoViewIfNeeded()
    await page.mouse.wheel(0, 1000)
    await expect(view.getByRole('checkbox')).toHaveCount(coaches.length)
    await view.getByPlaceholder('搜索').focus()
    await page.keyboard.press('Enter')
    await expect(view.getByRole('checkbox', { name: '林知远' })).toBeHidden()
    await view.getByRole('checkbox', { name: '孟繁星' }).click()
    await tap(view, '确定(2)')
    await tap(view, '取消屏蔽孟繁星')

    await tap(view, '去选择')
    await expect(view.getByRole('checkbox', { name: '林知远' })).toBeChecked()
    await view.getByRole('checkbox', { name: '沈若溪' }).click()
    await tap(view, '返回')
    await expect(view.getByRole('button', { name: '取消屏蔽' })).toHaveText(['林知远'])
  })

  await test.step('proves who they are', async () => {
    await (await payButton(view)).click()
    await tap(page.getByRole('dialog'), '同意')
    await expect.poll(phone.stack).toContain('subPackages/mine/authen')
    account.isRealName = 1
    await phone.back()
    await expect.poll(() => phone.stored('userInfo')).toMatchObject({ isRealName: 1 })
    expect(orders).toEqual([])
  })

  await doubleTap(await payButton(view))
  await expect.poll(phone.stack).toEqual(['pages/coach/index', 'subPackages/pay/pay'])
  expect(orders).toMatchObject([{ blockedCoachIds: [coachNamed('林知远').id], coachSex: '1' }])

  await tap(view, '确认支付')
  await tap(page.getByRole('dialog'), '立即支付')
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await tap(view, '我知道了')
  await view.getByText('增肌力量私教').click()
  await expect(view.getByRole('heading', { level: 1 })).toHaveText('待接单')

  await test.step('can’t book the course again before there is a coach', async () => {
    const book = view.getByRole('button', { name: '立即预约' })
    await tap(view, '课程时长')
    await expect(view.getByRole('heading', { name: '增肌力量私教' })).toBeVisible()
    await expect(book).toBeHidden()
    await phone.back()
  })

  const [order] = ordersOf(account.id)
  coach.accept(order.number)
  expect(order.coach).toMatchObject({ sex: 1, name: expect.not.stringMatching('林知远') })
  await page.clock.fastForward(10_000)
  await expect(view.getByRole('heading', { level: 1 })).not.toHaveText('待接单')
  await tap(view, '课程时长')
  await expect(view.getByRole('button', { name: '立即预约' })).toBeEnabled()
})

test('the order goes to the city of the coaches in sight, or to another that is chosen', async ({
  phone,
  view,
}) => {
  const row = view.getByRole('button', { name: '预约课程' })
  async function choose(from: string, city: string) {
    await view.getByRole('button', { name: from }).first().click()
    await view.getByRole('button', { name: city }).last().click()
  }
  await phone.signIn()
  await phone.open()
  await choose('上海市', '杭州市')
  await tap(view, '一键下单')
  await expect(view.getByRole('button', { name: '选择其他城市' })).toContainText('杭州市')
  await row.click()
  await view.getByRole('dialog').getByRole('radio').first().click()
  await expect(row).not.toContainText('请选择健身课程')
  expect(await phone.stored('cityCode')).toBe('330100')

  await choose('选择其他城市', '上海市')
  await view.getByRole('radio', { name: '瑜伽私教' }).click()
  await choose('选择其他城市', '北京市')
  await expect(view.getByRole('dialog').getByRole('radio')).toHaveCount(3)
  await expect(view.getByRole('radio', { name: '瑜伽私教' })).toBeChecked()
  await view.getByRole('radio', { name: '拳击燃脂' }).click()
  await choose('选择其他城市', '杭州市')
  await expect(row).toContainText('请选择健身课程')
  await phone.back()
  await phone.back()
  await expect(view.getByRole('button', { name: '杭州市' })).toBeVisible()
})

test('without a city, the sheet says why before the system asks', async ({ page, phone, view }) => {
  await phone.device({ permissionAnswer: 'refuse' })
  await phone.signIn()
  await phone.open('/subPackages/order/orders/field')
  await expect(view.getByText('欢迎使用自由教练')).toBeVisible()
  // The coach tab has asked on the way here.
  await page.evaluate(() => window.device.forgetPermissions())
  await tap(view, '预约课程')
  await expect(view.getByText('开启定位服务')).toBeVisible()
  expect(await page.evaluate(() => window.device.permissions)).toEqual({})
  await tap(view, '开启定位')
  await expect(view.getByText('获取用户当前城市的课程配置')).toBeVisible()

  // Whoever refuses for good has just made up their mind: the settings wait for another tap.
  await tap(view, '开启定位')
  const grant = () => page.evaluate(() => window.device.permissions.location)
  await expect.poll(grant).toBe('never')
  await expect(view.getByText('获取用户当前城市的课程配置')).toBeVisible()
  const settings = page.getByText('允许“Sorvek”访问')
  await expect(settings).toBeHidden()
  await tap(view, '开启定位')
  await expect(settings).toBeVisible()
  await phone.back()

  await page.evaluate(() => {
    window.device.forgetPermissions()
    window.device.permissionAnswer = 'allow'
  })
  await tap(view, '预约课程')
  await tap(view, '开启定位')
  await expect(view.getByRole('radio', { name: '拳击燃脂' })).toBeVisible()
  await expect(view.getByText('获取用户当前城市的课程配置')).toBeHidden()
})

test('who can’t be located chooses a city', async ({ page, phone, view }) => {
  const row = view.getByRole('button', { name: '预约课程' })
  await phone.device({ locationService: false })
  await phone.signIn()
  await phone.open('/subPackages/order/orders/field')
  await row.click()
  await tap(view, '开启定位')
  await expect(page.getByText('手机定位服务未开启')).toBeVisible()
  await page.getByRole('button', { name: '选择城市' }).click()
  await tap(view, '厦门市')
  await expect(view.getByText('当前城市暂无可预约的课程')).toBeVisible()
  await tap(view.getByRole('dialog'), '选择其他城市')
  await tap(view, '北京市')
  await view.getByRole('radio', { name: '拳击燃脂' }).click()
  await expect(row).toContainText('拳击燃脂')
  await expect(view.getByRole('dialog')).toBeHidden()
})

test('an online lesson is published for an hour of the first day', async ({
  page,
  phone,
  view,
}) => {
  const orders = sentTo(page, saveOnlineOrders)
  await phone.signIn()
  await phone.open('/subPackages/order/orders/online')

  await expectRefusal(view, '请先选择健身课程')
  await chooseCourse(view, '线上瑜伽私教')
  await tap(view, '预约时间')
  await expect(timeSheet(view).getByRole('navigation')).toBeHidden()
  await freeHour(view).click()
  await phone.back()
  await expectRefusal(view, '请选择您的预约时间')
  await tap(view, '预约时间')
  await freeHour(view).click()
  await tap(timeSheet(view), '确定')

  control.next(saveOnlineOrders, { refuse: '系统繁忙' })
  await expectRefusal(view, '系统繁忙')
  await doubleTap(await payButton(view))
  await expect.poll(phone.stack).toContain('subPackages/pay/pay')
  expect(orders).toHaveLength(2)
  const { expectStartTime, expectEndTime } = orders[1] as Record<string, string>
  expect(dayjs(expectEndTime).diff(expectStartTime, 'minute')).toBe(45)
  expect(ordersOf(demoUser.id)[0]).toMatchObject({ kind: 2, mode: 1, price: { total: 99 } })
})

test('a lesson at home is published once, when nothing is missing any more', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  const orders = sentTo(page, saveDoorOrders)
  const user = Object.assign(userWith(), { isRealName: 0 })
  const [home] = addressesOfType(user.id, addressFor.coach)
  const time = view.getByRole('button', { name: '预约时间' })
  await phone.signIn()
  await phone.open('/subPackages/order/orders/door')

  await expectRefusal(view, '请选择上门地址')
  await tap(view, '选择上课地址')
  await view.getByText(home.detail).click()
  await expectRefusal(view, '请选择健身课程')
  await chooseCourse(view, '上门减脂塑形')
  await expectRefusal(view, '请先选择预约时间')

  await test.step('the time is the confirmed one, and ends with the course', async () => {
    await time.click()
    await freeHour(view).click()
    await timeSheet(view).getByRole('navigation').getByRole('button').last().click()
    await tap(timeSheet(view), '确定')
    await expect(timeSheet(view)).toBeVisible()
    const start = dayjs(`2030-01-01 ${await freeHour(view).innerText()}`)
    const span = (minutes: number) =>
      `${start.format('HH:mm')}-${start.add(minutes, 'minute').format('HH:mm')}`
    await freeHour(view).click()
    await tap(timeSheet(view), '确定')
    await expect(time).toContainText(span(60))
    await chooseCourse(view, '青少年体适能')
    await expect(time).toContainText(span(90))
  })

  await test.step('the gates lead on, and the marks are gone on the way back', async () => {
    await tap(view, '壶铃')
    await (await payButton(view)).click()
    await tap(page.getByRole('dialog'), '同意')
    await expect.poll(phone.stack).toContain('subPackages/mine/authen')
    user.isRealName = 1
    await phone.back()
    await expect(view.getByText('已认证')).toBeVisible()
    await (await payButton(view)).click()
    await tap(page.getByRole('dialog'), '去填写')
    await expect(view.getByText('管理紧急联系人')).toBeVisible()
    addContact(user, { name: '苏大强', mobile: '13900139000' })
    await phone.back()
    await expect(view.getByText('已添加')).toBeVisible()
  })

  await tap(view, '跳绳')
  await tap(view, '哑铃')
  await view.getByRole('radio', { name: '无' }).click()
  await expectRefusal(view, '请同意协议')
  await view.getByRole('checkbox').click()
  const shown = await time.innerText()
  await doubleTap(await payButton(view))
  await expect.poll(phone.stack).toContain('subPackages/pay/pay')
  expect(orders).toHaveLength(1)
  expect(shown).toContain(String(orders[0].startTime).slice(0, 16))
  expect(ordersOf(user.id)[0]).toMatchObject({
    mode: 1,
    door: { text: home.detail, hasLift: false, equipment: ['哑铃', '跳绳'] },
  })
})
