export {}

declare module '@/host/pages' {
  interface Queries {
    /** `id` is the badge's rule, `title` the name of its series. */
    'subPackages/mine/achievement/detail': { title: string; id: string }
  }
}
