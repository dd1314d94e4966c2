import type { CoachBanner } from '@/api/booking'
import { shortKey } from '@/api/coupon'
import { buildRoute, push, switchTab } from '@/host/pages'
import { setStored } from '@/host/storage'
import { screenSize, statusBarHeight } from '@/host/system'

/** Where the codes of a banner lead inside the app. */
const places: Record<string, () => void> = {
  1002: () => openTab('pages/community/index', 'linkcommunity', '0'),
  1007: () => openTab('pages/community/index', 'linkcommunity', '3'),
  1008: () => openTab('pages/index/index', 'linkmenu', '1'),
  1009: () => void push(buildRoute('subPackages/food/detail')),
  1010: () => void push(buildRoute('subPackages/food/searchFood')),
  1011: () => void push(buildRoute('subPackages/action/list')),
}

/** The tab finds there which of its parts to open. */
function openTab(tab: 'pages/community/index' | 'pages/index/index', key: string, part: string) {
  setStored(key, part)
  void switchTab(buildRoute(tab))
}

const topBarHeight = 44

/** Opens what a banner of the coach tab links to. */
export async function openBanner(banner: CoachBanner | undefined, cityCode: string) {
  if (!banner?.linkAddress) return
  const url = String(banner.linkAddress)
  if (banner.linkType === 'App') return places[url]?.()

  if (url.includes('/sorvek-coupon')) {
    const key = await shortKey().catch(() => '')
    if (!key) return
    const page = { url, statusBarHeight, key, cityCode: cityCode.slice(0, 4) }
    await push(buildRoute('subPackages/coupon/webView', page))
  } else if (url.includes('/userguide')) {
    const height = screenSize().height - statusBarHeight - topBarHeight
    await push(buildRoute('subPackages/coupon/webguide', { url, height }))
  } else {
    await push(buildRoute('subPackages/coupon/webView', { url }))
  }
}
