// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { useFilledForm } from './useFilledForm'

vi.mock('virtual:pages', () => ({ default: {} }))

interface Settings {
  pinned: boolean
  name: string
}

/** Each question is answered by hand, in any order. */
function settings() {
  const replies: ((reply: Partial<Settings>) => void)[] = []
  const { form, ask } = useFilledForm<Settings>(
    { pinned: false, name: '' },
    () => new Promise((answer) => replies.push(answer)),
  )
  const answer = async (question: number, reply: Partial<Settings>) => {
    replies[question](reply)
    await new Promise((done) => setTimeout(done))
  }
  return { form, ask, answer }
}

it.each<[string, (form: ReturnType<typeof settings>) => unknown, Settings]>([
  [
    'fills what the user has left alone',
    ({ answer }) => answer(0, { pinned: true, name: '小满' }),
    { pinned: true, name: '小满' },
  ],
  [
    'leaves what was chosen meanwhile, also when that looks like the empty form',
    async ({ form, answer }) => {
      form.pinned = false
      await answer(0, { pinned: true, name: '小满' })
    },
    { pinned: false, name: '小满' },
  ],
  [
    'takes no reply that a newer one has overtaken',
    async ({ ask, answer }) => {
      void ask()
      await answer(1, { name: '新' })
      await answer(0, { name: '旧' })
    },
    { pinned: false, name: '新' },
  ],
])('%s', async (_, happens, shown) => {
  const form = settings()
  void form.ask()
  await happens(form)
  expect({ ...form.form }).toEqual(shown)
})
