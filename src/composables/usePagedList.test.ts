// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import type { PageQuery, PageResult } from '@/api/model'
import { Failure } from '@/host/failure'
import { usePagedList } from './usePagedList'

vi.mock('virtual:pages', () => ({ default: {} }))

vi.mock('@/host/overlays', async (original) => ({ ...(await original<object>()), toast: vi.fn() }))

const noAnswer = new Failure('noAnswer', 'request:fail')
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

it.each([
  [1, [3]],
  [1, numbers.slice(0, 10)],
  [2, [0, 12, 19]],
  [3, [24]],
])('skips and repeats nothing when, after %i pages, %j are removed', async (pages, gone) => {
  let kept = numbers
  const list = usePagedList(({ current, size }) =>
    Promise.resolve({ records: kept.slice((current - 1) * size, current * size) }),
  )
  for (let reach = 0; reach < pages; reach++) await list.loadNext()
  kept = numbers.filter((number) => !gone.includes(number))
  list.remove((number) => gone.includes(number))
  for (let reach = 0; reach < 6; reach++) await list.loadNext()
  expect(list.items.value).toEqual(kept)
})

it.each([
  [1, []],
  [10, []],
  [1, [3, 4]],
  [3, [3]],
])(
  'skips and repeats nothing when %i new rows come first and %j are removed',
  async (added, gone) => {
    let kept = numbers
    const list = usePagedList<number>(
      async ({ current, size }) => ({ records: kept.slice((current - 1) * size, current * size) }),
      { idOf: String },
    )
    await list.loadFirst()
    const left = numbers.filter((number) => !gone.some((one) => one === number))
    kept = [...Array.from({ length: added }, (_, index) => 100 + index), ...left]
    list.remove((number) => !left.includes(number))
    for (let reach = 0; reach < 6; reach++) await list.loadNext()
    expect(list.items.value).toEqual(left)
  },
)

it.each([
  [0, 'before', [3]],
  [0, 'after', [3]],
  [1, 'before', [3, 7]],
  [1, 'after', [3, 7]],
])(
  'skips and repeats nothing when, after %i pages, the next one is read %s rows are removed',
  async (pages, when, gone) => {
    let kept = numbers
    const answers: (() => void)[] = []
    const list = usePagedList<number>(
      async ({ current, size }) => {
        const read = () => kept.slice((current - 1) * size, current * size)
        const early = read()
        await new Promise<void>((resolve) => answers.push(resolve))
        return { records: when === 'before' ? early : read() }
      },
      { idOf: String },
    )
    async function answered(asked: Promise<void>) {
      while (list.loading.value) {
        for (const answer of answers.splice(0)) answer()
        await Promise.resolve()
      }
      return asked
    }
    for (let reach = 0; reach < pages; reach++) await answered(list.loadNext())
    const next = list.loadNext()
    kept = numbers.filter((number) => !gone.includes(number))
    list.remove((number) => gone.includes(number))
    await answered(next)
    for (let reach = 0; reach < 6; reach++) await answered(list.loadNext())
    expect(list.items.value).toEqual(kept)
  },
)

it('asks again for a page that failed, and skips nothing', async () => {
  const load = vi.fn((page: PageQuery) => Promise.resolve({ records: slice(page), total: 25 }))
  const list = usePagedList(load)
  await list.loadFirst()
  load.mockRejectedValueOnce(noAnswer)
  await list.loadNext()
  expect(list.failed.value).toBeInstanceOf(Failure)
  expect(list.stale.value).toBe(false)
  await list.loadNext()
  await list.loadNext()
  expect(list.items.value).toEqual(numbers)
})

it('asks again for the first page of a search that failed, after a list that had ended', async () => {
  const load = vi.fn(() => Promise.resolve({ records: ['old'], total: 1 }))
  const list = usePagedList(load)
  await list.loadFirst()
  load.mockRejectedValueOnce(noAnswer)
  await list.loadFirst()
  expect(list.items.value).toEqual(['old'])
  expect(list.stale.value).toBe(true)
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

interface Post {
  id: string
  liked: boolean
  comments: { id: string; liked: boolean }[]
}
const postOf = (id: string): Post => ({
  id,
  liked: false,
  comments: [1, 2].map((place) => ({ id: `${id}${place}`, liked: false })),
})

it.each<[string, (list: ReturnType<typeof usePagedList<Post>>, post: Post) => void, object]>([
  ['a heart', (_, post) => (post.liked = true), [{ liked: true }, { liked: false }]],
  [
    'the heart of a comment',
    (_, { comments }) => (comments[1].liked = true),
    [{ comments: [{ liked: false }, { liked: true }] }, {}],
  ],
  ['a removal', (list) => list.remove(({ id }) => id === 'a'), [{ id: 'b' }]],
  [
    'a removed comment',
    (_, post) => (post.comments = post.comments.slice(1)),
    [{ comments: [{ id: 'a2' }] }, {}],
  ],
])('keeps %s of the time in which the list was asked for anew', async (_, act, kept) => {
  const list = usePagedList(async () => ({ records: ['a', 'b'].map(postOf) }))
  await list.loadFirst()
  const reloaded = list.loadFirst()
  act(list, list.items.value[0])
  await reloaded
  expect(list.items.value).toMatchObject(kept)
  // A later question knows better.
  await list.loadFirst()
  expect(list.items.value).toEqual(['a', 'b'].map(postOf))
})

it('lets a call about a row end on the one in sight, and a change reach the first reply', async () => {
  const list = usePagedList(async () => ({ records: ['a', 'b'].map(postOf) }))
  const loaded = list.loadFirst()
  list.update((post) => (post.liked = post.id === 'b'))
  await loaded
  const [post] = list.items.value
  await list.loadFirst()
  post.liked = true
  expect(list.items.value).toMatchObject([{ liked: true }, { liked: false }])
})

it('goes on past its total when only an empty page may end it', async () => {
  const list = usePagedList(async (page) => ({ records: slice(page), total: 10, pages: 1 }), {
    untilEmpty: true,
  })
  await list.loadFirst()
  for (let reach = 0; reach < 3; reach++) await list.loadNext()
  expect(list.items.value).toEqual(numbers)
  expect(list.ended.value).toBe(true)
})

it('stays failed when an older search fails after the newer one', async () => {
  const fail: ((failure: Failure) => void)[] = []
  const list = usePagedList(() => new Promise<never>((_, reject) => fail.push(reject)))
  const [older, newer] = [list.loadFirst(), list.loadFirst()]
  fail[1](noAnswer)
  await newer
  fail[0](noAnswer)
  await older
  expect(list.failed.value).toBeInstanceOf(Failure)
})

it.each([
  ['an expired login', false, { failed: { kind: 'signedOut' }, isEmpty: false }],
  ['no payload', null, { failed: undefined, isEmpty: true }],
  ['no rows', { records: null as never }, { failed: undefined, isEmpty: true }],
] as const)('does not wait for ever after %s', async (_, reply, state) => {
  const list = reactive(usePagedList(async () => reply))
  await list.loadFirst()
  expect(list).toMatchObject({ ...state, loading: false })
})

it('reports a mistake in its load, and offers to ask again', async () => {
  const report = vi.spyOn(globalThis, 'reportError').mockReturnValueOnce()
  const list = usePagedList(() => Promise.reject(new TypeError()))
  await list.loadFirst()
  expect(report).toHaveBeenCalledExactlyOnceWith(expect.any(TypeError))
  expect(list.failed.value).toBeInstanceOf(Failure)
})
