import { demoUser, userWith } from '../../sandbox/world/account/accounts.ts'
import { alarmsOf } from '../../sandbox/world/safety/alarms.ts'
import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import { getSecurityCenterDetail, getSecurityCenterList } from '../../src/api/safety.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test } from '../phone.ts'

const centre = '/subPackages/securityCenter/index'

test('a newcomer has one tool of three, and reaches 110 at once', async ({ page, phone, view }) => {
  await signInNewcomer(phone)
  await phone.open(centre)
  await expect(view.getByText('您还有2个安全工具待设置')).toBeVisible()
  await expect(view.getByRole('progressbar')).toHaveText('1/3')
  await expect(view.getByRole('progressbar')).toHaveCSS('background-image', / 120deg/)
  await expect(view.getByRole('button', { name: '实名认证' })).toContainText('未认证')
  await tap(view, '110报警')
  await expect(page.getByRole('heading', { name: '110' })).toBeVisible()
  expect(alarmsOf(userWith('13900139000').id)).toEqual([])
})

test('the ring closes once a contact is added', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open(centre)
  const ring = view.getByRole('progressbar')
  await expect(ring).toHaveText('2/3')
  await expect(ring).toHaveCSS('background-image', / 240deg/)

  await tap(view, '紧急联系人')
  await view.getByLabel('真实姓名').fill('妈妈')
  await view.getByLabel('手机号码').fill('13700000001')
  await view.getByRole('checkbox').click()
  await tap(view, '保存')
  await tap(view, '确定')
  await expect.poll(() => phone.stored('userInfo')).toMatchObject({ isUrgencyList: 1 })
  await view.getByRole('button', { name: '返回' }).click()
  await expect(ring).toHaveText('3/3')
  await expect(ring).toHaveCSS('background-image', / 360deg/)
  await expect(view.getByText('您的安全保护功能已全面升级')).toBeVisible()
})

test('a complaint to the platform names no order', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open(centre)
  await tap(view, '投诉反馈')
  await view.getByRole('checkbox', { name: '费用争议' }).click()
  await tap(view, '提交')
  await expect(view.getByText('为您的健身安全保驾护航')).toBeVisible()
  expect(complaintsOf(demoUser.id)[0]).toMatchObject({
    type: 1,
    serviceId: '',
    causes: ['费用争议'],
  })
})

test('articles are read after a failed list, and a script in one doesn’t run', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  control.next(getSecurityCenterList, { refuse: '服务繁忙' })
  await phone.open('/subPackages/securityCenter/article/list')
  await tap(view, '重新加载')
  await tap(view, '夜跑安全清单')
  await expect(view.getByRole('heading', { name: '出门前' })).toBeVisible()
  await phone.back()

  const run = "document.title='ran'"
  const html = `<p>正文</p><script>${run}</script><img alt="图" src="/files/sorvek/mine/call_btn.png" onload="${run}">`
  const data = { id: '1', title: '标题', content: Buffer.from(html).toString('base64') }
  await page.route(`**${getSecurityCenterDetail.path}*`, (route) =>
    route.fulfill({ json: { code: 200, success: true, data } }),
  )
  await tap(view, '扭伤之后')
  await expect(view.getByRole('article')).toHaveText('正文')
  await expect(view.getByAltText('图')).toHaveJSProperty('complete', true)
  expect(await view.getByRole('article').innerHTML()).not.toContain('ran')
  expect(await page.title()).not.toBe('ran')
})
