export {}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/food/detail': { type?: number }
  }
}
