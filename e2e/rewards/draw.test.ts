import { registerDraw, registerDrawRead } from '../../src/api/registerDraw.ts'
import { offer } from '../../sandbox/control/rewards/draw.ts'
import { coupons } from '../../sandbox/control/rewards/coupons.ts'
import { winsOf } from '../../sandbox/world/rewards/wins.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { loseReply } from '../network.ts'
import { control, expect, test } from '../phone.ts'

test('a new user draws once, or is asked again at the next visit', async ({ page, phone }) => {
  offer()
  coupons(2)
  await phone.signIn()
  await phone.open()
  const draw = page.getByRole('dialog', { name: '抽奖' })
  await draw.getByRole('button', { name: '规则' }).click()
  const rules = page.getByRole('dialog', { name: '规则' })
  await expect(rules.getByText('参与资格')).toBeVisible()
  await phone.back()
  await expect(rules).toBeHidden()
  await expect(draw).toBeVisible()

  control.next(registerDraw, { refuse: '系统繁忙' })
  await draw.getByRole('button', { name: '立即抽奖' }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(draw).toBeHidden()

  await phone.comeBack()
  await draw.getByRole('button', { name: '立即抽奖' }).click()
  await page.getByRole('button', { name: '立即领取' }).click()
  // Only then comes what the guardians have to hear, and at last the coupons.
  const issued = page.getByText('恭喜您获得2张优惠券')
  await expect(issued).toBeHidden()
  await page.getByRole('dialog').getByRole('button', { name: '我知道了' }).click()
  await expect(issued).toBeVisible()

  const list = page.waitForResponse(/config\/register\/list/)
  await phone.comeBack()
  await list
  await expect(draw).toBeHidden()
})

test('what was won is told also when the reply is lost', async ({ page, phone }) => {
  offer()
  await phone.signIn()
  await phone.open()
  await loseReply(page, registerDraw)
  await page.getByRole('button', { name: '立即抽奖' }).click()
  const result = page.getByRole('dialog', { name: '中奖结果' })
  await expect(result).toBeVisible()
  await expect(result).toContainText(winsOf(demoUser.id)[0].award.name)
})

test("the system's back lets the draw go", async ({ page, phone, view }) => {
  offer()
  await phone.signIn()
  await phone.open()
  const draw = page.getByRole('dialog', { name: '抽奖' })
  await expect(draw).toBeVisible()
  const read = page.waitForResponse(`**${registerDrawRead.path}`)
  await phone.back()
  await read
  await expect(draw).toBeHidden()
  await expect(view).toHaveAttribute('data-route', 'pages/coach/index')
})
