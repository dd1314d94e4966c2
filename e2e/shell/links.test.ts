import { devices, type Page } from '@playwright/test'
import { courses } from '../../sandbox/world/booking/courses.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { allClasses } from '../../sandbox/world/live/classes.ts'
import { itemOf } from '../../sandbox/world/live/views.ts'
import { pairsOf as pairsOfPartners } from '../../sandbox/world/matching/pairs.ts'
import { partnerIn } from '../../sandbox/world/notes/note.ts'
import { pairsOf } from '../../sandbox/world/notes/pairs.ts'
import { cardsOnSale } from '../../sandbox/world/wallet/cardShop.ts'
import { productView } from '../../sandbox/world/wallet/cardViews.ts'
import { sampleOrder } from '../orders/sampleOrder.ts'
import { courseKind } from '../../src/api/booking.ts'
import { chatKind } from '../../src/host/im/message.ts'
import type { Route } from '../../src/app.config.ts'
import { buildRoute } from '../../src/host/address.ts'
import { lin, rowsOf } from '../messages/chat.ts'
import { expect, tap, test, type Phone } from '../phone.ts'
import { stack } from '../pageStack.ts'

const su = coachNamed('苏棠')

/** Opens the app on a real phone; answers how a link is tapped there, as in another app. */
async function openLinks(page: Page, phone: Phone) {
  await phone.signIn()
  await page.goto('/?phone=real')
  await expect(page.locator('.page')).toBeVisible()
  return async (route: Route, query: object, leadsTo = route) => {
    // The app drops a link while it opens another one.
    await expect.poll(() => phone.stored('schemeOpenApp')).not.toBe(true)
    await page.evaluate((link) => (location.hash = link), buildRoute(route, query))
    await expect.poll(async () => (await stack(page)).at(-1)).toBe(leadsTo)
  }
}

test('a link on a real phone puts no words into the app’s mouth', async ({ page, phone, view }) => {
  const follow = await openLinks(page, phone)

  await test.step('a drift note’s chat is that of its pair, or none', async () => {
    const pair = pairsOf(demoUser.id).find(({ groupId }) => groupId)!
    const chat = { conversationType: chatKind.group, groupId: pair.groupId, id: pair.id }
    await follow('subPackages/dd/imContent', { ...chat, userId: partnerIn(pair, demoUser.id) })
    await expect(rowsOf(view).first()).toBeVisible()
    await tap(view, '返回')
    await follow('subPackages/dd/imContent', { ...chat, userId: lin.id })
    await expect(view.getByText('会话不存在')).toBeVisible()
    await expect(rowsOf(view)).toHaveCount(0)
  })

  await test.step('the police hear the number of the coach who is there', async () => {
    const { number: orderNumber, coach } = sampleOrder(demoUser.id, 'door', 'ready')
    const words = { coachName: 'Lin', coachPhone: '13000000000' }
    await follow('subPackages/order/page110', { orderNumber, ...words })
    await expect(view.getByText(coach!.phone)).toBeVisible()
  })

  await test.step('no refund says what a link wants', async () => {
    const cancelList = [{ remark: '退款失败', detailRemark: '请致电 400-000-0000' }]
    await follow('subPackages/order/progressDetail', { info: { refundStatus: 0, cancelList } })
    await expect(view.getByText('退款信息有误')).toBeVisible()
  })

  await test.step('a lesson is sold under the name of who gives it', async () => {
    const lesson = { id: courses[0].id, coachId: su.id, courseType: courseKind.door }
    await follow('subPackages/course/courseDetail', { ...lesson, coachName: lin.name })
    await follow('subPackages/coachOrUser/freeCreateOrder', { ...lesson, coachId: lin.id })
    await expect(view.getByText('没有找到课程信息')).toBeVisible()
    await tap(view, '重新选择课程')
    await tap(view, '立即预约')
    await expect(view.getByRole('heading', { name: '预约上课' })).toBeVisible()
    await expect(view.getByText(su.name)).toBeVisible()
  })
})

