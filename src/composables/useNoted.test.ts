// @vitest-environment phone
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { noteRecords } from '@/common/records'
import { Failure } from '@/host/failure'
import { useNoted } from './useNoted'

const phone = vi.hoisted(() => ({ show: () => undefined as void, changedAt: 0 }))
vi.mock('@/host/pages', () => ({ onShow: (handler: () => void) => (phone.show = handler) }))
vi.mock('@/config/request', () => ({ lastChange: () => phone.changedAt }))

let records: string[] = []
const ask = vi.fn(async () => ({ total: records.length, pages: 1, records: [...records] }))
const open = () => useNoted(() => noteRecords(ask, (id) => id))
const heard = () => new Promise((resolve) => setTimeout(resolve))
/** Adds a record, and answers which one its lost reply would be taken for. */
const add = (id?: string) => (noted: { findNew: () => Promise<string | undefined> }) => {
  if (id) records.unshift(id)
  return noted.findNew()
}

beforeEach(() => {
  records = ['old']
  ask.mockClear()
})

it('sends without a question, and knows what the tap before has added', async () => {
  const sendNoted = open()
  await heard()
  const first = await sendNoted((noted) => {
    expect(ask).toHaveBeenCalledTimes(1)
    return add('first')(noted)
  })
  expect(first).toBe('first')
  expect(await sendNoted(add())).toBeUndefined()
})

it('knows what another page has added', async () => {
  const sendNoted = open()
  await heard()
  records.unshift('elsewhere')
  phone.changedAt = performance.now()
  phone.show()
  expect(await sendNoted(add())).toBeUndefined()
})

it('asks at the tap where it was not answered before', async () => {
  ask.mockRejectedValueOnce(new Failure('noAnswer', ''))
  const sendNoted = open()
  await heard()
  expect(await sendNoted(add('new'))).toBe('new')
})

it('asks anew about another day, and not before there is one', async () => {
  const day = ref('')
  const note = vi.fn(async (chosen: string) => chosen)
  const sendNoted = useNoted(note, () => day.value)
  expect(note).not.toHaveBeenCalled()
  for (day.value of ['周一', '周二']) {
    await nextTick()
    const asked = note.mock.calls.length
    await sendNoted(async (noted) =>
      expect([noted, note.mock.calls.length]).toEqual([day.value, asked]),
    )
  }
})
