export {}

declare module '@/host/pages' {
  interface Queries {
    /** `id`: the question's. */
    'subPackages/mine/siderBar/helpDetail': { id: string }
    /** `id`: the feedback's. */
    'subPackages/mine/siderBar/msgDetail': { id: string }
    /** `id`: the complaint's or report's. */
    'subPackages/mine/siderBar/handleDetail': { id: string }
  }
}
