import { issue } from '../../sandbox/control/wallet/staff.ts'
import { expect, tap, test } from '../phone.ts'

test('purchases are invoiced once, and the invoice goes into the album', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open('/subPackages/mine/siderBar/myInvoice')
  const payments = view.getByRole('checkbox', { name: 'S币充值' })
  const field = (placeholder: string) => view.getByPlaceholder(placeholder)

  await expect(payments).toHaveCount(7)
  await view.getByRole('checkbox', { name: '全选' }).click()
  await payments.first().click()
  await expect(view.getByRole('checkbox', { name: '全选' })).not.toBeChecked()
  await expect(view.getByText('6个订单，共250.00元')).toBeVisible()
  await tap(view, '下一步')

  await field('请输入抬头名称').fill('上海小满文化有限公司')
  await field('手机号码').fill('138')
  await expect(view.getByText('手机号码不正确')).toBeVisible()
  await tap(view, '确定')
  await expect(view.getByText('请填写', { exact: true })).toHaveCount(1)
  await view.getByRole('radio', { name: '个人' }).click()
  await expect(field('请输入姓名')).toHaveValue('')
  await expect(view.getByText('手机号码不正确')).toBeHidden()
  await field('请输入姓名').fill('苏建国')
  await field('手机号码').fill('137 0000 3333')
  await page.clock.fastForward(2500)
  await tap(view, '确定')
  await tap(view, '我知道了')
  await expect(payments).toHaveCount(1)
  await expect(view.getByText('0个订单，共0元')).toBeVisible()

  await view.getByRole('tab', { name: '开票历史' }).click()
  const latest = view.getByRole('listitem').first()
  await expect(latest).toContainText('开票中')
  issue()
  await phone.comeBack()
  await tap(latest, '查看发票')
  await expect(view.getByText('6个订单，共250.00元')).toBeVisible()
  await tap(view, '保存发票')
  await expect(page.getByText('已保存到相册')).toBeVisible()
  const saved = await page.evaluate(() => window.device.log.map(({ what }) => what))
  expect(saved).toContain('savedPicture')
})
