import type { Locator } from '@playwright/test'
import { BF, report } from '../../src/api/calculator.ts'
import { control, expect, tap, test } from '../phone.ts'
import { lastPicture, picturesLeft } from '../posters/picture.ts'

const toolKit = '/subPackages/selfCourse/tool'
const field = (view: Locator, name: string) => view.getByRole('textbox', { name })
const button = (view: Locator, name: string | RegExp) => view.getByRole('button', { name })

async function turnTo(view: Locator, wheel: string, option: string) {
  const picker = view.getByRole('dialog', { name: wheel })
  await button(picker, option).click()
  await tap(picker, '确认')
  await expect(picker).toBeHidden()
}

async function fill(view: Locator, values: Record<string, number>) {
  for (const [name, value] of Object.entries(values)) await field(view, name).fill(String(value))
}

test.beforeEach(({ phone }) => phone.signIn())

test('a calculator asks for what is missing, once a second, and keeps its last result', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.open(toolKit)
  await tap(view, '体脂率计算器')
  await tap(view, '请选择性别')
  await turnTo(view, '性别', '女')
  await fill(view, { 年龄: 25, 腰围: 96, 颈围: 50 })
  await field(view, '身高').pressSequentially('178.004')
  await expect(field(view, '身高')).toHaveValue('178.00')
  await tap(view, '开始计算')
  await expect(page.getByText('请输入臀围')).toBeVisible()

  await tap(view, '女')
  await turnTo(view, '性别', '男')
  await expect(field(view, '臀围')).toBeHidden()
  await page.clock.fastForward(1100)
  await tap(view, '开始计算')
  const result = view.getByRole('region', { name: '计算结果' })
  await expect(result).toContainText('15.7 %')
  await expect(result.getByText('建议')).toBeInViewport()
  await expect(result).not.toContainText('体重状态')

  await fill(view, { 腰围: 40 })
  let asked = 0
  page.on('request', (call) => call.url().includes(BF.path) && asked++)
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 5000)
  await tap(view, '开始计算')
  await expect(page.getByText('无法计算体脂率')).toBeVisible()
  await page.clock.runFor(900)
  await tap(view, '开始计算')
  await expect(result).toContainText('15.7 %')
  expect(asked).toBe(1)
})

test('eleven values make a report, which is saved as a picture', async ({ page, phone, view }) => {
  await page.clock.install()
  const generate = async () => {
    await page.clock.fastForward(1000)
    await tap(view, '生成报告')
  }
  await phone.open(toolKit)
  await tap(view, '身体数据报告')
  await tap(view, '填写性别')
  await expect(button(view, '生成报告')).toBeHidden()
  await turnTo(view, '性别', '女')
  await fill(view, { 年龄: 28, 身高: 168, 体重: 55.5, 腰围: 80, 臀围: 92, 颈围: 32 })
  await button(view, /^日常身体活动水平/).click()
  await turnTo(view, '日常身体活动水平', '高度活动')
  await fill(view, { 举起重量: 40, 重复次数: 6, 静息心率: 66 })
  await tap(view, '清除静息心率')
  await generate()
  await expect(page.getByText('请先填写完整信息')).toBeVisible()
  await tap(view, '填写静息心率')
  await page.keyboard.type('58')

  control.next(report, { refuse: '系统繁忙' })
  await generate()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await generate()
  const bmi = view.getByRole('region', { name: '当前BMI' })
  await expect(bmi).toContainText(/19\.7\s*正常/)
  await tap(view, '腰臀比')
  await expect(view.getByRole('dialog')).toContainText(/0\.87\s*中高风险.*健康建议/)
  await phone.back()

  await tap(view, '保存到相册')
  await expect(page.getByText('已保存到相册')).toBeVisible({ timeout: 15_000 })
  const { scene, width, height, corner } = await lastPicture(page)
  expect({ scene, width, opacity: corner[3] }).toEqual({ scene: 'album', width: 750, opacity: 255 })
  expect(height).toBeGreaterThanOrEqual(1624)

  await tap(view, '返回')
  await tap(view, '身体数据报告')
  await fill(view, { 体重: 80 })
  await generate()
  await expect(bmi).toContainText(/28\.3\s*肥胖/)
  await expect(button(view, '每日消耗总热量').getByAltText('偏高')).toBeVisible()
})

test('a report that isn’t saved says why', async ({ page, phone, view }) => {
  await page.clock.install()
  await phone.device({ permissionAnswer: 'refuse' })
  await phone.open('/subPackages/selfCourse/bodyData')
  await expect(button(view, '腰臀比')).toContainText('--')

  // The renderer waits for a picture that never comes.
  await page.route('**/bodyDataBg.png', () => {})
  await tap(view, '保存到相册')
  await expect(page.getByText('生成中...')).toBeVisible()
  await expect(button(view, '保存到相册')).toBeHidden()
  await page.clock.fastForward(15_000)
  await expect(page.getByText('生成失败')).toBeVisible()

  await page.unroute('**/bodyDataBg.png')
  await tap(view, '保存到相册')
  await expect(page.getByText('保存失败，请检查权限')).toBeVisible({ timeout: 15_000 })
  await expect(button(view, '保存到相册')).toBeVisible()
  expect(await picturesLeft(page)).toEqual([])
})
