import type { ParcelPage } from '@/features/account/addressPick'

declare module '@/host/pages' {
  interface Queries {
    /** `key` tells a coupon activity who is signed in. */
    'subPackages/coupon/webView': {
      url: string
      statusBarHeight?: number
      key?: string
      cityCode?: string
    }
    /** `height` in px. */
    'subPackages/coupon/webguide': { url: string; height: number }
    'subPackages/energyStore/orderDetail': { orderNo: string }
  }

  interface Published {
    'subPackages/energyStore/productDetail': ParcelPage
    'subPackages/mine/siderBar/myPrizeDetail': ParcelPage
  }
}
