import { demoUser, userWith } from '../../sandbox/world/account/accounts.ts'
import { lessonsOf } from '../../sandbox/world/sport/days.ts'
import { getcredential } from '../../src/api/common.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'
import { lastPicture, picturesLeft, red, withRealCode } from './picture.ts'

const link = () => `/subPackages/share/index1?id=${lessonsOf(demoUser.id)[0].number}&type=5`
const failure = '操作失败，请检查权限/环境'

test('the poster in the middle goes to each of its places', async ({ page, phone, view }) => {
  await withRealCode(page)
  let lost = 0
  await page.route('**/share/envUser.png', (route) =>
    route.request().resourceType() === 'fetch' && !lost++ ? route.abort() : route.fallback(),
  )
  await phone.signIn()
  await phone.open(link())
  const poster = view.getByRole('article')
  await expect(poster).toContainText(`这是我上的第 ${lessonsOf(demoUser.id).length} 节私教课`)
  await expect(poster).toContainText('高脚杯深蹲、罗马尼亚硬拉')

  await tap(view, '保存到手机')
  await expect(page.getByText('已保存到相册')).toBeVisible()
  const first = await lastPicture(page)
  // The corner is square, unlike the card's.
  expect(first).toMatchObject({ scene: 'album', width: 610, height: 980 })
  expect(first).toMatchObject({ code: undefined, corner: red })

  await drag(view.getByRole('group'), { x: -120 })
  await tap(view, '朋友圈')
  await expect(page.getByText('已分享到朋友圈')).toBeVisible()
  const second = await lastPicture(page)
  expect(second).toMatchObject({ scene: 'WXSceneTimeline', width: 610, height: 980 })
  // A picture that couldn't be had is asked for again.
  expect(second.code).toBe('https://sorvek.example')
  expect(second.corner).not.toEqual(first.corner)

  await tap(view, '微信好友')
  await expect(page.getByText('已分享给微信好友')).toBeVisible()

  control.next(getcredential, { status: 502 })
  await tap(view, '社区')
  await expect(page.getByText(failure)).toBeVisible()
  await expect(async () => {
    await view.getByRole('button', { name: '社区' }).click({ timeout: 1000 })
    await expect.poll(phone.stack).toContain('subPackages/community/release_img')
  }).toPass()
})

test('a minor posts nothing, and a refused album saves nothing', async ({ page, phone, view }) => {
  userWith().isAdolescentModel = 1
  await phone.device({ platform: 'ios', permissionAnswer: 'refuse' })
  await phone.signIn()
  await phone.open(link())
  await tap(view, '保存到手机')
  await expect(page.getByText(failure)).toBeVisible()
  await tap(view, '社区')
  await expect(page.getByText('青少年模式下，该内容不可访问')).toBeVisible()
  expect(await picturesLeft(page)).toEqual([])
  expect(await phone.stack()).not.toContain('subPackages/community/release_img')
})

test('a drawing that hangs fails after 15 s, and the next works', async ({ page, phone, view }) => {
  await page.clock.install()
  let hangs = true
  await page.route('**/share/img6.png', (route) =>
    hangs && route.request().resourceType() === 'fetch' ? undefined : route.continue(),
  )
  await phone.signIn()
  await phone.open(link())
  const asked = page.waitForRequest(
    (one) => one.resourceType() === 'fetch' && /img6/.test(one.url()),
  )
  await tap(view, '保存到手机')
  expect(await (await asked).allHeaders()).not.toHaveProperty('authorization')
  await expect(page.getByText('生成中...')).toBeVisible()
  await page.clock.fastForward(15_000)
  await expect(page.getByText('生成失败')).toBeVisible()

  hangs = false
  await tap(view, '朋友圈')
  await expect(page.getByText('已分享到朋友圈')).toBeVisible()
  expect(await picturesLeft(page)).toHaveLength(1)
})
