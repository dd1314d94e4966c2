import type { CoachBanner } from '../../../src/api/booking'

/** They fill the top of the coach tab. */
const picture = (seed: string) => `/files/world/heroes/${seed}.jpg`

/** Leads to a page of the app. */
const toApp = (seed: string, linkAddress: number | string): CoachBanner => ({
  url: picture(seed),
  linkType: 'App',
  linkAddress,
})
const toWeb = (seed: string, linkAddress: string): CoachBanner => ({
  url: picture(seed),
  linkType: 'H5',
  linkAddress,
})

const couponActivity = toWeb('coupons', '/h5/sorvek-coupon/index.html?activity=2026')
const userGuide = toWeb('guide', '/h5/userguide/index.html')
const charity = toWeb('charity', '/h5/activity/run.html?from=banner&city=上海')
const justAPicture: CoachBanner = { url: picture('care'), linkType: '', linkAddress: null }

/** By the first four digits of the city's code. */
const byCity: Record<string, CoachBanner[]> = {
  3101: [couponActivity, userGuide, charity, toApp('run', 1008), toApp('diary', '1009')],
  // A single one stands still.
  3301: [couponActivity],
  1101: [
    toApp('square', 1002),
    toApp('circles', '1007'),
    toApp('foods', 1010),
    toApp('actions', 1011),
    // This very page
    toApp('coach', 1006),
    justAPicture,
  ],
}

export const bannersIn = (city: string) => byCity[city.slice(0, 4)] ?? [userGuide, couponActivity]

/** Fills the screen while the app starts. */
export const launchAdvert: CoachBanner = {
  url: '/files/world/adverts/launch.jpg',
  linkType: 'App',
  linkAddress: '/subPackages/coachOrUser/coachList',
}
