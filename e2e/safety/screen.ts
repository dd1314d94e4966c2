import type { Locator } from '@playwright/test'
import { tap } from '../phone.ts'

export const question = (view: Locator, number: number) =>
  view.getByRole('group', { name: new RegExp(`^${number}\\.`) })

export const say = (view: Locator, number: number, answer: '是' | '否') =>
  question(view, number).getByRole('radio', { name: answer }).click()

/** From the screening's first screen: says "否" seven times and agrees. Only "确认" is left. */
export async function fillScreening(view: Locator) {
  for (let number = 1; number <= 7; number++) await say(view, number, '否')
  await tap(view, '下一步')
  await view.getByText('（2/3）').waitFor()
  await tap(view, '下一步')
  await view.getByRole('checkbox').click()
}
