import { expect, it } from 'vitest'
import type { MinorRefundDetail } from '@/api/wallet'
import { progressOf } from './steps'

const detail = { reason: '证明不清晰', updateTime: '2026-05-02 10:00:00' } as MinorRefundDetail

it.each([
  [undefined, -1, '完成退款', undefined, false],
  [0, 0, '完成退款', undefined, false],
  [1, 1, '完成退款', undefined, false],
  [2, 2, '退款失败', '失败原因：证明不清晰', true],
  [3, 2, '完成退款', '2026-05-02 10:00:00', true],
  [9, 2, '完成退款', undefined, false],
])('status %s stands at step %i', (status, current, title, line, isOver) => {
  const progress = progressOf(status === undefined ? undefined : { ...detail, status })
  expect(progress).toMatchObject({ current, isOver })
  expect(progress.steps[2]).toEqual({ title, line })
})
