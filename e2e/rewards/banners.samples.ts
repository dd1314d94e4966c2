import { newActivityKey } from '../../sandbox/world/rewards/couponActivity.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/coupon/webView': (user) => ({
    url: '/h5/sorvek-coupon/index.html?activity=2026',
    statusBarHeight: 44,
    key: newActivityKey(user.id),
    cityCode: '3101',
  }),
  'subPackages/coupon/webguide': () => ({ url: '/h5/userguide/index.html', height: 724 }),
} satisfies Samples
