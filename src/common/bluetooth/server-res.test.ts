// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { notices } from '@/host/overlays'
import { getStored, setStored } from '@/host/storage'
import { ScaleCloudConfig } from './cloudSession'
import { ScaleCloudClient as cloud } from './server-res'
import { ScaleSharedState as state } from './state'

vi.useFakeTimers()

let sent: { call: string; session?: string; body?: string }[]
let replies: unknown[]
const heard = { success: vi.fn(), fail: vi.fn() }
const settle = () => vi.advanceTimersByTimeAsync(10)

vi.stubGlobal('fetch', async (url: string, { method, headers, body }: RequestInit) => {
  const session = (headers as Record<string, string>).sessionid
  const text = body instanceof Blob ? await body.text() : (body as string)
  sent.push({ call: `${method} ${url}`, session, body: text })
  return {
    status: 200,
    headers: new Headers(),
    text: async () => JSON.stringify(replies.shift() ?? ''),
  }
})

const keys = 'loginUrl baseUrl measurelist fatReportUrl addrelatedevice updateUserInfoUrl'
for (const key of keys.split(' ')) ScaleCloudConfig[key] = `/${key}`
ScaleCloudConfig.appId = 'app'

beforeEach(() => {
  sent = []
  replies = []
  vi.clearAllMocks()
  Object.assign(state, { sessionId: 'old', loginstate: 1, deviceIdOfLastMeasurement: 'AA:BB' })
})

it('fails a call without an address, and sends nothing', async () => {
  cloud.addOfflineData([], heard)
  cloud.getFollowings()
  cloud.addRelateDevice('', heard)
  await settle()
  expect(sent).toEqual([])
  expect(heard.fail).toHaveBeenCalledOnce()
  expect(notices.toast).toMatch(/^请求失败！./)
})

it.each<[string, () => void, string | undefined]>([
  [
    'GET /fatReportUrl?reporttype=2',
    () => cloud.getReportData({ indicesType: 'fat', granularity: 'year' }),
    undefined,
  ],
  ['POST /addrelatedevice', () => cloud.addRelateDevice('AA:BB'), '"AA:BB"'],
  [
    'POST /updateUserInfoUrl',
    () => cloud.updateUserInfo({ sex: 0, waistline: 0, waistlineIndex: 3, hipline: 90 }),
    String.raw`"{\"Sex\":0,\"Hips\":90}"`,
  ],
  ['POST /baseUrl', () => cloud.addStep(7), '{"funCode":"addStep","reqBody":{"step":7}}'],
  ['POST /baseUrl', () => cloud.delPunchCard(), '{"funCode":"delPunchCard"}'],
  ['PUT /mine', () => cloud.follow('1', { url: '/mine', method: 'PUT', data: [] }), '[]'],
])('sends %s in its form (%#)', async (call, send, body) => {
  send()
  await settle()
  expect(sent).toEqual([{ call, session: 'old', body }])
})

it.each([
  [{ IsSuccess: true }, 'success'],
  [{ isSuccess: true, errorCode: 0 }, 'success'],
  [{ IsSuccess: false, isSuccess: true }, 'fail'],
  ['<html>', 'fail'],
] as const)('hands the reply %j to %s', async (data, callback) => {
  replies = [data]
  cloud.getMeasureList(heard)
  await settle()
  expect(heard[callback].mock.calls).toMatchObject([[{ data }]])
  expect(heard[callback === 'fail' ? 'success' : 'fail']).not.toHaveBeenCalled()
})

describe('a reply 101', () => {
  const expired = { IsSuccess: true, ErrorCode: 101 }
  const loggedIn = { IsSuccess: true, Body: { sessionid: 'new' } }

  it('logs in and repeats the call with the new session', async () => {
    setStored('userInfo', { nickName: '小林', avatar: '/lin.png' })
    replies = [{ errorCode: '101' }, loggedIn, { IsSuccess: true }]
    cloud.getMeasureList(heard)
    await settle()
    expect(sent.map(({ call, session }) => [call, session])).toEqual([
      ['GET /measurelist', 'old'],
      ['POST /loginUrl', undefined],
      ['GET /measurelist', 'new'],
    ])
    expect(JSON.parse(sent[1].body!)).toEqual({
      WXCode: expect.stringMatching(/\w+/),
      UserName: '小林',
      UserHeadUrl: '/lin.png',
      AppId: 'app',
    })
    expect(getStored('userinfo')).toEqual(loggedIn.Body)
    expect(heard.success).toHaveBeenCalledOnce()
  })

  it.each([
    ['the repeat', [expired, loggedIn, expired, loggedIn], 3, 1],
    ['the login', [expired, expired, expired], 2, 0],
  ])('to %s ends it', async (_, answers, calls, failures) => {
    replies = answers
    cloud.getMeasureList(heard)
    await settle()
    expect(sent).toHaveLength(calls)
    expect(heard.fail).toHaveBeenCalledTimes(failures)
    expect(heard.success).not.toHaveBeenCalled()
  })
})

it('converts measurements both ways', () => {
  const stamp = { MeasureTime: '2024-09-15 08:10:33', UTC: 9, DeviceNo: 'AA:BB' }
  const local = cloud.toLocalMeasureInfo({ ...stamp, NormBMI: 65, NormFat: '0.0', BMIGrade: 2 })
  expect(local).toMatchObject({ weight: 65, date: '2024-09-15 08:10' })
  expect(local.fat_data).toHaveLength(20)
  expect(local.fat_data[1]).toMatchObject({ fat_name: 'BMI', fat_data: undefined, fat_state: 2 })
  expect(local.fat_data[4]).toMatchObject({ fat_name: '脂肪占比', fat_data: '--' })

  const fat_data = [local.fat_data[4], { fat_name: '骨量', fat_data: '未知', fat_state: 1 }]
  expect(cloud.toServerMeasureInfo({ fat_data, date: stamp.MeasureTime, UTC: 9 })).toEqual({
    ...stamp,
    NormFat: '--',
    NormBONE: '0',
    NormBONEGrade: 1,
  })
})

it('converts a profile and a protection code', () => {
  const profile = cloud.toLocalUserInfo({ Birthday: '1990-01-02', Age: null, Waist: 0 })
  expect(profile).toStrictEqual({ birthday: '1990-01-02', waistline: 0 })
  expect(cloud.toLocalProtectionCoce('47')).toEqual({ code_1: '4', code_2: '7' })
  expect(Object.values(cloud.toLocalProtectionCoce(''))).toEqual([' ', ' ', ' ', ' '])
})
