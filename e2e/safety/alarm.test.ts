import { devices, type Locator, type Page } from '@playwright/test'
import { signOut, userWith } from '../../sandbox/world/account/accounts.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { alarmsOf, messagesFor } from '../../sandbox/world/safety/alarms.ts'
import { emergencyContactList, saveNewAlarmRecord } from '../../src/api/common.ts'
import { textMessage } from '../../src/api/safety.ts'
import { doubleTap } from '../finger.ts'
import { loseReply, networkOf } from '../network.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test } from '../phone.ts'

const user = () => userWith('13900139000')
const calls = (page: Page) =>
  page.evaluate(() =>
    window.device.log.filter(({ what }) => what === 'call').map((one) => one.detail),
  )

const goOnline = (isOnline: boolean) => (page: Page) =>
  page.evaluate((online) => void (window.device.online = online), isOnline)

async function raise(view: Locator) {
  await tap(view, '呼叫110报警')
  await tap(view, '确认')
}

test('from a lesson at home: the record, the call, the contacts, their SMS', async ({
  page,
  phone,
  view,
}) => {
  const { number } = (await signInNewcomer(phone))('上门增肌力量', 'ready')
  addContact(user(), { name: '妈妈', mobile: '13700000002' })
  addContact(user(), { name: '室友', mobile: '13700000001' })
  await phone.open(`/subPackages/order/doorDetail?orderNumber=${number}`)
  await expect(view.getByText('林知远').first()).toBeVisible()
  await goOnline(false)(page)
  await tap(view, '紧急求助')
  const coach = ['林知远', coachNamed('林知远').phone]
  await expect(view.getByRole('definition')).toHaveText([...coach, ''])
  await goOnline(true)(page)
  await expect(view.getByRole('definition')).toHaveText([...coach, /上海市/])

  await tap(view, '呼叫110报警')
  await tap(view, '取消')

  const steps: string[] = []
  for (const [name, { path }] of Object.entries({
    saveNewAlarmRecord,
    emergencyContactList,
    textMessage,
  }))
    await page.route(`**${path}*`, async (route) => {
      steps.push(`${name} after ${(await calls(page)).length} calls`)
      await route.continue()
    })
  await tap(view, '呼叫110报警')
  await doubleTap(view.getByRole('button', { name: '确认' }))
  await expect(page.getByText('操作成功')).toBeVisible()

  expect(steps).toEqual([
    'saveNewAlarmRecord after 0 calls',
    'emergencyContactList after 1 calls',
    'textMessage after 1 calls',
  ])
  expect(await calls(page)).toEqual(['110'])
  const [{ address, ...alarm }] = alarmsOf(user().id)
  expect(address).toContain('上海市')
  expect(alarm).toMatchObject({ latitude: 31.2304, longitude: 121.4737 })
  expect(messagesFor(user().id)).toMatchObject([
    { to: '13700000002', text: expect.stringContaining(address) },
    { to: '13700000001' },
  ])
  const beside = await page.request.post('/sandbox/control/safety/查看紧急联系人收到的短信', {
    headers: { token: (await phone.stored('token'))! },
  })
  expect((await beside.json()).text).toContain('发给 13700000002、13700000001：【Sorvek】')
})

/** Each with what ends it, where it doesn't pass by itself. */
const troubles: Record<string, ((page: Page) => unknown)[]> = {
  'there is no network': [goOnline(false), goOnline(true)],
  'the record hangs': [() => control.next(saveNewAlarmRecord, { wait: 4000 })],
  'the record is refused': [() => control.next(saveNewAlarmRecord, { refuse: '系统繁忙' })],
  'both replies are lost': [
    (page) => Promise.all([loseReply(page, saveNewAlarmRecord), loseReply(page, textMessage)]),
  ],
}

