// @vitest-environment phone
import { computed } from 'vue'
import { expect, it, vi } from 'vitest'
import { clearStorage, getStored, removeStored, setAllStored, setStored } from './storage'

const name = computed(() => (getStored('userInfo') || {}).name)

const inAnotherTab = (change: () => void, key: string | null) => {
  change()
  dispatchEvent(new StorageEvent('storage', { key }))
}

it.each<[string, () => unknown, string | undefined]>([
  ['a write', () => setStored('userInfo', { name: '小林' }), '小林'],
  ['a write of several', () => setAllStored({ userInfo: { name: '小林' } }), '小林'],
  ['a removal', () => removeStored('userInfo'), undefined],
  ['a sign-out', clearStorage, undefined],
  [
    'a write in another tab',
    () => inAnotherTab(() => (localStorage['app:userInfo'] = '{"name":"小林"}'), 'app:userInfo'),
    '小林',
  ],
  ['a sign-out in another tab', () => inAnotherTab(() => localStorage.clear(), null), undefined],
])('what shows a stored value follows %s', async (_, write, shown) => {
  setStored('userInfo', { name: '小明' })
  expect(name.value).toBe('小明')
  await write()
  expect(name.value).toBe(shown)
})

it('nobody can change the value that all readers share', () => {
  setStored('unsentPoints', [{ sid: '1', tid: '2', trid: '3', points: [] }])
  const [batch] = getStored('unsentPoints') || []
  expect(() => batch.points.push({ latitude: 0, longitude: 0, at: 0 })).toThrow(TypeError)
  expect(getStored('unsentPoints')).toBe(getStored('unsentPoints'))
})

it('a full phone keeps what it has no room for until the app ends', () => {
  const setItem = () => {
    throw new DOMException('No room', 'QuotaExceededError')
  }
  const [getItem, removeItem] = [() => null, () => undefined]
  vi.stubGlobal('localStorage', { getItem, setItem, removeItem })
  setStored('userInfo', { name: '小林' })
  expect(name.value).toBe('小林')
  removeStored('userInfo')
  expect(name.value).toBeUndefined()
  vi.unstubAllGlobals()
})
