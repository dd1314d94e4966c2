import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { courseNamed } from '../../sandbox/world/booking/courses.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { post } from '../../sandbox/control/community/people.ts'
import { isFollowing } from '../../sandbox/world/community/follows.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { classesOn } from '../../sandbox/world/live/classes.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { buildRoute } from '../../src/host/address.ts'
import { expect, tap, test } from '../phone.ts'

/** The backend's machine shows UTC, as `playwright.config.ts` has it: neither end is in Beijing. */
test.use({ timezoneId: 'America/New_York' })

/** Reckoned without the clock of any machine. */
const beijing = (time: number) => new Date(time + 8 * 3_600_000).toISOString().slice(0, 19)

test('a phone abroad orders and pays a lesson at its hour in Beijing', async ({
  page,
  phone,
  view,
}) => {
  const { id: coachId, name: coachName } = coachNamed('林知远')
  const { id } = courseNamed('线上减脂私教')
  await phone.signIn()
  await phone.open(
    buildRoute('subPackages/course/courseDetail', { id, coachId, coachName, courseType: 2 }),
  )
  await tap(view, '立即预约')
  await tap(view, '课程开始时间')
  await view.getByText('明天').click()
  const slot = view.getByRole('radio', { disabled: false }).first()
  const hour = await slot.innerText()
  await slot.click()
  await view.getByText('确定').click()
  await tap(view, '立即支付')

  await expect(view.getByText('剩余支付时间')).toBeVisible()
  await expect(view.getByRole('timer')).toHaveText(/00.*29.*\d\d/)
  const [order] = ordersOf(demoUser.id)
  const tomorrow = beijing(Date.now() + 86_400_000).slice(0, 10)
  expect(order.startsAt).toBe(Date.parse(`${tomorrow}T${hour}:00+08:00`))

  await view.getByRole('radio', { name: '支付宝支付' }).click()
  await tap(view, '确认支付')
  await page.getByRole('button', { name: '确认付款' }).click()
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await expect(view.getByText('请提前5分钟进入教室')).toBeVisible()
  expect(order.stage).toBe('paid')

  const [lesson] = classesOn(tomorrow)
  await phone.follow('/subPackages/live/index/index')
  await view.getByRole('tab').nth(1).click()
  await expect(view.locator('article time').first()).toHaveText(beijing(lesson.startsAt).slice(11))

  const friend = members.find(({ id }) => isFollowing(demoUser.id, id))!
  post({ content: '刚出炉的动态' }, friend.name)
  await phone.follow('/pages/community/index')
  await view.getByRole('tab', { name: '关注' }).click()
  await expect(view.getByRole('article').first()).toContainText('刚刚发布')
})
