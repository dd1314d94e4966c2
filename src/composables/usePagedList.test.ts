import { expect, it, vi } from 'vitest'
import type { PageQuery, PageResult } from '@/api/model'
import { usePagedList } from './usePagedList'

vi.mock('@/host/overlays', () => ({ toast: vi.fn() }))

const numbers = Array.from({ length: 25 }, (_, index) => index)
const slice = ({ current, size }: PageQuery) => numbers.slice((current - 1) * size, current * size)

it.each<[string, (page: PageQuery) => Partial<PageResult<number>>, number]>([
  ['the number of pages', (page) => ({ records: slice(page), pages: 3 }), 3],
  ['the total', (page) => ({ records: slice(page), total: 25 }), 3],
  ['an empty page', (page) => ({ records: slice(page) }), 4],
])('ends by %s', async (_, answer, calls) => {
  const load = vi.fn((page: PageQuery) => Promise.resolve(answer(page)))
  const list = usePagedList(load)
  await list.loadFirst()
  for (let reach = 0; reach < 6; reach++) await list.loadNext()
  expect(list.items.value).toEqual(numbers)
  expect(load).toHaveBeenCalledTimes(calls)
})

it('asks again for a page that failed, and skips nothing', async () => {
  const load = vi.fn((page: PageQuery) => Promise.resolve({ records: slice(page), total: 25 }))
  const list = usePagedList(load)
  await list.loadFirst()
  load.mockRejectedValueOnce(new Error('no reply'))
  await list.loadNext()
  expect(list.failed.value).toBe(true)
  await list.loadNext()
  await list.loadNext()
  expect(list.items.value).toEqual(numbers)
})

it('asks again for the first page of a search that failed, after a list that had ended', async () => {
  const load = vi.fn(() => Promise.resolve({ records: ['old'], total: 1 }))
  const list = usePagedList(load)
  await list.loadFirst()
  load.mockRejectedValueOnce(new Error('no reply'))
  await list.loadFirst()
  expect(list.items.value).toEqual(['old'])
  load.mockResolvedValueOnce({ records: ['new'], total: 1 })
  await list.loadNext()
  expect(list.items.value).toEqual(['new'])
})

it('drops what an older search answers late', async () => {
  const answers: ((reply: Partial<PageResult<string>>) => void)[] = []
  const list = usePagedList<string>(() => new Promise((resolve) => answers.push(resolve)))
  const searches = [list.loadFirst(), list.loadFirst()]
  answers[1]({ records: ['new'], total: 1 })
  answers[0]({ records: ['old'], total: 1 })
  await Promise.all(searches)
  expect(list.items.value).toEqual(['new'])
  expect(list.loading.value).toBe(false)
})
