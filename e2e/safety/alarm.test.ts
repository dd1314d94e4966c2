import type { Locator, Page } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { alarmsOf, messagesFor } from '../../sandbox/world/safety/alarms.ts'
import { emergencyContactList, saveNewAlarmRecord } from '../../src/api/common.ts'
import { textMessage } from '../../src/api/safety.ts'
import { doubleTap } from '../finger.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test } from '../phone.ts'

const user = () => userWith('13900139000')
const calls = (page: Page) =>
  page.evaluate(() =>
    window.device.log.filter(({ what }) => what === 'call').map((one) => one.detail),
  )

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
  await tap(view, '紧急求助')
  await expect(view.getByRole('definition')).toHaveText([
    '林知远',
    coachNamed('林知远').phone,
    /上海市/,
  ])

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

test('failures are told, and the alarm needs neither a place nor contacts', async ({
  page,
  phone,
  view,
}) => {
  await signInNewcomer(phone)
  await phone.device({ locationService: false })
  await phone.open('/subPackages/order/page110')

  await page.route(`**${saveNewAlarmRecord.path}*`, (route) => route.abort(), { times: 1 })
  await raise(view)
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  expect(await calls(page)).toEqual([])

  control.next(textMessage, { refuse: '短信通道繁忙' })
  await raise(view)
  await expect(page.getByText('短信通道繁忙')).toBeVisible()
  await expect(page.getByText('操作成功')).toBeHidden()
  await page.getByRole('button', { name: '挂断' }).click()

  await raise(view)
  await expect(page.getByText('操作成功')).toBeVisible()
  expect(await calls(page)).toEqual(['110', '110'])
  expect(alarmsOf(user().id)[1]).toMatchObject({ address: '', latitude: '', longitude: '' })
})
