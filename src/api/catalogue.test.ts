import { beforeEach, expect, test } from 'vitest'
import { token, userInfoByAuth } from './account'
import { likeInsert } from './community'
import { setClient, type Call, type EndpointInfo } from './endpoint'
import { userTrainingPageByUserId } from './mine'
import { toPay } from './pay'
import { arrangeSelf } from './trainingCourse'
import { userOffline } from './userBars'

let sent: Call | undefined
beforeEach(() => {
  sent = undefined
  setClient(async (call) => {
    sent = call
  })
})

const login = {
  grant_type: 'verify',
  platform: 'app',
  code: 'aliyun',
  scope: 'all',
  token: 'carrier',
} as const
const like = { category: 1, type: 1, diaryId: '9007199254740993' } as const
const month = { coachId: '1', userId: '2', date: '2026-01' }
const plan = [{ datasetId: '1', startTime: '2026-01-31 08:30:00' }]

test.each<[string, () => Promise<unknown>, Partial<Call>]>([
  ['nothing', () => userInfoByAuth(), { method: 'GET' }],
  ['a query', () => likeInsert({ params: like }), { method: 'GET', writes: true, params: like }],
  ['a body', () => toPay({ orderNumber: '1' }), { method: 'POST', body: { orderNumber: '1' } }],
  ['no body', () => userOffline(), { method: 'POST', body: undefined }],
  [
    'a list as body',
    () => arrangeSelf(plan, { whatBecame: async () => true }),
    { method: 'POST', body: plan },
  ],
  [
    'a body and a page',
    () => userTrainingPageByUserId(month, { params: { current: 1, size: 1000 } }),
    { body: month, params: { current: 1, size: 1000 } },
  ],
  [
    'the same in body and query, with headers',
    () => token(login, { params: login, header: { appRole: 1, os: 'ios' } }),
    { body: login, params: login, header: { appRole: 1, os: 'ios' } },
  ],
])('an endpoint sends %s', async (_, call, expected) => {
  await call()
  expect(sent).toMatchObject(expected)
  expect(sent).toHaveProperty('path')
})

const modules = import.meta.glob<Record<string, unknown>>(['./*.ts', '!./*.test.ts'], {
  eager: true,
})

const isEndpoint = (value: unknown): value is EndpointInfo =>
  typeof value === 'function' && 'path' in value

test('each address is declared once, wherever it is exported', () => {
  const declared = new Map<string, unknown>()
  const faults: string[] = []
  for (const [file, exports] of Object.entries(modules)) {
    for (const [name, endpoint] of Object.entries(exports).filter(([, value]) =>
      isEndpoint(value),
    )) {
      const { method, path } = endpoint as EndpointInfo
      const address = `${method} ${path}`
      if ((declared.get(address) ?? endpoint) !== endpoint)
        faults.push(`${file} ${name}: again ${address}`)
      if (!/^(\/[\w.-]+)+$/.test(path)) faults.push(`${file} ${name}: malformed ${path}`)
      declared.set(address, endpoint)
    }
  }
  expect(declared.size).toBeGreaterThan(0)
  expect(faults).toEqual([])
})
