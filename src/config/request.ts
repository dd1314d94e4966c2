import { setClient, type Call } from '@/api/endpoint'
import type { ApiEnvelope } from '@/api/model'
import { Failure, isRefusal } from '@/host/failure'
import { request, type Reply } from '@/host/network'
import { toast } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { systemInfo } from '@/host/system'
import { settings } from '@/settings'
import { useStore } from '@/store'
import { stayIn } from './login'
import { newKey, sendOnce } from './sendOnce'

/** What every request to the backend carries, whatever else it says. */
const fixedHeaders = () => ({
  'Content-Type': 'application/json;charset=UTF-8',
  Authorization: `Basic ${settings.clientCredential}`,
  'bv-Auth': `bearer ${getStored('token')}`,
})

const addressOf = (path: string) => `${settings.baseURL}/${path.replace(/^\//, '')}`

/**
 * A plain request of a background routine: no toast, no sign-out. Whoever sends it reads the
 * reply itself.
 */
export const directRequest = (
  method: 'GET' | 'POST',
  path: string,
  input: { params?: object; data?: unknown } = {},
): Promise<Reply & { data: Partial<ApiEnvelope> }> =>
  request({ method, url: addressOf(path), header: fixedHeaders(), ...input }) as never

interface Hooks {
  /** The backend no longer knows the login: the user is to be signed out. */
  onLoginExpired?: () => unknown
}

let changedAt = 0
/** When the backend last accepted a change, by the clock of `Page.closedAt`. */
export const lastChange = () => changedAt

/** Sets the client up that carries every call of the catalogue. */
export function configureRequests(hooks: Hooks = {}) {
  const { version, platform, brand } = systemInfo()
  // Read once: a city chosen later travels from the next start on.
  const defaults = {
    version: `v${version}`,
    os: platform,
    deviceName: brand,
    cityCode: getStored('cityCode'),
  }

  const send = sendOnce(async (call) => {
    const { method, path, writes, once, key, params, body = {}, header, custom } = call
    const login = getStored('token')
    const reply = await request({
      method,
      url: addressOf(path),
      params,
      data: body,
      mayRepeat: !writes || settings.sendsCallKeys,
      isPatient: once,
      header: {
        ...defaults,
        ...(writes && settings.sendsCallKeys && { 'Idempotency-Key': key ?? newKey() }),
        ...header,
        ...fixedHeaders(),
        ...(custom?.auth && { token: useStore().userInfo.token ?? '' }),
      },
    }).catch((failure) => {
      console.error(`${method} ${path}: no reply`)
      throw failure
    })
    // Whatever it says: whoever signed in meanwhile neither reads nor keeps it.
    if (login) stayIn(login)
    const isOk = reply.statusCode >= 200 && reply.statusCode < 300
    if (!isOk) return failed(reply, call, login, hooks)
    if (reply.header['idempotency-replayed']) call.onRepeated?.()
    return payload(reply, call)
  })
  setClient(async (call) => {
    const answer = await send(call).catch((error) => {
      if (isRefusal(error) && isSaid(error, call)) toast(error.message)
      throw error
    })
    // Also where the reply was lost, and the records tell that it was done.
    if (call.writes) changedAt = performance.now()
    return answer
  })
}

/** Whether the user reads a refusal: the backend may insist. */
const isSaid = ({ cause }: Failure, { custom }: Call) =>
  custom?.toast !== false || (cause as Partial<ApiEnvelope>).success === false

/** The envelope's payload, or the refusal. */
function payload(reply: Reply, call: Call) {
  const body = reply.data as Partial<ApiEnvelope> | null
  // A page of some network on the way is no answer.
  if (typeof body !== 'object' || body === null)
    throw new Failure('noAnswer', call.path, { cause: reply })
  if (!body.code) return body
  if (body.code === 200) return body.data === undefined ? {} : body.data
  const refusal = new Failure('refused', body.msg ?? '', { code: Number(body.code), cause: body })
  if (isSaid(refusal, call) || call.custom?.catch) throw refusal
  return new Promise(() => undefined)
}

/** Expired logins that arrive within this time start one sign-out. */
const latchTime = 3000
const signOutDelay = 500
let signingOut = false

function failed(reply: Reply, { method, path, writes }: Call, login: string, hooks: Hooks) {
  const code = Number((reply.data as Partial<ApiEnvelope> | null)?.code)
  console.error(`${method} ${path}: ${reply.statusCode} ${code || ''}`)
  const isExpired = code === 401 || code === 10005
  const failure = new Failure(isExpired ? 'signedOut' : 'noAnswer', path, { cause: reply })
  if (!isExpired) throw failure
  if (login && !signingOut) {
    signingOut = true
    setTimeout(() => (signingOut = false), latchTime)
    setTimeout(() => hooks.onLoginExpired?.(), signOutDelay)
    throw failure
  }
  // Whoever reads goes on without an answer; what was to be changed was not. A POST only knows replies.
  if (writes || method === 'POST') throw failure
  return false
}
