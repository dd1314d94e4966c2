import type { Locator } from '@playwright/test'
import { cancel, deliver, ship } from '../../sandbox/control/rewards/storeOrders.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import {
  addressesOfType,
  removeAddress,
  saveAddress,
} from '../../sandbox/world/account/addresses.ts'
import { bookEnergy, energyOf } from '../../sandbox/world/rewards/energy.ts'
import { goodsOf } from '../../sandbox/world/rewards/goods.ts'
import { storeOrdersOf } from '../../sandbox/world/rewards/storeOrders.ts'
import { addressFor } from '../../src/api/address.ts'
import * as api from '../../src/api/energyStore.ts'
import { doubleTap } from '../finger.ts'
import { loseReply, networkOf, soon } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const store = 'subPackages/energyStore'
const sheetOf = (view: Locator) => view.getByRole('dialog', { name: '选择规格' })

async function startExchange(view: Locator) {
  // After an earlier exchange its sheet still fades.
  await expect(sheetOf(view)).toBeHidden()
  await tap(view, '立即兑换')
  await tap(sheetOf(view), '立即兑换')
}

test('an exchange, from the shop window to the confirmed parcel', async ({ page, phone, view }) => {
  const [home] = addressesOfType(demoUser.id, addressFor.parcels)
  const before = energyOf(demoUser.id)
  await phone.signIn()
  await phone.open(`/${store}/productList`)
  await tap(view, '轻量运动水杯 1,280')
  await expect(view.getByRole('heading', { name: '商品参数' })).toBeAttached()

  await tap(view, '已选择 活力红,550ml')
  const sheet = sheetOf(view)
  await sheet.getByRole('radio', { name: '晴空蓝' }).click()
  await expect(sheet.getByRole('button', { name: '减少' })).toBeDisabled()
  await tap(sheet, '增加')
  await expect(sheet).toContainText('已选择 晴空蓝,550ml')
  await tap(sheet, '立即兑换')
  await expect(view).toContainText('颜色：晴空蓝，容量：550ml')
  await expect(view.getByText('总计：2560能量')).toHaveCount(2)
  await expect(view).toContainText('运费包邮')

  await expect(view).toContainText('苏小满')
  const place = { name: '上海市  黄浦区', fullAddressName: '上海市  黄浦区 云锦公寓' }
  const other = { ...home, ...place, id: '', detail: '3号楼501', realName: '苏立夏' }
  saveAddress(demoUser.id, { ...other, isDefault: 1 })
  await tap(view, '苏小满')
  await expect(view).toContainText('黄浦区 云锦公寓3号楼501')
  await view.getByText('苏立夏').click()
  await expect(view).toContainText('黄浦区云锦公寓3号楼501')
  await doubleTap(view.getByRole('button', { name: '确认兑换' }))
  await expect(view).toContainText('兑换成功已支付2560能量')
  expect(energyOf(demoUser.id)).toBe(before - 2560)

  await tap(view, '查看订单')
  const card = view.getByRole('article').filter({ hasText: '轻量运动水杯' })
  await expect(card).toContainText('待发货')
  ship()
  deliver()
  await view.getByRole('tab', { name: '待收货' }).click()
  await tap(card, '查看物流')
  const step = view.locator('[aria-current=step]')
  await expect(step).toContainText('已送达')
  await phone.back()

  await tap(card, '确认收货')
  const question = view.getByRole('dialog')
  control.next(api.clickConfirmReceiveOrderApi, { refuse: '系统繁忙' })
  await tap(question, '确认收货')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await page.waitForTimeout(400)
  await tap(question, '确认收货')
  await expect(page.getByText('确认收货成功')).toBeVisible()
  await expect(card).toBeHidden()

  await view.getByRole('tab', { name: '已完成' }).click()
  await tap(card, '查看详情')
  await expect(view).toContainText('苏立夏 138****8000')
  await expect(view).toContainText('黄浦区云锦公寓3号楼501')
  await expect(view.getByRole('button', { name: '确认收货' })).toBeHidden()
  await tap(view, '已签收')
  await expect(step).toContainText('收货地址：上海市黄浦区云锦公寓3号楼501')
})

