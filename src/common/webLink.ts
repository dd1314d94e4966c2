import { shortKey } from '@/api/coupon'
import { ignoreFailure } from '@/host/failure'
import { push } from '@/host/pages'
import { getStored } from '@/host/storage'
import { screenSize, statusBarHeight } from '@/host/system'

const topBarHeight = 44

/** What a coupon activity learns of the user: nothing while nobody is signed in. */
async function userContext(cityCode: string) {
  if (!getStored('token')) return {}
  const key = await shortKey().catch(ignoreFailure)
  return key
    ? { statusBarHeight: statusBarHeight(), key, cityCode: cityCode.slice(0, 4) }
    : undefined
}

/** Opens the web page that a banner or an advert links to. */
export async function openWebLink(url: string, cityCode: string) {
  if (url.includes('/sorvek-coupon')) {
    const context = await userContext(cityCode)
    if (context) await push('subPackages/coupon/webView', { url, ...context })
  } else if (url.includes('/userguide')) {
    const height = screenSize().height - statusBarHeight() - topBarHeight
    await push('subPackages/coupon/webguide', { url, height })
  } else {
    await push('subPackages/coupon/webView', { url })
  }
}
