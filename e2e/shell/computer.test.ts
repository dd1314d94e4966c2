import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { sampleOrder } from '../orders/sampleOrder.ts'
import { expect, tap, test } from '../phone.ts'

// As with a real backend, where nothing may be made up. This machine has no camera and no microphone.
test.use({
  viewport: { width: 1440, height: 900 },
  hasTouch: false,
  geolocation: { latitude: 31.2304, longitude: 121.4737 },
})

test('a computer says what it can’t do, and holds up nothing else', async ({
  page,
  phone,
  view,
}) => {
  const { number: orderNumber } = sampleOrder(demoUser.id, 'online', 'running')
  await phone.signIn()

  await page.goto(`/?phone=real#/subPackages/order/classroom?orderNumber=${orderNumber}`)
  await tap(view, '继续')
  await expect(view.getByText('摄像头不可用')).toBeVisible()
  await expect(page.getByText('无法使用麦克风')).toBeVisible()

  await page.goto('/?phone=real&at=mine#/pages/mine/mine')
  await tap(view, '扫一扫')
  await tap(view, '开启权限')
  await expect(page.getByText('相机无法打开，可从相册选择二维码')).toBeVisible()

  await page.goto('/?phone=real&at=alarm#/subPackages/order/page110')
  await tap(view, '呼叫110报警')
  await tap(view, '确认')
  await expect(page.getByText('请用手机拨打 110')).toBeVisible()

  await page.context().grantPermissions(['geolocation', 'accelerometer'])
  await page.goto('/?phone=real&at=run#/subPackages/sport/cityRun')
  await view.getByRole('tab', { name: '跑步机' }).click()
  await tap(view, 'GO')
  await expect(page.getByText('电脑无法计步')).toBeVisible()
  await view.getByRole('tab', { name: '户外跑' }).click()
  await tap(view, 'GO')
  await expect(view.getByRole('timer')).toBeVisible()
})
