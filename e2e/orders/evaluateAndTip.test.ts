import { commentSubmit } from '../../src/api/booking.ts'
import { getEvaluate } from '../../src/api/evaluation.ts'
import { evaluationOf } from '../../sandbox/world/orders/evaluations.ts'
import { tipsFor } from '../../sandbox/world/orders/tips.ts'
import { control, expect, tap, test } from '../phone.ts'
import { signInNewcomer } from './newcomer.ts'

test.beforeEach(({ page }) => page.clock.install())

test('a lesson gets stars, and every opening of the sheet begins anew', async ({
  page,
  phone,
  view,
}) => {
  const give = await signInNewcomer(phone)
  const order = give('增肌力量私教', 'finished')
  give('上门增肌力量', 'finished')
  await phone.open('/subPackages/order/order')
  const sheet = page.getByRole('dialog')
  const card = (name: string) => view.getByRole('article', { name })
  async function submit() {
    await page.clock.fastForward(1000)
    await tap(sheet, '提交评价')
  }

  await tap(card('上门增肌力量'), '前往评价')
  await sheet.getByRole('radio', { name: '1星' }).click()
  await sheet.getByRole('checkbox', { name: '匿名' }).click()
  await phone.back()
  await tap(card('增肌力量私教'), '前往评价')
  await submit()
  await expect(page.getByText('提交前，请先完成评价')).toBeVisible()

  await sheet.getByRole('radio', { name: '3星' }).click()
  await sheet.getByRole('checkbox', { name: '准时守约' }).click()
  await sheet.getByRole('checkbox', { name: '专业耐心' }).click()
  control.next(commentSubmit, { refuse: '系统繁忙' })
  await submit()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await submit()

  await tap(card('增肌力量私教'), '查看评价')
  await expect(sheet.getByText('已匿名提交')).toBeVisible()
  await expect(sheet.getByRole('radio')).toHaveCount(3)
  expect(evaluationOf(order)).toMatchObject({ stars: 3, tags: ['专业耐心', '准时守约'] })
})

test('the scored form wants every answer, and can be read again', async ({ phone, view }) => {
  const { number } = (await signInNewcomer(phone))('增肌力量私教', 'finished')
  await phone.open(`/subPackages/order/evaluate?type=7&orderNumber=${number}`)
  await expect(view.getByRole('heading', { name: '教练评价' })).toBeVisible()
  for (const name of ['超赞', '稍有迟到', '非常清楚'])
    await view.getByRole('radio', { name }).click()
  await expect(view.getByRole('button', { name: '提交' })).toBeDisabled()
  await view.getByRole('radio', { name: '正合适' }).click()
  await view.getByPlaceholder('更多意见').fill('深蹲终于做对了')
  await tap(view, '提交')
  await expect(view.getByText('已评价')).toBeVisible()

  await phone.follow(`/subPackages/order/viewEvaluate?type=7&orderNumber=${number}`)
  await expect(view.locator('section')).toContainText(/超赞.*稍有迟到.*深蹲终于做对了/)
  await view.getByRole('tab', { name: '健身房评价' }).click()
  await expect(view.getByText('没有找到评价')).toBeVisible()
  await expect(view.getByRole('button', { name: '重新加载' })).toBeHidden()
  control.next(getEvaluate, { refuse: '服务繁忙，请稍后再试' })
  await view.getByRole('tab', { name: '教练评价' }).click()
  await tap(view, '重新加载')
  await expect(view.getByText('深蹲终于做对了')).toBeVisible()

  await phone.follow('/subPackages/order/evaluate')
  await expect(view.getByText('没有找到要评价的课程')).toBeVisible()
  await expect(view.getByRole('button', { name: '重新加载' })).toBeHidden()
})

test('a refused tip keeps what was typed, and an accepted one is paid', async ({
  page,
  phone,
  view,
}) => {
  const { number, coach } = (await signInNewcomer(phone))('上门增肌力量', 'finished')
  await phone.open(`/subPackages/order/reward?type=1&orderNumber=${number}&coachId=${coach!.id}`)
  const field = view.getByPlaceholder('输入0~200之间的金额')
  const chip = view.getByRole('radio', { name: '66元' })
  async function tip() {
    await page.clock.fastForward(1000)
    await tap(view, '去打赏')
  }

  await chip.click()
  await field.focus()
  await expect(chip).not.toBeChecked()
  for (const [typed, said] of [
    ['', '请输入打赏金额'],
    ['200.01', '不可超过最大打赏金额'],
    ['0', '打赏金额不能低于0.01元'],
  ]) {
    await field.fill(typed)
    await tip()
    await expect(page.getByText(said)).toBeVisible()
    await expect(field).toHaveValue(typed)
  }

  await chip.click()
  await expect(field).toHaveValue('')
  await tip()
  await expect(view.getByText('打赏林知远教练')).toBeVisible()
  await phone.back()
  await expect(field).toBeVisible()
  await tip()
  await tap(view, '确认支付')
  await page.getByRole('button', { name: '立即支付' }).click()
  await expect.poll(() => tipsFor(number)).toEqual([66])
})
