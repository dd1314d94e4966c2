import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { withdrawalsOf } from '../../sandbox/world/wallet/withdrawals.ts'
import { withdraw } from '../../src/api/wallet.ts'
import { test } from '../line.ts'
import { openSample } from '../openSample.ts'
import { control, expect, tap } from '../phone.ts'

test('a withdrawal that the browser repeats over a new connection happens once', async ({
  page,
  phone,
  view,
  relay,
}) => {
  await phone.signIn()
  await phone.open()
  await openSample(page, 'subPackages/mine/wallet/psw')
  const before = withdrawalsOf(demoUser.id).length
  control.next(withdraw, { wait: 1000 })
  await view.getByLabel('密码').fill('246810')
  const sent = page.waitForRequest(`**${withdraw.path}`)
  await tap(view, '确认')
  await sent
  await page.waitForTimeout(300)
  relay.cut()
  await expect(view.getByRole('listitem').first()).toContainText('提现30.00元审核中')
  // By then the first one has been answered too.
  await page.waitForTimeout(1000)
  expect(withdrawalsOf(demoUser.id)).toHaveLength(before + 1)
})
