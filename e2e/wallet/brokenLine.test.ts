import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { withdrawalsOf } from '../../sandbox/world/wallet/withdrawals.ts'
import { withdraw } from '../../src/api/wallet.ts'
import { test } from '../line.ts'
import { soon } from '../network.ts'
import { openSample } from '../openSample.ts'
import { control, expect, tap } from '../phone.ts'

for (const fate of [
  'is repeated by the browser',
  'is sent again after a sleep',
  'outlives the app',
])
  test(`a withdrawal whose answer is lost happens once: it ${fate}`, async ({
    page,
    phone,
    view,
    relay,
  }) => {
    await phone.signIn()
    await phone.open()
    const before = withdrawalsOf(demoUser.id).length
    const pay = async () => {
      await openSample(page, 'subPackages/mine/wallet/psw')
      await view.getByLabel('密码').fill('246810')
      await tap(view, '确认')
    }
    const isPaid = () =>
      expect(view.getByRole('listitem').first()).toContainText('提现30.00元审核中', soon)

    control.next(withdraw, { wait: 1000 })
    const sent = page.waitForRequest(`**${withdraw.path}`)
    await pay()
    await sent
    await page.waitForTimeout(300)
    if (fate === 'is repeated by the browser') {
      relay.cut()
    } else {
      relay.hush()
      await expect.poll(() => withdrawalsOf(demoUser.id).length, soon).toBe(before + 1)
      if (fate === 'is sent again after a sleep') control.advance(8 * 3_600_000)
      // Heard again before its end, the app would say that it is done: whoever pays then pays twice.
      if (fate === 'outlives the app') await page.goto('about:blank')
      relay.speak()
    }
    if (fate === 'outlives the app') {
      await phone.open()
      await pay()
    }
    await isPaid()
    // By then a second one has been answered too.
    await page.waitForTimeout(1000)
    expect(withdrawalsOf(demoUser.id)).toHaveLength(before + 1)
  })
