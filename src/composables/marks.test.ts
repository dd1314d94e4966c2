// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { Failure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { setStored } from '@/host/storage'
import { countWith, markOf, setMark } from './marks'

vi.mock('virtual:pages', () => ({ default: {} }))
vi.mock('@/host/overlays', async (original) => ({ ...(await original<object>()), toast: vi.fn() }))

/** A post as it was last read, and the call that awaits its reply. */
let post = { isLike: false, likeNum: 7 }
let sent: boolean[] = []
let reply: { accept: () => void; fail: (failure: Failure) => void }

const shown = () => markOf('post', post.isLike, post.likeNum)
/** The post with the like that was sent last. */
function mark() {
  const isLike = sent.at(-1)!
  post = { isLike, likeNum: countWith(post.likeNum, post.isLike, isLike) }
}

const steps = {
  tap: () =>
    void setMark('post', !shown().isOn, (likes) => {
      sent.push(likes)
      return new Promise<void>((accept, fail) => (reply = { accept, fail })).then(mark)
    }),
  'is accepted': () => reply.accept(),
  'is refused': () => reply.fail(new Failure('refused', '操作太频繁')),
  'is lost': () => reply.fail(new Failure('noAnswer', '')),
  'is read anew': mark,
  'is signed out': () => setStored('token', 'of somebody else'),
}
type Steps = [step: keyof typeof steps, shown: '♥8' | '♡7'][]

it.each<[string, Steps, boolean[], string[]]>([
  [
    'shows at once, and stays',
    [
      ['tap', '♥8'],
      ['is accepted', '♥8'],
    ],
    [true],
    [],
  ],
  [
    'goes back when it is refused',
    [
      ['tap', '♥8'],
      ['is refused', '♡7'],
    ],
    [true],
    [],
  ],
  [
    'goes back with a word when there is no answer',
    [
      ['tap', '♥8'],
      ['is lost', '♡7'],
    ],
    [true],
    ['网络异常，请稍后重试'],
  ],
  [
    'counts once in a post that is read anew meanwhile',
    [
      ['tap', '♥8'],
      ['is read anew', '♥8'],
      ['is accepted', '♥8'],
    ],
    [true],
    [],
  ],
  [
    'ends as it was tapped last',
    [
      ['tap', '♥8'],
      ['tap', '♡7'],
      ['is accepted', '♡7'],
      ['is accepted', '♡7'],
    ],
    [true, false],
    [],
  ],
  [
    'ends so also when the first call fails, which nobody wants any more',
    [
      ['tap', '♥8'],
      ['tap', '♡7'],
      ['is lost', '♡7'],
      ['is accepted', '♡7'],
    ],
    [true, false],
    [],
  ],
  [
    'is sent once when the user comes back to it',
    [
      ['tap', '♥8'],
      ['tap', '♡7'],
      ['tap', '♥8'],
      ['is accepted', '♥8'],
    ],
    [true],
    [],
  ],
  [
    'means nothing to whoever signs in next',
    [
      ['tap', '♥8'],
      ['is signed out', '♡7'],
      ['is lost', '♡7'],
    ],
    [true],
    [],
  ],
])('a heart %s', async (_, course, calls, toasts) => {
  vi.clearAllMocks()
  post = { isLike: false, likeNum: 7 }
  sent = []
  for (const [step, expected] of course) {
    steps[step]()
    await new Promise((done) => setTimeout(done))
    expect(`${shown().isOn ? '♥' : '♡'}${shown().count}`, step).toBe(expected)
  }
  expect(sent).toEqual(calls)
  expect(vi.mocked(toast).mock.calls.flat()).toEqual(toasts)
})
