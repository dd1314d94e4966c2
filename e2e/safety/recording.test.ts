import { devices, type Locator, type Page } from '@playwright/test'
import { ban } from '../../sandbox/control/account/bans.ts'
import { settleUp } from '../../sandbox/control/account/leaving.ts'
import { lastCode } from '../../sandbox/control/account/smsCodes.ts'
import * as lessons from '../../sandbox/control/orders/lessons.ts'
import { uploads } from '../../sandbox/storage.ts'
import { register, signOut } from '../../sandbox/world/account/accounts.ts'
import { logOut, putPathAttach, soundStatus } from '../../src/api/common.ts'
import { loseReply } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

/** Samples a second, as the stored file's header says. */
const rateOf = (path: string) =>
  Buffer.from(uploads().get(path.replace('/storage/', ''))!.body).readUInt32LE(24)

const storage = { method: 'POST', path: '/storage' } as const
const settings = '/subPackages/mine/setup'

const atLogin = (phone: Phone) => expect.poll(phone.stack).toEqual(['subPackages/login/other'])

const microphoneOf = (page: Page) => page.getByRole('img', { name: '正在使用麦克风' })

const setOnline = (page: Page, online: boolean) =>
  page.evaluate((is) => void (window.device.online = is), online)

/** A lesson at the user's home has begun, and is recorded. */
async function recordLesson(page: Page, phone: Phone) {
  const lesson = lessons.start()
  await page.clock.install()
  await phone.device({ permissions: { microphone: 'allowed' } })
  await phone.signIn()
  await phone.store({ isVideo: true })
  await phone.open('/pages/mine/mine')
  await expect(microphoneOf(page)).toBeVisible()
  return lesson
}

