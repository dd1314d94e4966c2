import type { Locator, Page } from '@playwright/test'
import { expect, tap, test } from '../phone.ts'

const keyboard = 300

const setKeyboard = (page: Page, height: number) =>
  page.evaluate((px) => (window.device.keyboard = px), height)

async function expectInSight(field: Locator) {
  await expect(async () => {
    const { y, height } = (await field.boundingBox())!
    expect(y).toBeGreaterThan(0)
    expect(Math.floor(y + height)).toBeLessThanOrEqual(
      field.page().viewportSize()!.height - keyboard,
    )
  }).toPass({ timeout: 5000 })
}

test('the keyboard hides no field, in a sheet or in a web page', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/selfCourse/tool')
  await tap(view, '身体数据报告')
  await tap(view, '填写年龄')
  await setKeyboard(page, keyboard)
  const fields = view.getByRole('dialog').locator('input')
  for (const field of [fields.last(), fields.first(), fields.last()]) {
    await field.focus()
    await expectInSight(field)
  }
  await setKeyboard(page, 0)
  expect((await view.boundingBox())!.y).toBe(0)

  await phone.follow('/subPackages/AI/index')
  const question = view.frameLocator('iframe').getByPlaceholder('输入你的问题')
  await question.click()
  await setKeyboard(page, keyboard)
  await expectInSight(question)
  expect((await view.boundingBox())!.y).toBe(0)
})

test('a complaint ends above the keyboard, under its title', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/securityCenter/report')
  for (const size of [
    { width: 375, height: 812 },
    { width: 320, height: 568 },
  ]) {
    await page.setViewportSize(size)
    await view.getByRole('textbox').focus()
    await setKeyboard(page, keyboard)
    await expectInSight(view.getByRole('textbox'))
    await expectInSight(view.getByRole('button', { name: '返回' }))
    await view.getByRole('button', { name: '添加图片' }).scrollIntoViewIfNeeded()
    await expectInSight(view.getByRole('button', { name: '添加图片' }))
    await expectInSight(view.getByRole('button', { name: '返回' }))
    await setKeyboard(page, 0)
  }
})