test('a refused exchange keeps its sheet; a failed payment leads back to the store', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`/${store}/productList`)
  await tap(view, '真无线运动耳机')
  await startExchange(view)
  await expect(page.getByText('能量不足，还差')).toBeVisible()
  await expect(sheetOf(view)).toBeVisible()
  expect(await phone.stored('orderGoodsList')).toBeNull()

  bookEnergy(demoUser.id, { change: 19_800, reason: '活动奖励' })
  control.next(api.getSettlementInfoApi, { status: 500 })
  await page.waitForTimeout(400)
  await tap(sheetOf(view), '立即兑换')
  await expect(view.getByRole('button', { name: '确认兑换' })).toBeDisabled()
  await tap(view, '点击重试')

  bookEnergy(demoUser.id, { change: -19_800, reason: '奖励撤回' })
  await tap(view, '确认兑换')
  await expect(view).toContainText('兑换失败能量不足')
  await tap(view, '返回能量商城')
  await expect(view).toHaveAttribute('data-route', `${store}/productList`)
  expect((await phone.stack()).filter((route) => route.startsWith(store))).toHaveLength(1)
})

test('the list ends with a word, and what is gone opens no sheet', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`/${store}/productList`)
  await view.getByRole('button', { name: '跑步袜' }).hover()
  await page.mouse.wheel(0, 3000)
  const watch = view.getByRole('button', { name: '心率运动手表' })
  await watch.hover()
  await page.mouse.wheel(0, 3000)
  await expect(page.getByText('没有更多数据了')).toBeVisible()

  await watch.click()
  await view.getByAltText('商品图片1').click()
  await expect(page.locator('.van-image-preview')).toContainText('1/3')
  await phone.back()
  const report = page.waitForRequest((call) => /energy_mall_exchange/.test(call.postData() ?? ''))
  await tap(view, '立即兑换')
  await report
  await tap(view, '已选择')
  await expect(sheetOf(view)).toBeHidden()
})

test('without an address the phone tells the region, and nothing is ordered', async ({
  page,
  phone,
  view,
}) => {
  const [home] = addressesOfType(demoUser.id, addressFor.parcels)
  removeAddress(demoUser.id, home.id)
  await phone.signIn()
  await phone.open(`/${store}/productDetail?id=${goodsOf('roller').id}`)
  await expect(view.getByRole('button', { name: '送至' })).toContainText('上海市 黄浦区')
  await tap(view, '立即兑换')
  await expect(sheetOf(view)).toContainText('请选择规格')
  await tap(sheetOf(view), '立即兑换')
  await expect(view).toContainText('新增收货地址')
  await tap(view, '确认兑换')
  await expect(page.getByText('请选择收货地址')).toBeVisible()
})

test('a cancelled order has no parcel to follow', async ({ phone, view }) => {
  cancel()
  await phone.signIn()
  await phone.open(`/${store}/order`)
  const card = view.getByRole('article').first()
  await expect(card).toContainText('已取消')
  await tap(card, '查看详情')
  // The list has such buttons too.
  await expect(view).toHaveAttribute('data-route', `${store}/orderDetail`)
  await tap(view, '查看物流')
  await expect(view).toContainText('暂无物流信息')
})

test('who goes back before there is an order pays for none, and later hears how it went', async ({
  page,
  phone,
  view,
}) => {
  const before = energyOf(demoUser.id)
  await phone.signIn()
  await phone.open(`/${store}/productDetail?id=${goodsOf('bottle').id}`)
  for (const [slow, told, paid] of [
    [api.createOrderApi, '兑换已取消', 0],
    [api.ensurePayApi, '兑换成功', 1280],
  ] as const) {
    await startExchange(view)
    control.next(slow, { wait: 1000 })
    const sent = page.waitForRequest(`**${slow.path}`)
    await tap(view, '确认兑换')
    await sent
    await phone.back()
    await expect(view.getByText('商品详情')).toBeVisible()
    await expect(page.getByText(told)).toBeVisible()
    expect(before - energyOf(demoUser.id)).toBe(paid)
  }
})

