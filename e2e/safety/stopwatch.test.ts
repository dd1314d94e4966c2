import { expect, tap, test } from '../phone.ts'

test('the stopwatch takes laps, pauses, and loses no time without ticks', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open('/subPackages/order/stopwatch')
  const time = view.getByRole('timer')
  const laps = view.getByRole('listitem')
  await tap(view, '分段')
  await page.clock.pauseAt(Date.now() + 30_000)

  await tap(view, '启动')
  await page.clock.fastForward(75_400)
  await tap(view, '分段')
  await tap(view, '暂停')
  await page.clock.fastForward(20_000)
  await expect(time).toHaveText('00:01:15')
  await tap(view, '启动')
  await page.clock.fastForward(3_600_000)
  await tap(view, '分段')
  await expect(laps).toHaveText([/分段2\s*01:01:15/, /分段1\s*00:01:15/])

  await tap(view, '暂停')
  await tap(view, '复位')
  await expect(time).toHaveText('00:00:00')
  await expect(laps).toHaveCount(0)
})
