import { takeLessonToday, workOutToday } from '../../sandbox/control/posters/day.ts'
import { register } from '../../sandbox/world/account/accounts.ts'
import { getcredential } from '../../src/api/common.ts'
import { shareCopy } from '../../src/api/home.ts'
import { male } from '../../src/api/model.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { control, expect, tap, test } from '../phone.ts'
import { lastPicture, lookAt, picturesLeft, red, withRealCode } from './picture.ts'

const newcomer = '13900001111'

test('the day goes to each of its four places', async ({ page, phone, view }) => {
  await withRealCode(page)
  Object.assign(register(newcomer).account, { sex: 1, isRealName: 1 })
  await phone.signIn(newcomer)
  const run = workOutToday(outdoorRun.projectType, newcomer)
  takeLessonToday(newcomer)
  await phone.open('/subPackages/share/index')
  const preview = view.getByRole('article', { name: '海报预览' })
  await expect(preview).toContainText(`${run.kcal + 384}千卡`)
  await expect(preview.getByRole('listitem')).toHaveText([/户外跑步/, /增肌力量私教/])
  await expect(preview).toContainText('完成了我的第1节私课')

  const went = async () => (await picturesLeft(page)).map(({ scene }) => scene)
  const scenes: string[] = []
  for (const [item, scene] of [
    ['微信好友', 'WXSceneSession'],
    ['朋友圈', 'WXSceneTimeline'],
    ['保存到手机', 'album'],
  ]) {
    await tap(view, item)
    scenes.push(scene)
    await expect.poll(went).toEqual(scenes)
  }
  const saved = await lastPicture(page)
  expect(saved).toMatchObject({ width: 750, code: 'https://sorvek.example', corner: red })
  expect(saved.file).toMatch(/\.png$/)

  control.next(getcredential, { refuse: '存储服务繁忙' })
  await tap(view, '社区')
  await expect(page.getByText('存储服务繁忙')).toBeVisible()
  await tap(view, '社区')
  await expect.poll(phone.stack).toContain('subPackages/community/release_img')
  const stored = view.locator('img[src*=storage]')
  const posted = await lookAt(page, (await stored.getAttribute('src'))!)
  expect(posted).toMatchObject({ width: 750, code: undefined, corner: red })
  expect(posted.height).toBeLessThan(saved.height)
})

for (const [platform, told] of [
  ['android', '保存图片，需要获取相册的读写权限'],
  ['ios', '保存失败，请稍后重试'],
] as const) {
  test(`a refused album says so on ${platform}`, async ({ page, phone, view }) => {
    await phone.device({ platform, permissionAnswer: 'refuse' })
    await phone.signIn()
    await phone.open('/subPackages/share/index')
    await tap(view, '保存到手机')
    await expect(page.getByText(told)).toBeVisible()
    expect(await picturesLeft(page)).toEqual([])
  })
}

test('an empty day shows its steps, also after a failed load', async ({ phone, view }) => {
  register(newcomer).account.sex = male
  await phone.signIn(newcomer)
  await phone.store({ numberOfSteps: 4321 })
  control.next(shareCopy, { status: 502 })
  await phone.open('/subPackages/share/index')
  const send = view.getByRole('button', { name: '微信好友' })
  await expect(send).toBeDisabled()
  await tap(view, '加载失败，点击重试')
  const preview = view.getByRole('article', { name: '海报预览' })
  await expect(preview).toContainText(/今日运动消耗\s*0千卡\s*步数\s*4321/)
  await expect(preview).not.toContainText('累计运动里程')
  await expect(send).toBeEnabled()
})
