import type { Locator, Page } from '@playwright/test'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { listMessages } from '../../sandbox/world/messages/chat.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { expect, type Phone } from '../phone.ts'

export const [lin] = coaches

/** A link to the chat with a coach; with `type` 10, with another user. */
export const chatWith = ({ id, name }: { id: string; name: string }, type = '') =>
  `/subPackages/im/imContent?${new URLSearchParams({ userId: id, name, conversationType: '1', type })}`

/** How many messages to and from 林知远 hold a card with this in it. */
export const cardsSent = (userId: string, mark: string) =>
  listMessages(userId, {
    type: chatKind.private,
    targetId: lin.id,
    sentTime: Infinity,
    order: 0,
    count: 99,
  }).filter(({ extra }) => extra?.includes(mark)).length

export const rowsOf = (view: Locator | Page) => view.getByRole('log').getByRole('listitem')

/** Opens the chat with 林知远, and waits for its latest messages. */
export async function openChat(phone: Phone, view: Locator, query = '') {
  await phone.open(chatWith(lin) + query)
  await expect(rowsOf(view)).toHaveCount(20)
}

export const boxOf = (view: Locator | Page) => view.getByPlaceholder('请输入…')

/** Presses the send key until it counts: within half a second of a text it doesn't. */
export async function say(view: Locator, text: string) {
  await boxOf(view).fill(text)
  await expect(async () => {
    await boxOf(view).press('Enter')
    await expect(rowsOf(view).last()).toContainText(text, { timeout: 300 })
  }).toPass()
}

/** Puts a finger on "按住说话" and waits for the recording. Answers how to move it up by so many px. */
export async function holdToTalk(page: Page) {
  const button = page.getByRole('button', { name: '按住说话' })
  await button.hover()
  const { x, y, width, height } = (await button.boundingBox())!
  await page.mouse.down()
  await expect(page.getByRole('timer')).toBeVisible()
  return (up: number) => page.mouse.move(x + width / 2, y + height / 2 - up)
}

export const recorded = (page: Page, seconds: number) =>
  expect(page.getByRole('timer')).toContainText(new RegExp(`00:0[${seconds}-9]`))
