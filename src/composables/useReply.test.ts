// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { Failure } from '@/host/failure'
import { useReply } from './useReply'

vi.mock('virtual:pages', () => ({ default: {} }))

it.each([0, null, ''])('takes %j for a reply', async (value) => {
  const state = reactive(useReply(async () => value))
  await state.ask()
  expect(state).toMatchObject({ reply: value, failed: undefined, loading: false })
})

it.each<[string, () => Promise<string | false>, Partial<Failure>, number]>([
  ['no answer', () => Promise.reject(new Failure('noAnswer', '')), { kind: 'noAnswer' }, 0],
  [
    'a refusal, whose words it has',
    () => Promise.reject(new Failure('refused', '库存不足')),
    { kind: 'refused', message: '库存不足' },
    0,
  ],
  ['an expired login', async () => false, { kind: 'signedOut' }, 0],
  ['a mistake, which it reports', () => Promise.reject(new TypeError()), { kind: 'noAnswer' }, 1],
])('fails and keeps what is shown after %s', async (_, outcome, failed, reports) => {
  const report = vi.spyOn(globalThis, 'reportError').mockClear().mockReturnValue()
  const state = reactive(useReply(vi.fn(outcome).mockResolvedValueOnce('shown')))
  await state.ask()
  await state.ask()
  expect(state).toMatchObject({ reply: 'shown', failed, loading: false })
  expect(report).toHaveBeenCalledTimes(reports)
})

it.each(['old', false] as const)('drops %j when an older question answers late', async (late) => {
  const answers: ((reply: string | false) => void)[] = []
  const state = reactive(useReply<string>(() => new Promise((resolve) => answers.push(resolve))))
  const [older, newer] = [state.ask(), state.ask()]
  answers[1]('new')
  await newer
  answers[0](late)
  await older
  expect(state).toMatchObject({ reply: 'new', failed: undefined })
})

it('keeps what the page has written since the question', async () => {
  const state = reactive(useReply(async () => 'from before the save'))
  const asked = state.ask()
  state.reply = 'saved'
  await asked
  expect(state).toMatchObject({ reply: 'saved', loading: false })
})
