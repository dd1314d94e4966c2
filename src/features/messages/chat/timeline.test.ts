import { afterEach, expect, it, vi } from 'vitest'
import { messageKind, type MessageType } from '@/host/im/message'
import { keyOf, merge, renderMessageDate } from './timeline'

afterEach(() => vi.useRealTimers())

const at = (time: string) => ({ sentTime: Date.parse(`${time}+08:00`) })

it.each([
  ['2026-03-09 10:00:01', '刚刚'],
  ['2026-03-09 10:05:30', '刚刚'],
  ['2026-03-09 10:00:00', '10:00'],
  ['2026-03-09 00:05', '00:05'],
  ['2026-03-08 23:59', '昨天'],
  ['2026-03-07 09:05', '03月07日 09:05'],
  ['2025-12-31 21:30', '2025年12月31日 21:30'],
])('at 10:05 on 9 March the oldest message, of %s, stands under "%s"', (time, label) => {
  vi.setSystemTime('2026-03-09 10:05+08:00')
  expect(renderMessageDate(at(time))).toBe(label)
})

it('tells the time again only after more than five minutes', () => {
  vi.setSystemTime('2026-03-09 12:00+08:00')
  const older = at('2026-03-09 09:00')
  expect(renderMessageDate({ sentTime: older.sentTime + 300_000 }, older)).toBe('')
  expect(renderMessageDate({ sentTime: older.sentTime + 300_001 }, older)).toBe('09:05')
})

/** Its id is its time, unless another is given. */
const message = (
  messageId: number,
  sentTime = messageId,
  messageType: MessageType = messageKind.text,
) => ({
  messageId,
  sentTime,
  messageType,
})

it.each([
  ['an older page', [message(3), message(2)], false, '6 4 3 2'],
  ['a page that came twice', [message(4), message(3)], false, '6 4 3'],
  ['newer ones, the oldest first', [message(5), message(6), message(7)], false, '7 6 5 4'],
  ['what a slow clock wrote just now', [message(9, 1)], true, '9 6 4'],
  ['a known one with another time', [message(4, 9)], true, '6 4'],
  ['a recall', [message(4, 4, messageKind.recalled)], true, '4-recall 6 4'],
])('merges %s', (_, messages, asNewest, keys) => {
  const merged = merge([message(6), message(4)], messages, { asNewest })
  expect(merged.map(keyOf).join(' ')).toBe(keys)
  expect(merged).toEqual(expect.arrayContaining(messages))
})
