import { confirmCoach } from '../../src/api/message.ts'
import { weekReport } from '../../src/api/mineSettings.ts'
import { notify, proposeLesson } from '../../sandbox/control/messages/notices.ts'
import { register } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { male } from '../../src/api/model.ts'
import { control, expect, tap, test } from '../phone.ts'

test("a coach's request arrives whole, and is answered once", async ({ page, phone, view }) => {
  const address = `A&B=1 "健身" 100%25 <b>#2</b> ?+\\ 🏋️`
  notify(83, proposeLesson(coaches[3], { address, time: '周五 19:00' }))
  await phone.signIn()
  await phone.open('/pages/message/message')
  const row = view.getByRole('listitem').filter({ hasText: '教练通知' })
  await expect(row.getByLabel('条未读')).toHaveText('3')
  await row.click()
  await expect(view.getByRole('heading', { name: '教练通知' })).toBeVisible()

  await view.getByText(`${coaches[3].name}教练为您安排`).click()
  await expect(view.getByText(`上课地址：${address}`, { exact: true })).toBeVisible()
  control.next(confirmCoach, { refuse: '教练正忙' })
  await tap(view, '确认')
  await expect(page.getByText('教练正忙')).toBeVisible()
  await view.getByRole('button', { name: '确认' }).press('Enter')
  await expect(page.getByText('确认成功')).toBeVisible()
  await expect(view.getByText('已确认')).toBeVisible()
  await expect(view.getByRole('button', { name: '拒绝' })).toBeHidden()

  await phone.back()
  await view.getByText('邀请您成为学员').click()
  await tap(view, '拒绝')
  await expect(page.getByText('教练绑定已拒绝')).toBeVisible()
  await expect(view.getByText('已拒绝', { exact: true })).toBeVisible()

  await phone.back()
  await expect.poll(phone.stack).not.toContain('subPackages/message/coach')
  await phone.back()
  await expect(row).toBeVisible()
  await expect(row.getByLabel('条未读')).toBeHidden()
})

test('a new account has no notices, then reads an announcement, a refusal and its week', async ({
  phone,
  view,
}) => {
  const number = '13900139000'
  // Without a profile its form would come first.
  register(number).account.sex = male
  await phone.signIn(number)
  await phone.open('/subPackages/message/detail?category=1200')
  await expect(view.getByText('暂无消息')).toBeVisible()
  for (const type of [13, 17, 93]) notify(type, { category: 1200 }, number)
  await phone.follow('/subPackages/message/detail?category=1200')

  await view.getByText('安全保障升级').click()
  await expect(view.locator('strong')).toHaveText('三项安全保障')
  await phone.back()
  await view.getByText('未通过审核').click()
  await expect(view.getByRole('listitem')).toHaveText(['含有广告或交易信息', '引导站外联系'])
  await phone.back()
  control.next(weekReport, { status: 502 })
  await view.getByText('运动周报已生成').click()
  await tap(view, '重新加载')
  await expect(view.getByText('本周运动里程与上周持平', { exact: true })).toBeVisible()
  await expect(view.getByText('0.00', { exact: true })).toHaveCount(8)
})