test('a parcel goes where the settlement says, also after a payment that failed', async ({
  page,
  phone,
  view,
}) => {
  const [home] = addressesOfType(demoUser.id, addressFor.parcels)
  await phone.signIn()
  await phone.open(`/${store}/productDetail?id=${goodsOf('bottle').id}`)
  await tap(view, '送至')
  await view.getByText('苏小满').click()
  await startExchange(view)
  await page.route(`**${api.ensurePayApi.path}`, (route) => route.abort(), { times: 1 })
  await tap(view, '确认兑换')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()

  await tap(view, '苏小满')
  await expect(view.getByRole('button', { name: '添加地址' })).toBeVisible()
  saveAddress(demoUser.id, { ...home, realName: '苏立冬' })
  await phone.back()
  await expect(view.getByText('苏立冬')).toBeVisible()
  await tap(view, '确认兑换')
  await expect(view).toContainText('兑换成功')
  expect(storeOrdersOf(demoUser.id)[0].address.realName).toBe('苏立冬')
})

for (const heard of [
  'when it opens',
  'before it costs anything',
  'once the user is back from the addresses',
] as const) {
  test(`the next exchange tells ${heard} that the last one was paid for`, async ({
    page,
    phone,
    view,
  }) => {
    const goods = `/${store}/productDetail?id=${goodsOf('bottle').id}`
    const before = energyOf(demoUser.id)
    const network = networkOf(page)
    let isDead = true
    await page.route(`**${api.getOrderDetailApi.path}*`, (route) =>
      isDead ? route.abort() : route.fallback(),
    )
    const asked = await loseReply(page, api.ensurePayApi)
    await phone.signIn()
    await phone.open(goods)
    await startExchange(view)
    await tap(view, '确认兑换')
    await expect(page.getByText('正在确认结果')).toBeVisible()

    await phone.reload()
    isDead = heard === 'before it costs anything'
    const [home] = addressesOfType(demoUser.id, addressFor.parcels)
    saveAddress(demoUser.id, { ...home, realName: '苏立冬' })
    await phone.follow(goods)
    await expect(view.getByRole('button', { name: '已选择' })).toBeVisible()
    const isAway = heard === 'once the user is back from the addresses'
    if (isAway) control.next(api.getOrderDetailApi, { wait: 2000 })
    await startExchange(view)
    if (isAway) {
      await tap(view, '苏立冬')
      await network.settle()
      await phone.back()
    }
    if (heard !== 'when it opens') {
      await expect(view.getByText('苏立冬')).toBeVisible()
      isDead = false
      await tap(view, '确认兑换')
    }
    await expect(page.getByText('上一次兑换已成功')).toBeVisible()
    // The system's back spends nothing either.
    await (heard === 'when it opens'
      ? page.getByRole('button', { name: '查看订单' }).click()
      : phone.back())
    await expect.poll(phone.stack).toContain(`${store}/order`)
    expect(before - energyOf(demoUser.id)).toBe(1280)
    expect(asked()).toBe(1)
  })
}

test('who goes back and tries again pays for the same order', async ({ page, phone, view }) => {
  const before = energyOf(demoUser.id)
  let isDead = true
  await page.route(`**${api.getOrderDetailApi.path}*`, (route) =>
    isDead ? route.abort() : route.fallback(),
  )
  await loseReply(page, api.ensurePayApi)
  await phone.signIn()
  await phone.open(`/${store}/productDetail?id=${goodsOf('bottle').id}`)
  await startExchange(view)
  await tap(view, '确认兑换')
  await expect(page.getByText('正在确认结果')).toBeVisible()
  await phone.back()
  await startExchange(view)
  await tap(view, '确认兑换')
  isDead = false
  await expect(view).toContainText('兑换成功已支付1280能量')
  expect(before - energyOf(demoUser.id)).toBe(1280)
})

test('a parcel that cannot be asked for is no parcel without news', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`/${store}/order`)
  await page.route(`**${api.getOrderExpressApi.path}`, (route) => route.abort())
  await tap(view, '查看物流')
  await expect(view.getByText('内容没有加载出来')).toBeVisible()
  await expect(view.getByText('暂无物流信息')).toBeHidden()
  await page.unrouteAll()
  await expect(view.locator('[aria-current=step]')).toBeVisible({ timeout: soon.timeout })
})
