import dayjs from 'dayjs'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { bind } from '../../sandbox/world/booking/students.ts'
import { keep } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import { writeBody, writeTraining } from '../../sandbox/world/safety/coachRecords.ts'
import { unbindingCoach } from '../../src/api/mine.ts'
import { control, expect, tap, test } from '../phone.ts'

test.beforeEach(({ phone }) => phone.signIn())

test("a coach's records are read month by month, and lead to the lesson's", async ({
  page,
  phone,
  view,
}) => {
  const coach = coachNamed('苏棠')
  const at = dayjs().subtract(1, 'year').date(15)
  bind(demoUser.id, coach.id)
  const lesson = pastOrder({
    userId: demoUser.id,
    course: '上门肩颈舒缓',
    coach,
    stage: 'finished',
    at: +at,
  })
  keep(lesson)
  writeTraining(lesson)
  writeBody(lesson)
  await phone.open('/subPackages/mine/siderBar/myCoach')
  await tap(view.getByRole('group', { name: '苏棠' }), '更多')
  await page.getByRole('button', { name: '训练记录' }).click()
  await expect(view.getByText('暂无训练记录')).toBeVisible()

  await tap(view, dayjs().format('YYYY-MM'))
  await view.getByRole('button', { name: at.format('YYYY'), exact: true }).click()
  await tap(view, '确认')
  const card = view.getByRole('button', { name: '课程：上门肩颈舒缓' })
  await expect(card).toContainText('教练到家身体')
  await card.click()
  await expect(view.getByText('放松肩颈')).toBeVisible()
})

test('a refused unbinding keeps the question, and is tried again after three seconds', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.open('/subPackages/mine/siderBar/myCoach')
  await tap(view.getByRole('group', { name: '魏长风' }), '更多')
  await page.getByRole('button', { name: '解绑' }).click()
  const question = view.getByRole('dialog').filter({ hasText: '确定要解除绑定吗？' })
  control.next(unbindingCoach, { refuse: '系统繁忙' })
  await tap(question, '确认')
  await expect(page.getByText('系统繁忙')).toBeVisible()

  await page.clock.runFor(3100)
  await tap(question, '确认')
  await expect(view.getByRole('group')).toHaveText(['江晚舟', '林知远'])
})
