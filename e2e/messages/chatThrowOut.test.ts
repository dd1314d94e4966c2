import { couponNotice, write } from '../../sandbox/control/messages/chat.ts'
import { readAll } from '../../sandbox/control/messages/notices.ts'
import { profiles } from '../../sandbox/world/messages/chatRooms.ts'
import { signedIn, storeFirst } from '../../tools/signedIn.ts'
import { expect, test } from '../phone.ts'

test('an account that comes up on a second phone leaves the first one', async ({
  browser,
  page,
  phone,
  sandbox,
}) => {
  readAll()
  await phone.signIn()
  await phone.open()
  // Both chat services know the phone once the room profile stands and a message has arrived.
  await expect.poll(() => profiles().size).toBe(1)
  write('text', '明天的课别忘了带水杯')
  await expect.poll(() => page.evaluate(() => window.device.badge)).toBe(1)

  couponNotice()
  const coupon = page.getByRole('dialog').filter({ hasText: '恭喜您获得优惠券' })
  await expect(coupon).toBeVisible()

  const context = await browser.newContext()
  await storeFirst(context, await signedIn(sandbox.url))
  const second = await context.newPage()
  await second.goto(sandbox.url, { waitUntil: 'commit' })

  const notice = page.getByRole('dialog').filter({ hasText: '账号已在其他设备登录' })
  // The second app has to start first.
  await expect(notice).toBeVisible({ timeout: 15_000 })
  await expect.poll(() => phone.stored('token')).toBeNull()
  await notice.getByRole('button', { name: '我知道了' }).click()
  await expect(notice).toBeHidden()
  await expect(coupon).toBeHidden()
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
  expect(await second.evaluate(() => localStorage.getItem('app:token'))).toBeTruthy()
  await context.close()
})