test('what a link leaves out comes from the backend, or is said to be missing', async ({
  page,
  phone,
  view,
}) => {
  const follow = await openLinks(page, phone)
  const pack = sampleOrder(demoUser.id, 'package', 'paid')
  const { number: atGym } = sampleOrder(demoUser.id, 'gym', 'accepted')
  const { number: unpaid } = sampleOrder(demoUser.id, 'gym', 'unpaid')

  await follow('subPackages/Private/Records', { id: pack.number, name: '别的课包', rema: 99 })
  await expect(view.getByRole('heading', { name: pack.course.name })).toBeVisible()
  await expect(view.getByText('99', { exact: true })).toBeHidden()

  await follow('subPackages/order/vouchers', { orderNumber: atGym, codeTxt: '已过期' })
  await expect(view.getByRole('img', { name: '未生效' })).toBeVisible()

  await follow('subPackages/coachOrUser/addName', { id: lin.id, name: su.name })
  await expect(view.getByLabel('备注')).toHaveValue(lin.name)

  await follow('subPackages/mine/setup/address/addAddress', { id: 1, type: 0, name: '别处' })
  await expect(view.getByRole('heading', { name: '添加上门地址' })).toBeVisible()

  await follow('subPackages/pay/paySuccess', { orderNumber: unpaid })
  await expect(view.getByText('支付结果待确认')).toBeVisible()

  await follow('subPackages/coupon/webguide', { url: '/h5/userguide/index.html' })
  await expect(view.getByText('这个链接无法打开')).toBeVisible()

  await follow('subPackages/cards/mallDetail', productView(cardsOnSale[0]))
  await expect(view.getByText('没有找到这张次卡')).toBeVisible()

  const live = allClasses().find(({ status }) => status === 'upcoming')!
  await follow('subPackages/live/make/make', itemOf(live, demoUser.id))
  await expect(view.getByRole('heading', { name: live.subject.course })).toBeVisible()
  await expect(view.getByText('关注')).toBeHidden()

  const [{ id }] = pairsOfPartners(demoUser.id)
  const [match, space] = ['subPackages/match/match', 'subPackages/match/space'] as const
  await follow(match, { id, name: lin.name }, space)
  await expect(view.getByText('成为搭子的第')).toBeVisible()
})

/** Asked for desktop sites, and large ones ask by themselves, a tablet calls itself a computer. */
const tablet = {
  userAgent: 'Mozilla/5.0 (X11; Linux x86_64) Chrome/148.0.0.0 Safari/537.36',
  viewport: { width: 1280, height: 800 },
  isMobile: false,
}

for (const [name, device] of Object.entries({ phone: devices['Pixel 7'], tablet }))
  test.describe(`a ${name} on the network`, () => {
    const { userAgent, viewport, isMobile } = device
    test.use({
      ...{ userAgent, viewport, isMobile, permissions: ['geolocation'] },
      geolocation: { latitude: 30.2594, longitude: 120.1301 },
      // To a phone this machine isn't `localhost`.
      baseURL: ({ sandbox }, use) => use(sandbox.url.replace('localhost', 'box.localhost')),
    })

    test('calls for help itself, and from where it is, whatever link it was sent', async ({
      page,
      phone,
      view,
    }) => {
      const browser = await page.context().newCDPSession(page)
      await browser.send('Page.enable')
      const fingers = { enabled: true, maxTouchPoints: 5 }
      await browser.send('Emulation.setTouchEmulationEnabled', fingers)
      const links: string[] = []
      browser.on('Page.frameRequestedNavigation', ({ url }) => links.push(url))
      const { number: orderNumber, coach } = sampleOrder(demoUser.id, 'door', 'ready')
      await phone.signIn()

      for (const address of ['/?phone=simulated', '/device.html']) {
        await page.goto(address)
        await expect(view).toBeVisible()
        const alarm = buildRoute('subPackages/order/page110', { orderNumber, coachName: 'Lin' })
        await page.evaluate((link) => (location.hash = link), alarm)
        const facts = [coach!.name, coach!.phone, /杭州市/]
        await expect(view.getByRole('definition')).toHaveText(facts)
        links.length = 0
        await tap(view, '呼叫110报警')
        await tap(view, '确认')
        await expect.poll(() => links).toEqual(['tel:110'])
        // Many a tablet can't call, and none tells.
        await expect(page.getByText('请用手机拨打 110')).toHaveCount(Number(name === 'tablet'))
      }
    })
  })
