import type { CoachBanner } from '@/api/booking'
import { openWebLink } from '@/common/webLink'
import { buildRoute, push, switchTab } from '@/host/pages'
import { setStored } from '@/host/storage'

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

/** Opens what a banner of the coach tab links to. */
export async function openBanner(banner: CoachBanner | undefined, cityCode: string) {
  if (!banner?.linkAddress) return
  const url = String(banner.linkAddress)
  if (banner.linkType === 'App') return places[url]?.()
  await openWebLink(url, cityCode)
}
