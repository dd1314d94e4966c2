// @vitest-environment phone
import { createApp, ref } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { pageKey, type Page } from '@/host/pages'
import { callAs } from '../../../../sandbox/asApp'
import { reset } from '../../../../sandbox/control'
import { post } from '../../../../sandbox/control/community/people'
import { userWith } from '../../../../sandbox/world/account/accounts'
import { isFollowing } from '../../../../sandbox/world/community/follows'
import { members } from '../../../../sandbox/world/community/people'
import { codes } from './tabs'
import { useFeeds } from './useFeeds'

beforeEach(() => {
  reset()
  callAs()
})

it('tells anew how old the posts of followed people are, whenever the tab is shown', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const page = { handlers: {}, above: new Set(), query: {} } as unknown as Page
  let feeds!: ReturnType<typeof useFeeds>
  const app = createApp({
    setup() {
      feeds = useFeeds(ref(''))
      return () => null
    },
  })
  app.provide(pageKey, page).mount(document.createElement('div'))

  const author = members.find((one) => isFollowing(userWith().id, one.id))!
  const { id } = post({ content: '刚跑完' }, author.name)
  const list = feeds.feeds[codes.follow]
  await list.loadFirst()
  const age = () => list.items.find((one) => one.id === id)?.releaseTime
  expect(age()).toBe('刚刚发布')
  vi.setSystemTime(Date.now() + 3_600_000)
  page.handlers.show?.forEach((show) => show())
  expect(age()).toBe('1小时前发布')
  app.unmount()
})
