// @vitest-environment phone
import { beforeEach, expect, it, vi } from 'vitest'
import { Failure } from '@/host/failure'
import { request } from '@/host/network'
import { notices, waitingFor } from '@/host/overlays'
import { http } from './http'

vi.mock('@/host/network')
const send = vi.mocked(request)
const address = 'https://example.com/list'

beforeEach(() => {
  send.mockReset()
  notices.toast = ''
})

it.each([
  [200, { status: 'SUCCEED' }, true, ''],
  [200, { status: 'FAILED', errorMsg: '库存不足' }, true, '库存不足'],
  [200, { status: 'SUCCEED', errorCode: '000013' }, false, '登录信息失效，请重新登录'],
  [200, { errorCode: 32050930, errorMsg: '活动已结束' }, false, '活动已结束'],
  [500, '', false, '后台服务调用失败：500'],
])('status %i with %j answers: %s', async (statusCode, data, answers, told) => {
  send.mockResolvedValue({ statusCode, data, header: {} })
  const pending = new Promise((resolve) => setTimeout(resolve, 0, 'pending'))
  const call = http.get(address, {}, { showLoading: true })
  expect(await Promise.race([call, pending])).toBe(answers ? data : 'pending')
  expect(notices.toast).toBe(told)
  expect(waitingFor()).toBeUndefined()
})

it('ends its loading when no reply comes', async () => {
  send.mockRejectedValue(new Failure('noAnswer', 'request:fail'))
  await expect(http.post(address, {}, { showLoading: true })).rejects.toBeInstanceOf(Failure)
  expect(waitingFor()).toBeUndefined()
})

it.each(['null', 'undefined'])('sends nothing to an address with %s in it', async (missing) => {
  await expect(http.delete(`${address}/${missing}`)).rejects.toBeUndefined()
  expect(send).not.toHaveBeenCalled()
})
