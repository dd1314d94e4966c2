import type { CoachBanner } from '@/api/booking'
import { openByCode } from '@/common/pushEvent'
import { openWebLink } from '@/common/webLink'

/** The codes that lead away from this tab. */
const codes = ['1002', '1007', '1008', '1009', '1010', '1011']

/** Opens what a banner of the coach tab links to. */
export async function closeSwiperItem(banner: CoachBanner | undefined, cityCode: string) {
  if (!banner?.linkAddress) return
  const link = String(banner.linkAddress)
  if (banner.linkType !== 'App') await openWebLink(link, cityCode)
  else if (codes.includes(link)) openByCode(link)
}
