import { settings } from '@/settings'
import { Failure, ignoreFailure } from '../failure'
import { request } from '../network'

/** Asks the service behind the wallets and the App Store. A failure's message is for the user. */
export async function askProvider<Reply>(
  method: 'GET' | 'POST',
  path: string,
  input: Record<string, string>,
): Promise<Reply> {
  const url = `${settings.baseURL}/qen-wallet/${path}`
  const sent = method === 'GET' ? { params: input } : { data: input }
  const reply = await request({ method, url, ...sent }).catch(ignoreFailure)
  const { code, data, msg } = (reply?.data ?? {}) as { code?: number; data: Reply; msg?: string }
  if (code !== 200) throw new Failure('unavailable', msg ?? '网络不给力，请重试')
  return data
}
