export {}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/mine/euroDetail': { orderNumber?: string }
  }
}
