import type { Page } from '@playwright/test'
import { addActSelf, getActionType } from '../../src/api/action.ts'
import { buildRoute } from '../../src/host/address.ts'
import {
  actionDetail,
  actionOf,
  actionsFor,
  bodyParts,
} from '../../sandbox/world/training/actions.ts'
import { control, expect, tap, test } from '../phone.ts'

const squat = actionDetail(actionOf('squat'))
const recordings = squat.explainAudio.split(',')

/** The sandbox starts its painters with the first clip or recording that is asked for. */
const whileDrawn = { timeout: 90_000 }

type Listening = typeof window & { sounds: HTMLAudioElement[] }

/** Players stand in no document: they are noted as they are made. */
async function listen(page: Page) {
  await page.addInitScript(() => {
    const sounds: HTMLAudioElement[] = ((window as Listening).sounds = [])
    window.Audio = new Proxy(Audio, {
      construct: (Player) => sounds[sounds.push(new Player()) - 1],
    })
  })
  const playing = () =>
    page.evaluateHandle(() => (window as Listening).sounds.filter(({ paused }) => !paused))
  const heard = async () =>
    (await playing()).evaluate((sounds) =>
      sounds.filter(({ currentTime }) => currentTime > 0).map((sound) => sound.getAttribute('src')),
    )
  return {
    hears: (...addresses: string[]) => expect.poll(heard, whileDrawn).toEqual(addresses),
    interrupt: async () => (await playing()).evaluate(([sound]) => sound.pause()),
    skipToEnd: async () =>
      (await playing()).evaluate(([sound]) => void (sound.currentTime = sound.duration - 0.1)),
  }
}

const isLandscape = (page: Page) => page.evaluate(() => window.device.landscape)

test.beforeEach(({ phone }) => phone.signIn())

test('the library greets once, and pages by place and body part', async ({ phone, view }) => {
  control.next(getActionType, { refuse: '服务繁忙' })
  await phone.open('/subPackages/action/list')
  await expect(view.getByText('已新增3个动作')).toBeVisible()
  await tap(view, '知道了')
  await expect(view.getByText('服务繁忙')).toBeVisible()
  await tap(view, '重新加载')

  const atHome = actionsFor(bodyParts[0].id, '居家')
  const tiles = view.locator('.tiles button')
  for (const count of [15, 30]) {
    await expect(tiles).toHaveCount(count)
    await tiles.last().scrollIntoViewIfNeeded()
  }
  await expect(tiles).toContainText(atHome.map(({ name }) => name))

  await tap(view.getByRole('navigation', { name: '训练部位' }), '胸部')
  await view.getByRole('tab', { name: '健身房' }).click()
  await expect(tiles).toHaveText([/哑铃地板卧推/, /杠铃卧推/])
})

test('an explanation plays through, outlasts a pause that nobody asked for, and ends with its page', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  const ear = await listen(page)
  await phone.open(`/subPackages/action/detail?id=${squat.id}`)
  const voice = view.getByRole('button', { name: '语音讲解' })
  await voice.click()
  await ear.hears(recordings[0])
  await ear.interrupt()
  await ear.hears(recordings[0])
  await ear.skipToEnd()
  await ear.hears(recordings[1])

  await voice.click()
  await ear.hears()
  await voice.click()
  await ear.hears(recordings[1])
  await ear.skipToEnd()
  await expect(voice).toHaveAttribute('aria-pressed', 'false')
  await ear.hears()

  await voice.click()
  await tap(view, '查看动作')
  await expect.poll(phone.stack).toContain('subPackages/action/videoPlay')
  await page.evaluate(() => (window.device.sideways = true))
  await expect.poll(() => isLandscape(page)).toBe(true)
  await ear.hears(recordings[0])
  await tap(view, '返回')
  await expect(voice).toBeVisible()
  expect(await isLandscape(page)).toBe(false)
  await tap(view, '返回')
  await ear.hears()
})

