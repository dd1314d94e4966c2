import { getcredential } from '../../src/api/common.ts'
import { refundDetail, refundsave } from '../../src/api/wallet.ts'
import { review, turnDown } from '../../sandbox/control/wallet/staff.ts'
import { lastCodeOf } from '../../sandbox/world/account/smsCodes.ts'
import { pickPhotos } from '../album.ts'
import { loseReply } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

test('a guardian asks for purchases back, going to and fro, and follows the review', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open('/subPackages/mine/wallet/index')
  const field = (placeholder: string) => view.getByPlaceholder(placeholder)
  const press = async (name: string) => {
    await page.clock.fastForward(1000)
    await tap(view, name)
  }
  async function addProofs(kind: string, photos: number[]) {
    await press('上传监护人关系证明')
    await press(kind)
    await press('添加图片')
    await pickPhotos(page, photos)
    await expect(view.getByRole('button', { name: '删除图片' })).toHaveCount(photos.length)
    await phone.back()
  }

  await press('未成年退款')
  await field('输入真实姓名').fill('苏建国')
  await field('输入身份证号').fill('11010119700307001x')
  await field('输入手机号码').fill('13700003333')

  await addProofs('出生证明', [1])
  await press('返回')
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await press('下一步')
  await expect(page.getByText('请上传至少一项监护人关系证明')).toBeVisible()
  await addProofs('其他关系证明材料', [2, 3])
  await press('保存')

  await field('输入手机号码').fill('13700004444')
  await phone.comeBack()
  await press('下一步')
  await expect(view.getByText('全部选择')).toBeVisible()
  await phone.back()
  await expect(field('输入手机号码')).toHaveValue('13700004444')
  await expect(view.getByText('已上传2张')).toBeVisible()

  await press('下一步')
  await view.getByRole('tab', { name: '最近3个月' }).click()
  await view.getByRole('checkbox', { name: '充值680S币' }).click()
  await view.getByRole('tab', { name: '最近30天' }).click()
  await expect(view.getByText('已选：0条 共计：0.00元')).toBeVisible()
  await press('下一步')
  await expect(page.getByText('请选择退款订单')).toBeVisible()
  await expect(view.getByRole('checkbox')).not.toHaveCount(1)
  await view.getByRole('checkbox', { name: '全部选择' }).click()
  await expect(view.getByText('已选：4条 共计：152.00元')).toBeVisible()

  await press('下一步')
  await field('苏建国的微信账号').fill('sujianguo70')
  await press('下一步')
  await expect(page.getByText('请输入退款账号')).toBeVisible()
  await view.getByRole('radio', { name: '微信' }).click()
  await press('下一步')
  await press('获取验证码')
  await expect(page.getByText('验证码已发送')).toBeVisible()
  await field('请输入短信验证码').fill(lastCodeOf('13700004444')!)
  await loseReply(page, refundsave)
  await press('提交')

  await expect(view.getByText('已申请')).toBeVisible()
  await press('未成年退款')
  await expect(view.getByText('4笔退款总金额')).toBeVisible()
  await expect(view.getByText('微信')).toBeVisible()
  const step = view.locator('[aria-current=step]')
  await expect(step).toContainText('发起退款')

  review()
  turnDown('证明不清晰')
  control.next(refundDetail, { refuse: '服务繁忙' })
  await phone.comeBack()
  await expect(view.getByText('服务繁忙')).toBeVisible()
  await press('重新加载')
  await expect(step).toContainText('退款失败失败原因：证明不清晰')
  await press('重新申请退款')
  await expect(field('输入真实姓名')).toHaveValue('')
})

test('a proof on its way comes along when its page is left', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/wallet/refund/index')
  await tap(view, '上传监护人关系证明')
  await tap(view, '出生证明')
  await tap(view, '添加图片')
  control.next(getcredential, { wait: 1000 })
  await pickPhotos(page, [1])
  await expect(view.getByText('上传中')).toBeVisible()
  await phone.back()
  await expect(page.getByText('图片上传完后自动返回')).toBeVisible()
  await expect(view.getByText('已上传1张')).toBeVisible()
})
