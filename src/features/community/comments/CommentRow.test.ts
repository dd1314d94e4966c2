// @vitest-environment happy-dom
import { createApp, h, nextTick } from 'vue'
import { expect, it } from 'vitest'
import type { PostComment } from '@/api/community'
import CommentRow from './CommentRow.vue'

it.each([
  [60, 60, 60],
  [61, 59, 61],
])('shows %i characters as %i, and unfolded as %i', async (length, shown, unfolded) => {
  const comment = { content: '长'.repeat(length), userName: '阿博' } as PostComment
  const place = document.createElement('div')
  const app = createApp(() => h(CommentRow, { comment }))
  app.mount(place)
  const count = () => place.textContent.match(/长/g)?.length
  expect(count()).toBe(shown)
  place.querySelector<HTMLElement>('.fold')?.click()
  await nextTick()
  expect(count()).toBe(unfolded)
  app.unmount()
})
