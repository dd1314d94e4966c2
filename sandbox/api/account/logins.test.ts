import { beforeEach, expect, it } from 'vitest'
import {
  beforeGetCode,
  changeCheck,
  passwordReset,
  phoneChange,
  token,
  userInfoByAuth,
} from '../../../src/api/account'
import { feedbackSave } from '../../../src/api/mine'
import { reset } from '../../control'
import { ban } from '../../control/account/bans'
import { web } from '../../server'
import { ask } from '../../shapes/ask'
import { demoUser, signIn, userWith } from '../../world/account/accounts'
import { lastCodeOf, sendCode } from '../../world/account/smsCodes'

beforeEach(reset)

async function logIn() {
  const carrier = { grant_type: 'verify', platform: 'app', code: 'aliyun', scope: 'all' }
  const query = new URLSearchParams({ ...carrier, token: `sim-${demoUser.phone}` })
  const reply = await web.request(`${token.path}?${query}`, { method: 'POST' })
  return ((await reply.json()) as { access_token: string }).access_token
}

const call = (login: string, { method, path }: { method: string; path: string }, input?: object) =>
  ask(login, [method, path], input)
const isIn = (login: string) =>
  call(login, userInfoByAuth).then(
    () => true,
    () => false,
  )

it('leaves an account on the phone that signed in last', async () => {
  const [first, second] = [await logIn(), await logIn()]
  expect([await isIn(first), await isIn(second)]).toEqual([false, true])
})

it('ends the other logins when the number changes', async () => {
  const [own, other] = [signIn(userWith()), signIn(userWith())]
  const proof = (phone: string) => ({ phone, uuid: sendCode(phone), code: lastCodeOf(phone) })
  const { data } = await call(own, changeCheck, proof(demoUser.phone))
  const headers = {
    'bv-Auth': `bearer ${own}`,
    accessToken: (data as { accessToken: string }).accessToken,
  }
  const body = JSON.stringify(proof('13900003333'))
  await web.request(phoneChange.path, { method: 'POST', headers, body })
  expect(userWith('13900003333').id).toBe(demoUser.id)
  expect([await isIn(own), await isIn(other)]).toEqual([true, false])
})

it.each(['beforeGetCode', 'passwordReset'] as const)(
  'lets a code that was used for %s do nothing else',
  async (first) => {
    const { phone } = demoUser
    const [uuid, code] = [sendCode(phone), lastCodeOf(phone)]
    const login = signIn(userWith())
    const { data } = await call(login, changeCheck, { phone, uuid, code })
    const { accessToken } = data as { accessToken: string }
    const uses = {
      beforeGetCode: async () => {
        const headers = { 'bv-Auth': `bearer ${login}`, accessToken }
        const body = JSON.stringify({ phone: '13900003333' })
        const reply = await web.request(beforeGetCode.path, { method: 'POST', headers, body })
        return ((await reply.json()) as { data: { checkFlag: boolean } }).data.checkFlag
      },
      passwordReset: async () =>
        !(await call(login, passwordReset, { password: '135790', smsCodeId: uuid })).refusal,
    }
    const second = first === 'beforeGetCode' ? 'passwordReset' : 'beforeGetCode'
    expect([await uses[first](), await uses[second]()]).toEqual([true, false])
  },
)

it('tells a banned user so, and does nothing else for them', async () => {
  const login = signIn(userWith())
  ban()
  expect((await call(login, userInfoByAuth)).data).toMatchObject({ status: 0 })
  expect((await call(login, feedbackSave)).refusal).toContain('封禁')
})
