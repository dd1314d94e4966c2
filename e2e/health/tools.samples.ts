import type { Locator } from '@playwright/test'
import { from, type Samples } from '../samples.ts'

const choices = { 性别: '女', 日常身体活动水平: '高度活动' }
const figures = {
  年龄: 28,
  身高: 168,
  体重: 55.5,
  腰围: 70,
  臀围: 92,
  颈围: 32,
  举起重量: 40,
  重复次数: 6,
  静息心率: 66,
}

async function tellBody(view: Locator) {
  for (const [name, choice] of Object.entries(choices)) {
    await view.getByRole('button', { name: `填写${name}` }).click()
    const wheel = view.getByRole('dialog', { name })
    await wheel.getByRole('button', { name: choice }).click()
    await wheel.getByRole('button', { name: '确认' }).click()
  }
  for (const [name, figure] of Object.entries(figures))
    await view.getByRole('textbox', { name }).fill(String(figure))
}

export default {
  'subPackages/selfCourse/calculator': () => ({ type: 5 }),
  'subPackages/selfCourse/bodyData': () =>
    from('subPackages/selfCourse/tool', '身体数据报告', tellBody, '生成报告'),
} satisfies Samples
