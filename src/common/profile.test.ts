// @vitest-environment phone
import { beforeEach, expect, it, vi } from 'vitest'
import type { UserInfo } from '@/api/account'
import { setAllStored } from '@/host/storage'
import { profileSaved, refreshProfile, storedUser } from './profile'

vi.mock('virtual:pages', () => ({ default: {} }))

/** The backend's replies, given by hand: 'b' is asked for after 'a'. */
const replies: ((profile: Partial<UserInfo> | undefined) => void)[] = []
vi.mock('@/api/account', () => ({
  userInfoByAuth: () =>
    new Promise((answer, fail) =>
      replies.push((profile) => (profile ? answer(profile) : fail(new Error('offline')))),
    ),
}))

beforeEach(() => {
  replies.length = 0
  setAllStored({ token: 'login', userInfo: { id: '1', name: 'stored' } })
})

const [a, b] = [0, 1]
const come = async (...order: number[]) => {
  for (const question of order) {
    replies[question]({ id: '1', name: 'ab'[question] })
    await new Promise((done) => setTimeout(done))
  }
}
const ask = () => void refreshProfile()

it.each<[string, () => Promise<unknown>, string]>([
  ['the latest reply', async () => (ask(), ask(), come(a, b)), 'b'],
  ['the latest question, though its reply came first', async () => (ask(), ask(), come(b, a)), 'b'],
  ['an older reply while the newer one is missing', async () => (ask(), ask(), come(a)), 'a'],
  [
    'a save, not a profile that was asked for before it',
    async () => (ask(), profileSaved({ name: 'saved' }), come(a)),
    'saved',
  ],
  [
    'what the backend has made of a save',
    async () => (ask(), profileSaved({ name: 'saved' }), come(b, a)),
    'b',
  ],
])('the stored user is %s', async (_, happens, name) => {
  await happens()
  expect(storedUser().name).toBe(name)
})
