import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { listedOrders } from '../../sandbox/world/orders/list.ts'
import { male } from '../../src/api/model.ts'
import { drag } from '../finger.ts'
import { expect, tap, test } from '../phone.ts'

test('finished orders take the templates in turn, round the circle', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/sport/sportRecord')
  const orders = listedOrders(demoUser.id, 4)
  const card = view.getByRole('article')
  const swipe = (x: number) => drag(view.getByRole('group'), { x })

  await swipe(120)
  await expect(card).toContainText(orders.at(-1)!.course.name)
  for (const [index, template] of ['', 2, 3, 4, 5, ''].entries()) {
    await swipe(-120)
    await expect(card).toContainClass(`sportRecord${template}`)
    await expect(card).toContainText(orders[index].coach!.name)
  }

  // A drag that begins on a chip turns the card and opens nothing.
  await drag(view.getByRole('button', { name: '健康筛查报告' }), { x: -120 })
  await swipe(-120)
  expect(orders[7].kind).toBe(4)
  await expect(card).toContainText(/^力量进阶课包\s*本次课程消耗\s*0\.00千卡.*00:00:00/)
})

test('each action of a card opens its page', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/sport/sportRecord')
  await expect(view.getByRole('article')).toContainText(/教练到家.*384千卡.*01:00:00/)
  for (const [action, route, shown] of [
    ['分享', 'share/index1', '上门增肌力量'],
    ['课前健身信息', 'order/getPersonInfo', '鼓励陪伴型'],
    ['健康筛查报告', 'order/lookResult/evaluation1', '否'],
    ['课后训练记录', 'order/suggestIndex', '有些吃力'],
  ]) {
    await tap(view, action)
    await expect.poll(async () => (await phone.stack()).at(-1)).toBe(`subPackages/${route}`)
    await expect(view).toContainText(shown)
    await phone.back()
  }
})

test('a new account has no records', async ({ phone, view }) => {
  register('13900001111').account.sex = male
  await phone.signIn('13900001111')
  await phone.open('/subPackages/sport/sportRecord')
  await expect(view.getByText('暂无记录')).toBeVisible()
})
