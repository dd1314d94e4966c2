import * as coach from '../../sandbox/control/orders/coach.ts'
import { recording } from '../../sandbox/control/orders/lessons.ts'
import { expect, tap, test } from '../phone.ts'
import { fillScreening } from '../safety/screen.ts'
import { signInNewcomer } from './newcomer.ts'

test('a newcomer’s lesson at home, from its payment to its stars', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  await page.clock.install()
  const give = await signInNewcomer(phone)
  const { number } = give('上门增肌力量', 'unpaid')
  const status = view.getByRole('heading', { level: 1 })
  const nextPoll = () => page.clock.fastForward(10_000)
  await phone.open(`/subPackages/order/doorDetail?orderNumber=${number}`)

  await test.step('pays', async () => {
    await tap(view, '立即支付')
    await tap(view, '确认支付')
    await tap(page.getByRole('dialog'), '立即支付')
    await page.getByRole('button', { name: '返回Sorvek' }).click()
    await tap(view, '我知道了')
    await expect(status).toHaveText('待接单')
  })

  await test.step('waits for the coach', async () => {
    coach.accept(number)
    await nextPoll()
    await expect(view.getByText('教练已经接单，请您耐心等待哦!')).toBeVisible()
    coach.prepare(number)
    await nextPoll()
  })

  await test.step('is screened, and trains with the recording running', async () => {
    await tap(view, '开始上课')
    await fillScreening(view)
    await tap(view, '确认')
    await tap(view, '开启权限')
    await expect(status).toHaveText('上课中')
    expect(await phone.stack()).toEqual(['subPackages/order/doorDetail'])
    await page.clock.fastForward(15_000)
    await expect(page.getByRole('img', { name: '正在使用麦克风' })).toBeVisible()
    await page.clock.fastForward(5 * 60_000)
    await expect.poll(() => recording(number)).toMatchObject([{ isEnd: false }])
    await expect(view.getByRole('timer')).toContainText(/^5[34]:/)
  })

  await test.step('ends the lesson', async () => {
    await tap(view, '提前下课')
    await tap(view, '确认')
    await expect(status).toHaveText('已完成')
    const left = await page.evaluate(() => window.device.log.map(({ detail }) => detail))
    expect(left).toContainEqual(expect.stringContaining('calssOver.mp3'))
    await nextPoll()
    await expect.poll(() => recording(number).at(-1)?.isEnd).toBe(true)
  })

  await test.step('takes the energy and gives the stars', async () => {
    await tap(view.getByRole('dialog', { name: '获得能量' }), '去评价')
    await view.getByRole('radio', { name: '5星' }).click()
    await tap(view, '提交评价')
    await expect(status).toHaveText('已评价')
    await expect(view.getByRole('button', { name: '查看评价' })).toBeVisible()
  })

  await phone.back()
  await expect.poll(phone.stack).toEqual(['pages/index/index'])
})
