import { shortKey } from '@/api/coupon'
import { Failure, onFailure } from '@/host/failure'
import { showLoading, toast } from '@/host/overlays'
import { push, topPage } from '@/host/pages'
import { getStored } from '@/host/storage'
import { screenSize, statusBarHeight } from '@/host/system'
import { wait } from '@/host/wait'

const topBarHeight = 44
/** Ms that a tap on a banner may hold up the page. */
const mostWait = 10_000
const tooLate = () =>
  wait(mostWait).then(() => Promise.reject(new Failure('noAnswer', 'Late: the key of an activity')))

/** What a coupon activity learns of the user: nothing while nobody is signed in. */
async function userContext(cityCode: string) {
  if (!getStored('token')) return {}
  const endLoading = showLoading('', { after: 400 })
  const key = await Promise.race([shortKey(), tooLate()])
    .catch(onFailure((failure) => failure?.kind === 'noAnswer' && toast('网络异常，请稍后重试')))
    .finally(endLoading)
  return key
    ? { statusBarHeight: statusBarHeight(), key, cityCode: cityCode.slice(0, 4) }
    : undefined
}

/** Each key makes another address: only this keeps a second tap from opening the page twice. */
let isOpening = false

async function openActivity(url: string, cityCode: string) {
  if (isOpening) return
  isOpening = true
  const page = topPage()
  const context = await userContext(cityCode).finally(() => (isOpening = false))
  if (context && page === topPage()) await push('subPackages/coupon/webView', { url, ...context })
}

/** Opens the web page that a banner or an advert links to. */
export async function openWebLink(url: string, cityCode: string) {
  if (url.includes('/sorvek-coupon')) {
    await openActivity(url, cityCode)
  } else if (url.includes('/userguide')) {
    const height = screenSize().height - statusBarHeight() - topBarHeight
    await push('subPackages/coupon/webguide', { url, height })
  } else {
    await push('subPackages/coupon/webView', { url })
  }
}
