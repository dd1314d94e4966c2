import * as lessons from '../../sandbox/control/orders/lessons.ts'
import { uploads } from '../../sandbox/storage.ts'
import { expect, test } from '../phone.ts'

/** Samples a second, as the stored file's header says. */
const rateOf = (path: string) =>
  Buffer.from(uploads().get(path.replace('/storage/', ''))!.body).readUInt32LE(24)

test('a lesson at home is recorded in pieces, whatever page is open', async ({ page, phone }) => {
  const lesson = lessons.start()
  await page.clock.install()
  await phone.device({ permissions: { microphone: 'allowed' } })
  await phone.signIn()
  await phone.store({ isVideo: true })
  await phone.open('/pages/mine/mine')
  const microphone = page.getByRole('img', { name: '正在使用麦克风' })
  await expect(microphone).toBeVisible()

  await page.clock.runFor(5 * 60_000)
  const handedIn = () => lessons.recording(lesson).map(({ isEnd }) => isEnd)
  await expect.poll(handedIn).toEqual([false])
  await expect(microphone).toBeVisible()

  const uploading = page.getByText('上传录音中')
  await page.route('**/storage', async (route) => {
    await expect(uploading).toBeVisible()
    await route.continue()
  })
  lessons.end(lesson)
  await page.clock.runFor(5000)
  await expect.poll(handedIn).toEqual([false, true])
  await expect(uploading).toBeHidden()
  await expect(microphone).toBeHidden()
  expect(lessons.recording(lesson).map(({ path }) => rateOf(path))).toEqual([8000, 16_000])
})

test('a phone whose clock is off is told so until it is right', async ({ page, phone }) => {
  await page.clock.install({ time: Date.now() + 11 * 60_000 })
  await phone.signIn()
  await phone.open('/pages/mine/mine')
  const notice = page.getByRole('dialog').filter({ hasText: '您的手机时间与北京时间不符' })
  const button = notice.getByRole('button', { name: '我知道了' })
  const checkAgain = async () => {
    const check = page.waitForResponse(/system\/time/)
    await button.click()
    await check
  }
  await checkAgain()
  await expect(notice).toBeVisible()
  await page.clock.setSystemTime(new Date())
  await checkAgain()
  await expect(notice).toBeHidden()
})
