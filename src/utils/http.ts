import { request as send } from '@/host/network'
import { showLoading, toast } from '@/host/overlays'

/**
 * A second, plain way to ask a server that isn't the backend: full addresses, no login, and
 * replies of the form {status, errorCode, errorMsg}.
 */
interface HttpOptions {
  showLoading?: boolean
  noHeader?: boolean
  cancelLogin?: boolean
  ignoreError?: boolean
}

interface HttpReply {
  status?: string
  errorCode?: string | number
  errorMsg?: string
}

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

const expiredLogins = ['000015', '000013', '000014']
const explained = '32050930'
const unanswered = new Promise<never>(() => undefined)

async function request(
  method: Method,
  url: string,
  data: object = {},
  options: HttpOptions = {},
): Promise<HttpReply> {
  // An address built with a missing value.
  if (/null|undefined/.test(url)) throw undefined
  const endLoading = options.showLoading ? showLoading('加载中') : undefined
  const reply = await send({
    method,
    url,
    header: { 'Content-Type': 'application/json' },
    ...(method === 'GET' ? { params: data } : { data }),
  }).finally(endLoading)

  if (reply.statusCode !== 200) {
    toast(`后台服务调用失败：${reply.statusCode}`)
    return unanswered
  }
  const body = reply.data as HttpReply
  const code = String(body.errorCode)
  if (expiredLogins.includes(code)) {
    toast('登录信息失效，请重新登录')
    return unanswered
  }
  if (code === explained) {
    toast(body.errorMsg ?? '')
    return unanswered
  }
  if (body.status !== 'SUCCEED') toast(body.errorMsg ?? '')
  return body
}

const by = (method: Method) => (url: string, data?: object, options?: HttpOptions) =>
  request(method, url, data, options)

export const http = {
  request,
  get: by('GET'),
  post: by('POST'),
  put: by('PUT'),
  delete: by('DELETE'),
}
