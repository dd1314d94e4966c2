// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { male } from '@/api/model'
import { launch } from '@/host/lifecycle'
import { pushAddress, switchTab } from '@/host/pages'
import { clearStorage, setStored } from '@/host/storage'
import { checkArguments } from './schemeLink'

vi.mock('@/host/pages', () => ({
  pushAddress: vi.fn(),
  switchTab: vi.fn(),
  openFromOutside: async (go: () => unknown) => go(),
}))
vi.mock('@/host/lifecycle', () => ({ launch: { launcher: 'scheme', arguments: '' } }))

function openLink(link: string) {
  launch.arguments = link
  checkArguments()
  return vi.advanceTimersByTimeAsync(20)
}

beforeEach(async () => {
  vi.useFakeTimers()
  vi.mocked(pushAddress).mockReset()
  await clearStorage()
  setStored('oneOpen', true)
  setStored('userInfo', { user_id: '1', sex: male })
})

it('drops a link that arrives while another one opens its page', async () => {
  let arrive = (_: boolean) => undefined as void
  vi.mocked(pushAddress).mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  await openLink('sorvek://subPackages/community/trends_img?id=1&next=https://a.b')
  await openLink('sorvek://subPackages/order/order')
  arrive(false)
  await openLink('sorvek://subPackages/order/order')
  expect(vi.mocked(pushAddress).mock.calls).toEqual([
    ['/subPackages/community/trends_img?id=1&next=https://a.b'],
    ['/subPackages/order/order'],
  ])
})

it('opens routes of the app only, tabs by switching, and nothing before the first run ended', async () => {
  await openLink('sorvek://../evil')
  await openLink('sorvek://pages/index/index')
  expect(vi.mocked(switchTab)).toHaveBeenCalledWith('pages/index/index')
  setStored('userInfo', { user_id: '1' })
  await openLink('sorvek://subPackages/order/order')
  expect(pushAddress).not.toHaveBeenCalled()
})
