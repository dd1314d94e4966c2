import type { Locator, Page } from '@playwright/test'
import { expect } from '../phone.ts'

export const pool = '/subPackages/dd/index'

export const pairsIn = (view: Locator) => view.getByRole('list').getByRole('listitem')
export const noteBox = (view: Locator) => view.getByPlaceholder('此时此刻，想聊些什么呢…')
export const toastOf = (page: Page, text: string) => page.getByText(text, { exact: true })

/** Taps until it counts: within a second of the last tap it doesn't. */
export const tapUntil = (view: Locator, name: string, outcome: Locator) =>
  expect(async () => {
    if (!(await outcome.isVisible()))
      await view.getByRole('button', { name, exact: true }).click({ timeout: 1000 })
    await expect(outcome).toBeVisible({ timeout: 1100 })
  }).toPass({ timeout: 15_000 })