test('the demonstration repeats, the tabs follow the sections, and the action is shared', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  await phone.open(`/subPackages/action/detail?id=${squat.id}`)
  const demo = view.locator('video')
  await expect(demo).toHaveJSProperty('readyState', 4, whileDrawn)
  await demo.evaluate((video: HTMLVideoElement) => video.pause())
  await expect(demo).toHaveJSProperty('paused', false)
  const repeatsFrom = await demo.evaluate(
    (video: HTMLVideoElement) =>
      new Promise<number>((tell) => (video.onended = () => tell(video.currentTime))),
  )
  expect(repeatsFrom).toBeCloseTo(0.3, 1)
  await expect(demo).toHaveJSProperty('paused', false)

  await expect(view.getByRole('tablist')).toBeHidden()
  await view.locator('#wrap2').evaluate((section) => section.scrollIntoView())
  await expect(view.getByRole('tab', { selected: true })).toHaveText(/动作感觉|器械/)
  for (const name of ['细节图式', '呼吸', '步骤']) {
    await view.getByRole('tab', { name }).click()
    const top = async () => (await view.getByRole('heading', { name }).boundingBox())!.y
    await expect.poll(top).toBeCloseTo(166, -1)
    await expect(view.getByRole('tab', { selected: true })).toHaveText(name)
  }

  await tap(view, '分享')
  await tap(view, '朋友圈')
  await expect
    .poll(() => page.evaluate(() => window.device.log.find(({ what }) => what === 'share')?.detail))
    .toMatchObject({
      scene: 'WXSceneTimeline',
      title: '徒手深蹲',
      summary: '跟着标准示范练，每个动作都到位',
      href: expect.stringMatching(/invite-friends\/index\.html$/),
    })
})

test('the bar steers recording and video, and leaving ends the sound and the lock', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  const ear = await listen(page)
  await phone.open()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  const { video: src, name, explainAudio } = squat
  await phone.follow(buildRoute('subPackages/action/video', { src, name, explainAudio }))
  const video = view.locator('video')
  await tap(view, '暂停')
  await expect(video).toHaveJSProperty('paused', true)
  await ear.hears()
  await tap(view, '播放')
  await expect(video).toHaveJSProperty('paused', false)
  await ear.hears(recordings[0])

  await view.getByRole('slider').hover()
  await page.mouse.down()
  await ear.hears()
  await expect(video).toHaveJSProperty('paused', false)
  await page.mouse.up()
  await ear.hears(recordings[0])
  await expect(view.getByRole('slider')).toHaveValue(/^[2-6]\d$/)
  await ear.skipToEnd()
  await ear.hears(recordings[1])

  await tap(view, '横屏')
  await expect.poll(() => isLandscape(page)).toBe(true)
  await phone.back()
  await ear.hears()
  expect(await isLandscape(page)).toBe(false)
})

test('the picker keeps its choice through tabs, a search and a new action of the user’s own', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/train/action?index=0')
  await tap(view, '标准俯卧撑')
  await tap(view, '输入动作名字搜索')
  await view.getByPlaceholder('请输入想要搜索的内容').fill('跪姿俯')
  await view.getByText('跪姿俯卧撑').click()
  await expect(view.getByRole('button', { name: '确定（2）' })).toBeVisible()
  await expect(view.locator('.tiles button')).toHaveCount(15)

  await view.getByRole('tab', { name: '自己创建' }).click()
  await tap(view, '创建')
  await expect(page.getByText('请输入动作名称')).toBeVisible()
  const field = view.getByPlaceholder('输入动作名称')
  await field.fill('爬楼梯')
  control.next(addActSelf, { refuse: '服务繁忙' })
  await field.press('Enter')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  control.next(addActSelf, { wait: 500 })
  await field.press('Enter')
  // What is typed while it is sent is the next one.
  await field.fill('跳绳')
  await tap(view, '爬楼梯')
  await expect(field).toHaveValue('跳绳')

  await view.getByRole('tab', { name: '居家' }).click()
  await expect(view.locator('.tiles [aria-pressed=true]')).toHaveText([/标准俯卧撑/, /跪姿俯卧撑/])
  await expect(view.getByRole('button', { name: '确定（3）' })).toBeEnabled()
})