test('110 is called at once, and beside the call one record and one SMS arrive', async ({
  page,
  phone,
  view,
}) => {
  await signInNewcomer(phone)
  addContact(user(), { name: '妈妈', mobile: '13700000002' })
  await page.clock.install()
  const { settle } = networkOf(page)
  const map = '**/geocode/regeo*'
  await page.route(map, (route) => route.abort())
  await phone.open('/subPackages/order/page110')
  await settle()
  await page.unroute(map)
  const hangUp = page.getByRole('button', { name: '挂断' })
  const heard = () => [alarmsOf(user().id).length, messagesFor(user().id).length]

  async function callsAtOnce() {
    const before = (await calls(page)).length
    await raise(view)
    await page.clock.runFor(2500)
    expect(await calls(page)).toHaveLength(before + 1)
    await expect(page.getByText('并未真正拨出')).toBeVisible()
    await hangUp.click()
  }

  let alarms = 0
  for (const [trouble, [begin, end]] of Object.entries(troubles))
    await test.step(trouble, async () => {
      await begin(page)
      await callsAtOnce()
      if (!alarms++) await callsAtOnce()
      await end?.(page)
      // The clock would outrun the address, for which an alarm waits a while.
      await settle()
      await expect(async () => {
        await page.clock.runFor(5000)
        expect(heard()).toEqual([alarms, alarms])
      }).toPass()
      // Neither comes a second time.
      await page.clock.runFor(10_000)
      await settle()
      expect(heard()).toEqual([alarms, alarms])
    })

  // The address, too, which wasn't known at first.
  for (const { text } of messagesFor(user().id)) expect(text).toContain('上海市')

  await test.step('the login has expired', async () => {
    signOut((await phone.stored('token'))!)
    const before = (await calls(page)).length
    await raise(view)
    await expect(page.getByText('登录已过期，没有人收到短信')).toBeVisible()
    expect(await calls(page)).toHaveLength(before + 1)
    await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
    expect(heard()).toEqual([alarms, alarms])
  })
})

test.describe('on a phone that finds its place slowly', () => {
  test.use({
    permissions: ['geolocation'],
    geolocation: { latitude: 30.2594, longitude: 120.1301 },
  })

  test('the police and the contacts learn it all the same', async ({ page, phone, view }) => {
    await signInNewcomer(phone)
    addContact(user(), { name: '妈妈', mobile: '13700000002' })
    await page.addInitScript(() => {
      const { geolocation } = navigator
      const locate = geolocation.getCurrentPosition.bind(geolocation)
      const found = new Promise((find) => addEventListener('found', find))
      geolocation.getCurrentPosition = (...how) => void found.then(() => locate(...how))
    })
    await page.goto('/?phone=real#/subPackages/order/page110')
    await raise(view)
    await page.evaluate(() => dispatchEvent(new Event('found')))
    await expect(page.getByText('操作成功')).toBeVisible()
    expect(alarmsOf(user().id)).toMatchObject([{ latitude: 30.2594 }])
    expect(messagesFor(user().id)).toMatchObject([{ text: expect.stringContaining('杭州市') }])
  })
})

test.describe('on an Android phone', () => {
  test.use({ userAgent: devices['Pixel 7'].userAgent })

  test('nobody has to answer for the place before they call for help', async ({
    page,
    phone,
    view,
  }) => {
    await signInNewcomer(phone)
    await page.addInitScript(() => {
      navigator.geolocation.getCurrentPosition = () => undefined
    })
    await page.goto('/#/subPackages/order/page110')
    await expect(page.getByText('获取位置权限说明')).toBeVisible()
    await raise(view)
    await expect.poll(() => alarmsOf(user().id)).toMatchObject([{ latitude: '' }])
  })
})

test('until the call screen stands, the alarm says that it calls', async ({
  page,
  phone,
  view,
}) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/order/page110')
  control.next(saveNewAlarmRecord, { wait: 4000 })
  await raise(view)
  await expect(page.getByText('正在呼叫110')).toBeVisible()
  await expect(page.getByRole('heading', { name: '110' })).toBeVisible()
  await expect(page.getByText('正在呼叫110')).toBeHidden()
})

test('who has no contacts hears that nobody was told', async ({ page, phone, view }) => {
  await signInNewcomer(phone)
  await phone.device({ locationService: false })
  await phone.open('/subPackages/order/page110')
  await raise(view)
  await expect(page.getByText('没有人收到短信')).toBeVisible()
  expect(alarmsOf(user().id)).toMatchObject([{ address: '', latitude: '', longitude: '' }])
  expect(await calls(page)).toEqual(['110'])
})
