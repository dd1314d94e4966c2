// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import { createApp, h } from 'vue'
import type { ChatMessage } from '@/chat/messages'
import MessageList from './MessageList.vue'

afterEach(() => vi.useRealTimers())

it('tells the time of a message that is no longer new, also when nothing else comes', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-09T10:05+08:00') })
  const place = document.createElement('div')
  const messages = [{ messageId: 1, sentTime: Date.now() } as ChatMessage]
  createApp(() => h(MessageList, { messages }, () => '在吗')).mount(place)
  expect(place.querySelector('time')!.textContent).toBe('刚刚')
  await vi.advanceTimersByTimeAsync(6 * 60_000)
  expect(place.querySelector('time')!.textContent).toBe('10:05')
})
