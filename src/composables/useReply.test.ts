import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { Failure } from '@/host/failure'
import { useReply } from './useReply'

it.each([0, null, ''])('takes %j for a reply', async (value) => {
  const state = reactive(useReply(async () => value))
  await state.ask()
  expect(state).toMatchObject({ reply: value, failed: false, loading: false })
})

it.each<[string, () => Promise<string | false>, number]>([
  ['no answer', () => Promise.reject(new Failure('noAnswer', '')), 0],
  ['an expired login', async () => false, 0],
  ['a mistake, which it reports', () => Promise.reject(new TypeError()), 1],
])('fails and keeps what is shown after %s', async (_, outcome, reports) => {
  const report = vi.spyOn(globalThis, 'reportError').mockClear().mockReturnValue()
  const state = reactive(useReply(vi.fn(outcome).mockResolvedValueOnce('shown')))
  await state.ask()
  await state.ask()
  expect(state).toMatchObject({ reply: 'shown', failed: true, loading: false })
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
  expect(state).toMatchObject({ reply: 'new', failed: false })
})
