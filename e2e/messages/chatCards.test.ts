import { sendCard, takeAwayProfile, type CardName } from '../../sandbox/control/messages/cards.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { send } from '../../sandbox/world/messages/chat.ts'
import { askForFitnessInfo, addressed } from '../../sandbox/world/messages/chatCards.ts'
import { accept, happen, keep } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import { courses } from '../../sandbox/world/training/courses.ts'
import { expect, tap, test } from '../phone.ts'
import { cardsSent, chatWith, lin, openChat, rowsOf } from './chat.ts'

const waitingOrder = () =>
  keep(pastOrder({ userId: demoUser.id, course: '上门增肌力量', coach: lin, stage: 'paid' }))

test.beforeEach(({ phone }) => phone.signIn())

/** The card, its button, the route behind it and something that it shows. */
const cards: [CardName, string, string, string][] = [
  ['重新下单上门课', '重新下单', 'subPackages/coachOrUser/freeCreateOrder', '上门增肌力量'],
  ['重新下单场馆课', '重新下单', 'subPackages/coachOrUser/gymCreateOrder', '增肌力量私教'],
  ['课前健身信息', '课前健身信息', 'subPackages/order/getPersonInfo', '初学者'],
  ['分享的课程', '15分钟居家燃脂', 'subPackages/train/courseDetail', '零器械'],
  ['教练周报', '点击查看>', 'subPackages/message/weekLook', '苏小满的周报'],
  ['教练周报', '林知远的主页', 'subPackages/coachOrUser/detail', '林知远'],
  ['课前健身信息', '苏小满的主页', 'subPackages/mine/userInfo', '苏小满'],
]

test('every card opens its page', async ({ page, phone, view }) => {
  await openChat(phone, view)
  for (const [index, [card, button, route, shown]] of cards.entries()) {
    sendCard(card)
    await expect(rowsOf(view)).toHaveCount(21 + index)
    await tap(rowsOf(view).last(), button)
    await expect(view).toHaveAttribute('data-route', route)
    await expect(view.getByText(shown).filter({ visible: true }).first()).toBeVisible()
    await phone.back()
  }
  // The course that was handed over hasn't taken the query's place.
  await tap(view, '打电话')
  const calls = await page.evaluate(() => window.device.log.filter(({ what }) => what === 'call'))
  expect(calls).toMatchObject([{ detail: lin.phone }])
})

test('an accepted order asks for the profile, and "一键发送" leaves one card', async ({
  phone,
  view,
}) => {
  happen(waitingOrder(), 'cancel', 'user')
  happen(waitingOrder(), 'cancel', 'clock')
  accept(waitingOrder(), lin)
  await phone.open(chatWith(lin))
  await view.getByRole('button', { name: '一键发送' }).dblclick()
  await expect(rowsOf(view).last()).toContainText('这是我的课前健身信息')
  await phone.comeBack()
  await expect(view.getByRole('button', { name: '课前健身信息' })).toHaveCount(1)
  await expect(view.getByRole('button', { name: '重新下单' })).toHaveCount(1)
})

test('without a profile "一键发送" leads through its form, and leaves one card', async ({
  phone,
  view,
}) => {
  takeAwayProfile()
  accept(waitingOrder(), lin)
  await phone.open(chatWith(lin))
  await tap(view, '一键发送')
  await expect(view).toHaveAttribute('data-route', 'subPackages/order/orderPersonInfo')
  await view.getByLabel('身高').fill('168')
  await view.getByLabel('体重').fill('55')
  for (const answer of ['女', '减脂塑形', '零基础', '无', '久坐', '鼓励陪伴型']) {
    await view.getByRole('radio', { name: new RegExp(`^${answer}`) }).click()
  }
  await tap(view, '开启Sorvek之旅')
  await expect(view.getByRole('button', { name: '课前健身信息' })).toHaveCount(1)
})

test('broken messages stop no list, and their buttons do nothing', async ({ phone, view }) => {
  const order = JSON.stringify({ type: 'CoachInvitationAcceptTimeoutOrderUser', order: '{"cour' })
  const broken = [
    { messageType: 0, rawData: '{"mess' },
    { messageType: 0, rawData: 'null' },
    { ...askForFitnessInfo(''), extra: '[' },
    { messageType: 12, poiName: '没有坐标' },
    { messageType: 5 },
    { messageType: 2, extra: order },
    { messageType: 2, text: '最后一句', extra: 'null' },
  ] as const
  for (const content of broken) {
    const userInfo = { userId: lin.id, extra: '{"senderUser":"nul' }
    send(lin.id, { ...addressed(content, lin.id, demoUser.id), userInfo })
  }
  await phone.open(chatWith(lin))
  await expect(rowsOf(view).last()).toContainText('最后一句')
  await expect(view.getByText('抱歉，未能及时接单，可重新下单哦')).toBeVisible()
  await tap(view, '重新下单')
  await tap(view, '一键发送')
  await expect(view).toHaveAttribute('data-route', 'subPackages/im/imContent')
})

test('a course reaches a friend while the chats can’t be read', async ({ page, phone, view }) => {
  await page.routeWebSocket(/im\/messages/, (socket) => void socket.close())
  const { id } = courses().find(({ ownerId }) => ownerId === demoUser.id)!
  await phone.open(`/subPackages/train/follow?id=${id}`)
  await view.getByRole('button', { name: '林知远', exact: true }).click()
  await expect(page.getByText('分享成功')).toBeVisible({ timeout: 20_000 })
  expect(cardsSent(demoUser.id, id)).toBe(1)
})
