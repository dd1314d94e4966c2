import { orderKind } from '../../src/api/order'
import { uploads } from '../../sandbox/storage.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import { earlierLessons } from '../../sandbox/world/safety/earlierLessons.ts'
import { getcredential } from '../../src/api/common.ts'
import { informSave } from '../../src/api/community.ts'
import { pickPhotos, takePhoto } from '../album.ts'
import { doubleTap } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const orderNumber = () => earlierLessons().find(({ kind }) => kind === orderKind.gym)!.number
const report = () => `/subPackages/order/report?type=7&orderNumber=${orderNumber()}`
const sent = () => complaintsOf(demoUser.id).filter(({ reached }) => reached.length === 1)

test.beforeEach(({ phone }) => phone.signIn())

test('a refused complaint keeps all that was entered, and is then sent once', async ({
  page,
  phone,
  view,
}) => {
  // In journeys all pictures are alike; these say which they are.
  await page.route('**/phone/album/*', (route) =>
    route.fulfill({ body: route.request().url().split('/').at(-1) }),
  )
  await phone.open(report())
  await tap(view, '提交')
  await expect(page.getByText('请选择举报原因')).toBeVisible()

  await view.getByRole('checkbox', { name: '场地与描述不符' }).click()
  await view.getByRole('checkbox', { name: '服务态度差' }).click()
  await view.getByRole('textbox').fill('更衣室没有开放')
  await tap(view, '添加图片')
  // The first picture is the slowest, and still the first.
  control.next(getcredential, { wait: 300 })
  await pickPhotos(page, [5, 2, 3])
  await expect(view.getByText('(3/9)')).toBeVisible()
  await tap(view, '删除图片2')

  control.next(informSave, { refuse: '提交过于频繁' })
  await tap(view, '提交')
  await expect(page.getByText('提交过于频繁')).toBeVisible()
  await expect(view.getByRole('textbox')).toHaveValue('更衣室没有开放')

  await doubleTap(view.getByRole('button', { name: '提交' }))
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect.poll(phone.stack).not.toContain('subPackages/order/report')
  expect(sent()).toMatchObject([
    {
      type: 6,
      serviceId: orderNumber(),
      causes: ['场地与描述不符', '服务态度差'],
      content: '更衣室没有开放',
    },
  ])
  const stored = sent()[0].pictures.map((at) => uploads().get(at.replace('/storage/', ''))!.body)
  expect(stored.map((body) => Buffer.from(body).toString())).toEqual(['5.jpg', '3.jpg'])
})

test('a failed upload ends its pick, and the grid takes nine at most', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(report())
  await tap(view, '添加图片')
  await takePhoto(page)
  await expect(view.getByText('(1/9)')).toBeVisible()

  control.next(getcredential, { refuse: '上传服务繁忙' })
  await tap(view, '添加图片')
  await pickPhotos(page, [1, 2])
  await expect(page.getByText('上传服务繁忙')).toBeVisible()
  await expect(view.getByText('上传中')).toHaveCount(0)
  await expect(view.getByText('(1/9)')).toBeVisible()

  await tap(view, '添加图片')
  await pickPhotos(page, [1, 2, 3, 4, 5, 6, 7, 8, 9])
  await expect(view.getByAltText('图片9')).toBeVisible()
  await expect(view.getByRole('button', { name: '添加图片' })).toBeHidden()
  await tap(view, '删除图片9')
  await expect(view.getByText('(8/9)')).toBeVisible()
})

test('a real phone picks in its own dialog, and what is no picture stays out', async ({
  page,
  view,
}) => {
  await page.goto(`/?phone=real#${report()}`)
  const dialog = page.waitForEvent('filechooser')
  await tap(view, '添加图片')
  const buffer = await (await page.request.get('/files/sorvek/community/up.png')).body()
  await (
    await dialog
  ).setFiles([
    { name: 'drawing.svg', mimeType: 'image/svg+xml', buffer: Buffer.from('<svg/>') },
    { name: 'IMG_0040.heic', mimeType: 'image/heic', buffer: Buffer.from('\0\0\0\x10ftypheic') },
    { name: 'IMG_0041', mimeType: 'image/png', buffer: buffer.subarray(0, buffer.length / 2) },
    { name: 'IMG_0042', mimeType: 'image/png', buffer },
  ])
  await expect(page.getByText('不支持该文件格式')).toBeVisible()
  await expect(view.getByAltText('图片1')).toHaveAttribute('src', /^\/storage\/.*\.png$/)
  await expect(view.getByText('(1/9)')).toBeVisible()
})