test('a lesson at home is recorded in pieces, whatever page is open', async ({ page, phone }) => {
  const lesson = await recordLesson(page, phone)
  const microphone = microphoneOf(page)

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

test('nothing recorded is lost to a dead line, a busy storage, a sign-out or the app’s end', async ({
  page,
  phone,
  view,
}) => {
  const lesson = await recordLesson(page, phone)
  const handedIn = () => lessons.recording(lesson).map(({ isEnd }) => isEnd)
  const signInAs = async (number: string) => {
    await page.evaluate((sim) => void (window.device.phoneNumber = sim), number)
    await tap(page.getByRole('dialog', { name: '一键登录' }), '一键登录')
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  }

  await page.clock.runFor(4 * 60_000)
  await setOnline(page, false)
  for (let piece = 0; piece < 3; piece++) {
    await page.clock.runFor(5 * 60_000)
    await expect(microphoneOf(page)).toBeVisible()
  }
  await setOnline(page, true)
  await expect.poll(handedIn).toEqual([false, false, false])

  // The last piece can't be stored for now. That locks nothing, and holds up no sign-out.
  control.next(storage, { status: 503, times: 100 })
  lessons.end(lesson)
  await page.clock.runFor(5000)
  await expect(page.getByText('上传录音中')).toBeVisible()
  await phone.follow(`${settings}/index`)
  await tap(view, '退出登录')
  await atLogin(phone)

  control.next(storage, {})
  register('13900139000').account.sex = 1
  const stored = uploads().size
  await signInAs('13900139000')
  await page.clock.runFor(60_000)
  await page.clock.setSystemTime(new Date())
  await phone.reload()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  await page.clock.runFor(60_000)
  expect(uploads().size).toBe(stored)

  await phone.follow(`${settings}/index`)
  await tap(view, '退出登录')
  await signInAs('13800138000')
  await expect.poll(handedIn).toEqual([false, false, false, true])
})

/** The recorder hears 20 s, after which it keeps what it has, in a fifth of one. */
const hearFaster = (page: Page) =>
  page.context().addInitScript(() => {
    const { start } = MediaRecorder.prototype
    MediaRecorder.prototype.start = function (length?: number) {
      start.call(this, length && length / 100)
    }
  })

async function keepSome(page: Page) {
  await expect(microphoneOf(page)).toBeVisible()
  // Before a tap, a browser is silent about the tone that stands in for a voice.
  await microphoneOf(page).click({ force: true })
  const kept = () => page.evaluate(async () => (await (await caches.open('kept')).keys()).length)
  const before = await kept()
  await expect.poll(kept).toBeGreaterThan(before + 2)
}

test('however the app ends in the middle of a piece, the next start hands it in', async ({
  page,
  phone,
}) => {
  await hearFaster(page)
  const lesson = await recordLesson(page, phone)
  const handedIn = () => lessons.recording(lesson).map(({ isEnd }) => isEnd)
  await keepSome(page)
  await setOnline(page, false)
  await phone.reload()
  // The next one goes on recording, though it can't ask whether it must.
  await expect(microphoneOf(page)).toBeVisible()
  await setOnline(page, true)
  await expect.poll(handedIn).toEqual([false])

  // The lesson is over before the next start.
  await keepSome(page)
  const next = await page.context().newPage()
  await page.close()
  lessons.end(lesson)
  await next.goto('/')
  await expect.poll(handedIn).toEqual([false, true])

  for (const { path } of lessons.recording(lesson)) {
    const file = Buffer.from(uploads().get(path.replace('/storage/', ''))!.body)
    const [bytesPerSecond, size] = [28, 40].map((at) => file.readUInt32LE(at))
    expect(size).toBe(file.length - 44)
    expect(size / bytesPerSecond).toBeGreaterThan(0.4)
    expect(file.subarray(-1000).some(Boolean)).toBe(true)
  }
})

test('another tab leaves alone what is still being recorded', async ({ page, phone }) => {
  await hearFaster(page)
  const lesson = await recordLesson(page, phone)
  await keepSome(page)
  const tab = await page.context().newPage()
  await tab.goto('/')
  await keepSome(tab)
  lessons.end(lesson)
  // One piece of each tab, and both whole.
  const handedIn = () => lessons.recording(lesson).map(({ isEnd }) => isEnd)
  await expect.poll(handedIn).toEqual([true, true])
})

test.describe('in a phone’s browser', () => {
  test.use({ userAgent: devices['Pixel 7'].userAgent })

  test('leaving a lesson that is recorded asks first, and a call for help doesn’t', async ({
    page,
    phone,
    view,
  }) => {
    const lesson = lessons.start()
    await phone.device({ permissions: { microphone: 'allowed' }, permissionAnswer: 'allow' })
    await phone.signIn()
    await phone.store({ isVideo: true })
    await page.goto(`/?phone=simulated#/subPackages/order/page110?orderNumber=${lesson}`)
    await expect(microphoneOf(page)).toBeVisible()

    const questions: string[] = []
    page.on('dialog', async (question) => {
      questions.push(question.type())
      await question.dismiss()
    })
    const browser = await page.context().newCDPSession(page)
    await browser.send('Page.enable')
    const links: string[] = []
    browser.on('Page.frameRequestedNavigation', ({ url }) => links.push(url))
    await tap(view, '呼叫110报警')
    await tap(view, '确认')
    await expect.poll(() => links).toEqual(['tel:110'])
    expect(questions).toEqual([])

    await page.close({ runBeforeUnload: true })
    await expect.poll(() => questions).toEqual(['beforeunload'])
    await expect(microphoneOf(page)).toBeVisible()
  })
})

test('two tabs of one login hand in a recording once', async ({ page, phone }) => {
  const lesson = await recordLesson(page, phone)
  control.next(storage, { status: 503, times: 1000 })
  lessons.end(lesson)
  await page.clock.runFor(10_000)
  await expect(microphoneOf(page)).toBeHidden()

  const tab = await page.context().newPage()
  await tab.clock.install()
  const refusal = tab.waitForResponse('**/storage')
  await tab.goto('/')
  await refusal
  control.next(storage, { wait: 1000, times: 2 })
  await Promise.all([page.clock.runFor(60_000), tab.clock.runFor(60_000)])
  const handedIn = () => lessons.recording(lesson).length
  await expect.poll(handedIn).toBeGreaterThan(0)
  await page.waitForTimeout(1500)
  expect(handedIn()).toBe(1)
})

test('a piece whose answer is lost as the app ends is handed in once, and the rest after it', async ({
  page,
  phone,
}) => {
  const lesson = await recordLesson(page, phone)
  const handedIn = () => lessons.recording(lesson).map(({ isEnd }) => isEnd)
  // It is still on its way when the app ends.
  await loseReply(page, putPathAttach, () => new Promise(() => undefined))
  await page.clock.runFor(5 * 60_000)
  await expect.poll(handedIn).toEqual([false])
  await phone.reload()
  await expect(microphoneOf(page)).toBeVisible()
  lessons.end(lesson)
  await page.clock.runFor(5000)
  // The second piece had only just begun when the app ended.
  await expect.poll(handedIn).toEqual([false, false, true])
})

interface Hands {
  page: Page
  phone: Phone
  view: Locator
  secondPhone: (number: string) => Promise<Page>
  number: string
}

/** How a login ends, and how many pieces could still be handed in under it. */
const signOuts: Record<string, { handsIn: number; leave: (hands: Hands) => Promise<unknown> }> = {
  'from the settings, at the second try': {
    handsIn: 2,
    leave: async ({ page, phone, view }) => {
      await phone.follow(`${settings}/index`)
      control.next(logOut, { refuse: '系统繁忙' })
      await tap(view, '退出登录')
      await expect(page.getByText('系统繁忙')).toBeVisible()
      await expect(microphoneOf(page)).toBeVisible()
      await tap(view, '退出登录')
      await atLogin(phone)
    },
  },
  'from the account page': {
    handsIn: 1,
    leave: async ({ phone, view }) => {
      await phone.follow(`${settings}/account/index`)
      await tap(view, '退出登录')
      await atLogin(phone)
    },
  },
  'since the login has expired': {
    handsIn: 0,
    leave: async ({ phone }) => signOut((await phone.stored('token'))!),
  },
  'with the account that is deleted': {
    handsIn: 0,
    leave: async ({ page, phone, view, number }) => {
      await phone.follow(`${settings}/withdrawPassword/forgetValidate?isLogout=1`)
      await expect.poll(() => lastCode(number)).toBeTruthy()
      await page.getByLabel('验证码', { exact: true }).fill(lastCode(number)!)
      // It can't be while a lesson runs, and the phone mustn't hear of its end before that.
      control.next(soundStatus, { wait: 3000 })
      settleUp(number)
      await tap(view, '提交')
    },
  },
  'for another phone': {
    handsIn: 0,
    leave: async ({ phone, secondPhone, number }) => {
      const second = await secondPhone(number)
      await second.goto('/')
      await expect.poll(() => phone.stored('token')).toBeNull()
    },
  },
  'by a ban': {
    handsIn: 0,
    leave: async ({ page, number }) => {
      ban(number)
      await page.clock.runFor(10_000)
      await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
    },
  },
}

test('a sign-out ends the recording, and the next user is not heard', async ({
  page,
  phone,
  view,
  secondPhone,
}) => {
  const microphone = microphoneOf(page)
  await page.clock.install()
  await phone.device({ permissions: { microphone: 'allowed' } })
  await phone.store({ oneOpen: true, clickAgree: true })
  // The chat tells of a lost login in its own time.
  await page.addLocatorHandler(page.getByRole('button', { name: '我知道了' }), (button) =>
    button.click(),
  )
  await phone.open()

  for (const [index, [way, { handsIn, leave }]] of Object.entries(signOuts).entries())
    await test.step(way, async () => {
      const number = `1390013900${index}`
      register(number).account.sex = 1
      const lesson = lessons.start({ phone: number })
      await page.evaluate((sim) => void (window.device.phoneNumber = sim), number)
      await tap(page.getByRole('dialog', { name: '一键登录' }), '一键登录')
      await page.getByRole('button', { name: '同意', exact: true }).click()
      await expect.poll(phone.stack).toEqual(['pages/coach/index'])
      await page.clock.runFor(10_000)
      await expect(microphone).toBeHidden()

      await page.evaluate(() => localStorage.setItem('app:isVideo', 'true'))
      await page.clock.runFor(5000)
      await expect(microphone).toBeVisible()
      const stored = uploads().size
      await leave({ page, phone, view, secondPhone, number })
      await page.clock.runFor(5000)
      await expect(microphone).toBeHidden()
      await atLogin(phone)
      expect(lessons.recording(lesson)).toHaveLength(handsIn)
      expect(uploads().size - stored).toBe(handsIn)
    })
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
