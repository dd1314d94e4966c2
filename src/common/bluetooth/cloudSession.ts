/** How a call reaches the scale cloud: its addresses, its session, and the check of its reply. */
import { Failure, failureIn } from '@/host/failure'
import { parseJson } from '@/host/json'
import { getLoginCode } from '@/host/loginCode'
import { request as sendRequest, type Reply, type Request } from '@/host/network'
import { toast } from '@/host/overlays'
import { setStored, type Stored } from '@/host/storage'
import { settings } from '@/settings'
import { storedUser } from '../profile'
import { ScaleSharedState as state } from './state'

/** An address for each operation, by the keys that `server-res.ts` names, and the `appId`. */
export const ScaleCloudConfig: Partial<Record<string, string>> = {
  addrelatedevice: '',
  ...(parseJson(settings.scaleCloud) as object | undefined),
}

export interface CloudOptions extends Partial<Omit<Request, 'params'>> {
  success?: (reply: Reply) => void
  /** With the reply that said no, or with why there is none. */
  fail?: (reason: Reply | Failure) => void
}

async function transport({ url, method = 'GET', header, data }: CloudOptions) {
  // An empty address would lead to the app's own server.
  if (!url) throw new Failure('noAnswer', 'request:fail invalid url')
  if (method === 'GET') return sendRequest({ url, header, params: data as object | undefined })
  return sendRequest({
    url,
    method,
    header: { 'Content-Type': 'application/json', ...header },
    // A text is JSON already, and only a blob leaves as it is.
    data: typeof data === 'string' ? new Blob([data]) : data,
  })
}

const fieldsOf = (value: unknown) => Object(value) as Record<string, unknown>

function verdictOf({ data }: Reply) {
  const body = fieldsOf(data)
  return {
    isSuccess: Boolean('IsSuccess' in body ? body.IsSuccess : body.isSuccess),
    needsLogin: String(body.ErrorCode ?? body.errorCode) === '101',
  }
}

/** Without `repeat`, a demand to log in is a refusal like any other: nothing goes round for ever. */
async function _request(options: CloudOptions, repeat?: () => void) {
  const { success, fail } = options
  const reply = await transport(options).catch((error) => {
    const failure = failureIn(error)
    if (failure && fail) fail(failure)
    else if (failure) toast(`请求失败！${failure.message}`)
  })
  if (!reply) return

  const { isSuccess, needsLogin } = verdictOf(reply)
  if (isSuccess && !needsLogin) return success?.(reply)
  if (needsLogin || !fail) state.loginstate = 0
  if (needsLogin && repeat) return login(repeat)
  fail?.(reply)
}

export const requestWithoutToken = (options: CloudOptions) => void _request(options)

export function request(options: CloudOptions) {
  const signed = () => ({ ...options, header: { ...options.header, sessionid: state.sessionId } })
  void _request(signed(), () => void _request(signed()))
}

export const postRequest = (options: CloudOptions) => request({ method: 'POST', ...options })

export async function login(callback?: (session: Stored['userinfo']) => void) {
  if (state.loginstate !== 0) return
  const code = await getLoginCode().catch(failureIn)
  if (typeof code !== 'string') return

  const { nickName, avatar: avatarUrl } = storedUser()
  requestWithoutToken({
    url: ScaleCloudConfig.loginUrl,
    method: 'POST',
    data: {
      WXCode: code,
      UserName: nickName,
      UserHeadUrl: avatarUrl,
      AppId: ScaleCloudConfig.appId,
    },
    success({ data }) {
      const body = fieldsOf(fieldsOf(data).Body)
      if (typeof body.sessionid !== 'string') return
      const session = { ...body, sessionid: body.sessionid }
      state.loginstate = 1
      state.sessionId = session.sessionid
      if (!callback) return
      setStored('userinfo', session)
      callback(session)
    },
  })
}
