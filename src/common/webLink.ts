import { shortKey } from '@/api/coupon'
import { onFailure } from '@/host/failure'
import { showLoading, toast } from '@/host/overlays'
import { push, topPage } from '@/host/pages'
import { getStored } from '@/host/storage'
import { screenSize, statusBarHeight } from '@/host/system'

const topBarHeight = 44

/** What a coupon activity learns of the user: nothing while nobody is signed in. */
async function userContext(cityCode: string) {
  if (!getStored('token')) return {}
  const endLoading = showLoading('', { after: 400 })
  const key = await shortKey()
    .catch(onFailure((failure) => failure?.kind === 'noAnswer' && toast('网络异常，请稍后重试')))
    .finally(endLoading)
  return key
    ? { statusBarHeight: statusBarHeight(), key, cityCode: cityCode.slice(0, 4) }
    : undefined
}

/** Each key makes another address: only this keeps a second tap from opening the page twice. */
let latestTap = 0

async function openActivity(url: string, cityCode: string) {
  const tap = ++latestTap
  const page = topPage()
  const context = await userContext(cityCode)
  if (!context || tap !== latestTap || page !== topPage()) return
  await push('subPackages/coupon/webView', { url, ...context })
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
