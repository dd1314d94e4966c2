import type { Locator, Page } from '@playwright/test'
import { soon } from '../network.ts'
import { expect, tap } from '../phone.ts'

export const list = 'subPackages/live/index/index'
export const room = 'subPackages/live/living/living'

/** From the list into the first class on air. */
export const enterRoom = (view: Locator) => tap(view, '进入直播间')

/** The frames that the phone sends on the backend's socket, and whether it is in a room's chat. */
export function watchSockets(page: Page) {
  const seen = { open: 0, frames: [] as string[], joins: 0 }
  page.on('websocket', (socket) => {
    socket.on(
      'framereceived',
      ({ payload }) => (seen.joins += Number(payload.includes('JoinedSuccess'))),
    )
    if (!socket.url().endsWith('bv/websocket')) return
    seen.open++
    socket.on('framesent', ({ payload }) => seen.frames.push(String(payload)))
    socket.on('close', () => seen.open--)
  })
  return Object.assign(seen, {
    joined: () => expect.poll(() => seen.joins, soon).toBeGreaterThan(0),
  })
}

export async function say(view: Locator, text: string) {
  const input = view.getByPlaceholder('说点什么……')
  await input.fill(text)
  await input.press('Enter')
  await input.blur()
}
