export {}

interface CouponTab {
  /** Fetches the coupons that the minors prompt held back. */
  receiveCouponMethods: () => unknown
}

declare module '@/host/pages' {
  interface Queries {
    /** `linkType` 1: the url is whole. Else it is a path on the app's own site. */
    'pages/webView/webview': { url: string; linkType?: number | string }
  }

  interface Published {
    'pages/message/message': CouponTab & {
      /** The number of somebody with whom the user has a chat, where it is known. */
      phoneOf: (userId: string) => string | undefined
    }
    'pages/mine/mine': CouponTab
  }
}
